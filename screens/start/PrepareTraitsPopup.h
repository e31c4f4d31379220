#pragma once

#include "match/clash/ClashData.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/controls/Slider.h"

namespace screens {

// A player of the teams in the popup below, by his role. A tap changes him.
class PrepareStatsPlayerRender : public ui::Control {
 public:
  using Player = std::shared_ptr<match::VodaRarezeda::PlayerData>;

  static void Describe(base::Description<PrepareStatsPlayerRender>& type);

  void SetData(Player player);
  void RefreshUi();

 protected:
  void OnStartInRuntime() override;

 private:
  void OnClick();

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> roleLabel;
  Player data;
};

// The teams that play the start menu's matches, on their pitch. They stay as they are changed for as long as the game
// runs.
class PrepareTraitsPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<PrepareTraitsPopup>& type);

 protected:
  void OnStartInRuntime() override;

 private:
  void AddPlayers(const match::VodaRarezeda::TeamData& team, bool isHome);
  void SetStats(const match::VodaRarezeda::TeamData& team);

  std::shared_ptr<ui::Group> pitch;
  std::shared_ptr<ui::Slider> statsSlider;
  std::shared_ptr<ui::Label> totalOvrLabel;
  std::shared_ptr<ui::Button> setHomeButton, setAwayButton;
};

}  // namespace screens
