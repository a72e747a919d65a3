#pragma once

#include <QString>

namespace kit::brisloTutorialModule {

inline const QString TUT_START = QStringLiteral("TutorialStart");
inline const QString TUT_LESSON_COMPLETE = QStringLiteral("LessonComplete");
inline const QString TUT_COMPLETE = QStringLiteral("TutorialComplete");
inline const QString TUT_QUIT = QStringLiteral("TutorialQuit");

// Tells the kit's analytics what became of the lessons.
void report(const QString& event, const QString& label = {});

}  // namespace kit::brisloTutorialModule
