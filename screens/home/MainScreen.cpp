/*
 * Joins the navigation bar, the page holder and the background into one screen. Choosing a tab in
 * the bar leads to OnSelectionChanged, which opens the tab's page, runs the action left for it and
 * fades the blurred background in or out. OpenSubScreen uses the same path: it stores its action
 * and then changes the selection. A class without a tab goes straight to the holder instead.
 */
#include "screens/home/MainScreen.h"

#include <algorithm>

#include "core/FrameRoutines.h"
#include "core/HostraProxy.h"
#include "platform/render/PictureStream.h"
#include "screens/kit/TooltipControl.h"
#include "screens/kit/Tween.h"
#include "screens/packs/FlyingCurrency.h"
#include "screens/popups/FullscreenPopup.h"
#include "screens/shop/ShopSubScreen.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr float BlurSeconds = 0.3f;
constexpr const char* HomeTab = "Home";
// The place of Home in the list that OnConstructed builds, counted from 0; both have to change
// together.
constexpr int HomeIndex = 2;

template <class Strategy = NavigationIndicatorStrategy>
std::shared_ptr<NavigationItemData> Tab(std::string name, std::string className) {
  // Each tab gets a strategy of its own, because a strategy keeps state between calls.
  return std::make_shared<NavigationItemData>(std::move(name), std::move(className), std::make_shared<Strategy>());
}

}  // namespace

void MainScreen::Describe(base::Description<MainScreen>& type) {
  using Self = MainScreen;
  type.Name("MainScreen").Base<UiScreen>();
  ui::SkinParts<&Self::screenBackground, &Self::blurredScreenBackground, &Self::header, &Self::tabHolder,
                &Self::navigationBar, &Self::badgeHolder>(type);
}

bool MainScreen::IsHomeSelected() const { return navigationBar->SelectedIndex() == HomeIndex; }

// The cast gives null where there is no main screen and also where the current one is of another
// class.
MainScreen* MainScreen::Instance() { return dynamic_cast<MainScreen*>(IMainScreen::Instance()); }

void MainScreen::OnConstructed() {
  UiScreen::OnConstructed();
  // They come while the page is still being built.
  platform::PictureStream::Prepare({"Atlases/Home", "Atlases/Money", "Atlases/Crests", "Atlases/Competitions"});
  // Both begin with the skin's picture. Later only background changes; the default stays for
  // RevertBackground and for the wide variant.
  background = defaultBackgroundSource = screenBackground->Source();
  navigationBar->SetDataProvider(ui::MakeDataList(std::vector{
      Tab<ShopNavigationIndicatorStrategy>("Shop", "ShopSubScreen"),
      Tab<SquadNavigationIndicatorStrategy>("Squad", "SquadSubScreen"),
      Tab(HomeTab, "HomeSubScreen"),
      Tab("Social", "LegendsLeaderboardSubScreen"),
      Tab<TransfersNavigationIndicatorStrategy>("Transfers", "TransferCenterSubscreen"),
  }));
  // Subscribed before the first selection, so that choosing Home below already reaches the handler
  // and opens its page.
  SafeSubscribe(navigationBar->SelectionChanged(), {this, &MainScreen::OnSelectionChanged});
  navigationBar->SetSelectedIndex(HomeIndex);
}

void MainScreen::OnSizeChanged() {
  UiScreen::OnSizeChanged();
  // A size may arrive before the skin's parts are there.
  if (screenBackground) ShowBackground();
}

void MainScreen::OnDestroy() {
  // The routine uses this screen's images, so it must end before they go.
  backgroundBlur.Stop();
  UiScreen::OnDestroy();
}

void MainScreen::OnSelectionChanged() {
  const auto* tab = ui::FindData<NavigationItemData>(navigationBar->SelectedData());
  if (!tab) return;
  TooltipControl::DestroyAllTooltips();  // what they explain goes with the old tab
  // A class name without a type still gets a page: an empty one, opened under the name that the
  // tab asked for.
  if (const base::Type* type = base::FindType(tab->subScreen))
    tabHolder->Open(*type);
  else
    tabHolder->Open(ui::Create<ui::UiSubScreen>(), tab->subScreen);
  FullscreenPopup::ShowWhatIsUncovered();

  // Taken first: it may choose another tab.
  if (const Action action = std::exchange(actionAfterSubScreenOpen, {}))
    action();
  else if (auto* shop = dynamic_cast<ShopSubScreen*>(SubScreen()))
    shop->ShowSponsorHighlightIfNeeded();

  if (!ui::Application::IsInPlayMode()) return;
  // Two fades at once would pull at the same alpha, so the running one ends before the next
  // begins.
  backgroundBlur.Stop();
  backgroundBlur = core::HostraProxy::StartFrameRoutine(ChangeBlurredBackgroundVisibility(tab->name != HomeTab));
}

base::Routine MainScreen::ChangeBlurredBackgroundVisibility(bool isVisible) {
  // The sharp picture has to be there before the blurred one fades away. On the way in it is
  // hidden only at the end, once the blurred one has its full alpha.
  if (!isVisible) screenBackground->SetVisible(true);
  // Beginning at the present alpha avoids a jump when a fade was cut short: from 0.4 to 1, a
  // progress of 0.5 gives 0.7.
  const float start = blurredScreenBackground->Alpha();
  const float end = isVisible ? 1 : 0;
  for (int frames = 0; frames < 2; ++frames) co_await base::NextFrame();  // those in which the tab is built
  co_await core::AnimationFrameRoutine(
      [this, start, end](float progress) { blurredScreenBackground->SetAlpha(start + (end - start) * progress); },
      BlurSeconds, &SmoothStep, true);
  if (isVisible) screenBackground->SetVisible(false);
}

void MainScreen::OpenSubScreen(std::string_view className, Action whenOpen) {
  const int tab = FindTab(&NavigationItemData::subScreen, className);
  if (tab >= 0 && tabHolder->CurrentSceneName() != className) {
    // Stored before the selection changes, since OnSelectionChanged takes it from there.
    actionAfterSubScreenOpen = std::move(whenOpen);
    return navigationBar->SetSelectedIndex(tab);
  }
  // The bar keeps its selection here, as no tab stands for this class.
  if (tab < 0) tabHolder->Open(base::Deref(base::FindType(className)));
  if (whenOpen) whenOpen();
}

// The member pointer chooses what is compared, so one search serves both class names and tab
// names.
int MainScreen::FindTab(std::string NavigationItemData::*text, std::string_view value) const {
  const ui::DataList& tabs = *navigationBar->DataProvider();
  const auto found = std::ranges::find_if(
      tabs, [&](const base::Value& tab) { return ui::GetData<NavigationItemData>(tab).*text == value; });
  return found == tabs.end() ? -1 : int(found - tabs.begin());
}

ui::Control* MainScreen::OpenSubScreen(const base::Type& type) {
  // A class with a tab goes through the bar, so that the selection matches the page.
  if (FindTab(&NavigationItemData::subScreen, type.name) < 0) return tabHolder->Open(type);
  OpenSubScreen(type.name, {});
  return SubScreen();
}

// While no page is open the holder stands in, so there is something to refer to.
ui::Control& MainScreen::SubScreenRoot() { return SubScreen() ? *SubScreen() : *tabHolder; }

// Returns the source that was asked for before, not the wide variant that may have been on show,
// so a caller can hand it back later.
std::string MainScreen::ChangeBackground(const std::string& source) {
  std::string before = std::exchange(background, source);
  ShowBackground();
  return before;
}

// Its own one is a stadium, of which a wide window would show a few large seats.
void MainScreen::ShowBackground() {
  // At 1024 by 768 the default gives way to the wide picture, while a background set by a caller
  // is shown as it is.
  const bool isWide = Size().width > Size().height;
  screenBackground->SetSource(isWide && background == defaultBackgroundSource ? "UI/HomeScreen/Background_HOME_wide.png"
                                                                              : background);
}

void MainScreen::ToggleBadgeHolder(bool visible) {
  // Only showing is refused while a popup is open; hiding works at any time.
  if (visible && App() && !App()->Popups().NothingIsOpened()) return;
  badgeHolder->SetClickable(visible);
  badgeHolder->SetVisible(visible);
}

ui::UiVector3 MainScreen::GetCenterPositionOfNavigationItem(std::string_view name) const {
  const ui::Control* item = navigationBar->GetListItem(FindTab(&NavigationItemData::name, name));
  return item ? FlyingCurrency::CenterOf(*item) : ui::UiVector3();
}

void MainScreen::SetHeaderOffset(float y, float alpha) {
  header->SetOffset(y);
  header->SetAlpha(alpha);
}

void MainScreen::HideWeeklyBuffs() { header->SetItemState(HeaderItems::WeeklyBuffs, false, false); }
void MainScreen::RestoreWeeklyBuffs() { header->RestoreItemState(HeaderItems::WeeklyBuffs); }

}  // namespace screens
