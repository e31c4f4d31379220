#pragma once

#include "screens/road/TrophyRoadListItem.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// A new stadium: the road ends before it and begins again behind it. A tap on its name tells what else it brings.
class TrophyRoadStadiumListItem : public TrophyRoadListItem {
 public:
  static void Describe(base::Description<TrophyRoadStadiumListItem>& type);

  float ProgressHeight() const override;

 protected:
  void OnConstructed();
  void OnDataChanged() override;

 private:
  void OpenRewardsPopup();

  std::shared_ptr<ui::Group> bottomGroup;
  std::shared_ptr<ui::Image> roadAbove, roadBelow, arenabackground, stadium, bottomGroupImage;
  std::shared_ptr<ui::Label> stadiumName, bottomLabel, fans;
};

}  // namespace screens
