#pragma once

#include "client/common/Names.h"
#include "platform/Container.h"

namespace der2 {

// Creates the root object of the game, for the program, `tools/drive` and the tests.
Ref<platform::Container> createDocument();

// The element that a view has registered under an id for the tutorial, or null.
platform::DisplayObject* registeredElement(const QString& id);
// The id that an element was last registered under; empty if it is not registered.
QString registeredId(const platform::DisplayObject& object);

}  // namespace der2
