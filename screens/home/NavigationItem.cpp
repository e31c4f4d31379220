/*
 * Keeps one tab in step with its selection and with the counts that the models feed. Model updates
 * and new data both end in RefreshNotificationGroup, which fills the badge and the bubble's list.
 * Update polls a flag in the tab's indicators; once it is set and the home tab is quiet, a timer
 * leads to ShowNews, which opens the bubble or sets the flag again. Selection runs apart from
 * that, through OnStateChanged into a tween that moves the icon and fades the title.
 */
#include "screens/home/NavigationItem.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "model/market/AuctionsModel.h"
#include "model/shop/SponsorsModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/home/MainScreen.h"
#include "screens/kit/TooltipControl.h"
#include "screens/kit/Tween.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr float FadeSeconds = 0.3f;
constexpr float IconRise = -40;  // design pixels, for the title
constexpr float NewsDelay = 1.2f;

// Without a main screen the answer is no, so news waits until there is one.
bool IsQuietOnHomeTab(ui::Application& app) {
  const MainScreen* main = MainScreen::Instance();
  return main && main->IsHomeSelected() && app.Popups().NothingIsOpened();
}

}  // namespace

void Describe(base::Description<NavigationItemData>& type) {
  type.Name("NavigationItemData").Field<&NavigationItemData::name>("Name");
}

void NavigationItem::Describe(base::Description<NavigationItem>& type) {
  using Self = NavigationItem;
  type.Name("NavigationItem").Base<ListItem>();
  ui::SkinParts<&Self::icon, &Self::titleLabel, &Self::indicatorControl, &Self::indicatorGroup, &Self::indicatorList>(
      type);
}

void NavigationItem::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  const auto refresh = [this] { RefreshNotificationGroup(); };
  SafeSubscribe(model::SquadModel::Instance().ModelUpdated, refresh);
  SafeSubscribe(model::TrainingModel::Instance().ModelUpdated, refresh);
  SafeSubscribe(model::SponsorsModel::Instance().ModelUpdated, refresh);
  SafeSubscribe(model::AuctionsModel::Instance().ModelUpdated, refresh);
  SafeSubscribe(StateChanged(), {this, &NavigationItem::OnStateChanged});
  SafeSubscribe(indicatorGroup->Click(), {this, &NavigationItem::OnTooltipClick});
  // Applies the state the item starts with, without waiting for a change.
  OnStateChanged();
}

void NavigationItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  using enum PlayerIndicatorType;
  indicatorList->SetDataProvider(
      ui::MakeDataList(std::vector<PlayerIndicatorCount>{{WrongPosition, 2}, {BetterPlayer, 3}, {CanBeTrained, 1}}));
}

void NavigationItem::OnDestroy() {
  // The tweens' callbacks write to the parts through `this`, so they stop before the base class is
  // destroyed. Either pointer is null if its animation never ran.
  for (const auto& animation : {tooltipAnimation, selectionAnimation})
    if (animation) animation->Stop();
  ListItem::OnDestroy();
}

void NavigationItem::OnStateChanged() {
  // The badge of a selected tab is transparent, so it must not catch taps either.
  indicatorControl->SetClickable(!IsSelected());
  indicatorControl->SetAlpha(IsSelected() ? 0 : 1);
  ToggleSelectState(IsSelected());
}

void NavigationItem::ToggleSelectState(bool isSelected) {
  // Holds the target of the latest tween, not its progress, so a repeated notice of the same state
  // does not restart it.
  if (isSelected == animatingIsSelected) return;
  animatingIsSelected = isSelected;
  if (selectionAnimation) selectionAnimation->Stop();
  auto* place = dynamic_cast<ui::AlignmentItemSettings*>(icon->ItemSettings());
  if (!place) return;
  // Reads from the icon's offset how far it has risen, as a tween may have been stopped halfway: 0
  // gives 0, -20 gives 0.5 and -40 gives 1.
  const float start = place->VerticalCenter().OriginalValue() / IconRise;
  selectionAnimation =
      Tween(start, isSelected, (1 - start) * FadeSeconds, [this, place = icon->SharedItemSettings()](float share) {
        titleLabel->SetAlpha(share);
        static_cast<ui::AlignmentItemSettings&>(*place).SetVerticalCenter(
            ui::ScaledPixels(IconRise * SmoothStep(share)));
      });
}

void NavigationItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& tab = ui::GetData<NavigationItemData>(Data());
  SetId(tab.name + "Tab");
  const auto& sprites = model::VisualSettings::I().navigationSprites;
  // A tab without an entry of its name keeps the icon and title it has.
  const auto look = std::ranges::find(sprites, tab.name, &model::NavigationSpriteData::sceneInfoName);
  if (look != sprites.end()) {
    icon->SetSource(look->spriteSource);
    titleLabel->SetText(content::QvLocalization::Get(look->localizationKey));
  }
  // New data may bring other indicators, so the badge doesn't wait for the next model update.
  RefreshNotificationGroup();
}

void NavigationItem::RefreshNotificationGroup() {
  const NavigationItemData* tab = Tab();
  // A model may report before the item has data. Outside play mode the sample counts stay in
  // place.
  if (!tab || !ui::Application::IsInPlayMode()) return;
  indicatorControl->SetData(tab->indicators->GetIndicatorData());
  indicatorList->SetDataProvider(ui::MakeDataList(tab->indicators->indicatorCountData));
}

void NavigationItem::Update(float) {
  const NavigationItemData* tab = Tab();
  if (!tab || !tab->indicators->shouldShowIndicators || !IsQuietOnHomeTab(*App())) return;
  // Cleared before the timer starts, or each further frame would start another one.
  tab->indicators->shouldShowIndicators = false;
  StartTimer(NewsDelay, {this, &NavigationItem::ShowNews});
}

// Unless something has opened meanwhile, such as a lesson: then it waits until that is over.
void NavigationItem::ShowNews() {
  if (IsQuietOnHomeTab(*App())) return ToggleTooltip(true);
  // Hands the news back to Update, which waits for a quiet home tab and then for the whole delay
  // again.
  if (const NavigationItemData* tab = Tab()) tab->indicators->shouldShowIndicators = true;
}

void NavigationItem::OnTooltipClick(ui::EventArgument& click) {
  click.Consume();
  ToggleTooltip(false);
}

void NavigationItem::ToggleTooltip(bool isShown) {
  // An empty bubble never opens, but hiding goes on even if the list has become empty meanwhile.
  if (isShown && indicatorList->ItemCount() == 0) return;
  indicatorGroup->SetClickable(isShown);
  if (tooltipAnimation) tooltipAnimation->Stop();
  // Starting from the present alpha lets a bubble that is still fading turn round without a jump.
  tooltipAnimation =
      Tween(indicatorGroup->Alpha(), isShown, FadeSeconds, [this](float alpha) { indicatorGroup->SetAlpha(alpha); });
  // The previous timer goes first, so it can't close a bubble that was shown again before its time
  // is up.
  if (tooltipEnd) tooltipEnd->Dispose();
  tooltipEnd = isShown ? StartTimer(TooltipControl::ShortDuration(), [this] { ToggleTooltip(false); }) : nullptr;
}

}  // namespace screens
