#pragma once

#include "base/Routine.h"
#include "ui/controls/Control3D.h"
#include "ui/overlays/Popup.h"

namespace Communication {
struct TrainingSession;
struct Wallet;
}  // namespace Communication
namespace model {
struct QuestEntryWrapper;
}

namespace screens {

class HeaderControl;

enum class FlyingCurrencyType : int32_t {
  Soft,
  Hard,
  Stamina,
  QuestDailyPoints,
  QuestSeasonalPoints,
  TrainingXP,
  ContractItem,
  TrainingSession
};

struct CurrencyFlight {
  std::optional<ui::UiVector3> start = {};  // none: the middle of the screen. Both on the screen
  ui::UiVector3 target = {};
  FlyingCurrencyType type = FlyingCurrencyType::Hard;
  int64_t amount = 0;
  std::string picture = {};  // of experience and training sessions
};

// A swarm of what the user has just got, on its way to where it is counted. It ends by itself and is in nobody's way.
//
//   FlyingCurrency::Fly(*claimButton, reward, *HeaderControl::I());
//   app->Popups().Open<FlyingCurrency>(CurrencyFlight{.target = bar->GlobalPosition(), .amount = 5});
class FlyingCurrency : public ui::Popup {
 public:
  using Flight = CurrencyFlight;

  static void Describe(base::Description<FlyingCurrency>& type);

  // The first of tokens, money and stamina boosters that there is.
  static void Fly(const ui::Control& start, const Communication::Wallet& wallet, const HeaderControl& header) {
    Fly(CenterOf(start), wallet, header);
  }
  static void Fly(ui::UiVector3 start, const Communication::Wallet& wallet, const HeaderControl& header);
  static ui::UiVector3 CenterOf(const ui::Control& control);  // for what is gone when its reward comes
  // A quest's reward; nothing where it has none.
  static void Fly(ui::UiVector3 start, ui::UiVector3 target, const model::QuestEntryWrapper& quest);

 protected:
  void OnConstructed(Flight howToFly = {});
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  base::Routine DoAnimation();

  Flight flight;
  base::Routine animation;
  std::shared_ptr<ui::Control3D> flyingCurrencyHolder;
};

}  // namespace screens
