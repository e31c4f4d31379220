#pragma once

#include <map>

#include "match/data/MatchData.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

class PlayerIndicatorRenderer;
class PlayerLabelWithIcon;

// The names over the players on the pitch, and what points to those beside the picture. It only keeps them:
// PlayerFeedback.h shows them where it should.
class PlayerIndicatorController : public ui::Control {
 public:
  static void Describe(base::Description<PlayerIndicatorController>& type);

  void InitializeAll(const match::MatchData& matchData);  // for each match anew
  void HideAllIndicators();

  // By the engine's numbers: the user's players from 0, the opponent's from 11, whoever is at home.
  const std::map<int32_t, std::shared_ptr<PlayerLabelWithIcon>>& PlayerIndicators() const { return playerIndicators; }
  const std::map<int32_t, std::shared_ptr<PlayerIndicatorRenderer>>& Pointers() const { return pointers; }

 private:
  void Add(const model::UserDataWrapper& user, ui::Group& group, int32_t firstId, bool isUser);

  std::shared_ptr<ui::Group> opponentGroup, userGroup;
  std::map<int32_t, std::shared_ptr<PlayerLabelWithIcon>> playerIndicators;
  std::map<int32_t, std::shared_ptr<PlayerIndicatorRenderer>> pointers;
};

}  // namespace screens
