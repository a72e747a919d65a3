/*
 * Turns a lesson document into plain structs and keeps the order of its elements, which later
 * decides the order of the lessons. `readLessons` walks down through groups, lessons and sections,
 * while `readExit` reads the single element for the exit question. Both use the same small helpers
 * for numbers and window locations.
 */
#include "kit/brisloTutorialModule/TutorialDesc.h"

#include "kit/brisloTutorialModule/TutorialEnum.h"
#include "platform/Numbers.h"

namespace kit::brisloTutorialModule {

using platform::Xml;

namespace {

double numberOf(const Xml& element, QStringView name) {
  return platform::parseNumber(element.attribute(name));
}
std::uint32_t unsignedOf(const Xml& element, QStringView name) {
  return platform::toUint(numberOf(element, name));
}

std::uint32_t locationOf(const Xml& element) {
  static const QStringList words{"TOP_LEFT",   "TOP_MID",      "TOP_RIGHT", "BOTTOM_LEFT",
                                 "BOTTOM_MID", "BOTTOM_RIGHT", "MIDDLE"};
  // The index in the list is the location, so the order of the words matters: TOP_RIGHT gives 2. A
  // word that is not in the list gives 6, the index of MIDDLE.
  const qsizetype found = words.indexOf(element.attribute(u"windowLocation"));
  return static_cast<std::uint32_t>(found < 0 ? words.size() - 1 : found);
}

TutorialSectionDescriptor readSection(const Xml& xml) {
  const QString action = xml.attribute(u"action");
  // Lists are split at commas without trimming: "ArrowTop,MouseMove" gives two visuals, and empty
  // text gives one empty word, which `TutorialEnum::isNone` takes as none. The last field is true
  // just for the actions "null" and "WindowEvent"; with other actions, OK hides the window and the
  // section goes on waiting.
  return {.sectionID = unsignedOf(xml, u"id"),
          .text = xml.attribute(u"text"),
          .soundFileID = xml.attribute(u"soundFile"),
          .attachedItemID = xml.attribute(u"attachedItemID"),
          .action = action,
          .preSection = xml.attribute(u"preSection"),
          .postSection = xml.attribute(u"postSection"),
          .visualAction = xml.attribute(u"visual").split(','),
          .delay = unsignedOf(xml, u"delay"),
          .yDisplacement = platform::toInt(numberOf(xml, u"yDisplacement")),
          .xDisplacement = platform::toInt(numberOf(xml, u"xDisplacement")),
          .pause = unsignedOf(xml, u"pause"),
          .tutorialWindowLocation = locationOf(xml),
          .okAnnotation = xml.attribute(u"okAnnotation"),
          .exception = xml.attribute(u"exceptions").split(','),
          .onGreatClickNext =
              action == TutorialEnum::null_action || action == TutorialEnum::WindowEvent};
}

}  // namespace

QList<TutorialDesc> readLessons(const Xml& document) {
  QList<TutorialDesc> lessons;
  for (const Xml& group : document.childrenNamed(u"Lessons")) {
    // The groups are joined into one list. The names of lesson and section elements are not looked
    // at.
    for (const Xml& xml : group.children()) {
      TutorialDesc lesson{.id = unsignedOf(xml, u"id"), .lessonID = xml.attribute(u"name")};
      for (const Xml& section : xml.children()) lesson.sections += readSection(section);
      lessons += lesson;
    }
  }
  return lessons;
}

TutorialExitDescriptor readExit(const Xml& document) {
  const Xml& xml = document.child(u"Exit");
  return {.ID = unsignedOf(xml, u"id"),
          .text = xml.attribute(u"text"),
          .okAnnotation = xml.attribute(u"okAnnotation"),
          .cancelAnnotation = xml.attribute(u"cancelAnnotation"),
          .continueFunction = xml.attribute(u"continueFunction"),
          .pauseFunction = xml.attribute(u"pauseFunction"),
          .cancelFunction = xml.attribute(u"cancelFunction"),
          .okFunction = xml.attribute(u"okFunction"),
          .tutorialWindowLocation = locationOf(xml)};
}

}  // namespace kit::brisloTutorialModule
