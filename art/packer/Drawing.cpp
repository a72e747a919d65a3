/*
 * Turns SVG into images with librsvg and cairo, encodes images as PNG and writes files. A failure
 * to load, render, encode or write ends in a std::runtime_error, so callers need not check the
 * results.
 */
#include "Drawing.h"

#include <librsvg/rsvg.h>

#include <QBuffer>
#include <QDir>
#include <QImageWriter>
#include <QSaveFile>
#include <cmath>
#include <memory>
#include <stdexcept>

namespace art {

namespace {

// The message is copied first, because g_clear_error frees it.
[[noreturn]] void fail(GError* error) {
  const std::string message = error ? error->message : "unknown reason";
  g_clear_error(&error);
  throw std::runtime_error("Cannot be drawn: " + message);
}

}  // namespace

QImage drawn(const QByteArray& svg, double density) {
  GError* error = nullptr;
  const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.constData()),
                                static_cast<gsize>(svg.size()), &error),
      g_object_unref);
  if (!handle) fail(error);
  double width = 0;
  double height = 0;
  rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &width, &height);
  // Rounded up to keep a part of a pixel at the edge: 10.5 wide at density 1 gives 11.
  QImage image(static_cast<int>(std::ceil(width * density)),
               static_cast<int>(std::ceil(height * density)), QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::transparent);
  // Cairo draws straight into the image's memory, whose premultiplied format matches its own. The
  // image must therefore outlive the surface.
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
      cairo_image_surface_create_for_data(image.bits(), CAIRO_FORMAT_ARGB32, image.width(),
                                          image.height(), static_cast<int>(image.bytesPerLine())),
      cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(surface.get()),
                                                                 cairo_destroy);
  // Rendering fits the document to this area, which is how the density takes effect.
  const RsvgRectangle area{0, 0, static_cast<double>(image.width()),
                           static_cast<double>(image.height())};
  if (!rsvg_handle_render_document(handle.get(), cairo.get(), &area, &error)) fail(error);
  // Cairo may hold drawing back, so the pixels are complete only after the flush.
  cairo_surface_flush(surface.get());
  return image;
}

QByteArray png(const QImage& image) {
  QBuffer buffer;
  buffer.open(QIODevice::WriteOnly);
  QImageWriter writer(&buffer, "png");
  writer.setCompression(40);
  if (!writer.write(image)) throw std::runtime_error("Cannot be written as PNG");
  return buffer.data();
}

// QSaveFile writes to a temporary file and replaces the old one in commit(), so a failed write
// leaves the old one in place.
void writeFile(const QString& path, const QByteArray& data) {
  QDir().mkpath(QFileInfo(path).path());
  QSaveFile file(path);
  if (!file.open(QIODevice::WriteOnly) || file.write(data) != data.size() || !file.commit()) {
    throw std::runtime_error("Cannot write " + path.toStdString());
  }
}

}  // namespace art
