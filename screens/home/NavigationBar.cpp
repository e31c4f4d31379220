/*
 * Animates the bar in two independent ways: the selection box slides to the chosen tab, and the
 * bar folds by height and alpha. Each has its own tween, which is stopped before the next one
 * starts and when the bar is destroyed.
 */
#include "screens/home/NavigationBar.h"

#include "screens/kit/Tween.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr float ToggleSeconds = 0.2f;
constexpr float SlideSeconds = 0.3f;  // from the left edge; the further right it begins, the faster it is
constexpr float TabShare = 0.2f;

}  // namespace

void NavigationBar::Describe(base::Description<NavigationBar>& type) {
  using Self = NavigationBar;
  type.Name("NavigationBar").Base<ListControl>();
  ui::SkinParts<&Self::background, &Self::selectedGroup>(type);
}

void NavigationBar::OnStart() {
  ListControl::OnStart();
  // Show() scales this full height; scaling the current one would shrink the bar further with each
  // step.
  initialHeight = Height();
}

void NavigationBar::OnDestroy() {
  if (toggleAnimation) toggleAnimation->Stop();
  if (slideSelectedAnimation) slideSelectedAnimation->Stop();
  ListControl::OnDestroy();
}

void NavigationBar::OnSelectedIndexChanged(int oldIndex, int newIndex) {
  ListControl::OnSelectedIndexChanged(oldIndex, newIndex);
  auto* place = selectedGroup ? dynamic_cast<ui::AlignmentItemSettings*>(selectedGroup->ItemSettings()) : nullptr;
  if (oldIndex == newIndex || !place) return;
  if (slideSelectedAnimation) slideSelectedAnimation->Stop();
  const float start = place->Left().OriginalValue() / 100;
  // The target is the middle of a tab: index 2 gives 0.1 + 0.4 = 0.5. A slide from 0.1 takes 0.27
  // seconds, one from 0.9 only 0.03.
  slideSelectedAnimation = Tween(start, TabShare / 2 + TabShare * float(newIndex), (1 - start) * SlideSeconds,
                                 [place = selectedGroup->SharedItemSettings()](float share) {
                                   static_cast<ui::AlignmentItemSettings&>(*place).SetLeft(ui::Percents(share * 100));
                                 });
}

void NavigationBar::Toggle(bool isShown, bool isInstant) {
  // Being clickable doubles as the shown state. It changes at once, so a repeated call during the
  // animation does nothing.
  if (Clickable() == isShown) return;
  SetClickable(isShown);
  if (toggleAnimation) toggleAnimation->Stop();
  if (isInstant) return Show(isShown);
  // The bools serve as numbers: showing runs from 0 to 1, hiding from 1 to 0.
  toggleAnimation = Tween(!isShown, isShown, ToggleSeconds, [this](float share) { Show(share); });
}

void NavigationBar::Show(float share) {
  SetHeight(initialHeight.WithOriginalValue(initialHeight.OriginalValue() * SmoothStep(share)));
  SetAlpha(share);
}

}  // namespace screens
