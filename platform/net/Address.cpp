/*
 * Sorts a text into a network address or a file below the resources folder, and reads such files.
 * The readers go through `resolve` and return nothing for other kinds or files that do not open.
 */
#include "platform/net/Address.h"

#include <QDir>
#include <QFile>
#include <QHostAddress>
#include <QUrl>

#include "platform/Runtime.h"

namespace platform {

Address Address::resolve(const QString& text) {
  const QString lower = text.left(8).toLower();
  if (lower.startsWith("http://") || lower.startsWith("https://")) return {Kind::Network, text};
  // Parameters are cut off, even if they begin with "&" instead of "?".
  QString path = text;
  // "a.png?v=1&w=2" and "a.png&v=1" both become "a.png".
  for (const QChar end : {u'?', u'&'}) path = path.section(end, 0, 0);
  while (path.startsWith(u'/')) path.remove(0, 1);
  // Cleaned before the check, so that inner steps count: "a/../b" becomes "b" and is accepted,
  // "a/../../b" becomes "../b" and is refused.
  const QString clean = QDir::cleanPath(path);
  const bool leaves =
      clean == "." || clean == ".." || clean.startsWith("../") || QDir::isAbsolutePath(clean);
  if (path.isEmpty() || leaves || clean.contains(u':') || clean.contains(QChar(0))) return {};
  return {Kind::File, Runtime::current().options().resources + u'/' + clean};
}

bool isOpenToReaders(const QString& address) {
  const QUrl url(address);
  const bool here = url.host() == "localhost" || QHostAddress(url.host()).isLoopback();
  // Any scheme but https counts as open, even a missing one, unless the host is this machine, such
  // as 127.0.0.1.
  return url.scheme() != "https" && !here;
}

std::optional<QByteArray> readResource(const QString& path) {
  const Address address = Address::resolve(path);
  if (address.kind != Address::Kind::File) return std::nullopt;
  QFile file(address.location);
  if (!file.open(QIODevice::ReadOnly)) return std::nullopt;
  return file.readAll();
}

std::optional<QString> readResourceText(const QString& path) {
  const std::optional<QByteArray> data = readResource(path);
  // An empty file gives an empty text, not `nullopt`.
  return data ? std::optional(QString::fromUtf8(*data)) : std::nullopt;
}

}  // namespace platform
