#include "screens/match/PlayerIndicatorController.h"

#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"
#include "screens/cards/Indicators.h"
#include "screens/match/PlayerIndicatorRenderer.h"

namespace screens {

void PlayerIndicatorController::Describe(base::Description<PlayerIndicatorController>& type) {
  using Self = PlayerIndicatorController;
  type.Name("PlayerIndicatorController").Base<Control>();
  ui::SkinParts<&Self::opponentGroup, &Self::userGroup>(type);
}

void PlayerIndicatorController::InitializeAll(const match::MatchData& matchData) {
  playerIndicators.clear();
  pointers.clear();
  userGroup->DestroyAllChildren();
  opponentGroup->DestroyAllChildren();
  if (matchData.LocalUser()) Add(*matchData.LocalUser(), *userGroup, 0, true);
  if (matchData.NonLocalUser()) Add(*matchData.NonLocalUser(), *opponentGroup, football::PlayersInTeam, false);
  HideAllIndicators();
}

void PlayerIndicatorController::Add(const model::UserDataWrapper& user, ui::Group& group, int32_t firstId,
                                    bool isUser) {
  if (!user.squad) return;
  int32_t id = firstId;
  for (const auto& player : user.squad->PlayersOnPitch()) {
    playerIndicators[id] = group.AddChild<PlayerLabelWithIcon>();
    if (player) playerIndicators[id]->SetName(player->FullName());
    pointers[id] = group.AddChild<PlayerIndicatorRenderer>();
    pointers[id]->Initialize({id}, player ? player->Ovr() : 0, isUser);
    ++id;
  }
}

void PlayerIndicatorController::HideAllIndicators() {
  for (const auto& [id, label] : playerIndicators) label->HideIndicator();
  for (const auto& [id, pointer] : pointers) pointer->HideIndicator();
}

}  // namespace screens
