#pragma once

#include <optional>

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"
#include "wire/messages/Leaderboards.h"

namespace screens {

// A club among the best of the game: with its fans for a LeaderboardUserInfo, with its titles for a
// LegendsLeaderboardEntry.
class LeaderboardRankRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<LeaderboardRankRenderer>& type);

  void DoShowAnimation(float delay, bool isRising);  // fades in, and comes up from below its place

  ui::UiColor DefaultBackgroundColor, IsMeBackgroundColor;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  struct Club {
    int32_t position;  // from 1
    const std::shared_ptr<Communication::UserInfo>& user;
    const std::shared_ptr<Communication::ClubInfo>& club;
    int32_t ovr;
  };

  void Show(const Club& club);
  void ShiftDown(float distance);  // from the place that the list gives it
  void OnClick();

  std::shared_ptr<ui::Image> background, teamIcon;
  std::shared_ptr<ui::Group> fansGroup, statGroup;
  std::shared_ptr<ui::Label> positionLabel, teamNameLabel, usernameLabel, lblFans;
  std::shared_ptr<ui::Label> value1Label, value2Label, value3Label, bigValue;
  float restingY = 0;
  std::optional<float> shiftedY;
};

}  // namespace screens
