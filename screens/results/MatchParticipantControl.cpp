#include "screens/results/MatchParticipantControl.h"

#include "model/texts/Capitals.h"
#include "model/user/UserIds.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/preview/Sample.h"
#include "screens/results/SampleResults.h"
#include "screens/teams/ShownRating.h"

namespace screens {
namespace {

constexpr float RankOverhang = -25;  // scaled pixels

}  // namespace

void MatchParticipantControl::Describe(base::Description<MatchParticipantControl>& type) {
  using Self = MatchParticipantControl;
  type.Name("MatchParticipantControl").Base<DataControl>();
  type.Field<&Self::IsInverted>("IsInverted");
  ui::SkinParts<&Self::leftGroup, &Self::teamNameLabel, &Self::playerNameLabel, &Self::teamEmblem, &Self::rightGroup,
                &Self::ovrGroup, &Self::ovrLabel, &Self::dividerImage, &Self::rankGroup, &Self::rankLabel>(type);
}

void MatchParticipantControl::OnStart() {
  DataControl::OnStart();
  leftGroup->SetSiblingsIndex(IsInverted ? 1 : 0);
  ovrGroup->SetSiblingsIndex(IsInverted ? 1 : 0);
  const auto corner = std::make_shared<ui::AlignmentItemSettings>();
  corner->SetBottom(ui::ScaledPixels(2 * RankOverhang));
  if (IsInverted)
    corner->SetRight(ui::ScaledPixels(RankOverhang));
  else
    corner->SetLeft(ui::ScaledPixels(RankOverhang));
  rankGroup->SetItemSettings(corner);
}

void MatchParticipantControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(*Sample(SampleMissedMatches())->homeParticipant);
}

void MatchParticipantControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto& side = ui::GetData<model::MatchParticipantWrapper>(Data());
  using Visuals = model::VisualSettings;
  teamEmblem->Initialize(*side.clubInfo);
  teamNameLabel->SetText(model::InCapitals(side.clubInfo->Name));
  playerNameLabel->SetText(model::InCapitals(model::UserModel::ShownName(side.userInfo->name)));
  rankLabel->SetText(std::to_string(side.position));
  rankGroup->SetVisible(side.position > 0);
  dividerImage->SetColor(model::UserIdOf(side) == model::MyUserId() ? Visuals::UserBlueColor
                                                                    : Visuals::OpponentRedColor);
  ovrLabel->SetText(std::to_string(ShownRating(model::UserIdOf(side), side.ovr)));
}

}  // namespace screens
