#pragma once

#include "kit/analyticsSolutions/FlowLogger.h"
#include "kit/analyticsSolutions/Zorva.h"
#include "platform/Stage.h"

namespace kit::analyticsSolutions {

// Names used in reports.
struct AnalyticsEnum {
  inline static const QString FACEBOOK = QStringLiteral("facebook");
  inline static const QString TWITTER = QStringLiteral("twitter");
  inline static const QString DOUBLE_CLICK = QStringLiteral("DoubleClick");
  inline static const QString ON = QStringLiteral("On");
  inline static const QString OFF = QStringLiteral("Off");
  inline static const QString CLICK = QStringLiteral("Click");
  inline static const QString APP_PING = QStringLiteral("AppPing");
  inline static const QString APP_CLOSE = QStringLiteral("AppClose");
  inline static const QString APP_START = QStringLiteral("AppStart");
  inline static const QString TUT_COMPLETE = QStringLiteral("TutorialComplete");
  inline static const QString TUT_LESSON_COMPLETE = QStringLiteral("LessonComplete");
  inline static const QString TUT_STEP_COMPLETE = QStringLiteral("StepComplete");
  inline static const QString TUT_START = QStringLiteral("TutorialStart");
  inline static const QString TUT_QUIT = QStringLiteral("TutorialQuit");
  inline static const QString FB_COMPLETE_LOGIN = QStringLiteral("Login");
  inline static const QString FB_FAILED_LOGIN = QStringLiteral("FailedLogin");
  inline static const QString FB_INVITE_NON_USERS = QStringLiteral("Invite");
  inline static const QString FB_POST_ON_WALL = QStringLiteral("PostOnWall");
  inline static const QString FB_POST_ON_PAGE_WALL = QStringLiteral("PostOnPageWall");
  inline static const QString FB_POST_VIDEO = QStringLiteral("PostVideo");
  inline static const QString FB_POST_IMAGE = QStringLiteral("PostImage");
  inline static const QString FB_LOGOUT = QStringLiteral("Logout");
  inline static const QString FB_FQL_QUERY = QStringLiteral("FQL_QUERY");
  inline static const QString FB_GET_APP_USERS = QStringLiteral("GET_APP_USERS");
  inline static const QString FB_FRIEND_LIST = QStringLiteral("FRIEND_LIST");
  inline static const QString FB_API_CALL = QStringLiteral("API_CALL");
};

// An engine for web analytics.
class IAnalytics : public platform::Object {
 public:
  virtual void init(const QString& id, platform::Stage* stage, bool debug) = 0;
  virtual void trackPageview(const QString& url) = 0;
  // A null label and a NaN value are left out.
  virtual void trackEvent(const QString& category, const QString& action, const QString& label = {},
                          double value = std::numeric_limits<double>::quiet_NaN()) = 0;
  virtual bool isReady() const = 0;
};

// The analytics engines of the kit and the game. `trackPageview` and `trackEvent` throw unless
// `isReady`.
class Analytics {
 public:
  // Set by the application before the kit starts.
  struct Engines {
    // The address of the kit vendor's own service. If empty, nothing is reported there.
    QString brisloAddress;
    // The id of the screen that the kit's screen manager shows.
    std::function<QString()> screenId = [] { return QString(); };
  };
  static Engines& engines();

  static void setAnalyticsEngine(const platform::Ref<IAnalytics>& engine);
  // Null until an engine has been set and is ready.
  static platform::Ref<Zorva> brisloAnalytics();
  static void setBrisloAnalytics(const platform::Ref<Zorva>& engine);
  // A second engine, used only to find the device's id.
  static platform::Ref<Zorva>& brisloAnalyticsNative();

  static bool isReady();
  static void trackPageview(const QString& url);
  static void trackEvent(const QString& category, const QString& action, const QString& label = {},
                         double value = std::numeric_limits<double>::quiet_NaN());
  // Reports the time since the first engine was set.
  static void reportApplicationUsage();
};

}  // namespace kit::analyticsSolutions
