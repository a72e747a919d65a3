#pragma once

#include <QString>

namespace der2::setting {

// Where the servers are, and what outside services know this build by. The application's file
// "hosts.json" says it; the shipped one points at the server on this machine. An environment
// variable goes before its entry: DER2_SERVER (host:lobby port:web port) moves that server.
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
  bool secure = false;
};

}  // namespace der2::setting
