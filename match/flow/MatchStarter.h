#pragma once

#include "match/flow/MatchModel.h"

namespace match {

// Opens the popup from which a match begins: it shows who plays whom and sends the request by its model. Opened with
// OpenPopupFor; whoever shows it first ends the toasts of quests, and closes all other popups where the match asks for
// it.
struct MatchVersusData {
  std::shared_ptr<model::UserDataWrapper> user;
  MatchModel::MatchRequest request;
  MatchModel* matchModel = nullptr;
  std::optional<int32_t> tutorialMatchIndex;

  bool ClosesOtherPopups() const {
    return request.matchType == MatchType::Cup || request.matchType == MatchType::League ||
           request.matchType == MatchType::ChampionsLeague;
  }
};

// The one way to begin a match against somebody.
//
//   MatchStarter::StartMatch({.matchType = MatchType::Stadium, .matchLevel = stadium});
struct MatchStarter {
  // Just before a match of the champions league no other one begins; the user is told.
  static void StartMatch(const MatchModel::MatchRequest& request, std::optional<int32_t> tutorialMatchIndex = {});
};

}  // namespace match
