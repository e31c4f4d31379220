#include "screens/cups/KnockoutTieTeam.h"

#include "model/user/UserIds.h"
#include "model/visuals/ClubEmblems.h"
#include "screens/teams/ShownRating.h"
#include "wire/messages/Users.h"

namespace screens {
namespace {

constexpr float LoserAlpha = 0.5f;

}  // namespace

void KnockoutTieTeam::Describe(base::Description<KnockoutTieTeam>& type) {
  using Self = KnockoutTieTeam;
  type.Name("KnockoutTieTeam").Base<Control>();
  type.Field<&Self::TextColorDarkBlue>("TextColorDarkBlue");
  type.Field<&Self::ClubColor>("ClubColor").Field<&Self::UserColor>("UserColor");
  ui::SkinParts<&Self::myTeamBg, &Self::emblem, &Self::dummyEmblem, &Self::names, &Self::teamName, &Self::userName,
                &Self::match1, &Self::match2>(type);
}

void KnockoutTieTeam::Show(const model::CupTieWrapper& tie, bool isFirstParticipant) {
  const auto& first = tie.firstLeg;
  const auto participant = !first ? nullptr : isFirstParticipant ? first->homeParticipant : first->awayParticipant;
  userId = participant ? model::UserIdOf(*participant) : 0;
  myTeamBg->SetVisible(participant && userId == model::MyUserId());
  dummyEmblem->SetVisible(!participant);
  emblem->SetVisible(participant != nullptr);
  names->SetVisible(participant != nullptr);
  names->SetAlpha(tie.IsFinished() && tie.IsFirstParticipantWinner() != isFirstParticipant ? LoserAlpha : 1);
  if (participant) ShowParticipant(*participant);

  match1->Show(first.get(), isFirstParticipant);
  match2->Show(tie.secondLeg.get(), !isFirstParticipant);  // at the other club's ground
  match2->SetVisibleAndIncludeInLayout(!tie.isFinalRound);
}

void KnockoutTieTeam::ShowParticipant(const model::MatchParticipantWrapper& participant) {
  const bool isMe = userId == model::MyUserId();
  teamName->SetColor(isMe ? TextColorDarkBlue : ClubColor);
  userName->SetColor(isMe ? TextColorDarkBlue : UserColor);
  const bool isKnown = participant.clubInfo != nullptr;
  emblem->SetVisible(isKnown);
  dummyEmblem->SetVisible(!isKnown);
  if (isKnown) emblem->SetSource(model::PictureOfEmblem(participant.clubInfo->EmblemId));
  teamName->SetText(participant.clubInfo ? participant.clubInfo->Name : "");
  userName->SetText(participant.userInfo ? NameWithRating(participant.userInfo->name, userId, participant.ovr) : "");
}

}  // namespace screens
