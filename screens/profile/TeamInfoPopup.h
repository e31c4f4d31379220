#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/controls/TextInput.h"

namespace screens {

// Asks a new user for his own name and that of his club before his first match.
//
//   TeamInfoPopup::NameFirst(&HomeSubScreen::StartMatch);
class TeamInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<TeamInfoPopup>& type);

  // Calls back once both names are saved: at once where they are, and during the lessons, which ask for none.
  static void NameFirst(base::Callback<void()> onNamed);

  int32_t NameMaxNumberOfCharacters = 0;
  int32_t TeamNameMaxNumberOfCharacters = 0;

 protected:
  void OnConstructed(base::Callback<void()> onNamed = {});
  void OnStartInRuntime() override;

 private:
  void OnPlayClick();
  void OnNamed();

  std::shared_ptr<ui::TextInput> nameInput, teamNameInput;
  std::shared_ptr<ui::Label> lblMaxNumOfCharName, lblMaxNumOfCharTeam;
  std::shared_ptr<ui::Button> playButton;
  base::Callback<void()> callback;
};

}  // namespace screens
