#include "platform/Window.h"

#include <QBackingStore>
#include <QExposeEvent>
#include <QGuiApplication>
#include <QImage>
#include <QPainter>
#include <QWindow>

#include "platform/Runtime.h"
#include "platform/Stage.h"
#include "platform/Uncaught.h"

namespace platform {

namespace {

// The game's code for a key. Most keys that type text have the code of their character.
int keyCode(const QKeyEvent& event) {
  switch (event.key()) {
    case Qt::Key_Back:
    case Qt::Key_Escape:
      return keys::kBack;
    case Qt::Key_Return:
    case Qt::Key_Enter:
      return keys::kEnter;
    case Qt::Key_Backspace:
      return keys::kBackspace;
    case Qt::Key_Delete:
      return keys::kDelete;
    case Qt::Key_Left:
      return keys::kLeft;
    case Qt::Key_Up:
      return keys::kUp;
    case Qt::Key_Right:
      return keys::kRight;
    case Qt::Key_Down:
      return keys::kDown;
    default:
      return event.key() < 0x10000 ? keys::codeOf(QChar(event.key())) : 0;
  }
}

}  // namespace

class Window::Surface : public QWindow {
 public:
  explicit Surface(const QSize& size) : store_(this) {
    setTitle("Der 2");
    resize(size / qGuiApp->devicePixelRatio());
    setMinimumSize({320, 200});
  }

  void show(Stage& stage) {
    stage_ = &stage;
    QWindow::show();
    stage.setWaitsForPictures(true);
    stage.repaint();
  }
  void leave() { stage_ = nullptr; }

  void refresh() {
    showCursor();
    if (!isExposed()) return;
    if (store_.size() != size()) exposeEvent(nullptr);
    std::vector<QRect> areas;
    guarded([&] { stage_->render(picture_, &areas); });
    const QTransform place = this->place(devicePixelRatio());
    for (const QRect& area : areas) {
      // Smoothing reaches one pixel further.
      stale_ += place.mapRect(QRectF(area.adjusted(-1, -1, 1, 1))).toAlignedRect();
    }
    stale_ &= QRect(QPoint(), size());
    if (!stale_.isEmpty()) paint();
  }

  bool isBehind() const { return isExposed() && (stage_->isChanged() || !stale_.isEmpty()); }

 protected:
  // Also called when the window moves to a screen with another pixel ratio.
  void exposeEvent(QExposeEvent*) override {
    // A hidden window does not hear that the button is released.
    if (!isExposed() && stage_) stage_->pointerCancel();
    store_.resize(size());
    stale_ = QRect(QPoint(), size());
  }
  void mousePressEvent(QMouseEvent* event) override {
    if (event->button() == Qt::LeftButton) stage_->pointerDown(onStage(event->position()));
  }
  void mouseReleaseEvent(QMouseEvent* event) override {
    if (event->button() == Qt::LeftButton) stage_->pointerUp(onStage(event->position()));
    if (event->button() == Qt::RightButton) stage_->rightClick(onStage(event->position()));
  }
  void mouseMoveEvent(QMouseEvent* event) override {
    stage_->pointerMove(onStage(event->position()));
    showCursor();
  }
  // Without this, Qt would report only the first finger, as a mouse, and turn cancelled touches
  // into taps.
  void touchEvent(QTouchEvent* event) override {
    if (event->type() == QEvent::TouchCancel) return stage_->pointerCancel();
    for (const QEventPoint& finger : event->points()) {
      const auto tell = finger.state() == QEventPoint::Pressed    ? &Stage::pointerDown
                        : finger.state() == QEventPoint::Released ? &Stage::pointerUp
                                                                  : &Stage::pointerMove;
      (stage_->*tell)(onStage(finger.position()), finger.id() + 1);
    }
  }
  void wheelEvent(QWheelEvent* event) override {
    // Each notch of the wheel is 120 for Qt, and 3 for the game. Touchpads send small parts of one.
    stage_->wheel(onStage(event->position()), event->angleDelta().y() / 40.0);
  }
  void keyPressEvent(QKeyEvent* event) override {
    const int key = keyCode(*event);
    // Under X11, Qt marks only some of the repeats, but all come at the time of a release.
    const bool isRepeat = event->isAutoRepeat() || event->timestamp() == releasedAt_;
    // However long the back key is held, it is pressed once.
    if (key == keys::kBack && isRepeat) return;
    Runtime::current().pressKey(key, event->text());
  }
  void keyReleaseEvent(QKeyEvent* event) override { releasedAt_ = event->timestamp(); }
  void focusInEvent(QFocusEvent*) override { stage_->activate(); }
  void focusOutEvent(QFocusEvent*) override { stage_->deactivate(); }
  bool event(QEvent* event) override {
    // Between two runs there is no stage.
    if (!stage_ && event->type() != QEvent::Expose) return false;
    if (event->type() == QEvent::Close) {
      // Closing a hidden window answers no question: the player has not seen it.
      if (!isExposed()) stage_->holdTaps();
      if (!stage_->dispatchEvent(make<Event>("closing", false, true))) {
        event->ignore();
        // The player is being asked something, perhaps in a minimised window or on another desktop.
        setWindowStates(windowStates() & ~Qt::WindowMinimized);
        requestActivate();
        alert(0);
        return true;
      }
      Runtime::current().exit();
    }
    if (event->type() == QEvent::Leave) stage_->pointerLeave();
    if (auto* query = dynamic_cast<QInputMethodQueryEvent*>(event)) answer(*query);
    if (auto* written = dynamic_cast<QInputMethodEvent*>(event)) write(written->commitString());
    return QWindow::event(event);
  }

 private:
  // Dead keys, input methods and phone keyboards send whole texts, and ask where they will appear.
  void answer(QInputMethodQueryEvent& query) const {
    const auto* field = dynamic_cast<TextField*>(stage_->focus());
    const bool isTyping = field && field->input();
    query.setValue(Qt::ImEnabled, isTyping);
    if (!isTyping) return;
    const QRectF box = field->getBounds(stage_);
    query.setValue(Qt::ImCursorRectangle, place(devicePixelRatio()).mapRect(box));
  }
  void write(const QString& text) {
    if (!text.isEmpty()) Runtime::current().pressKey(0, text);
  }

  void showCursor() {
    const Qt::CursorShape shape = !stage_->pointerShown()  ? Qt::BlankCursor
                                  : stage_->isOverButton() ? Qt::PointingHandCursor
                                                           : Qt::ArrowCursor;
    if (cursor().shape() != shape) setCursor(shape);
  }

  void paint() {
    // Some systems clear the announced region, so it must be exactly what is painted.
    store_.beginPaint(stale_);
    QPainter painter(store_.paintDevice());
    painter.setClipRegion(stale_);
    painter.fillRect(QRect(QPoint(), size()), Qt::black);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    // The store rounds the pixel ratio. With the rounded one, most pictures need no scaling, which
    // is faster and keeps them sharp.
    painter.setTransform(place(painter.device()->devicePixelRatioF()));
    painter.drawImage(0, 0, picture_);
    painter.end();
    store_.endPaint();
    store_.flush(std::exchange(stale_, {}));
  }

  // Maps the stage to the window. The game is laid out for the size that it starts with; in any
  // other window it is centred and scaled to fit. `pixels` is the number of pixels per unit of the
  // system.
  QTransform place(double pixels) const {
    const QSizeF room = size() * pixels;
    const QSizeF stage(stage_->width(), stage_->height());
    double scale = std::min(room.width() / stage.width(), room.height() / stage.height());
    // Enlarging by so little would only blur the picture.
    if (scale > 1 && scale < 1.01) scale = 1;
    const QSizeF rest = (room - stage * scale) / 2;
    return QTransform::fromScale(scale, scale) *
           QTransform::fromTranslate(std::floor(rest.width()), std::floor(rest.height())) *
           QTransform::fromScale(1 / pixels, 1 / pixels);
  }
  QPointF onStage(const QPointF& position) const {
    return place(devicePixelRatio()).inverted().map(position);
  }

  Stage* stage_ = nullptr;
  QBackingStore store_;
  QImage picture_;
  // The region to repaint.
  QRegion stale_;
  // When a key was last released.
  std::optional<quint64> releasedAt_;
};

Window::Window(const QSize& size) : surface_(std::make_unique<Surface>(size)) {}
Window::~Window() = default;
void Window::show(Stage& stage) { surface_->show(stage); }
void Window::leave() { surface_->leave(); }
void Window::update() { surface_->refresh(); }
bool Window::isBehind() const { return surface_->isBehind(); }

}  // namespace platform
