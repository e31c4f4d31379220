#include "screens/cups/KnockoutEndControl.h"

#include "model/user/UserModel.h"

namespace screens {

void KnockoutEndControl::Describe(base::Description<KnockoutEndControl>& type) {
  using Self = KnockoutEndControl;
  type.Name("KnockoutEndControl").Base<Control>();
  type.Field<&Self::AccentColor>("AccentColor");
  type.Field<&Self::EndLabelKnockoutColor>("EndLabelKnockoutColor");
  type.Field<&Self::EndLabelNoKnockoutColor>("EndLabelNoKnockoutColor");
  type.Field<&Self::EmblemSource>("EmblemSource").Field<&Self::WinnerKey>("WinnerKey");
  ui::SkinParts<&Self::winnerGroup, &Self::endCupImage, &Self::endTeamControl, &Self::endLabel, &Self::endRoundLabel,
                &Self::winnerLabel, &Self::endsTitleLabel, &Self::endsLabel>(type);
}

void KnockoutEndControl::Show(const KnockoutEnd& end) {
  endLabel->SetText(end.title);
  endLabel->SetColor(end.isKnockedOut ? EndLabelKnockoutColor : EndLabelNoKnockoutColor);
  endRoundLabel->SetText(end.info);
  endRoundLabel->SetVisibleAndIncludeInLayout(!end.winner);
  endRoundLabel->SetColor(AccentColor);
  endsTitleLabel->SetColor(AccentColor);
  winnerGroup->SetVisibleAndIncludeInLayout(end.winner != nullptr);
  winnerLabel->SetKey(WinnerKey);
  endCupImage->SetSource(EmblemSource);
  endTeamControl->SetData(
      TeamControl::TeamControlData{.user = end.winner ? nullptr : model::UserModel::Instance().Data(),
                                   .matchParticipant = end.winner,
                                   .rank = -1,
                                   .isHome = true});
}

void KnockoutEndControl::SetTimeLeft(std::string text) { endsLabel->SetText(std::move(text)); }

}  // namespace screens
