#pragma once

#include "kit/network/URLTimeoutLoader.h"

namespace kit::network {

// Collects reports for one address and sends them together, as one request.
class URLBatchLoader : public platform::Object {
 public:
  // The batch time in milliseconds. Only more than one report a batch waits for it.
  URLBatchLoader(const QString& address, const QString& token, const platform::Callback& sent = {},
                 double batchTime = 15000, int batchSize = 15);
  ~URLBatchLoader() override;

  void submit(const platform::Value& report);
  void flush();
  void setToken(const QString& token) { token_ = token; }
  void setPrintout(const URLTimeoutLoader::Printout& printout) { printout_ = printout; }

 private:
  // The time counts from now on.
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
