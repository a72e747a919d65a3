/*
 * Splits a URL into its parts and offers helpers that normalise URL texts. The constructor trims
 * the text and parse cuts it up with two regular expressions, handing each piece with its
 * separators to a setter, which strips them. rawUrl_ keeps the trimmed text, and later calls of
 * setters do not change it or toString.
 */
#include "devlibs/devlib/net/URL.h"

#include <QRegularExpression>

namespace devlib::net {

namespace {

QString without(const QString& text, QChar leading) {
  return text.startsWith(leading) ? text.mid(1) : text;
}

}  // namespace

URL::URL(const QString& url) : rawUrl_(url) {
  static const QRegularExpression blanks("^[ \t\n\r\f\v]+|[ \t\n\r\f\v]+$");
  rawUrl_.remove(blanks);
  if (!rawUrl_.isEmpty()) parse(rawUrl_);
}

void URL::parse(QString url) {
  // Without ":/" the text is a relative path, unless its first colon is its last character, as in
  // "mailto:". "host:80" is therefore a path too. The text is stored whole, with a leading slash
  // or a query.
  if (!url.contains(":/") && url.indexOf(u':') != url.size() - 1) {
    path_ = url;
    return;
  }
  static const QRegularExpression local("^(rtmp|rtmpt|rtmps|rtmpe|rtmpte):/(?=[^/])",
                                        QRegularExpression::CaseInsensitiveOption);
  // "rtmp:/app" names no host. Without the inserted one, "app" would be captured as the host
  // instead of the path.
  url.replace(local, "\\1://localhost/");
  static const QRegularExpression parts(
      "^([A-Za-z0-9_+.-]+:/{0,2})?([^/?#]*)(/[^?#]*)?(\\?[^#]*)?(#.*)?",
      QRegularExpression::DotMatchesEverythingOption);
  const QRegularExpressionMatch match = parts.match(url);
  setProtocol(match.captured(1));
  setPath(match.captured(3));
  setQuery(match.captured(4));
  setFragment(match.captured(5));

  // The first group is greedy, so the user info runs up to the last "@".
  static const QRegularExpression authority("^([!-~]*@)?([^/?#:]*)(:[0-9]*)?");
  const QRegularExpressionMatch place = authority.match(match.captured(2));
  setUserInfo(place.captured(1));
  setHost(place.captured(2));
  setPort(place.captured(3));
}

void URL::setProtocol(const QString& protocol) {
  static const QRegularExpression end(":/{0,2}$");
  protocol_ = QString(protocol).remove(end).toLower();
}
void URL::setUserInfo(const QString& userInfo) {
  userInfo_ = userInfo.endsWith(u'@') ? userInfo.chopped(1) : userInfo;
}
void URL::setPort(const QString& port) {
  port_ = port;
  const qsizetype colon = port_.indexOf(u':');
  if (colon >= 0) port_.remove(colon, 1);
}
void URL::setPath(const QString& path) { path_ = without(path, u'/'); }
void URL::setQuery(const QString& query) { query_ = without(query, u'?'); }
void URL::setFragment(const QString& fragment) { fragment_ = without(fragment, u'#'); }

QString URL::extension() const {
  const qsizetype point = path_.lastIndexOf(u'.');
  // A point counts only behind the last slash: "v1.2/file" has no extension.
  return point > path_.lastIndexOf(u'/') ? path_.mid(point + 1) : QString();
}

QString URL::getParamValue(const QString& param) const {
  const QRegularExpression name("[/?&]*" + param + "=([^&#]*)",
                                QRegularExpression::CaseInsensitiveOption);
  // The first match wins, and the value is returned as written, without percent-decoding.
  return name.isValid() ? name.match(query_).captured(1) : QString();
}

QString URL::getRootUrl(const QString& url) {
  // left() returns the whole text for a negative length, so without a slash the length is raised
  // to 0 and the result is empty.
  return url.left(std::max<qsizetype>(url.lastIndexOf(u'/'), 0));
}

QString URL::normalizeRootURL(const QString& url) {
  // A null text stays null, but an empty one that is not null becomes "/".
  return url.isNull() || url.endsWith(u'/') ? url : url + u'/';
}

QString URL::normalizeRelativeURL(const QString& url) { return without(url, u'/'); }

QString URL::normalizePathForURL(const QString& text, bool removeFilePart) {
  const URL url(text);
  if (!url.absolute()) return normalizeRootURL(text);
  QString result = url.protocol() + "://" + url.host();
  if (!url.port().isEmpty()) result += u':' + url.port();
  if (!url.path().isEmpty()) {
    const QString& path = url.path();
    result += u'/' + (removeFilePart ? path.left(path.lastIndexOf(u'/') + 1) : path);
  }
  return normalizeRootURL(result);
}

}  // namespace devlib::net
