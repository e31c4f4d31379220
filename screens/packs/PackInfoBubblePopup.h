#pragma once

#include "model/packs/PackWrappers.h"
#include "screens/popups/BubblePopup.h"
#include "ui/lists/LayoutLists.h"
#include "ui/lists/ListItem.h"

namespace screens {

// Something that a pack holds or may hold.
struct PackInfoItem {
  std::string picture;
  std::string text;                     // how much of it
  int32_t minOvr = 0, playerCount = 0;  // of players
};

struct PackContents {
  std::vector<PackInfoItem> guaranteed, possible;
  explicit PackContents(const model::PackChancesWrapper& chances);

  static PackInfoItem PlayersOf(const model::PackChancesWrapper& chances);
};

class PackInfoItemRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<PackInfoItemRenderer>& type);

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Group> playerGroup, amountGroup;
  std::shared_ptr<ui::Image> rewardImage, amountImage;
  std::shared_ptr<ui::Label> ovrLabel, numberOfRewards, amountLabel;
};

// What a pack holds for sure, and what with luck.
//
//   app->Popups().Open<PackInfoBubblePopup>(pack)->HidePointEndFromPopup();
class PackInfoBubblePopup : public BubblePopup {
 public:
  static void Describe(base::Description<PackInfoBubblePopup>& type);

 protected:
  void OnConstructed(const model::PackInfoWrapper& pack = {});
  void OnStartInIsolationMode() override;

 private:
  void ShowPack(const model::PackInfoWrapper& pack);

  std::shared_ptr<ui::Image> packImage;
  std::shared_ptr<ui::Label> packNameLabel, packTitleLabel, possibleRewardLabel;
  std::shared_ptr<ui::ListControl> guaranteedRewardsList, possibleRewardsList;
};

}  // namespace screens
