/*
 * Builds the table of server addresses and service ids from a resource file and environment
 * variables. An entry is looked up in the environment first and then in the file; server addresses
 * that are still empty are derived from the single "server" entry. The ids and pages of outside
 * services have no such default and stay empty.
 */
#include "client/setting/Hosts.h"

#include "client/common/Names.h"
#include "platform/Json.h"
#include "platform/net/Address.h"

namespace der2::setting {

Hosts Hosts::load() {
  const std::optional<QByteArray> file = platform::readResource("hosts.json");
  // Without the file the object is empty, and the defaults for a local server apply.
  const Value named = file ? platform::json::parse(*file) : Value::object();
  const auto text = [&](const char* name) {
    // The name is put in upper case without separators: "lobbySocket" is read from
    // DER2_LOBBYSOCKET. The file's entry counts only if the variable is not set.
    return qEnvironmentVariable("DER2_" + QByteArray(name).toUpper(),
                                named[name].toText(QString()));
  };

  // One entry moves the whole local server: "host:lobby port:web port".
  const QStringList place = text("server").split(u':');
  // Splitting an empty text still gives one empty element, so place[0] exists.
  const QString host = place[0].isEmpty() ? "127.0.0.1" : place[0];
  // "box:8801:8081" gives web "box:8081" and a lobby socket on port 8801; "box" alone gives ports
  // 8080 and 8800.
  const QString web = host + u':' + place.value(2, "8080");
  const QString scheme = named["secure"].toFlag() ? "https://" : "http://";
  // An empty entry counts as missing. One that is given is used as it stands, so `secure` sets the
  // scheme of the derived addresses alone.
  const auto or_ = [&](const char* name, const QString& standard) {
    const QString given = text(name);
    return given.isEmpty() ? standard : given;
  };

  Hosts hosts;
  hosts.secure = named["secure"].toFlag();
  hosts.cdn = or_("cdn", scheme + web + "/static/");
  hosts.web = or_("web", web + "/");
  hosts.lobby = or_("lobby", scheme + web + "/LobbyServer/main/rest");
  hosts.lobbySocket = or_("lobbySocket", (hosts.secure ? "wss://" : "ws://") + host + u':' +
                                             place.value(1, "8800") + "/websocket");
  hosts.localisation = or_("localisation", scheme + web + "/static");
  hosts.logGateway = or_("logGateway", scheme + web + "/");
  hosts.analytics = or_("analytics", scheme + web + "/API/");
  hosts.socialPage = text("socialPage");
  // Left empty, this id makes the social login unavailable.
  hosts.socialAppId = text("socialAppId");
  hosts.socialSite = text("socialSite");
  hosts.socialGraph = text("socialGraph");
  hosts.canvasPage = text("canvasPage");
  hosts.replayLogs = text("replayLogs");
  hosts.helpCentre = text("helpCentre");
  hosts.trackerId = text("trackerId");
  hosts.storePublicKey = text("storePublicKey");
  hosts.adPlacementId = text("adPlacementId");
  hosts.pushSenderNumber = text("pushSenderNumber");
  return hosts;
}

}  // namespace der2::setting
