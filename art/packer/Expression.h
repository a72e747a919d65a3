#pragma once

#include <QHash>
#include <QString>

namespace art {

// The names that an expression may use, and their values.
using Scope = QHash<QString, QString>;

// Replaces every {expression} in a text. README.md lists what an expression can hold. Throws
// std::runtime_error with the expression in its text.
QString filled(const QString& text, const Scope& scope);
double number(const QString& text, const Scope& scope);

}  // namespace art
