/*
 * Keeps a text as paragraphs of spans and shows it in a box, as letters from a `TextLayout` or as
 * a picture from a `TextLook`. Layout and picture are both made at first use and dropped when
 * something they depend on changes. Setters store their value first and then call `relayout`, or
 * `boxChanged` if the lines stay valid. Keys arrive in `type`, which works out a range and hands
 * it to `replace`; that goes through `setText` like any other change and then reports it.
 */
#include "platform/TextField.h"

#include <QPainter>
#include <cmath>
#include <unordered_set>

#include "platform/InputEvents.h"
#include "platform/Pixels.h"
#include "platform/Renderer.h"
#include "platform/Runtime.h"
#include "platform/Stage.h"
#include "platform/Text.h"
#include "platform/TextLayout.h"
#include "platform/Uncaught.h"

namespace platform {

namespace {

constexpr double kStandardSide = 100;
const QString kNone = QStringLiteral("none");

// The fields that show a picture.
std::unordered_set<const TextField*>& pictured() {
  // Holds bare pointers: `face` adds a field, `makeRoom` and the destructor take it out. A field
  // may stay here after its picture was dropped; adding it again changes nothing.
  static std::unordered_set<const TextField*> all;
  return all;
}

}  // namespace

struct TextField::State {
  // Starts with one empty paragraph, because `appendText` adds to the last one.
  QList<TextParagraph> paragraphs{TextParagraph()};
  // The HTML as written, until the text is changed otherwise.
  std::optional<QString> html;
  TextFormat defaultFormat;
  Ref<StyleSheet> styleSheet;
  bool embedded = false;
  bool multiline = false;
  bool wordWrap = false;
  bool input = false;
  bool password = false;
  QString autoSize = kNone;
  std::optional<std::uint32_t> background;
  QSizeF box{kStandardSide, kStandardSide};
  // Counts from 1, while `View` counts its top line from 0; `view` converts.
  int scrollV = 1;
  // `to` is the caret and `from` the other end of the selection, so `from` may be the larger one.
  int from = 0;
  int to = 0;
  int maxChars = 0;
  std::unique_ptr<TextLayout> layout;
  Ref<TextLook> look;
  // Unset means not drawn yet. Set but without pixels means that the look gave no picture, which
  // is remembered until the next change.
  std::optional<TextLook::Picture> face;

  // Laid out at the first use after a change.
  const TextLayout& lines() {
    if (!layout) {
      // Of the box, only the width under word wrap enters the layout, so other changes of size can
      // keep the lines.
      const std::optional<double> wrapWidth = wordWrap ? std::optional(box.width()) : std::nullopt;
      layout = std::make_unique<TextLayout>(
          paragraphs, TextLayout::Rules{styleSheet, defaultFormat, embedded, password, wrapWidth});
    }
    return *layout;
  }

  TextLayout::View view() const { return {box, scrollV - 1}; }
};

TextField::TextField() : state_(std::make_unique<State>()) {}
TextField::~TextField() { pictured().erase(this); }

// Everything that changes what the lines look like comes here.
void TextField::relayout() {
  // The order matters: the old layout must go before `fitBox` measures the new lines, and the box
  // must fit before the scroll limit is worked out from its height.
  state_->layout.reset();
  if (state_->autoSize != kNone) fitBox();
  boxChanged();
  setScrollV(state_->scrollV);
}

void TextField::boxChanged() {
  state_->face.reset();
  invalidateBounds();
}

void TextField::fitBox() {
  const TextLayout& lines = state_->lines();
  const double before = state_->box.width();
  // Wrapped lines were broken for the present width, so then only the height follows the text.
  if (!state_->wordWrap) state_->box.setWidth(std::ceil(lines.width()));
  state_->box.setHeight(lines.height());
  // Measured in the parent's units. When the box grows from 100 to 140 at scale 1, "right" moves
  // the field by -40 and "center" by -20, which keeps that edge or the middle in place.
  const double grown = (state_->box.width() - before) * scaleX();
  if (state_->autoSize == "right") DisplayObject::setX(DisplayObject::x() - grown);
  if (state_->autoSize == "center") DisplayObject::setX(DisplayObject::x() - grown / 2);
}

QString TextField::text() const {
  QStringList lines;
  for (const TextParagraph& paragraph : state_->paragraphs) lines += paragraph.text();
  return lines.join(u'\r');
}

void TextField::setText(const QString& text) {
  state_->html.reset();
  state_->paragraphs = parsePlain(text, state_->defaultFormat);
  relayout();
  // The caret may stand behind the new end.
  if (state_->input) setSelection(state_->from, state_->to);
}

void TextField::appendText(const QString& text) {
  QList<TextParagraph> more = parsePlain(text, state_->defaultFormat);
  state_->html.reset();
  // The first added line continues the present last line; further ones become paragraphs of their
  // own. Existing spans keep their formats, unlike with `setText`.
  state_->paragraphs.last().spans += more.takeFirst().spans;
  state_->paragraphs += more;
  relayout();
}

QString TextField::htmlText() const {
  if (state_->html) return *state_->html;
  // Escaping comes first, or the "<br>" tags would be escaped too.
  return escapeHtml(text()).replace(u'\r', "<br>");
}

void TextField::setHtmlText(const QString& html) {
  state_->html = html;
  state_->paragraphs = parseHtml(html, state_->defaultFormat);
  relayout();
}

const TextFormat& TextField::defaultFormat() const { return state_->defaultFormat; }

void TextField::setDefaultFormat(const TextFormat& format) {
  overlay(state_->defaultFormat, format);
  // An empty text takes its font and leading straight from the default format, while existing
  // spans carry the base they were made with.
  if (text().isEmpty()) relayout();
}

void TextField::applyFormat(const TextFormat& format, int from, int to) {
  const int length = static_cast<int>(text().size());
  // With the defaults -1 and -1 this covers the whole text; 3 and -1 give the range 3 to 4, a
  // single character; 3 and 7 are used as they are.
  platform::applyFormat(state_->paragraphs, format, std::max(from, 0),
                        to >= 0    ? to
                        : from < 0 ? length
                                   : from + 1);
  relayout();
}

const Ref<StyleSheet>& TextField::styleSheet() const { return state_->styleSheet; }

void TextField::setStyleSheet(const Ref<StyleSheet>& sheet) {
  if (state_->styleSheet == sheet) return;
  if (state_->styleSheet) {
    // The field must leave the old sheet before the pointer is replaced, or later changes there
    // would still lay it out again.
    state_->styleSheet->removeEventListener("change", callback(this, &TextField::relayout));
  }
  state_->styleSheet = sheet;
  if (sheet) sheet->addEventListener("change", callback(this, &TextField::relayout));
  relayout();
}

bool TextField::embeddedFonts() const { return state_->embedded; }
void TextField::setEmbeddedFonts(bool embedded) {
  if (std::exchange(state_->embedded, embedded) != embedded) relayout();
}
bool TextField::multiline() const { return state_->multiline; }
void TextField::setMultiline(bool multiline) { state_->multiline = multiline; }
bool TextField::wordWrap() const { return state_->wordWrap; }
void TextField::setWordWrap(bool wrap) {
  if (std::exchange(state_->wordWrap, wrap) != wrap) relayout();
}
void TextField::setAutoSize(const QString& side) {
  state_->autoSize = side.isEmpty() ? kNone : side;
  relayout();
}
void TextField::setBackground(bool background, std::uint32_t colour) {
  state_->background = background ? std::optional(colour) : std::nullopt;
  // The background plays no part in the layout or in the picture of the look, so painting again is
  // enough.
  invalidatePicture();
}

const Ref<TextLook>& TextField::look() const { return state_->look; }
void TextField::setLook(const Ref<TextLook>& look) {
  state_->look = look;
  boxChanged();
}

const TextLook::Picture* TextField::face() const {
  if (!state_->look || text().isEmpty()) return nullptr;
  if (!state_->face) {
    // An empty picture is stored before drawing. If `draw` throws, it stays and stops a new
    // attempt at every paint; if `draw` asks the field for its `lines`, it gets the plain ones
    // instead of starting another drawing.
    state_->face.emplace();
    pictured().insert(this);
    try {
      state_->face = state_->look->draw(*this);
    } catch (...) {
      trace("A text keeps its plain letters: " + errorText(std::current_exception()));
    }
  }
  return state_->face->pixels ? &*state_->face : nullptr;
}

void TextField::makeRoom() {
  std::erase_if(pictured(), [](const TextField* field) {
    if (field->isShown()) return false;
    // Only the picture goes; `face` makes it again when the field is next painted or measured.
    field->state_->face.reset();
    return true;
  });
}

double TextField::textWidth() const { return state_->lines().width(); }
double TextField::textHeight() const { return state_->lines().height(); }
int TextField::lineCount() const { return state_->lines().lineCount(); }
TextBody TextField::body() const { return state_->lines().body(); }
QList<TextLine> TextField::lines() const {
  return face() ? state_->look->lines(*this) : state_->lines().lines(state_->view());
}
int TextField::scrollV() const { return state_->scrollV; }
int TextField::maxScrollV() const { return state_->lines().lastTop(state_->box.height()) + 1; }

void TextField::setScrollV(int line) {
  // Line 1 always exists: this spares most fields a layout.
  const int held = line <= 1 ? 1 : std::min(line, maxScrollV());
  // An unchanged line sends nothing, so `relayout` and `setHeight` can call this each time.
  if (std::exchange(state_->scrollV, held) == held) return;
  invalidatePicture();
  dispatchEvent("scroll");
}

void TextField::setWidth(double width) {
  if (!std::isfinite(width) || scaleX() == 0) return;
  // The width is given in the parent's units and the box is kept in the field's own: 200 at a
  // scale of 2 makes a box of 100. A mirrored field has a negative scale, hence the absolute
  // value.
  state_->box.setWidth(std::max(width / std::abs(scaleX()), 0.0));
  // Without word wrap the line breaks stay, and alignment is worked out from the box when
  // painting.
  if (state_->wordWrap) return relayout();
  boxChanged();
}

void TextField::setHeight(double height) {
  if (!std::isfinite(height) || scaleY() == 0) return;
  state_->box.setHeight(std::max(height / std::abs(scaleY()), 0.0));
  boxChanged();
  // A higher box shows more lines, which can lower the last allowed top line.
  setScrollV(state_->scrollV);
}

QRectF TextField::contentBounds() const { return {QPointF(), state_->box}; }

QRectF TextField::paintedBounds() const {
  // Slanted and accented letters reach a little past their lines.
  constexpr double kReach = 4;
  if (const TextLook::Picture* face = this->face()) {
    return contentBounds() | QRectF(face->at, face->pixels->image().size());
  }
  return state_->lines().covered(state_->view()).adjusted(-kReach, -kReach, kReach, kReach);
}

bool TextField::prepare(bool hasTime) const {
  // A look that failed counts as done, since `face` is set then as well. Work starts only if there
  // is time, and the result tells whether the field is ready to paint.
  const bool isDone = state_->look ? state_->face || text().isEmpty() : bool(state_->layout);
  if (isDone || !hasTime) return isDone;
  if (!face()) state_->lines();
  return true;
}

void TextField::paint(QPainter& painter) const {
  const QRectF box = contentBounds();
  if (state_->background) painter.fillRect(box, QColor::fromRgb(*state_->background));
  if (const TextLook::Picture* face = this->face()) {
    Renderer::paintPicture(painter, face->at, face->pixels->image(), true);
  } else {
    state_->lines().draw(painter, state_->view());
  }
  // Drawn last, to lie above letters or picture. Its place comes from the plain layout even when a
  // look is in use.
  if (state_->input && stage() && stage()->focus() == this) {
    painter.fillRect(state_->lines().caret(state_->to, state_->view()),
                     QColor::fromRgb(state_->defaultFormat.colour.value_or(0)));
  }
}

DisplayObject* TextField::hit(const QPointF& point) {
  return takesPointer() && contentBounds().contains(point) ? this : nullptr;
}

QString TextField::linkAt(const QPointF& point) const {
  return state_->lines().linkAt(point, state_->view());
}

void TextField::followLink(const QPointF& point) {
  const QString link = linkAt(point);
  if (!link.isEmpty()) Runtime::current().services().native->openAddress(link);
}

// Typing.

bool TextField::input() const { return state_->input; }
void TextField::setInput(bool input) { state_->input = input; }
int TextField::caret() const { return state_->to; }
int TextField::selectionFrom() const { return std::min(state_->from, state_->to); }
int TextField::selectionTo() const { return std::max(state_->from, state_->to); }
void TextField::setSelection(int from, int to) {
  const int length = static_cast<int>(text().size());
  state_->from = std::clamp(from, 0, length);
  state_->to = std::clamp(to, 0, length);
  invalidatePicture();
}
void TextField::setMaxChars(int count) { state_->maxChars = std::max(count, 0); }
void TextField::setPassword(bool password) {
  state_->password = password;
  relayout();
}

namespace {

// The next caret position, never inside a surrogate pair.
int nextCaret(const QString& text, int at, int step) {
  const int next = std::clamp(at + step, 0, static_cast<int>(text.size()));
  // In a text of "a", a surrogate pair and "b", a step right from 1 lands on 2, inside the pair,
  // and goes on to 3; a step left from 3 goes on to 1.
  const bool splits = next > 0 && next < text.size() && text[next].isLowSurrogate();
  return splits ? next + step : next;
}

}  // namespace

void TextField::type(int keyCode, const QString& typed) {
  const QString all = text();
  if (keyCode == keys::kLeft || keyCode == keys::kRight) {
    const int next = nextCaret(all, caret(), keyCode == keys::kLeft ? -1 : 1);
    return setSelection(next, next);
  }
  int from = selectionFrom();
  int to = selectionTo();
  if (keyCode == keys::kBackspace || keyCode == keys::kDelete) {
    if (from == to && keyCode == keys::kBackspace) from = nextCaret(all, from, -1);
    if (from == to) to = nextCaret(all, to, 1);
    return replace(from, to, QString());
  }
  if (keyCode == keys::kEnter) return replace(from, to, state_->multiline ? "\r" : "");
  QString added;
  // Going by whole code points keeps or drops both halves of a surrogate pair together.
  for (const char32_t character : typed.toUcs4()) {
    if (!QChar::isPrint(character)) continue;
    const QString next = QString::fromUcs4(&character, 1);
    // The length if this character is taken, in UTF-16 units. With 10 units, 3 of them selected,
    // and a limit of 8, one more unit fits but a surrogate pair does not.
    const qsizetype length = all.size() - (to - from) + added.size() + next.size();
    if (state_->maxChars == 0 || length <= state_->maxChars) added += next;
  }
  replace(from, to, added);
}

void TextField::replace(int from, int to, const QString& added) {
  if (added.isEmpty() && from == to) return;
  // Asked before anything changes: a listener that cancels the event leaves text and selection
  // alone. Pure deletions skip this.
  if (!added.isEmpty() && !dispatchEvent(make<Event>("textInput", true, true))) return;
  setText(text().replace(from, to - from, added));
  const int caret = from + static_cast<int>(added.size());
  // Must follow `setText`, since positions are held within the present text. Replacing 2 to 5 with
  // two letters puts the caret at 4.
  setSelection(caret, caret);
  dispatchEvent(make<Event>("change", true));
}

}  // namespace platform
