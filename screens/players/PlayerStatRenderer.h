#pragma once

#include "model/squad/PlayerAttributesWrapper.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListItem.h"

namespace screens {

// One of a player's skills: its value, and a bar between the lowest and the highest of those beside it. A tap explains
// it.
class PlayerStatRenderer : public ui::ListItem {
 public:
  struct StatData {
    model::PlayerAttributeType type = {};
    int32_t value = 0;
    int32_t bonus = 0;       // for the time being; blue
    int32_t bonusLevel = 0;  // that training would bring; yellow
    int32_t minValue = 20, maxValue = 120;
  };

  static void Describe(base::Description<PlayerStatRenderer>& type);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnClick();

  std::shared_ptr<ui::ProgressImage> progressBarBonusLevel, progressBarBonus, progressBar;
  std::shared_ptr<ui::Label> statName, statValue, bonusValue, bonusLevelValue;
};
void Describe(base::Description<PlayerStatRenderer::StatData>& type);

}  // namespace screens
