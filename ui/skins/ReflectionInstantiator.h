#pragma once

#include <optional>

#include "platform/storage/File.h"
#include "ui/skins/XmlSkin.h"
#include "ui/tree/Control.h"

namespace ui {

// Live controls out of skins that are no part of the game, to look at what somebody writes just now: the file may
// differ from the one that the game has for the class, and the class need not exist yet.
//
// The new control is complete before it enters its parent, at the index or behind all others. Errors are those of
// XmlParser and SkinProgram; the parent is then as it was.
struct ReflectionInstantiator {
  static std::shared_ptr<Control> InstantiateChild(Control& parent, const platform::Path& skinFile,
                                                   std::optional<int> index = {});
  static std::shared_ptr<Control> InstantiateChild(Control& parent, const XmlControl& element,
                                                   std::optional<int> index = {});
  // As a control of the class from which the skin's own one derives. None, and an entry in the log, where that is
  // unknown.
  static std::shared_ptr<Control> InstantiateChildWithBaseType(Control& parent, const RootXmlControl& skin);

  // The component of that class which the control has already, or a new one, with the members set.
  static void AddComponent(Control& control, const XmlSkinElement& addon);
};

}  // namespace ui
