#pragma once

#include <QString>
#include <functional>

namespace der2::gameElements {

// Shows a text that people wrote, or as much of it as fits, with "..." at its end. `show` gets
// markup, in which nothing of the text's own counts, and says whether that fits.
void showShortened(const QString& text, const std::function<bool(const QString& markup)>& show);

// At most so many letters, none of them without its marks.
QString beginning(const QString& text, qsizetype length);

}  // namespace der2::gameElements
