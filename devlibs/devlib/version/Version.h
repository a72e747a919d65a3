/*
 * Holds a version as three strings that are compared as text and not parsed as numbers, so "1" and
 * "01" differ.
 */
#pragma once

#include <QString>

namespace devlib::version {

class Version {
 public:
  explicit Version(QString major = {}, QString minor = {}, QString build = {})
      : major_(std::move(major)), minor_(std::move(minor)), build_(std::move(build)) {}

  const QString& majorNumber() const { return major_; }
  const QString& minorNumber() const { return minor_; }
  const QString& build() const { return build_; }
  // Empty parts still get their dots, so a default Version gives "..".
  QString fullVersion() const { return major_ + u'.' + minor_ + u'.' + build_; }
  QString toString() const { return fullVersion(); }
  bool operator==(const Version&) const = default;

 private:
  QString major_;
  QString minor_;
  QString build_;
};

}  // namespace devlib::version
