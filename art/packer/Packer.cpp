/*
 * Draws pictures on several threads and packs them by atlas. The constructor sorts the pictures
 * into batches. pack() first prepares all batches, which collects their documents and a
 * fingerprint, then draws the frames of those whose fingerprint differs from the stored one. Each
 * batch counts down its undrawn frames, and the thread that brings the count to 0 writes the
 * output and then the fingerprint.
 */
#include "Packer.h"

#include <QCryptographicHash>
#include <QFile>
#include <exception>
#include <functional>
#include <mutex>
#include <thread>

#include "../bundles/BundleWriter.h"
#include "Drawing.h"

namespace art {

namespace {

// Part of every fingerprint. Raise it when the same drawings have to be packed differently.
const QByteArray kForm = "2";

// Runs all jobs on all cores, and throws the first error.
void runAll(const std::vector<std::function<void()>>& jobs) {
  std::atomic<std::size_t> next = 0;
  std::exception_ptr error;
  std::mutex guard;
  const auto work = [&] {
    for (std::size_t i = next++; i < jobs.size(); i = next++) {
      try {
        jobs[i]();
      } catch (...) {
        const std::lock_guard lock(guard);
        if (!error) error = std::current_exception();
        // Keeps new jobs from starting; those already running still finish.
        next = jobs.size();
      }
    }
  };
  {
    // The threads join at the end of this block, so all jobs have ended before `error` is read.
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) threads.emplace_back(work);
  }
  if (error) std::rethrow_exception(error);
}

}  // namespace

Packer::Packer(const Sources& sources, const QList<Picture>& pictures, const QString& folder)
    : sources_(sources), folder_(folder) {
  QHash<QString, Batch*> byAtlas;
  for (const Picture& picture : pictures) {
    Batch*& batch = byAtlas[picture.atlas];
    if (!batch) {
      // Each batch has its own place on the heap, because its atomic cannot be moved and the jobs
      // keep references to it.
      batch = batches_.emplace_back(std::make_unique<Batch>()).get();
      batch->atlas = picture.atlas;
      batch->density = sources.density(picture.atlas);
    }
    batch->pictures += picture;
  }
}

void Packer::pack() {
  std::vector<std::function<void()>> preparations;
  for (const auto& batch : batches_) preparations.push_back([&] { prepare(*batch); });
  // All batches must be prepared before the jobs are made: isDone needs the fingerprint, and the
  // jobs refer to frames, which must not move any more.
  runAll(preparations);

  std::vector<std::function<void()>> jobs;
  for (const auto& batch : batches_) {
    if (isDone(*batch)) continue;
    for (Frame& frame : batch->frames) {
      jobs.push_back([this, &frame, &batch = *batch] { draw(batch, frame); });
    }
  }
  runAll(jobs);
}

void Packer::prepare(Batch& batch) const {
  QCryptographicHash hash(QCryptographicHash::Sha1);
  hash.addData(kForm + QByteArray::number(batch.density));
  for (const Picture& picture : batch.pictures) {
    for (int i = 0; i < picture.frames.size(); ++i) {
      batch.frames.push_back({sources_.svg(picture, i + 1), {picture.frames[i], {}}});
      // Names count as well as drawings, so renaming a frame packs its batch again.
      hash.addData(picture.frames[i].toUtf8());
      hash.addData(batch.frames.back().document);
    }
  }
  batch.left = static_cast<int>(batch.frames.size());
  batch.fingerprint = hash.result().toHex();
}

QString Packer::fingerprintPath(const Batch& batch) const {
  return folder_ + "/.packed/" + batch.atlas;
}

// A missing fingerprint counts as not done, so deleting it has the batch packed again.
bool Packer::isDone(const Batch& batch) const {
  QFile file(fingerprintPath(batch));
  return file.open(QIODevice::ReadOnly) && file.readAll() == batch.fingerprint;
}

void Packer::draw(Batch& batch, Frame& frame) const {
  frame.drawing.image = drawn(frame.document, batch.density);
  // The decrement is atomic, so just one thread gets 0, and by then every image is in place. If a
  // drawing throws, the count never gets there and nothing is written.
  if (--batch.left > 0) return;
  write(batch);
  // Comes after the output, so that a failed write leaves no matching fingerprint and the next run
  // tries again.
  writeFile(fingerprintPath(batch), batch.fingerprint);
  batch.frames.clear();
}

void Packer::write(const Batch& batch) const {
  if (batch.atlas == "clips")
    writeClips(batch);
  else if (batch.atlas == "embedded pictures")
    writeSingly(batch, folder_ + "/embedded/");
  else if (batch.atlas == "files")
    writeSingly(batch, folder_ + '/');
  else
    writeSheet(batch);
}

void Packer::writeSheet(const Batch& batch) const {
  QList<NamedImage> images;
  for (const Frame& frame : batch.frames) images += frame.drawing;
  const Sheet sheet = packed(images, batch.density);
  const QString path = folder_ + "/atlases/" + batch.atlas;
  writeFile(path + ".sheet", sheet.pictures);
  writeFile(path + ".xml", sheet.descriptor);
}

void Packer::writeSingly(const Batch& batch, const QString& folder) const {
  for (const Frame& frame : batch.frames) {
    const QString name = frame.drawing.name;
    writeFile(folder + name + (name.endsWith(".png") ? "" : ".png"), png(frame.drawing.image));
  }
}

void Packer::writeClips(const Batch& batch) const {
  BundleWriter bundle;
  // One iterator runs on through all pictures, in the order in which prepare() added the frames:
  // pictures of 3 and 2 frames take frames 0 to 2 and 3 to 4.
  auto frame = batch.frames.begin();
  for (const Picture& picture : batch.pictures) {
    QList<QByteArray> frames;
    for (qsizetype i = 0; i < picture.frames.size(); ++i, ++frame)
      frames += png(frame->drawing.image);
    bundle.add({{"name", picture.name}, {"kind", "clip"}, {"scale", 1 / batch.density}}, frames);
  }
  writeFile(folder_ + "/clips.bundle", bundle.bytes());
}

}  // namespace art
