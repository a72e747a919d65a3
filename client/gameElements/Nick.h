#pragma once

#include <QString>
#include <functional>

namespace der2::gameElements {

// Shows a player's name on one line, cut short where it is too wide. `write` shows a text as markup
// and gives its width.
void writeNick(const QString& nick, double maxWidth,
               const std::function<double(const QString& text)>& write);

}  // namespace der2::gameElements
