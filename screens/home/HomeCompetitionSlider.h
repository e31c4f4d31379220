#pragma once

#include "ui/controls/Image.h"
#include "wire/messages/Matches.h"

namespace screens {

// How far the user has come in a competition: a diamond on a line that leads to the trophy.
class HomeCompetitionSlider : public ui::Control {
 public:
  static void Describe(base::Description<HomeCompetitionSlider>& type);

  void SetProgress(float progress);  // 0 to 1
  void SetCompetition(Communication::MatchType type);

 private:
  std::shared_ptr<ui::Image> line, trophy;
  std::shared_ptr<ui::Group> diamond;
};

}  // namespace screens
