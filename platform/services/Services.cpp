/*
 * Fills the table of services with their base versions and implements the two that have real work
 * to do here: the device's identity and the native services of a desktop. Queries are answered
 * from Qt, the environment or the runtime's options, and dialogs are message boxes added to the
 * stage. Calls to `invoke` that nobody listens to collect in `waiting_` until a listener arrives.
 * Several methods go through `Runtime::current()`, so they need a running runtime.
 */
#include "platform/services/Services.h"

#include <QClipboard>
#include <QDesktopServices>
#include <QGuiApplication>
#include <QNetworkInterface>
#include <QScreen>
#include <QSysInfo>
#include <QUrl>
#include <QUuid>

#include "platform/Runtime.h"
#include "platform/Store.h"
#include "platform/services/MessageBox.h"

namespace platform {

// The members are public and start as base versions, so whoever has better ones, such as the
// simulated phone, can replace them one by one. The three social graphs are separate objects for
// the same reason.
Services::Services()
    : native(make<NativeServices>()),
      billing(make<StoreBilling>()),
      ads(make<AdNetwork>()),
      installTracker(make<InstallTracker>()),
      webAnalytics(make<WebAnalytics>()),
      push(make<PushNotifications>()),
      ratePrompt(make<RatePrompt>()),
      deviceIdentity(make<DeviceIdentity>()),
      deviceParameters(make<DeviceParameters>()),
      socialGraph(make<SocialGraph>()),
      socialGraphWeb(make<SocialGraph>()),
      socialGraphDesktop(make<SocialGraph>()),
      socialExtension(make<SocialExtension>()),
      createWebView([] { return make<WebView>(); }),
      createVideoStream([] { return make<VideoStream>(); }) {}

// The first call makes a random id and keeps it in the "device" store; later calls read it back,
// also in later runs if it could be written.
QString DeviceIdentity::id() const {
  const Ref<Store> store = Store::open("device");
  if (!store->data()["id"].toFlag()) {
    store->data().set("id", QUuid::createUuid().toString(QUuid::WithoutBraces));
    try {
      store->flush();
    } catch (const Error& error) {
      trace(error.message());  // this run still has its id
    }
  }
  return store->data()["id"].toText();
}

void NativeServices::exit() { Runtime::current().exit(); }
void NativeServices::keepAwake(bool) {}

// Names a phone by default, so that a desktop can run the phone edition.
QString NativeServices::runtimeVersion() const {
  // The default counts only while the variable is unset; one that is set but empty gives an empty
  // version.
  return qEnvironmentVariable("DER2_RUNTIME", "AND 6,4,2,0");
}
QString NativeServices::playerType() const { return "Desktop"; }
QString NativeServices::osDescription() const { return QSysInfo::prettyProductName(); }
QString NativeServices::appVersion() const { return "1.0.0"; }
QString NativeServices::deviceLocale() const {
  // A locale from the options wins over the system's.
  if (const QString& set = Runtime::current().options().locale; !set.isEmpty()) return set;
  const QString name = QLocale::system().name();
  // Qt names the plain locale "C", which has neither language nor country, so a full name takes
  // its place.
  return name == "C" ? "en_GB" : name;
}

QString NativeServices::capabilities() const {
  const QSize screen = screenResolution();
  // A screen of 1920 x 1080 and the default version give "os=...&version=AND
  // 6,4,2,0&screen=1920x1080&language=en_GB".
  return QString("os=%1&version=%2&screen=%3x%4&language=%5")
      .arg(osDescription(), runtimeVersion())
      .arg(screen.width())
      .arg(screen.height())
      .arg(deviceLocale());
}

Value NativeServices::loaderParameters() const { return {}; }

Value NativeServices::networkInterfaces() const {
  const Value interfaces = Value::list();
  for (const QNetworkInterface& network : QNetworkInterface::allInterfaces()) {
    interfaces.append(
        Value::object({{"name", network.name()},
                       {"displayName", network.humanReadableName()},
                       {"hardwareAddress", network.hardwareAddress()},
                       {"active", network.flags().testFlag(QNetworkInterface::IsRunning)}}));
  }
  return interfaces;
}

QSize NativeServices::screenResolution() const {
  const QScreen* screen = QGuiApplication::primaryScreen();
  // Without a primary screen the size from the runtime's options has to do.
  return screen ? screen->size()
                : QSize(Runtime::current().options().width, Runtime::current().options().height);
}

void NativeServices::setClipboard(const QString& text) {
  QGuiApplication::clipboard()->setText(text);
}

void NativeServices::openAddress(const QString& address) {
  const QUrl url(address, QUrl::StrictMode);
  if (url.isValid() && (url.scheme() == "http" || url.scheme() == "https")) {
    QDesktopServices::openUrl(url);
  }
}

void NativeServices::messageBox(const QString& text, const Callback& closed) {
  Runtime::current().stage().addChild(make<MessageBox>(text, QStringList{"OK"}, closed));
}

Callback NativeServices::question(const QString& text, const Callback& answered) {
  // The box reports an index, but the caller expects a flag: 0, "Yes", becomes true and 1, "No",
  // becomes false. Changing the order of the buttons below would turn the answers round.
  const Callback asked =
      callback([answered = answered.held()](int button) { answered(button == 0); });
  const auto box = make<MessageBox>(text, QStringList{"Yes", "No"}, asked);
  Runtime::current().stage().addChild(box);
  // `dismiss` presses the last button, hence "No". After the player has answered, it sends no
  // second answer.
  return callback(box.get(), &MessageBox::dismiss);
}

void NativeServices::invoke(const Value& arguments) {
  if (hasEventListener("invoke"))
    dispatchEvent(make<InvokeEvent>(arguments));
  else
    waiting_ += arguments;
}

void NativeServices::listensChanged(const QString& type, bool listens) {
  if (type != "invoke" || !listens) return;
  // Emptying the queue first keeps a later listener from getting the same arguments again. Sending
  // waits for a later turn, so no event is dispatched while the listener is still being added.
  for (const Value& arguments : std::exchange(waiting_, {})) {
    after(0, callback(this, [this, arguments] { dispatchEvent(make<InvokeEvent>(arguments)); }));
  }
}

}  // namespace platform
