#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/results/CompetitionInfoListItem.h"
#include "ui/lists/ScrollView.h"

namespace screens {

// The rules of a competition, on slides that a tap or a swipe turns.
//
//   app->Popups().Open<CompetitionInfoPopup>(CompetitionType::League);
class CompetitionInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<CompetitionInfoPopup>& type);

 protected:
  // A user who sees them for the first time sees them all: only the last slide can be closed.
  void OnConstructed(CompetitionType competition = CompetitionType::League, bool isFirstTimeOpening = false);
  void OnStart() override;

 private:
  void ShowNextSlide();
  void OnScrolled();

  bool isFirstTimeOpening = false;
  int shownSlide = 0;
  std::shared_ptr<ui::Label> popupTitleLabel;
  std::shared_ptr<ui::ScrollView> slides;
  std::shared_ptr<ui::HorizontalGroup> dots;
};

}  // namespace screens
