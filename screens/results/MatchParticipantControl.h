#pragma once

#include "model/matches/MatchWrapper.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/controls/Label.h"

namespace screens {

// One side of a match in a block: names and crest, the rating behind a stroke in the side's colour, and the rank. Two
// of them face each other when one is inverted. Its data is a model::MatchParticipantWrapper.
class MatchParticipantControl : public ui::DataControl {
 public:
  static void Describe(base::Description<MatchParticipantControl>& type);

  // As it is when the control starts.
  bool IsInverted = false;

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Group> leftGroup, rightGroup, ovrGroup, rankGroup;
  std::shared_ptr<ui::Label> teamNameLabel, playerNameLabel, ovrLabel, rankLabel;
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Image> dividerImage;
};

}  // namespace screens
