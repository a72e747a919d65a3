/*
 * Turns lines of text into steps that a `Driver` can run later. `readSteps` splits the input into
 * lines and `parseStep` looks up the first word of each in `kSteps`; the parser found there takes
 * its words from a `Words` and returns a function that holds copies of them. Reading and running
 * are thus apart: a wrong word, number or outcome is reported while the lines are read, before the
 * first step has touched the game.
 */
#include "Steps.h"

#include <QDir>
#include <QFile>
#include <map>

#include "platform/Error.h"
#include "platform/Json.h"

namespace driver {

using platform::Error;

// The time limits, the verbs and the outcomes stand here and again in the parsers below. Nothing
// ties the two together, so a change in one place needs the same change in the other.
const char* const kStepsHelp = R"(Steps, one per line; "#" begins a comment:

  wait WHAT [within SECONDS]     waits until WHAT is visible (10 seconds at most)
  wait notification NAME [within SECONDS]
                                 waits until a core has received it since the last action
  wait exit [within SECONDS]     waits until the game ends itself
  gone WHAT [within SECONDS]     waits until WHAT is not visible any more
  tap WHERE
  drag WHERE to WHERE [over SECONDS]
  drag WHERE by X Y [over SECONDS]
  type "TEXT"                    types into the field that has the focus
  press KEY                      back, enter, space, up, right, down or a letter
  play until WHAT [within SECONDS]
                                 plays at the table as a beginner does (300 seconds at most)
  send NAME to CORE [JSON]       sends a notification to Core, Main, Lobby or GameTable. To open a
                                 dialog: send parsePopupsQueue to Main [{"name": "RADIQUEL_SPIN"}]
  pass SECONDS                   lets time pass
  inactive SECONDS               puts the game in the background for this long
  link KEY                       opens a bonus link, as --bonus does
  cut SECONDS                    cuts the connection for this long, and goes on at once
  killed                         the system ends the game, which starts again on the same storage
  server faults RULE             adds a fault to the local server; without RULE, ends all faults
  server players JSON            sets fields of the server's players: {"chips":500}
  server say JSON                sends a message to everybody at a table
  shot FILE.png                  saves a picture of the screen; paths begin at build/shots
  texts fit                      fails if a text does not fit its field, its plate or button or the
                                 screen, or stands on a line. Texts may take a moment to settle
  list                           prints all texts and ids on the screen

With --phone, how the device behaves from now on:

  store OUTCOME                  succeeds, cancelled, fails, silent (paid, but reported only after
                                 the next start), twice (reported two times), pending (paid 5
                                 seconds later) or none (it is out of order)
  ads OUTCOME                    ends, skipped, clicked, silent (its end is never reported),
                                 absent (it never appears) or none (nothing to load)
  social OUTCOME                 accepts, refuses or silent: for logins, permissions and dialogs
  social expired                 the login has expired; the next one renews it
  social friends NUMBER          this many friends play, and as many can be invited
  rating due                     the player may be asked to rate the game

WHAT is   text "WORDS"           a text that is or contains these words, in capitals or not
          phrase NAME            a text of the game by its name, in the current language
          id NAME                the id or name of an element, including those of the tutorial
WHERE is  the same, or   at X Y  pixels from the top left
If several fit, "#2" takes the second:   tap text "Join" #2
)";

namespace {

// A line that is read word by word.
class Words {
 public:
  // From here on `at_` is either at the first character of a word or at the end of the line.
  // `isEmpty` and `next` rely on this.
  explicit Words(const QString& line) : line_(line) { goTo(0); }

  bool isEmpty() const { return at_ >= line_.size(); }

  // Takes a word or a quoted text, which comes without its quotation marks. `what` is used just
  // for the message when the line has ended.
  QString take(const char* what) {
    if (isEmpty()) throw Error(QString("%1 is missing").arg(what));
    const auto [word, end] = next();
    goTo(end);
    return word;
  }
  double takeNumber(const char* what) {
    const QString word = take(what);
    bool isNumber = false;
    const double number = word.toDouble(&isNumber);
    if (!isNumber) throw Error(word + " is no number");
    return number;
  }
  // Moves on only if the word fits and otherwise leaves the place as it is, so a parser can try
  // one keyword after another.
  bool takeIf(const char* word) {
    if (isEmpty() || next().text != QLatin1String(word)) return false;
    take(word);
    return true;
  }
  // Without a "#" the first match is meant. "#2" gives 2, while "#0" and "#2x" both become 0 in
  // `toInt` and are refused.
  int takeRank() {
    if (isEmpty() || line_[at_] != u'#') return 1;
    const int rank = take("the number").mid(1).toInt();
    if (rank < 1) throw Error("\"#\" takes a number from 1 on");
    return rank;
  }
  // The rest of the line as it is written, with any "#".
  QString takeRest() { return line_.mid(std::exchange(at_, line_.size())); }
  // Passes after `takeRest` too, since that leaves the place at the end of the line.
  void end() const {
    if (!isEmpty()) throw Error("\"" + next().text + "\" is too much");
  }

 private:
  struct Word {
    QString text;
    qsizetype end;
  };

  Word next() const {
    // A quoted text ends at the next quotation mark; there is no way to write one inside it. For
    // `"Join"` at place 0 the closing mark is at 5, so four characters from place 1 are taken and
    // reading goes on at 6.
    if (line_[at_] == u'"') {
      const qsizetype end = line_.indexOf(u'"', at_ + 1);
      if (end < 0) throw Error("a quotation mark is missing");
      return {line_.mid(at_ + 1, end - at_ - 1), end + 1};
    }
    qsizetype end = at_;
    while (end < line_.size() && !line_[end].isSpace()) ++end;
    return {line_.mid(at_, end - at_), end};
  }
  // Moves on to the next word. A comment counts as the end of the line.
  void goTo(qsizetype at) {
    while (at < line_.size() && line_[at].isSpace()) ++at;
    // A "#" directly before a digit is a rank and any other one at the start of a word begins a
    // comment. In `tap text "Join" #2 # again` the first stays and the second ends the line. A
    // comment that starts with a number therefore needs a space after its "#". Inside a word or a
    // quoted text, "#" is an ordinary character.
    const bool isRank = at + 1 < line_.size() && line_[at + 1].isDigit();
    at_ = at < line_.size() && line_[at] == u'#' && !isRank ? line_.size() : at;
  }

  QString line_;
  qsizetype at_ = 0;
};

// Reads how a step names an object. A caller that passes false for `mayBePoint` needs something
// that can be visible or not, which a bare place is not.
Name takeName(Words& words, bool mayBePoint) {
  Name name;
  if (words.takeIf("text")) {
    name.kind = Name::Kind::Text;
    // Spaces are reduced as `Screen` does with the texts it finds; otherwise words with two spaces
    // in a row could not match.
    name.words = words.take("the text").simplified();
  } else if (words.takeIf("phrase")) {
    name.kind = Name::Kind::Phrase;
    name.words = words.take("the phrase");
  } else if (words.takeIf("id")) {
    name.kind = Name::Kind::Id;
    name.words = words.take("the id");
  } else if (mayBePoint && words.takeIf("at")) {
    name.kind = Name::Kind::Point;
    name.point.setX(words.takeNumber("x"));
    name.point.setY(words.takeNumber("y"));
    // Returns before the rank is read, as a point has nothing to count. A "#2" after it is left
    // over and makes `parseStep` fail.
    return name;
  } else {
    throw Error(mayBePoint ? "text, phrase, id or at is missing" : "text, phrase or id is missing");
  }
  name.number = words.takeRank();
  return name;
}

double takeLimit(Words& words, const char* word, double otherwise) {
  return words.takeIf(word) ? words.takeNumber("the time") : otherwise;
}

using Run = std::function<void(Driver&)>;

// The returned functions capture by value, because `words` is gone by the time they run. The same
// holds for the other parsers.
Run parseWait(Words& words) {
  constexpr double kLimit = 10;
  // "exit" and "notification" have to be tried before `takeName`, which would refuse them.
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

Run parsePlay(Words& words) {
  if (!words.takeIf("until")) throw Error("\"until\" is missing");
  const Name name = takeName(words, false);
  const double limit = takeLimit(words, "within", 300);
  return [=](Driver& driver) { driver.playUntil(name, limit); };
}

Run parseSend(Words& words) {
  const QString name = words.take("the name");
  if (!words.takeIf("to")) throw Error("\"to\" is missing");
  const QString core = words.take("the core");
  // The JSON is taken as the unsplit rest of the line, since its quotation marks and spaces would
  // break it into words. A "#" within it stays, whereas one directly after the core begins a
  // comment and leaves the body empty. Text that can't be parsed shows up here, not when the step
  // runs.
  const platform::Value body =
      words.isEmpty() ? platform::Value() : platform::json::parse(words.takeRest().toUtf8());
  return [=](Driver& driver) { driver.send(name, core, body); };
}

Run parseDrag(Words& words) {
  const Name from = takeName(words, true);
  if (words.takeIf("by")) {
    // The way across is read in a statement of its own because C++ does not fix the order in which
    // the arguments of a call are evaluated. With both reads inside the parentheses, the two
    // numbers could change places.
    const double x = words.takeNumber("the way across");
    const QPointF way(x, words.takeNumber("the way down"));
    const double time = takeLimit(words, "over", 0.3);
    return [=](Driver& driver) { driver.dragBy(from, way, time); };
  }
  if (!words.takeIf("to")) throw Error("\"to\" or \"by\" is missing");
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
  // A key is one of the names above or a single character. An empty name, written as `""`, is
  // refused here too, so `name[0]` below exists.
  if (known == kNames.end() && name.size() != 1) throw Error("there is no key " + name);
  const int key = known == kNames.end() ? platform::keys::codeOf(name[0]) : known->second;
  return [=](Driver& driver) { driver.press(key); };
}

// Checks the word while the line is read, so a misspelt outcome can't stay unnoticed until the
// simulated device has to act on it.
QString takeOneOf(Words& words, const QStringList& known) {
  const QString word = words.take("the outcome");
  if (!known.contains(word)) throw Error('"' + word + "\" is none of " + known.join(", "));
  return word;
}

// Finds the parser for the first word of a line. The outer function runs while the line is read
// and takes the words; the inner one runs when it is the step's turn. What the outer one leaves on
// the line makes `parseStep` fail, so each has to take all that belongs to its step.
const std::map<QString, Run (*)(Words&)> kSteps = {
    {"wait", parseWait},
    {"gone", parseGone},
    {"drag", parseDrag},
    {"press", parsePress},
    {"play", parsePlay},
    {"send", parseSend},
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
    {"inactive",
     [](Words& words) -> Run {
       return [time = words.takeNumber("the time")](Driver& driver) { driver.leaveFor(time); };
     }},
    {"link",
     [](Words& words) -> Run {
       return [key = words.take("the key")](Driver& driver) { driver.openLink(key); };
     }},
    {"cut",
     [](Words& words) -> Run {
       return [time = words.takeNumber("the time")](Driver& driver) { driver.cut(time); };
     }},
    {"server",
     [](Words& words) -> Run {
       // The first word is passed on without a check, and the rest just as it is written, since it
       // may be JSON. For `server faults` alone the text is empty.
       const QString matter = words.take("the matter");
       return [=, text = words.takeRest()](Driver& driver) { driver.tellServer(matter, text); };
     }},
    {"shot",
     [](Words& words) -> Run {
       const QDir shots(DER2_SHOTS);
       // Makes the folder itself while the steps are read. `filePath` puts a relative name into it
       // and returns an absolute path unchanged.
       shots.mkpath(".");
       return
           [path = shots.filePath(words.take("the file"))](Driver& driver) { driver.shoot(path); };
     }},
    {"texts",
     [](Words& words) -> Run {
       if (!words.takeIf("fit")) throw Error("\"fit\" is missing");
       return [](Driver& driver) { driver.checkTexts(); };
     }},
    {"killed", [](Words&) -> Run { return [](Driver& driver) { driver.kill(); }; }},
    {"store",
     [](Words& words) -> Run {
       const QString outcome = takeOneOf(
           words, {"succeeds", "cancelled", "fails", "silent", "twice", "pending", "none"});
       // The phone is looked up when the step runs, so a step for the device can be read without
       // one.
       return [=](Driver& driver) { driver.phone().store->outcome = outcome; };
     }},
    {"ads",
     [](Words& words) -> Run {
       const QString outcome =
           takeOneOf(words, {"ends", "skipped", "clicked", "silent", "absent", "none"});
       return [=](Driver& driver) { driver.phone().ads->outcome = outcome; };
     }},
    {"social",
     [](Words& words) -> Run {
       // "friends" and "expired" are no outcomes and have to be tried first, or `takeOneOf` would
       // refuse them. A fraction is cut off: 2.7 gives 2 friends.
       if (words.takeIf("friends")) {
         const int count = static_cast<int>(words.takeNumber("the number"));
         return [=](Driver& driver) { driver.phone().network->friends = count; };
       }
       if (words.takeIf("expired"))
         return [](Driver& driver) { driver.phone().network->isExpired = true; };
       const QString outcome = takeOneOf(words, {"accepts", "refuses", "silent"});
       return [=](Driver& driver) { driver.phone().network->outcome = outcome; };
     }},
    {"rating",
     [](Words& words) -> Run {
       // Called for its check alone: a word other than "due" throws, and the result is not needed.
       takeOneOf(words, {"due"});
       return [](Driver& driver) { driver.phone().rating->events = 3; };
     }},
    {"list", [](Words&) -> Run { return [](Driver& driver) { driver.list(); }; }}};

}  // namespace

// The step keeps its whole trimmed line, with any comment, as `words`. The early return for a
// blank line leaves `run` empty, which `readSteps` takes as the sign to drop it.
Step parseStep(int line, const QString& text) {
  Step step{line, text.trimmed(), nullptr};
  Words words(text);
  if (words.isEmpty()) return step;
  const QString verb = words.take("the step");
  const auto known = kSteps.find(verb);
  if (known == kSteps.end()) throw Error("there is no step \"" + verb + '"');
  // The parser runs here at once, as the capture is made, and just its result is kept. Each step
  // is then followed by `checkRun`, whether it succeeded or not. If `checkRun` throws after a
  // failed step, its error takes the place of the step's own; otherwise `throw` passes the step's
  // error on.
  step.run = [run = known->second(words)](Driver& driver) {
    try {
      run(driver);
    } catch (const Error&) {
      driver.checkRun();  // an error within the game may be the cause
      throw;
    }
    driver.checkRun();
  };
  // Has to come after the parser has taken its words. `killed now` fails here with the message
  // that "now" is too much.
  words.end();
  return step;
}

std::vector<Step> readSteps(const QString& path) {
  QFile file(path);
  const bool opened = path == "-" ? file.open(stdin, QIODevice::ReadOnly)
                                  : file.open(QIODevice::ReadOnly | QIODevice::Text);
  if (!opened) throw Error("Cannot read " + path);
  std::vector<Step> steps;
  int line = 0;
  for (const QByteArray& text : file.readAll().split('\n')) {
    // Counts blank lines and comments as well, so the number in a message is the one that an
    // editor shows.
    ++line;
    try {
      Step step = parseStep(line, QString::fromUtf8(text));
      if (step.run) steps.push_back(std::move(step));
    } catch (const Error& error) {
      // Puts the place before the message, as in `steps.txt:3: the text is missing`. The first
      // wrong line ends the reading.
      throw Error(QString("%1:%2: %3").arg(path).arg(line).arg(error.message()));
    }
  }
  return steps;
}

}  // namespace driver
