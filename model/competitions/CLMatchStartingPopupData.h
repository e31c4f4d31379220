#pragma once

#include "base/DateTime.h"
#include "base/EnumNames.h"
#include "ui/overlays/PopupController.h"

namespace model {

// The screen of the champions league. Nobody who is there already needs to be told of his match.
class IChampionsLeaguePopup {
 public:
  virtual ~IChampionsLeaguePopup() = default;
};

// Tells the user that his champions league match is about to start. Waits in the popup controller for the match's
// time, and then opens by OpenPopupFor.
struct CLMatchStartingPopupData : ui::PopupController::PopupData {
  enum class PopupState : int32_t { Nothing, MatchDisabled, MatchStarting, MatchEnding, MatchMissed };

  explicit CLMatchStartingPopupData(base::DateTime matchTime) : matchTime(matchTime) {}

  base::DateTime matchTime;  // UTC

  PopupState State() const;  // now, by the device's clock

  void Show() override;
  bool IsValid() const override { return true; }
  bool ShouldShow() const override;
};
constexpr auto EnumNames(CLMatchStartingPopupData::PopupState) {
  using enum CLMatchStartingPopupData::PopupState;
  return std::to_array<base::EnumName<CLMatchStartingPopupData::PopupState>>({{Nothing, "Nothing"},
                                                                              {MatchDisabled, "MatchDisabled"},
                                                                              {MatchStarting, "MatchStarting"},
                                                                              {MatchEnding, "MatchEnding"},
                                                                              {MatchMissed, "MatchMissed"}});
}

}  // namespace model
