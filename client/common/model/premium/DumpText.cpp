/*
 * Writes a value as an indented tree of text. Lists and objects share one numbering in the order
 * in which they are met, and one met again is written as its number alone.
 */
#include "client/common/model/premium/DumpText.h"

#include <algorithm>

namespace der2::common::model::premium {

namespace {

class Dump {
 public:
  QString textOf(const Value& value, int level = 1) {
    if (value.isNone()) return "(null)";
    if (value.isText()) return u'"' + value.toText() + u'"';
    const bool isList = value.isList();
    if (!isList && !value.isObject()) return value.toText();

    const qsizetype known = met_.indexOf(value);
    // A new value gets the index it is about to take in the list, so the first is #0.
    const qsizetype number = known < 0 ? met_.size() : known;
    const QString head = QString(isList ? "(Array)#%1" : "(Object)#%1").arg(number);
    if (known >= 0) return head;
    // Must come before the contents are written: a list that contains itself then finds its number
    // instead of recursing forever.
    met_ += value;
    return head + (isList ? items(value, level) : members(value, level));
  }

 private:
  static QString newLine(int level) { return u'\n' + QString(2 * level, u' '); }

  QString items(const Value& list, int level) {
    QString text;
    for (qsizetype i = 0; i < list.size(); ++i)
      text += newLine(level) + QString("[%1] ").arg(i) + textOf(list.at(i), level + 1);
    return text;
  }

  QString members(const Value& object, int level) {
    QStringList names = object.keys();
    // Nested objects pass through here too, so these two names are left out at every depth.
    names.removeAll("password");
    names.removeAll("credentials");
    names.sort(Qt::CaseInsensitive);
    QString text;
    // For b = [7] and a = null, this writes "a = (null)" and "b = (Array)#1" two spaces in, then
    // "[0] 7" four spaces in.
    for (const QString& name : names)
      text += newLine(level) + name + " = " + textOf(object[name], level + 1);
    return text;
  }

  // The lists and objects written so far, by their number in the text.
  QList<Value> met_;
};

}  // namespace

QString dumpText(const Value& value) { return Dump().textOf(value); }

}  // namespace der2::common::model::premium
