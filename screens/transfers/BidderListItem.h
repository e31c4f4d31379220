#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A bid of an auction: who offers how much. The highest one stands on green. Its data is a model::AuctionBidWrapper.
class BidderListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<BidderListItem>& type);

  void DoBounce();

  ui::UiColor FirstPositionColor, UsersColor, RegularColor;  // of its texts

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void SetFontColor(ui::UiColor color);

  std::shared_ptr<ui::Image> background, teamEmblem;
  std::shared_ptr<ui::Label> rankLabel, clubNameLabel, userNameLabel, moneyLabel, tokenLabel;
  std::shared_ptr<ui::Group> tokenGroup;
};

}  // namespace screens
