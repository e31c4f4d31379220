#pragma once

#include "screens/popups/ScrollableInfoPopup.h"
#include "screens/results/CompetitionInfoListItem.h"

namespace screens {

// The rules of a competition.
//
//   app->Popups().Open<CompetitionInfoPopup>(CompetitionType::League);
class CompetitionInfoPopup : public ScrollableInfoPopup {
 public:
  static void Describe(base::Description<CompetitionInfoPopup>& type);

 protected:
  // A user who sees them for the first time sees them all.
  void OnConstructed(CompetitionType competition = CompetitionType::League, bool isFirstTimeOpening = false);
  void OnContentChanged(int shownSlide) override;

 private:
  bool isFirstTimeOpening = false;
  std::shared_ptr<ui::Button> skipButton;
};

}  // namespace screens
