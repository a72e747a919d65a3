#pragma once

#include <QString>

namespace der2::setting {

// The addresses of the servers, and the ids of this build at outside services. They come from the
// application's file "hosts.json"; the shipped one names the local server. Environment variables
// override all its entries but "secure", such as DER2_SERVER=host:lobby port:web port.
struct Hosts {
  static Hosts load();

  QString cdn;
  QString web;  // without a scheme
  QString lobby;
  QString lobbySocket;
  QString localisation;
  QString logGateway;
  QString analytics;
  QString socialPage;
  QString socialAppId;
  QString socialSite;
  QString socialGraph;
  QString canvasPage;
  QString replayLogs;
  QString helpCentre;
  QString trackerId;
  QString storePublicKey;
  QString adPlacementId;
  QString pushSenderNumber;
  // Whether the connections are encrypted, those to the tables too.
  bool secure = false;
};

}  // namespace der2::setting
