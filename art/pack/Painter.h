#pragma once

#include <QByteArray>
#include <QImage>

// Renders SVG. Throws a std::runtime_error for what cannot be read.
QImage render(const QByteArray& svg, int width, int height);
