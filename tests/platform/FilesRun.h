/*
 * Gives each test a temporary folder and a runtime that reads its resources from there and stores
 * its data there, with a clock that the test moves itself.
 */
#pragma once

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>

#include "platform/Runtime.h"

// A run whose resources are the files that a test writes.
class FilesRun : public testing::Test {
 protected:
  static platform::Runtime::Options options(const QString& folder) {
    platform::Runtime::Options options;
    options.resources = options.storage = folder;
    options.steppedClock = true;
    options.waitsForLines = false;
    return options;
  }
  void write(const QString& name, const QByteArray& data) const {
    QFile file(folder.filePath(name));
    // Names may contain folders, and opening a file does not create them.
    QDir().mkpath(QFileInfo(file).path());
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(data);
  }

  // Declared before `run`, which takes its path, and so deleted only after the runtime has ended.
  const QTemporaryDir folder;
  platform::Runtime run{options(folder.path())};
};
