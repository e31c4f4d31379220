#include "screens/interlude/TeamSquadVsControl.h"

#include "core/helpers/StringFormat.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/texts/Capitals.h"
#include "model/user/UserModel.h"

namespace screens {

void TeamSquadVsControl::Describe(base::Description<TeamSquadVsControl>& type) {
  using Self = TeamSquadVsControl;
  type.Name("TeamSquadVsControl").Base<Control>();
  type.Field<&Self::IsInverted>("IsInverted");
  ui::SkinParts<&Self::userNameLabel, &Self::teamNameLabel, &Self::teamOvrLabel, &Self::formationLabel,
                &Self::playersPanel, &Self::teamOvrImage, &Self::formationContentGroup, &Self::teamEmblem>(type);
}

void TeamSquadVsControl::OnStart() {
  Control::OnStart();
  teamOvrImage->SetSiblingsIndex(IsInverted ? 0 : 1);
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  IsInverted ? place->SetRight(0) : place->SetLeft(0);
  formationContentGroup->SetItemSettings(place);
}

// Until both teams are known.
void TeamSquadVsControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  if (playersPanel->ItemCount() > 0) return;
  userNameLabel->SetText("???");
  teamNameLabel->SetText("????");
  teamOvrLabel->SetText("?");
}

void TeamSquadVsControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  const auto& user = *model::UserModel::Instance().Data();
  SetTeams(user, user);
  FadeInRows();
}

void TeamSquadVsControl::SetTeams(const model::UserDataWrapper& team, const model::UserDataWrapper& opponent) {
  userNameLabel->SetText(model::InCapitals(model::UserModel::ShownName(team.userName)));
  teamNameLabel->SetText(model::InCapitals(team.clubData.name));
  teamOvrLabel->SetText(core::Substitute("{0:00}", team.squad->OverallQualityOnPitchFloored()));
  teamEmblem->Initialize(team.clubData);
  formationLabel->SetText(std::string(model::SquadFormationUtil::GetInfo(team.squad->Formation()).name));

  const auto own = team.squad->PlayersOnPitch(), others = opponent.squad->PlayersOnPitch();
  std::vector<PlayerInfoWideRendererData> rows;
  for (size_t i = 0; i < own.size(); ++i)
    if (own[i])
      rows.push_back({.playerData = own[i],
                      .leftAligned = !IsInverted,
                      .isBoosted = i < others.size() && others[i] && own[i]->Ovr() > others[i]->Ovr(),
                      .index = int32_t(i)});
  playersPanel->SetDataProvider(ui::MakeDataList(rows));
}

void TeamSquadVsControl::FadeInRows() {
  constexpr float SecondsForARow = 0.15f, SecondsBetween = 0.05f;
  for (int i = 0; i < playersPanel->ItemCount(); ++i) {
    auto* row = dynamic_cast<PlayerInfoWideRenderer*>(playersPanel->GetListItem(i));
    if (!row) continue;
    row->SetSmartAlpha(0);
    row->FadeIn(SecondsForARow, float(i) * SecondsBetween);
  }
}

}  // namespace screens
