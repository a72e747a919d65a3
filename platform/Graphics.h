#pragma once

#include <QList>
#include <QRectF>
#include <QString>
#include <cstdint>
#include <memory>

class QPainterPath;

namespace platform {

class DisplayObject;

// The vector drawing of a container or shape. All shapes of one fill combine by the even-odd rule,
// so a second shape inside the first is a hole. A fill closes its path.
class Graphics {
 public:
  explicit Graphics(DisplayObject& owner);
  ~Graphics();

  void clear();
  void fill(std::uint32_t colour, double alpha = 1);
  // Linear, through the centre of the box in the direction of `radians`; ratios run from 0 to 255.
  void gradientFill(const QList<std::uint32_t>& colours, const QList<double>& alphas,
                    const QList<double>& ratios, const QRectF& box, double radians = 0);
  void endFill();
  // A thickness below 0 ends the line style.
  void line(double thickness = -1, std::uint32_t colour = 0, double alpha = 1,
            bool hinting = false);
  void moveTo(double x, double y);
  void lineTo(double x, double y);
  void curveTo(double controlX, double controlY, double x, double y);
  void rect(double x, double y, double width, double height);
  // The corner numbers are the full width and height of the corner ellipse.
  void roundRect(double x, double y, double width, double height, double cornerWidth,
                 double cornerHeight = -1);
  void circle(double x, double y, double radius);

  bool isEmpty() const;
  // The extent of what was drawn, without outline thickness; unfilled shapes count.
  QRectF bounds() const;

  struct Drawing;
  const Drawing& drawing() const { return *drawing_; }

 private:
  struct Pencil;

  void add(const QPainterPath& piece, const QRectF& covered, bool continues);
  void addShape(const QPainterPath& shape, const QRectF& box);
  void addLine(const QPainterPath& piece);

  DisplayObject& owner_;
  std::unique_ptr<Drawing> drawing_;
  std::unique_ptr<Pencil> pencil_;
};

}  // namespace platform
