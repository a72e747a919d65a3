#pragma once

#include <QStringList>

#include "platform/Xml.h"

namespace kit::brisloTutorialModule {

// One step of a lesson: a text in the window, what marks the element, and what is waited for.
struct TutorialSectionDescriptor {
  std::uint32_t sectionID = 0;
  QString text;
  QString soundFileID;  // only stored
  // By its id; none for a section that has to do with the whole stage.
  QString attachedItemID;
  QString action;
  // Hooks.
  QString preSection;
  QString postSection;
  QStringList visualAction;
  std::uint32_t delay = 0;         // seconds until the window acts as if OK was pressed; 0: never
  std::int32_t yDisplacement = 0;  // only stored, like the next
  std::int32_t xDisplacement = 0;
  std::uint32_t pause = 0;  // milliseconds after the section
  std::uint32_t tutorialWindowLocation = 0;
  QString okAnnotation;
  QStringList exception;  // only stored
  // Whether OK ends the section, or only hides the window.
  bool onGreatClickNext = false;
  bool isFinished = false;
};

struct TutorialDesc {
  std::uint32_t id = 0;
  QString lessonID;
  QList<TutorialSectionDescriptor> sections;
  bool isFinished = false;
};

// The question whether to quit, its two buttons, and hooks for what happens to it.
struct TutorialExitDescriptor {
  std::uint32_t ID = 0;
  QString text;
  QString okAnnotation;
  QString cancelAnnotation;
  QString continueFunction;
  QString pauseFunction;
  QString cancelFunction;
  QString okFunction;
  std::uint32_t tutorialWindowLocation = 0;  // only stored
};

// Nothing is checked here: names are judged when their section runs.
QList<TutorialDesc> readLessons(const platform::Xml& document);
TutorialExitDescriptor readExit(const platform::Xml& document);

}  // namespace kit::brisloTutorialModule
