#pragma once

#include <QDomDocument>
#include <QHash>
#include <QString>

// Sources of pictures are SVG with shared pieces. A piece is drawn once, in "pieces.xml", and used
// like an element of its own: <button colour="green"/>. Beside it stand
//
//   {w - 2 * rim}                       an expression of numbers, or the name of one value
//   <repeat n="12" as="i">…</repeat>    i runs from 0 to 11
//   <if test="eq(i, 3)">…</if>
//   <let name="r" value="{w / 2}"/>     for what follows in the same element
class Template {
 public:
  using Values = QHash<QString, QString>;

  // Throws a std::runtime_error that names the place.
  explicit Template(const QString& piecesFile);

  // The picture as plain SVG. W and H are its size.
  QByteArray expand(const QDomElement& picture, double width, double height, double scale,
                    const Values& values = {}) const;

 private:
  void copy(const QDomElement& from, QDomElement& to, Values& values) const;
  void copyChildren(const QDomElement& from, QDomElement& to, const Values& values) const;

  QDomDocument file_;
  QHash<QString, QDomElement> pieces_;
  QDomElement definitions_;
};
