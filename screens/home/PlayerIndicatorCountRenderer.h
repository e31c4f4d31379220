#pragma once

#include "screens/cards/PlayerRows.h"

namespace screens {

struct PlayerIndicatorCount {
  PlayerIndicatorType type = PlayerIndicatorType::None;
  int32_t count = 0;
  bool operator==(const PlayerIndicatorCount&) const = default;
};
void Describe(base::Description<PlayerIndicatorCount>& type);

// How many players of the squad the same is to be said of: its icon and "x2".
class PlayerIndicatorCountRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<PlayerIndicatorCountRenderer>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<PlayerIconListItem> playerIndicatorRenderer;
  std::shared_ptr<ui::Label> countLabel;
};

}  // namespace screens
