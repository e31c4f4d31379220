#pragma once

#include "match/flow/MatchStarter.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Looks for an opponent, shows him, and begins the match. A match in the stadium can be cancelled until he is found.
class MatchVsPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<MatchVsPopup>& type);

  void StartMatch(const match::MatchVersusData& data);

 private:
  void OnMatchDataReady(const std::shared_ptr<match::MatchData>& matchData);
  void OnMatchStartFailed();
  void OpenMatch();

  std::shared_ptr<ui::Label> userName, opponentName, hint;
  match::MatchModel* matchModel = nullptr;  // that of the game, which outlives it
  bool isFound = false;
};

}  // namespace screens
