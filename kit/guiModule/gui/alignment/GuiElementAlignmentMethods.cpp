/*
 * Joins two sides with fifteen places into the keyword list, once, when it is first asked for.
 */
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace kit::guiModule::gui {

const QStringList& GuiElementAlignmentMethods::all() {
  static const QStringList keywords = [] {
    QStringList list;
    for (const char* side : {"STAGE_", "PARENT_"}) {
      for (const char* place :
           {"TOP_LEFT", "TOP_RIGHT", "TOP_CENTER", "MIDDLE_LEFT", "MIDDLE_RIGHT", "MIDDLE_CENTER",
            "BOTTOM_LEFT", "BOTTOM_RIGHT", "BOTTOM_CENTER", "X_LEFT", "X_CENTER", "X_RIGHT",
            "Y_TOP", "Y_MIDDLE", "Y_BOTTOM"}) {
        // Has to give the same text as the header's constants, such as
        // GuiElementAlignmentMethods.STAGE_TOP_LEFT, because validate searches this list.
        list += QString("GuiElementAlignmentMethods.") + side + place;
      }
    }
    return list;
  }();
  return keywords;
}

}  // namespace kit::guiModule::gui
