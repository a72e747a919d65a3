#pragma once

#include <QList>
#include <QString>
#include <functional>

#include "platform/Value.h"

namespace platform {

// The hash of the UTF-8 bytes, in lower-case hex.
QString md5(const QString& text);
QString base64(const QString& text);
// Keeps ASCII letters, digits and "-_.!~*'()"; the rest becomes the %XX of its UTF-8 bytes.
QString encodeUriComponent(const QString& text);
QString decodeUriComponent(const QString& text);
// "a=1&b=2", names and values percent-encoded.
QString formText(const Value& variables);
Value parseForm(const QString& text);
QString escapeHtml(const QString& text);
// The text of HTML without its tags, with "\n" between lines.
QString plainText(const QString& html);
// Keeps a part of a line from turning the words around it: sets Arabic and Hebrew letters apart,
// and removes direction marks.
QString isolated(QString part);

// A number in [0, 1). Tests fix the sequence with `seedRandom`.
double randomReal();
void seedRandom(quint32 seed);

// `compare` returns a number below 0, 0 or above 0. A merge sort: stable, and safe even if
// `compare` contradicts itself.
template <class T>
void sortBy(QList<T>& items, const std::function<double(const T&, const T&)>& compare);
template <class T>
void shuffle(QList<T>& items);

template <class T>
void sortBy(QList<T>& items, const std::function<double(const T&, const T&)>& compare) {
  if (items.size() < 2) return;
  QList<T> left = items.mid(0, items.size() / 2);
  QList<T> right = items.mid(items.size() / 2);
  sortBy(left, compare);
  sortBy(right, compare);
  qsizetype l = 0;
  qsizetype r = 0;
  for (T& item : items) {
    const bool takeLeft =
        r >= right.size() || (l < left.size() && !(compare(left[l], right[r]) > 0));
    item = takeLeft ? left[l++] : right[r++];
  }
}

template <class T>
void shuffle(QList<T>& items) {
  for (qsizetype i = items.size() - 1; i > 0; --i) {
    items.swapItemsAt(i, static_cast<qsizetype>(randomReal() * static_cast<double>(i + 1)));
  }
}

}  // namespace platform
