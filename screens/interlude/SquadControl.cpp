#include "screens/interlude/SquadControl.h"

#include "base/Text.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserModel.h"
#include "screens/cards/BuffedRating.h"

namespace screens {

void SquadControl::Describe(base::Description<SquadControl>& type) {
  using Self = SquadControl;
  type.Name("SquadControl").Base<Control>();
  ui::SkinParts<&Self::titleLabel, &Self::teamLabel, &Self::playerNameLabel, &Self::ovrLabel, &Self::subOvrLabel,
                &Self::teamEmblem, &Self::ovrGroup, &Self::buffedPlayerVfx, &Self::pitchLineup>(type);
}

void SquadControl::OnConstructed() {
  Control::OnConstructed();
  pitchLineup->ItemInstantiator = LineupListItem::PlainCards();
}

void SquadControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetData(*model::UserModel::Instance().Data(), true);
}

void SquadControl::SetData(const model::UserDataWrapper& user, bool isLocalUser) {
  playerNameLabel->SetText(base::ToUpper(model::UserModel::ShownName(user.userName)));
  teamLabel->SetText(base::ToUpper(user.clubData.name));
  teamEmblem->Initialize(user.clubData);
  teamEmblem->SetSiblingsIndex(isLocalUser ? 0 : 2);
  ovrGroup->SetSiblingsIndex(isLocalUser ? 2 : 0);

  const auto& squad = *user.squad;
  ovrLabel->SetText(std::to_string(squad.OverallQualityOnPitchFloored()));
  for (const auto& label : {ovrLabel, subOvrLabel}) ColorRating(*label, squad.IsBuffed(), ui::UiColor::White);
  buffedPlayerVfx->Show(squad.IsBuffed());
  pitchLineup->SetData(std::make_shared<LineupListItem::ItemData>(squad.PlayersOnPitch(), squad.Formation()));
}

}  // namespace screens
