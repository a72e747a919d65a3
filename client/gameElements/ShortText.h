#pragma once

#include <QString>
#include <functional>

namespace der2::gameElements {

// Shows a text that a user wrote or, if it does not fit, its beginning and "...". `show` gets the
// text as markup, with the user's own markup escaped, and returns whether it fits.
void showShortened(const QString& text, const std::function<bool(const QString& markup)>& show);

// Returns at most `length` characters, without separating a letter from its accents.
QString beginning(const QString& text, qsizetype length);

}  // namespace der2::gameElements
