#pragma once

#include "base/Routine.h"
#include "screens/home/NavigationIndicators.h"
#include "ui/lists/ListControl.h"
#include "ui/motion/Animation.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// One tab of the main screen.
struct NavigationItemData {
  std::string name;       // "Home"
  std::string subScreen;  // the name of its class
  std::shared_ptr<NavigationIndicatorStrategy> indicators;
};
void Describe(base::Description<NavigationItemData>& type);

// A tab in the navigation bar: its icon, which makes room for the title while it is selected, and a badge. What the
// number of the badge is made of shows in a bubble, by itself on the home tab when there is news. A tap on it only
// closes it.
class NavigationItem : public ui::ListItem, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<NavigationItem>& type);

  void Update(float deltaSeconds) override;

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  void OnDestroy() override;

 private:
  const NavigationItemData* Tab() const { return ui::FindData<NavigationItemData>(Data()); }
  void OnStateChanged();
  void ToggleSelectState(bool isSelected);
  void RefreshNotificationGroup();
  void OnTooltipClick(ui::EventArgument& click);
  void ShowNews();
  void ToggleTooltip(bool isShown);

  std::shared_ptr<ui::Image> icon;
  std::shared_ptr<ui::Label> titleLabel;
  std::shared_ptr<IndicatorControl> indicatorControl;
  std::shared_ptr<ui::Group> indicatorGroup;
  std::shared_ptr<ui::ListControl> indicatorList;

  std::shared_ptr<ui::Animation> tooltipAnimation, selectionAnimation;
  std::shared_ptr<core::ITimer> tooltipEnd;
  bool animatingIsSelected = false;
};

}  // namespace screens
