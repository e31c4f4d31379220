#pragma once

#include "screens/teams/MatchStatControl.h"
#include "screens/teams/TeamControl.h"

namespace screens {

// Who plays whom: both clubs, the score of the first leg between them, and how their lines compare.
//
//   preview->Show({.home = match->homeParticipant, .away = match->awayParticipant});
class MatchPreviewControl : public ui::Control {
 public:
  using Participant = std::shared_ptr<const model::MatchParticipantWrapper>;

  struct MatchPreview {
    Participant home = nullptr, away = nullptr;  // null while nobody knows who it will be
    int32_t homeRank = -1, awayRank = -1;        // in a table, from 1
    std::string possibleTeams = {};              // who an unknown side may be
    std::string aggregate = {};                  // nothing without a first leg
  };

  static void Describe(base::Description<MatchPreviewControl>& type);

  void Show(const MatchPreview& preview);

  base::Event<const model::MatchParticipantWrapper&> TeamClicked;

 protected:
  void OnConstructed();

 private:
  void ShowStats(const model::MatchParticipantWrapper& homeTeam, const model::MatchParticipantWrapper& awayTeam);

  Participant home, away;
  std::shared_ptr<TeamControl> homeParticipantControl, awayParticipantControl;
  std::shared_ptr<ui::Group> aggregateGroup, statsGroup;
  std::shared_ptr<ui::Label> versusLabel, aggregateLabel;
  std::shared_ptr<MatchStatControl> defenceStatControl, midfieldStatControl, attackStatControl;
};

}  // namespace screens
