/*
 * Keeps one shared list of weak references with labels, which track fills and a delayed report
 * prints. Dead entries are swept before each report and whenever the list reaches a threshold.
 * Output goes to the trace and, while one is set and alive, to a text field.
 */
#include "kit/utils/MemoryTracker.h"

#include "platform/Clock.h"
#include "platform/Frames.h"
#include "platform/PerRun.h"

namespace kit::utils {

using platform::Weak;

namespace {

struct Tracked {
  QList<std::pair<Weak<platform::Object>, QString>> objects;
  Weak<platform::Stage> stage;
  Weak<platform::TextField> field;
  qsizetype sweepAt = 1024;
};

Tracked& tracked() {
  static platform::PerRun<Tracked> instance;
  return *instance;
}

void write(const QString& line) {
  platform::trace(line);
  if (tracked().field) tracked().field->appendText(line + u'\n');
}

void sweep() {
  tracked().objects.removeIf([](const auto& entry) { return !entry.first; });
}

void report() {
  // Must come first, because the loop below dereferences every entry.
  sweep();
  const QString line(49, u'-');
  write(line);
  write("Remaining references in the MemoryTracker:");
  for (const auto& [object, label] : tracked().objects) {
    write("  Found reference to [object " + object->shortName() + "], label:'" + label + "'");
  }
  write("----> TOTAL REFERENCES:" + QString::number(tracked().objects.size()));
  write(line);
}

}  // namespace

void MemoryTracker::track(const platform::Ref<platform::Object>& object, const QString& label) {
  Tracked& all = tracked();
  // An object tracked again just gets the new label, so it is counted once.
  for (auto& [known, name] : all.objects) {
    if (known.get() != object.get()) continue;
    name = label;
    return;
  }
  all.objects.append({Weak<platform::Object>(object), label});
  if (all.objects.size() < all.sweepAt) return;
  sweep();
  // Doubling keeps sweeps rare as the list grows: with 600 survivors the next one waits for 1200
  // entries.
  all.sweepAt = std::max<qsizetype>(1024, all.objects.size() * 2);
}

void MemoryTracker::setStage(platform::Stage* stage) { tracked().stage = stage; }
void MemoryTracker::setDebugTextField(const platform::Ref<platform::TextField>& field) {
  tracked().field = field;
}

void MemoryTracker::gcAndCheck() {
  // Without a live stage, nothing is scheduled and this message is the sole output.
  if (!tracked().stage) {
    return write("Please set the Stage reference in MemoryTracker.stage before calling this");
  }
  // A little more than three frames, by which time released objects are gone.
  platform::after(3 * 1000.0 / platform::frames::kRate + 40, platform::callback(&report));
}

}  // namespace kit::utils
