#pragma once

#include "screens/popups/DrawerPopup.h"
#include "ui/controls/Button.h"

namespace screens {

// The user could field a stronger team than the one on the pitch, or a more rested one. Opened before a match, which
// `play` begins with whichever he wants.
class BetterSquadAvailablePopup : public DrawerPopup {
 public:
  static void Describe(base::Description<BetterSquadAvailablePopup>& type);

 protected:
  void OnConstructed(base::Callback<void()> play = {});
  void OnStartInRuntime() override;

 private:
  void Refresh();
  void Track(const char* action, const char* button) const;
  void OnContinueButtonClick();
  void OnUseBestAvailableClick();
  void OnManageSquadClick();
  void OnRestCurrentSquadClick();
  void OnSquadRested(bool success);
  void Play();

  std::shared_ptr<ui::Button> manageSquadButton, continuelButton, useBestAvailableButton, restCurrentSquadButton;
  std::shared_ptr<ui::Label> currentOVRLabel, bestAvailableOVRLabel, restCurrentSquadPriceLabel,
      restCurrentSquadOVRLabel;
  std::shared_ptr<ui::Group> restCurrentSquadGroup;
  base::Callback<void()> onPlay;
};

}  // namespace screens
