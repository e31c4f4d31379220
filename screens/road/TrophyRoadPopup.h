#pragma once

#include "screens/popups/FullscreenPopup.h"
#include "screens/road/TrophyRoadListItem.h"
#include "ui/controls/Label.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// The whole trophy road, from its end down to the first stadium. It opens where the user stands.
class TrophyRoadPopup : public FullscreenPopup {
 public:
  static void Describe(base::Description<TrophyRoadPopup>& type);

  std::shared_ptr<core::ITask<>> ScrollToRenderer(const ui::ListItem& item);  // to the middle of the screen

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnSizeChanged() override;
  void OnBack() override;

 private:
  void UpdateUi();
  ui::Control* FirstReward() const;
  int CurrentRow() const;  // in which the user stands, or -1
  void PlaceCurrentFans();
  void ShowOnlyWhatIsInView();

  std::shared_ptr<ui::ScrollList> milestonesList;
  std::shared_ptr<ui::Group> currentFansGroup;
  std::shared_ptr<ui::Label> currentFans;
  std::shared_ptr<ui::Control> closeButton;
};

}  // namespace screens
