/*
 * Shows a dialog page and waits for it to reach a known address. Opening puts the method and the
 * parameters into the address; each arrival is then compared with the failure and success pages,
 * and a match ends the dialog with values read from that address. Other locations leave it open.
 */
#include "kit/facebookAPI/DialogWindow.h"

#include <QUrl>

#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Json.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace kit::facebookAPI {

using platform::Value;

namespace {

// Compares host and path: a URL that only begins like the page's belongs to another page.
bool isPage(const QString& location, const QString& page) {
  const QUrl here(location);
  const QUrl there(page);
  // Without the host check, an empty page address would have an empty host to match. The query is
  // not compared, since it carries the result.
  return !there.host().isEmpty() && here.host() == there.host() && here.path() == there.path() &&
         here.scheme().startsWith("http");
}

}  // namespace

void DialogWindow::open(const QString& method, const QString& applicationId, const Value& params) {
  const platform::SocialGraph& library = *platform::Runtime::current().services().socialGraph;
  const Value variables = Value::object();
  for (const QString& name : params.keys()) {
    const Value& value = params[name];
    if (!value.toFlag()) continue;
    variables.set(name, value.isList() ? Value(platform::json::write(value)) : value);
  }
  // These three are set after the loop, so they replace parameters of the same name from the
  // caller.
  variables.set("app_id", applicationId);
  variables.set("redirect_uri", library.successAddress());
  variables.set("display", "touch");
  WebPage::open(wholeStage())
      ->load("https://" + FacebookSettings::SITE() + "/dialog" + method + u'?' +
             platform::formText(variables));
}

Value DialogWindow::getURLVariables(const QString& address) {
  // Cuts the trailing marker before parsing, or it would become part of the last value:
  // "page?x=1#_=_" becomes "page?x=1", and the part after the first "?" is "x=1".
  const qsizetype mark = address.lastIndexOf("#_=_");
  return platform::parseForm((mark < 0 ? address : address.left(mark)).section(u'?', 1));
}

void DialogWindow::arrived(const QString& location) {
  const platform::SocialGraph& library = *platform::Runtime::current().services().socialGraph;
  if (isPage(location, library.failureAddress())) {
    end(nullptr, getURLVariables(location)["error_reason"]);
  } else if (isPage(location, library.successAddress())) {
    end(getURLVariables(location), nullptr);
  }
}

}  // namespace kit::facebookAPI
