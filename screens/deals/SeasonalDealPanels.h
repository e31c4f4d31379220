#pragma once

#include "model/shop/SeasonDealWrapper.h"
#include "screens/cards/PlayerCardControl.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Deals alternate between two looks, by their places in the shop.
struct SeasonalDealLook {
  explicit SeasonalDealLook(int32_t dealIndex);
  const char* background;
  ui::UiColor headerColor;
};

// A deal of the season in the shop: its stars, and how far the user has come. A tap opens it. Its data is a
// model::SeasonDealWrapper.
class SeasonalDealPanel : public ui::ListItem {
 public:
  static void Describe(base::Description<SeasonalDealPanel>& type);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnClick();

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> headerLabel, titleLabel, descriptionLabel;
  std::shared_ptr<ui::ListControl> milestonesList;
  std::shared_ptr<PlayerCardControl> playerCard2, playerCard1, playerCard0;
};

// All of them under their title, with the time that is left of the season. Without deals there is nothing to see.
class SeasonalDealPanelsList : public ui::Control {
 public:
  static void Describe(base::Description<SeasonalDealPanelsList>& type);

  void SetData(const std::vector<std::shared_ptr<model::SeasonDealWrapper>>& seasonDeals);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void RefreshTimer();

  std::shared_ptr<ui::Label> titleLabel, timerLabel;
  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::ListControl> seasonalDealsList;
};

// The first of the deal's players on these cards; those that are left over are hidden. The description says whether
// there are any whom the user doesn't have yet.
void ShowFeaturedPlayers(const model::SeasonDealWrapper& deal, ui::Label& description,
                         const std::vector<std::shared_ptr<PlayerCardControl>>& cards);

}  // namespace screens
