#pragma once

#include <atomic>
#include <memory>
#include <vector>

#include "Sheet.h"
#include "Sources.h"

namespace art {

// Packs the drawings into the files that the game loads. Files with unchanged drawings are left
// alone.
class Packer {
 public:
  Packer(const Sources& sources, const QList<Picture>& pictures, const QString& folder);

  void pack();

 private:
  struct Frame {
    QByteArray document;
    NamedImage drawing;
  };
  // The pictures of one file. Several threads draw them, and the one that ends last writes the
  // file.
  struct Batch {
    QString atlas;
    QList<Picture> pictures;
    double density = 1;
    std::vector<Frame> frames;
    std::atomic<int> left = 0;
    QByteArray fingerprint;
  };

  void prepare(Batch& batch) const;
  bool isDone(const Batch& batch) const;
  void draw(Batch& batch, Frame& frame) const;
  void write(const Batch& batch) const;
  void writeSheet(const Batch& batch) const;
  void writeClips(const Batch& batch) const;
  void writeSingly(const Batch& batch, const QString& folder) const;
  QString fingerprintPath(const Batch& batch) const;

  const Sources& sources_;
  std::vector<std::unique_ptr<Batch>> batches_;
  QString folder_;
};

}  // namespace art
