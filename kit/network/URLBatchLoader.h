#pragma once

#include "kit/network/URLTimeoutLoader.h"

namespace kit::network {

// Collects reports for one address and sends them together, as one request.
class URLBatchLoader : public platform::Object {
 public:
  // `batchTime` is in milliseconds. With a `batchSize` of 1, reports are sent at once.
  URLBatchLoader(const QString& address, const QString& token, const platform::Callback& sent = {},
                 double batchTime = 15000, int batchSize = 15);
  ~URLBatchLoader() override;

  void submit(const platform::Value& report);
  void flush();
  void setToken(const QString& token) { token_ = token; }
  void setPrintout(const URLTimeoutLoader::Printout& printout) { printout_ = printout; }

 private:
  // Restarts the batch time.
  void startTimer();

  QString address_;
  QString token_;
  platform::Callback sent_;
  double batchTime_;
  int batchSize_;
  URLTimeoutLoader::Printout printout_;
  QList<platform::Value> queue_;
  platform::TimerHandle timer_ = 0;
};

}  // namespace kit::network
