#include "Steps.h"

#include <map>

#include "platform/Error.h"

namespace driver {

using platform::Error;

const char* const kStepsHelp = R"(Steps, one a line; "#" begins a comment:

  wait WHAT [within SECONDS]     until it can be seen (10 seconds at most)
  wait notification NAME         until a core gets it; counts from the last thing done
  wait exit                      until the game ends itself
  gone WHAT [within SECONDS]     until it cannot be seen any more
  tap WHERE
  drag WHERE to WHERE [over SECONDS]
  drag WHERE by X Y [over SECONDS]
  type "TEXT"                    into the field that has the focus
  press KEY                      back, enter, space, up, right, down or a letter
  pass SECONDS                   lets time go by
  cut SECONDS                    no connection for so long
  store succeeds|cancelled|fails how purchases end from now on (with --phone)
  ads ends|skipped|clicked|none  how ads run from now on (with --phone)
  shot FILE.png                  a picture of the screen
  list                           all texts and ids on the screen

WHAT is   text "WORDS"           a text that is or contains these words
          id NAME                the id or name of an element
WHERE is  the same, or   at X Y  pixels from the top left
Of several that fit, "#2" takes the second:   tap text "Join" #2
)";

namespace {

// The words of a line, taken one by one.
class Words {
 public:
  explicit Words(const QString& line) {
    for (qsizetype at = 0; at < line.size();) at = read(line, at);
  }

  bool isEmpty() const { return words_.isEmpty(); }

  QString take(const char* what) {
    if (words_.isEmpty()) throw Error(QString("%1 is missing").arg(what));
    return words_.takeFirst();
  }
  double takeNumber(const char* what) {
    const QString word = take(what);
    bool isNumber = false;
    const double number = word.toDouble(&isNumber);
    if (!isNumber) throw Error(word + " is no number");
    return number;
  }
  bool takeIf(const char* word) {
    if (words_.value(0) != QLatin1String(word)) return false;
    words_.removeFirst();
    return true;
  }
  int takeRank() {
    if (!words_.value(0).startsWith(u'#')) return 1;
    const int rank = words_.takeFirst().mid(1).toInt();
    if (rank < 1) throw Error("\"#\" takes a number from 1 on");
    return rank;
  }
  void end() const {
    if (!words_.isEmpty()) throw Error("\"" + words_[0] + "\" is too much");
  }

 private:
  // Reads the word at a place; gives where the next one may begin.
  qsizetype read(const QString& line, qsizetype at) {
    if (line[at].isSpace()) return at + 1;
    const bool isRank = at + 1 < line.size() && line[at + 1].isDigit();
    if (line[at] == u'#' && !isRank) return line.size();
    const bool quoted = line[at] == u'"';
    qsizetype end = quoted ? line.indexOf(u'"', at + 1) : at;
    if (end < 0) throw Error("a quotation mark is missing");
    while (!quoted && end < line.size() && !line[end].isSpace()) ++end;
    words_ += quoted ? line.mid(at + 1, end - at - 1) : line.mid(at, end - at);
    return quoted ? end + 1 : end;
  }

  QStringList words_;
};

Name takeName(Words& words, bool mayBePoint) {
  Name name;
  if (words.takeIf("text")) {
    name.kind = Name::Kind::Text;
    name.words = words.take("the text").simplified();
  } else if (words.takeIf("id")) {
    name.kind = Name::Kind::Id;
    name.words = words.take("the id");
  } else if (mayBePoint && words.takeIf("at")) {
    name.kind = Name::Kind::Point;
    name.point.setX(words.takeNumber("x"));
    name.point.setY(words.takeNumber("y"));
    return name;
  } else {
    throw Error(mayBePoint ? "text, id or at is missing" : "text or id is missing");
  }
  name.number = words.takeRank();
  return name;
}

double takeLimit(Words& words, const char* word, double otherwise) {
  return words.takeIf(word) ? words.takeNumber("the time") : otherwise;
}

using Run = std::function<void(Driver&)>;

Run parseWait(Words& words) {
  constexpr double kLimit = 10;
  if (words.takeIf("exit")) {
    const double limit = takeLimit(words, "within", kLimit);
    return [=](Driver& driver) { driver.waitForExit(limit); };
  }
  if (words.takeIf("notification")) {
    const QString name = words.take("the name");
    const double limit = takeLimit(words, "within", kLimit);
    return [=](Driver& driver) { driver.waitForNotification(name, limit); };
  }
  const Name name = takeName(words, false);
  const double limit = takeLimit(words, "within", kLimit);
  return [=](Driver& driver) { driver.waitFor(name, limit); };
}

Run parseGone(Words& words) {
  const Name name = takeName(words, false);
  const double limit = takeLimit(words, "within", 10);
  return [=](Driver& driver) { driver.waitForNone(name, limit); };
}

Run parseDrag(Words& words) {
  const Name from = takeName(words, true);
  if (words.takeIf("by")) {
    const double x = words.takeNumber("the way across");
    const QPointF way(x, words.takeNumber("the way down"));
    const double time = takeLimit(words, "over", 0.3);
    return [=](Driver& driver) { driver.dragBy(from, way, time); };
  }
  if (!words.takeIf("to")) throw Error("to or by is missing");
  const Name to = takeName(words, true);
  const double time = takeLimit(words, "over", 0.3);
  return [=](Driver& driver) { driver.drag(from, to, time); };
}

Run parsePress(Words& words) {
  static const std::map<QString, int> kNames = {
      {"back", platform::keys::kBack},   {"enter", platform::keys::kEnter},
      {"space", platform::keys::kSpace}, {"up", platform::keys::kUp},
      {"right", platform::keys::kRight}, {"down", platform::keys::kDown}};
  const QString name = words.take("the key");
  const auto known = kNames.find(name);
  if (known == kNames.end() && name.size() != 1) throw Error("there is no key " + name);
  const int key = known == kNames.end() ? name[0].toUpper().unicode() : known->second;
  return [=](Driver& driver) { driver.press(key); };
}

QString takeOneOf(Words& words, const QStringList& known) {
  const QString word = words.take("the outcome");
  if (!known.contains(word)) throw Error('"' + word + "\" is none of " + known.join(", "));
  return word;
}

const std::map<QString, Run (*)(Words&)> kSteps = {
    {"wait", parseWait},
    {"gone", parseGone},
    {"drag", parseDrag},
    {"press", parsePress},
    {"tap",
     [](Words& words) -> Run {
       return [name = takeName(words, true)](Driver& driver) { driver.tap(name); };
     }},
    {"type",
     [](Words& words) -> Run {
       return [text = words.take("the text")](Driver& driver) { driver.type(text); };
     }},
    {"pass",
     [](Words& words) -> Run {
       return [time = words.takeNumber("the time")](Driver& driver) { driver.letPass(time); };
     }},
    {"cut",
     [](Words& words) -> Run {
       return [time = words.takeNumber("the time")](Driver& driver) { driver.cut(time); };
     }},
    {"shot",
     [](Words& words) -> Run {
       return [path = words.take("the file")](Driver& driver) { driver.shoot(path); };
     }},
    {"store",
     [](Words& words) -> Run {
       const QString outcome = takeOneOf(words, {"succeeds", "cancelled", "fails"});
       return [=](Driver& driver) { driver.setStore(outcome); };
     }},
    {"ads",
     [](Words& words) -> Run {
       const QString outcome = takeOneOf(words, {"ends", "skipped", "clicked", "none"});
       return [=](Driver& driver) { driver.setAds(outcome); };
     }},
    {"list", [](Words&) -> Run { return [](Driver& driver) { driver.list(); }; }}};

}  // namespace

Step parseStep(int line, const QString& text) {
  Step step{line, text.trimmed(), nullptr};
  Words words(text);
  if (words.isEmpty()) return step;
  const QString verb = words.take("the step");
  const auto known = kSteps.find(verb);
  if (known == kSteps.end()) throw Error("there is no step \"" + verb + '"');
  step.run = known->second(words);
  words.end();
  return step;
}

}  // namespace driver
