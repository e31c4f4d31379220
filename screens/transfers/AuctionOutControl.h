#pragma once

#include "ui/controls/Label.h"
#include "ui/lists/ListControl.h"
#include "ui/lists/ScrollView.h"

namespace screens {

// The page on which the user sells: results that he hasn't seen yet, and below them the players who are on auction.
class AuctionOutControl : public ui::Control {
 public:
  static void Describe(base::Description<AuctionOutControl>& type);

  void RefreshData();

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void OnSellButtonClick();

  std::shared_ptr<ui::ScrollView> allLists;
  std::shared_ptr<ui::Group> auctionedGroup, noAuctionGroup, sellButton;
  std::shared_ptr<ui::ListControl> auctionedList, auctionInProgressList;
};

}  // namespace screens
