/*
 * Looks up the constructor's text in the locale before the base class gets it, and remembers the
 * font size.
 */
#include "kit/guiModule/gpuLayer/text/StrTextQuick.h"

#include "kit/locale/LocaleManager.h"

namespace kit::guiModule::gpuLayer {

static QString lookUp(const QString& text) {
  const locale::LocaleManager& locales = locale::LocaleManager::Instance();
  const QString alternative = locales.enable() ? locales.getAlternativeString(text) : QString();
  // Null stands for a disabled locale manager or no alternative; an alternative that is empty but
  // not null is still shown.
  return alternative.isNull() ? text : alternative;
}

StrTextQuick::StrTextQuick(const QString& text, std::uint32_t fSize, std::uint32_t fColor,
                           const QString& fName, std::uint32_t strokeColor,
                           std::uint32_t strokeThickness, const QString& id, bool selectable)
    : OnGpuLayer(lookUp(text), fSize, fColor, fName, strokeColor, strokeThickness, idFor(id), true,
                 selectable),
      firstSize_(fSize) {}

}  // namespace kit::guiModule::gpuLayer
