#pragma once

#include "model/matches/MatchWrapper.h"
#include "screens/teams/SmallTeamControl.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A played match of the user in a recap: both clubs with the score between them, seen from his side. Its data is a
// model::MatchWrapper.
class MatchRecapListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<MatchRecapListItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<SmallTeamControl> homeTeamControl, awayTeamControl;
  std::shared_ptr<ui::Label> resultLabel, resultInfoLabel;
  std::shared_ptr<ui::Image> resultImage;
};

}  // namespace screens
