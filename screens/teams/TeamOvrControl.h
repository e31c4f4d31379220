#pragma once

#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Label.h"

namespace screens {

// A team's rating as a large number, in flames when the team has a buffed player. It shows a TeamOvrControlData.
class TeamOvrControl : public ui::DataControl {
 public:
  struct TeamOvrControlData {
    static void Describe(base::Description<TeamOvrControlData>& type) { type.Name("TeamOvrControlData"); }

    int32_t ovr = 0;
    bool isHighlighted = false;  // buffed
  };

  static void Describe(base::Description<TeamOvrControl>& type);

  ui::UiColor DefaultTextColor;  // of the caption, from the next data on

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
  std::shared_ptr<ui::Label> ovrLabel, subLabel;
};

}  // namespace screens
