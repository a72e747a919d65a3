#pragma once

#include <QString>

namespace kit::brisloTutorialModule {

// The words of a lesson document.
struct TutorialEnum {
  // Visuals.
  inline static const QString ArrowTop = QStringLiteral("ArrowTop");
  inline static const QString ArrowRight = QStringLiteral("ArrowRight");
  inline static const QString ArrowLeft = QStringLiteral("ArrowLeft");
  inline static const QString ArrowBottom = QStringLiteral("ArrowBottom");
  inline static const QString OscillatingGlow = QStringLiteral("OscillatingGlow");
  inline static const QString MouseMove = QStringLiteral("MouseMove");
  inline static const QString Clear = QStringLiteral("Clear");  // not used
  inline static const QString HighlightRect = QStringLiteral("HighlightRect");
  inline static const QString HighlightRound = QStringLiteral("HighlightRound");
  // Actions. Any other text is the type of an event.
  inline static const QString Click = QStringLiteral("Click");
  inline static const QString WindowEvent = QStringLiteral("WindowEvent");
  // Stands for no element, action, visual or function.
  inline static const QString null_action = QStringLiteral("null");

  static bool isNone(const QString& word) { return word.isEmpty() || word == null_action; }
};

}  // namespace kit::brisloTutorialModule
