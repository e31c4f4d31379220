#pragma once

#include "screens/transfers/TransferCenterTutorial.h"
#include "screens/tutorials/LessonAddon.h"

namespace screens {

// In the transfer centre: it points at a player, then at the button that bids for him, and lets his auction end soon.
class TransferCenterTutorialAddon : public LessonAddon, public ITransferCenterTutorial {
 public:
  static void Describe(base::Description<TransferCenterTutorialAddon>& type);

  void Setup(ui::Control& playerCard) override;
  void SetupForBid(ui::Button& bidButton, ui::Label& statusLabel, ui::Group& centerGroup,
                   base::Callback<void()> refresh, base::Callback<void()> close) override;

 protected:
  void OnDestroy() override;

 private:
  void OnBidButtonClick();
  void RefreshTime();
  void Win();

  std::weak_ptr<ui::Label> statusLabel;
  std::weak_ptr<ui::Group> centerGroup;
  base::Callback<void()> refreshCallback, closeCallback;
  std::shared_ptr<core::ITimer> bidTimer;
  base::TimeSpan auctionEndTime;  // in platform::RealTime
};

}  // namespace screens
