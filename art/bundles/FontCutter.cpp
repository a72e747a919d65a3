/*
 * Cuts one face out of a font file with HarfBuzz and puts it together again under a new name.
 * cutFont opens the file, has reduced keep the wanted characters, copies the tables of that face
 * into a builder and adds the name table that names writes. HarfBuzz objects are counted by
 * reference, and each smart pointer here releases one reference.
 */
#include "FontCutter.h"

#include <hb-ot.h>
#include <hb-subset.h>

#include <QList>
#include <QtEndian>
#include <memory>
#include <stdexcept>

namespace art {

namespace {

template <auto Destroy>
struct Deleter {
  template <typename T>
  void operator()(T* object) const {
    Destroy(object);
  }
};
using Blob = std::unique_ptr<hb_blob_t, Deleter<hb_blob_destroy>>;
using Face = std::unique_ptr<hb_face_t, Deleter<hb_face_destroy>>;
using Input = std::unique_ptr<hb_subset_input_t, Deleter<hb_subset_input_destroy>>;

// Font tables are big-endian. The cast keeps the low 16 bits, so a value must lie below 65536.
void append16(QByteArray& data, qsizetype value) {
  const quint16 big = qToBigEndian(static_cast<quint16>(value));
  data.append(reinterpret_cast<const char*>(&big), sizeof big);
}

QString nameOf(hb_face_t* face, hb_ot_name_id_t id) {
  // The first call only measures, and one more place is for the closing zero. The second sets
  // length to the units written, without that zero, so a missing entry gives an empty string.
  unsigned length = hb_ot_name_get_utf16(face, id, HB_LANGUAGE_INVALID, nullptr, nullptr) + 1;
  std::vector<uint16_t> text(length);
  hb_ot_name_get_utf16(face, id, HB_LANGUAGE_INVALID, &length, text.data());
  return QString::fromUtf16(reinterpret_cast<const char16_t*>(text.data()), length);
}

// The name table: our own name, and the notices that the licences ask to keep.
QByteArray names(hb_face_t* face, const QString& name) {
  // The format wants its records sorted. Platform, encoding and language are equal here, so the
  // ids must rise.
  const std::pair<hb_ot_name_id_t, QString> entries[] = {
      {HB_OT_NAME_ID_COPYRIGHT, nameOf(face, HB_OT_NAME_ID_COPYRIGHT)},
      {HB_OT_NAME_ID_FONT_FAMILY, name},
      {HB_OT_NAME_ID_FONT_SUBFAMILY, "Regular"},
      {HB_OT_NAME_ID_UNIQUE_ID, name},
      {HB_OT_NAME_ID_FULL_NAME, name},
      {HB_OT_NAME_ID_POSTSCRIPT_NAME, name},
      {HB_OT_NAME_ID_LICENSE, nameOf(face, HB_OT_NAME_ID_LICENSE)},
      {HB_OT_NAME_ID_LICENSE_URL, nameOf(face, HB_OT_NAME_ID_LICENSE_URL)}};
  const qsizetype count = std::size(entries);
  QByteArray head;
  QByteArray texts;
  append16(head, 0);
  append16(head, count);
  // Where the texts begin: 6 bytes of header and 12 for each record, so 102 for these eight.
  append16(head, 6 + 12 * count);
  // The length counts bytes, two for each unit, and texts.size() is the offset, so a record must
  // be written before its text is appended.
  for (const auto& [id, text] : entries) {
    // For Windows, in Unicode and American English.
    for (const qsizetype value : {qsizetype{3}, qsizetype{1}, qsizetype{0x409},
                                  static_cast<qsizetype>(id), text.size() * 2, texts.size()})
      append16(head, value);
    for (const QChar sign : text) append16(texts, sign.unicode());
  }
  return head + texts;
}

Face reduced(hb_face_t* face, const QString& signs) {
  // A further reference to the same face, which the caller releases like a new one.
  if (signs.isEmpty()) return Face(hb_face_reference(face));
  const Input input(hb_subset_input_create_or_fail());
  if (!input) throw std::bad_alloc();
  hb_set_t* wanted = hb_subset_input_unicode_set(input.get());
  for (const uint sign : signs.toUcs4()) hb_set_add(wanted, sign);
  // Layout features would double the glyphs, with forms for old or Japanese typesetting.
  hb_set_clear(hb_subset_input_set(input.get(), HB_SUBSET_SETS_LAYOUT_FEATURE_TAG));
  hb_subset_input_set_flags(input.get(), HB_SUBSET_FLAGS_NO_HINTING);
  const Face subset(hb_subset_or_fail(face, input.get()));
  if (!subset) return nullptr;
  // The subset itself can't list its tables, but a face made from its data can.
  return Face(hb_face_create(Blob(hb_face_reference_blob(subset.get())).get(), 0));
}

}  // namespace

QByteArray cutFont(const QString& file, int index, const QString& name, const QString& signs) {
  const Blob blob(hb_blob_create_from_file_or_fail(file.toLocal8Bit().constData()));
  if (!blob) throw std::runtime_error("There is no font file " + file.toStdString());
  const Face whole(hb_face_create(blob.get(), index));
  const Face face = reduced(whole.get(), signs);
  if (!face) throw std::runtime_error("This is no font: " + file.toStdString());

  const Face renamed(hb_face_builder_create());
  unsigned count = hb_face_get_table_tags(face.get(), 0, nullptr, nullptr);
  std::vector<hb_tag_t> tags(count);
  hb_face_get_table_tags(face.get(), 0, &count, tags.data());
  for (const hb_tag_t tag : tags) {
    if (tag == HB_TAG('n', 'a', 'm', 'e')) continue;
    hb_face_builder_add_table(renamed.get(), tag,
                              Blob(hb_face_reference_table(face.get(), tag)).get());
  }
  // The notices come from the whole face, since the subset may have lost them.
  const QByteArray title = names(whole.get(), name);
  // This blob only points at the bytes of title, so title must live until the result is assembled.
  const Blob table(
      hb_blob_create(title.constData(), title.size(), HB_MEMORY_MODE_READONLY, nullptr, nullptr));
  hb_face_builder_add_table(renamed.get(), HB_TAG('n', 'a', 'm', 'e'), table.get());
  const Blob result(hb_face_reference_blob(renamed.get()));
  unsigned length = 0;
  const char* data = hb_blob_get_data(result.get(), &length);
  // A deep copy, as the blob goes at the return.
  return QByteArray(data, length);
}

}  // namespace art
