#include "screens/interlude/SquadControl.h"

#include "model/squad/SquadDataWrapper.h"
#include "model/texts/Capitals.h"
#include "model/user/UserModel.h"
#include "screens/cards/BuffedRating.h"

namespace screens {

void SquadControl::Describe(base::Description<SquadControl>& type) {
  using Self = SquadControl;
  type.Name("SquadControl").Base<Control>();
  ui::SkinParts<&Self::titleLabel, &Self::teamLabel, &Self::playerNameLabel, &Self::ovrLabel, &Self::subOvrLabel,
                &Self::teamEmblem, &Self::ovrGroup, &Self::buffedPlayerVfx, &Self::pitchLineup>(type);
}

void SquadControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetData(*model::UserModel::Instance().Data());
}

void SquadControl::SetData(const model::UserDataWrapper& user, const std::optional<model::TeamKits>& opponents) {
  playerNameLabel->SetText(model::InCapitals(model::UserModel::ShownName(user.userName)));
  teamLabel->SetText(model::InCapitals(user.clubData.name));
  teamEmblem->Initialize(user.clubData);
  teamEmblem->SetSiblingsIndex(opponents ? 2 : 0);
  ovrGroup->SetSiblingsIndex(opponents ? 0 : 2);

  const auto& squad = *user.squad;
  ovrLabel->SetText(std::to_string(squad.OverallQualityOnPitchFloored()));
  for (const auto& label : {ovrLabel, subOvrLabel}) ColorRating(*label, squad.IsBuffed(), ui::UiColor::White);
  buffedPlayerVfx->Show(squad.IsBuffed());
  pitchLineup->ItemInstantiator = LineupListItem::PlainCards(opponents);
  pitchLineup->SetData(std::make_shared<LineupListItem::ItemData>(squad.PlayersOnPitch(), squad.Formation()));
}

}  // namespace screens
