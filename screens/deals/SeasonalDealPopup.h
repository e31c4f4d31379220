#pragma once

#include <set>

#include "screens/deals/SeasonalDealPanels.h"
#include "screens/home/HeaderControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// A deal of the season: a ladder of steps, each of which opens the next one when it was bought.
//
//   app->Popups().Open<SeasonalDealPopup>(deal, placeInTheShop);
//
// It closes itself when the deal isn't offered any more.
class SeasonalDealPopup : public TellmarBlurFullscreenPopup {
 public:
  using Deal = std::shared_ptr<model::SeasonDealWrapper>;

  static void Describe(base::Description<SeasonalDealPopup>& type);

  static void TestSeasonalDealPopup();  // for developers

 protected:
  void OnConstructed(const Deal& deal = nullptr, int32_t index = 0);
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void RefreshView();
  void TrackStepsSeen();
  void OnBoughtCallback();
  void OnSeasonDealsUpdated();
  void OnInfoClick(ui::EventArgument& argument);
  void OnPositionChanged();

  Deal seasonDeal;
  int32_t dealIndex = 0;
  std::set<std::string> trackedStepsIds;
  float lastPosition = 0;
  std::shared_ptr<ui::Group> panelGroup;
  std::shared_ptr<ui::Image> panelBackground;
  std::shared_ptr<HeaderControl> headerControl;
  std::shared_ptr<ui::Label> headerLabel, titleLabel, descriptionLabel;
  std::shared_ptr<PlayerCardControl> playerCardControl2, playerCardControl1, playerCardControl0;
  std::shared_ptr<ui::Button> headerInfoButton;
  std::shared_ptr<ui::ScrollList> stepsList;
};

}  // namespace screens
