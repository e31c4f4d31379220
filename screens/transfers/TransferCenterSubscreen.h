#pragma once

#include "screens/kit/EndWatch.h"
#include "screens/kit/TabHolder.h"
#include "screens/transfers/AuctionInControl.h"
#include "screens/transfers/AuctionOutControl.h"
#include "ui/render/IUiUpdatable.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// The tab in which the user buys and sells players. Until transfers are unlocked it tells what is missing.
class TransferCenterSubscreen : public ui::UiSubScreen, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<TransferCenterSubscreen>& type);

  void Update(float deltaSeconds) override;

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnDestroy() override;

 private:
  void ShowLock();
  void OnAuctionModelUpdated();
  void SetWaiting(bool value);
  void UpdateOutTabIndicator();
  void BeginTutorial();
  void AskForTutorial();

  std::shared_ptr<TabHolder> tabHolder;
  std::shared_ptr<AuctionInControl> auctionInControl;
  std::shared_ptr<AuctionOutControl> auctionOutControl;
  std::shared_ptr<ui::Group> lockedAuctionGroup;
  std::shared_ptr<ui::Label> lockedAmountLabel, lockedAuctionLabel;
  bool isWaiting = false;  // under the spinner
  bool hasLesson = false;
  EndWatch endWatch;  // of the list
};

}  // namespace screens
