/*
 * Reads simple CSS into text formats keyed by class name without the leading dot, so `.title` and
 * `title` share an entry. Parsing adds to what is there, while clearing empties the table. Both
 * then send "change", once per call, when the table is complete.
 */
#include "platform/StyleSheet.h"

#include <QRegularExpression>

#include "platform/Numbers.h"

namespace platform {

namespace {

QString plainName(const QString& name) { return name.startsWith(u'.') ? name.mid(1) : name; }

void setProperty(TextFormat& format, const QString& name, QString value) {
  value.remove(u'"').remove(u'\'');
  const double number = parseLeadingNumber(value);
  if (name == "font-family" || name == "fontFamily")
    format.font = value.section(u',', 0, 0).trimmed();
  // A NaN fails the comparison too, so a size that is no number leaves the earlier one.
  if ((name == "font-size" || name == "fontSize") && number > 0) format.size = number;
  if (name == "font-weight" || name == "fontWeight") format.bold = value == "bold";
  if (name == "text-align" || name == "textAlign") format.align = value;
  if (name == "leading" && !std::isnan(number)) format.leading = number;
  if (name == "color" && value.startsWith(u'#')) {
    bool isColour = false;
    const uint colour = value.mid(1).toUInt(&isColour, 16);
    if (isColour) format.colour = colour & 0xffffff;
  }
}

}  // namespace

void StyleSheet::parse(const QString& css) {
  // A comment that is never closed runs to the end of the sheet.
  static const QRegularExpression comment("/\\*.*?(\\*/|$)",
                                          QRegularExpression::DotMatchesEverythingOption);
  for (const QString& rule : QString(css).remove(comment).split(u'}')) {
    const qsizetype open = rule.lastIndexOf(u'{');
    if (open < 0) continue;
    for (const QString& selector : rule.left(open).split(u',')) {
      // A class named again keeps its earlier properties: `.a{color:#ff0000}.a{font-size:12}`
      // yields both.
      TextFormat& format = styles_[plainName(selector.trimmed())];
      for (const QString& property : rule.mid(open + 1).split(u';')) {
        setProperty(format, property.section(u':', 0, 0).trimmed(),
                    property.section(u':', 1).trimmed());
      }
    }
  }
  dispatchEvent("change");
}

void StyleSheet::clear() {
  styles_.clear();
  dispatchEvent("change");
}

TextFormat StyleSheet::style(const QString& name) const { return styles_.value(plainName(name)); }

}  // namespace platform
