#pragma once

#include <QString>

namespace devlib::net {

// The parts of a URL. Missing parts are empty.
class URL {
 public:
  explicit URL(const QString& url = {});

  const QString& rawUrl() const { return rawUrl_; }
  const QString& protocol() const { return protocol_; }
  const QString& userInfo() const { return userInfo_; }
  const QString& host() const { return host_; }
  const QString& port() const { return port_; }
  const QString& path() const { return path_; }
  const QString& query() const { return query_; }
  const QString& fragment() const { return fragment_; }

  // The setters strip separators: "http://" sets "http", "/a" sets "a".
  void setProtocol(const QString& protocol);
  void setUserInfo(const QString& userInfo);
  void setHost(const QString& host) { host_ = host; }
  void setPort(const QString& port);
  void setPath(const QString& path);
  void setQuery(const QString& query);
  void setFragment(const QString& fragment);

  bool absolute() const { return !protocol_.isEmpty(); }
  QString extension() const;
  // Also matches the end of a longer name: "id" may return the value of "userid".
  QString getParamValue(const QString& param) const;
  QString toString() const { return rawUrl_; }

  static bool isAbsoluteURL(const QString& url) { return URL(url).absolute(); }
  static QString getRootUrl(const QString& url);
  static QString normalizeRootURL(const QString& url);
  static QString normalizeRelativeURL(const QString& url);
  static QString normalizePathForURL(const QString& url, bool removeFilePart);

 private:
  void parse(QString url);

  QString rawUrl_;
  QString protocol_;
  QString userInfo_;
  QString host_;
  QString port_;
  QString path_;
  QString query_;
  QString fragment_;
};

}  // namespace devlib::net
