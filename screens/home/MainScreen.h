#pragma once

#include "screens/app/IMainScreen.h"
#include "screens/home/HeaderControl.h"
#include "screens/home/NavigationBar.h"
#include "screens/home/NavigationItem.h"
#include "ui/controls/Image.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// The club: a header, one of five tabs, and the bar that changes between them. Each tab is a sub-screen that is made
// when it is chosen and destroyed when another one is.
//
//   MainScreen::Instance()->OpenSubScreen("ShopSubScreen", [] { ... });  // with what follows once it is open
//
// Tabs know their sub-screens by the names of their classes; one that the game doesn't have is an empty page.
class MainScreen : public ui::UiScreen, public ui::IScreenWithSubScreens, public IMainScreen {
 public:
  using Action = base::Callback<void()>;

  static void Describe(base::Description<MainScreen>& type);

  static MainScreen* Instance();  // the newest, or none

  HeaderControl& Header() const { return *header; }
  NavigationBar& Navigation() const { return *navigationBar; }
  ui::SceneHolder& TabHolder() const { return *tabHolder; }
  bool IsHomeSelected() const;
  ui::Control* SubScreen() const { return tabHolder->CurrentSceneRoot(); }  // of the tab that shows

  // At once where it is open already.
  void OpenSubScreen(std::string_view className, Action whenOpen);
  ui::Control* OpenSubScreen(const base::Type& type) override;

  void RevertBackground() { ChangeBackground(defaultBackgroundSource); }
  // On the screen; zero for a name that no tab has. Names are "Shop", "Squad", "Home", "Social" and "Transfers".
  ui::UiVector3 GetCenterPositionOfNavigationItem(std::string_view name) const;

  ui::Control& Root() override { return *this; }
  ui::Control& SubScreenRoot() override;
  ui::EventProperty NavigationClick() override { return navigationBar->Click(); }
  std::string ChangeBackground(const std::string& source) override;
  void ToggleBadgeHolder(bool visible) override;
  void ToggleNavigation(bool visible) override { navigationBar->SetVisibleAndIncludeInLayout(visible); }

  float HeaderHeight() const override { return header->Size().height; }
  float InitialHeaderPosition() const override { return header->InitialHeaderPosition(); }
  void SetHeaderOffset(float y, float alpha) override;
  void ResetHeaderOffset() override { header->ResetHeaderOffset(); }
  void HideWeeklyBuffs() override;
  void RestoreWeeklyBuffs() override;

 protected:
  void OnConstructed();
  void OnSizeChanged() override;
  void OnDestroy() override;

 private:
  void ShowBackground();
  void OnSelectionChanged();
  int FindTab(std::string NavigationItemData::*text, std::string_view value) const;  // -1 for none
  base::Routine ChangeBlurredBackgroundVisibility(bool isVisible);

  std::shared_ptr<ui::Image> screenBackground, blurredScreenBackground;
  std::shared_ptr<HeaderControl> header;
  std::shared_ptr<ui::SceneHolder> tabHolder;
  std::shared_ptr<NavigationBar> navigationBar;
  std::shared_ptr<ui::Group> badgeHolder;

  std::string background, defaultBackgroundSource;
  Action actionAfterSubScreenOpen;
  base::Routine backgroundBlur;
};

}  // namespace screens
