#pragma once

#include "model/competitions/CupWrappers.h"
#include "screens/cups/KnockoutMatchScoreRenderer.h"

namespace screens {

// One of the two clubs of a tie with its goals. The user's own stands out, and who has lost steps back.
class KnockoutTieTeam : public ui::Control {
 public:
  static void Describe(base::Description<KnockoutTieTeam>& type);

  void Show(const model::CupTieWrapper& tie, bool isFirstParticipant);
  int64_t UserId() const { return userId; }  // 0 while nobody knows who it will be

  ui::UiColor TextColorDarkBlue, ClubColor, UserColor;

 private:
  void ShowParticipant(const model::MatchParticipantWrapper& participant);

  int64_t userId = 0;
  std::shared_ptr<ui::Image> myTeamBg, emblem, dummyEmblem;
  std::shared_ptr<ui::Group> names;
  std::shared_ptr<ui::Label> teamName, userName;
  std::shared_ptr<KnockoutMatchScoreRenderer> match1, match2;
};

}  // namespace screens
