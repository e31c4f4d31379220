/*
 * Declares the buying page, whose three lists are filled together by RefreshData.
 */
#pragma once

#include "screens/transfers/TransferLists.h"

namespace screens {

// The page on which the user buys.
class AuctionInControl : public ui::Control {
 public:
  static void Describe(base::Description<AuctionInControl>& type);

  void RefreshData();
  // The index counts within transferList, not across all the lists of the page.
  ui::ListItem* GetPlayerCardInAuctions(int index) const { return transferList->GetPlayerCard(index); }  // or null

 protected:
  void OnConstructed() { Control::OnConstructed(); }
  void OnStartInIsolationMode() override;

 private:
  // Bound as skin parts in Describe; RefreshData needs all three.
  std::shared_ptr<AuctionShortListControl> shortList;
  std::shared_ptr<AuctionPlayerListControl> transferList;
  std::shared_ptr<ScoutPlayerListControl> scoutPlayerListControl;
};

}  // namespace screens
