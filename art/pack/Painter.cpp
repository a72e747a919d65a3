/*
 * Draws an SVG with librsvg into a transparent image of the asked size, through a cairo surface
 * laid over the image's own pixels.
 */
#include "Painter.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <memory>
#include <stdexcept>

QImage render(const QByteArray& svg, int width, int height) {
  GError* error = nullptr;
  const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.constData()),
                                static_cast<gsize>(svg.size()), &error),
      &g_object_unref);
  if (!handle) throw std::runtime_error(error->message);
  // Cairo's ARGB32 is premultiplied too, so both can share the pixels without a conversion.
  QImage image(width, height, QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::transparent);
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      image.bits(), CAIRO_FORMAT_ARGB32, width, height, static_cast<int>(image.bytesPerLine()));
  cairo_t* context = cairo_create(surface);
  const RsvgRectangle area{0, 0, static_cast<double>(width), static_cast<double>(height)};
  const bool rendered = rsvg_handle_render_document(handle.get(), context, &area, &error);
  // Context and surface must go before the image is returned or the error thrown, as they point
  // into its pixels.
  cairo_destroy(context);
  cairo_surface_destroy(surface);
  if (!rendered) throw std::runtime_error(error->message);
  return image;
}
