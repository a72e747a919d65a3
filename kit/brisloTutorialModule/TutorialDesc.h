#pragma once

#include <QStringList>

#include "platform/Xml.h"

namespace kit::brisloTutorialModule {

// One step of a lesson: the window's text, how to mark the element, and the action to wait for.
struct TutorialSectionDescriptor {
  std::uint32_t sectionID = 0;
  QString text;
  QString soundFileID;  // not used
  // The element's id; empty if the section is about the whole stage.
  QString attachedItemID;
  QString action;
  // Functions to call before and after the section.
  QString preSection;
  QString postSection;
  QStringList visualAction;
  std::uint32_t delay = 0;         // seconds until the window acts as if OK was pressed; 0: never
  std::int32_t yDisplacement = 0;  // not used
  std::int32_t xDisplacement = 0;  // not used
  std::uint32_t pause = 0;         // milliseconds after the section
  std::uint32_t tutorialWindowLocation = 0;
  QString okAnnotation;
  QStringList exception;  // not used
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

// The question whether to quit, with its two buttons and the functions to call.
struct TutorialExitDescriptor {
  std::uint32_t ID = 0;
  QString text;
  QString okAnnotation;
  QString cancelAnnotation;
  QString continueFunction;
  QString pauseFunction;
  QString cancelFunction;
  QString okFunction;
  std::uint32_t tutorialWindowLocation = 0;  // not used
};

// These check nothing. Unknown names cause an error when their section runs.
QList<TutorialDesc> readLessons(const platform::Xml& document);
TutorialExitDescriptor readExit(const platform::Xml& document);

}  // namespace kit::brisloTutorialModule
