#pragma once

#include "platform/Callback.h"
#include "platform/Xml.h"

namespace kit::brisloTutorialModule {

// Reads the `tutorialSettings` section of the settings file.
class XMLParser {
 public:
  static void ParseXML(const platform::Xml& settings, const platform::Callback& onComplete);
};

}  // namespace kit::brisloTutorialModule
