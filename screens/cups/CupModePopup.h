#pragma once

#include "screens/cups/CupNextMatchControl.h"
#include "screens/cups/KnockoutControl.h"
#include "screens/popups/GameModePopup.h"

namespace screens {

// The cup: the next match and the bracket. It explains the rules to who opens it for the first time.
//
//   app->Popups().Open<CupModePopup>();
class CupModePopup : public GameModePopup {
 public:
  static void Describe(base::Description<CupModePopup>& type);

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  void RefreshHeader() override;
  bool IsInShort() const override;
  void RefreshPages() override;
  std::optional<Ends> GetEnds() const override;
  ui::Label& TimerLabel() const override { return *timerLabel; }
  void QueueRecap(const model::CupDataWrapper& cup);
  void RefreshTabs(bool isParticipating);

  std::shared_ptr<CupNextMatchControl> cupNextMatchControl;
  std::shared_ptr<CupKnockoutControl> cupKnockoutControl;
  std::shared_ptr<ui::Image> currentCupEmblem;
  std::shared_ptr<ui::Label> timerLabel, cupNameLabel;
  std::shared_ptr<ui::Button> rulesButton, rewardsButton;
};

}  // namespace screens
