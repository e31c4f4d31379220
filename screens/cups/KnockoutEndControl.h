#pragma once

#include "screens/teams/TeamControl.h"

namespace screens {

// How a knockout ended: its winner, or the round in which the user went out, or that he takes no part.
//
//   end->Show({.title = "You were knocked out", .info = "Quarter-final", .isKnockedOut = true});
class KnockoutEndControl : public ui::Control {
 public:
  struct KnockoutEnd {
    std::string title;
    std::string info = {};  // below the title, while there is no winner
    bool isKnockedOut = false;
    std::shared_ptr<const model::MatchParticipantWrapper> winner = nullptr;  // none: it shows the user
  };

  static void Describe(base::Description<KnockoutEndControl>& type);

  void Show(const KnockoutEnd& end);
  void SetTimeLeft(std::string text);  // to the end of the season

  ui::UiColor AccentColor, EndLabelKnockoutColor, EndLabelNoKnockoutColor;
  std::string EmblemSource, WinnerKey;

 private:
  std::shared_ptr<ui::Group> winnerGroup;
  std::shared_ptr<ui::Image> endCupImage;
  std::shared_ptr<TeamControl> endTeamControl;
  std::shared_ptr<ui::Label> endLabel, endRoundLabel, winnerLabel, endsTitleLabel, endsLabel;
};

}  // namespace screens
