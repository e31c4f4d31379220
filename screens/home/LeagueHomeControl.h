#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/motion/TimelineAddon.h"

namespace screens {

// The league as a tile: the user's division and place in it, or how many fans he still needs for it. A tap opens the
// league, and until there is one the trophy road. It needs nothing but a place.
class LeagueHomeControl : public ui::Control {
 public:
  static void Describe(base::Description<LeagueHomeControl>& type);

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  static bool IsUnlocked();

  void OnModelUpdated();
  void ShowDivision(int32_t divisionId);
  void ShowMissingFans();
  void RefreshTime();

  std::shared_ptr<ui::Image> background, backgroundImage, gloss, leagueEmblemImage;
  std::shared_ptr<ui::Group> timerGroup, rankGroup, buttonGroup;
  std::shared_ptr<ui::Label> timerLabel, leagueNameLabel, rankLabel, lockedLabel;
};

}  // namespace screens
