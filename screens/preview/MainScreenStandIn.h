#pragma once

#include "screens/app/IMainScreen.h"
#include "ui/controls/Image.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// The main screen without its header and navigation, for previews of what lies in it or over it.
class MainScreenStandIn : public ui::UiScreen, public ui::IScreenWithSubScreens, public IMainScreen {
 public:
  static void Describe(base::Description<MainScreenStandIn>& type);

  ui::Control* OpenSubScreen(const base::Type& type) override { return tabHolder->Open(type, true); }
  ui::Control& Root() override { return *this; }
  ui::Control& SubScreenRoot() override { return *tabHolder; }
  ui::EventProperty NavigationClick() override { return navigation->Click(); }
  std::string ChangeBackground(const std::string& source) override;
  void ToggleBadgeHolder(bool) override {}
  void ToggleNavigation(bool visible) override { navigation->SetVisible(visible); }

  float HeaderHeight() const override { return header->Size().height; }
  float InitialHeaderPosition() const override { return 0; }
  void SetHeaderOffset(float y, float alpha) override;
  void ResetHeaderOffset() override { SetHeaderOffset(0, 1); }
  void HideWeeklyBuffs() override {}
  void RestoreWeeklyBuffs() override {}

 private:
  std::shared_ptr<ui::Image> background, header, navigation;
  std::shared_ptr<ui::SceneHolder> tabHolder;
};

}  // namespace screens
