#pragma once

#include "screens/cards/PlayerPicture.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListControl.h"
#include "wire/messages/Players.h"

namespace screens {

struct PlayerListItemData {
  int32_t imageId = 0;  // of his picture
  std::string name;
  int32_t quality = 0;  // his rating
  Communication::PositionOnPitch position = Communication::PositionOnPitch::GK;
  int32_t nationalityId = 0;
};
void Describe(base::Description<PlayerListItemData>& type);

// A player on the pitch of a play test. He can't be moved yet, and says so to whoever tries.
class PlayerListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<PlayerListItem>& type);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnMovePlayerCardIntent(ui::EventArgument& argument);
  static ui::UiColor GetColorForPosition(Communication::PositionOnPitch position);

  std::shared_ptr<PlayerPicture> playerImage;
  std::shared_ptr<ui::Image> qualityBackground, roleBackground, flagImage;
  std::shared_ptr<ui::Label> playerName, playerQuality, roleName;
};

struct PitchControlData {
  std::vector<PlayerListItemData> players;  // in any order
};

// A team as it stands on the pitch, a row for each line, the strikers on top.
class PitchControl : public ui::Control {
 public:
  static void Describe(base::Description<PitchControl>& type);

  void SetData(const PitchControlData& data);

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::ListControl> strikers, midfielders, defenders, goalkeeper;
};

}  // namespace screens
