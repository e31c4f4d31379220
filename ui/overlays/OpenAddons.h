#pragma once

#include "ui/controls/Addons.h"

// Let a skin say what a click opens, by the name of its class:
//
//   <Button Text="Shop"><OpenScreenAddon SceneToOpen="ShopScreen"/></Button>
namespace ui {

class OpenPopupAddon : public SimpleActionAddon {
 public:
  static void Describe(base::Description<OpenPopupAddon>& type);

  std::string PopupToOpen;  // a Popup; opening throws for others
  bool PassData = false;    // the popup shows the data of the control, if both have some

  void Execute() override;
};

class OpenScreenAddon : public SimpleActionAddon {
 public:
  static void Describe(base::Description<OpenScreenAddon>& type);

  std::string SceneToOpen;

  void Execute() override;
};

// Opens a page of the current screen, or a screen where that has no pages.
class OpenSubScreenAddon : public SimpleActionAddon {
 public:
  static void Describe(base::Description<OpenSubScreenAddon>& type);

  std::string SceneToOpen;

  void Execute() override;
};

}  // namespace ui
