#pragma once

#include <QByteArray>
#include <QImage>

namespace art {

// Draws a plain SVG document, `density` times its own size. May run on any thread.
QImage drawn(const QByteArray& svg, double density);
QByteArray png(const QImage& image);
void writeFile(const QString& path, const QByteArray& data);

}  // namespace art
