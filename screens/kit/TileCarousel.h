#pragma once

#include "ui/lists/ListItemInstantiator.h"
#include "ui/lists/ScrollView.h"
#include "ui/motion/Animation.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// Shows one element of a list at a time, as wide as itself. It moves on by itself every few seconds, and by swipes,
// round and round. However long the list is, there are three tiles: the one that shows and its neighbours.
//
//   <TileCarousel Id="news" ItemInstantiator="NewsTile"/>
//   news->SetDataProvider(ui::MakeDataList(messages));
class TileCarousel : public ui::DataProviderControl, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<TileCarousel>& type);

  float AutoScrollDuration = 0.75f, AutoScrollPeriod = 5;  // seconds
  bool IsDisabled = false;                                 // moves only when it is swiped

  const std::shared_ptr<ui::ListItemInstantiator>& ItemInstantiator() const { return itemInstantiator; }
  void SetItemInstantiator(std::shared_ptr<ui::ListItemInstantiator> value) { itemInstantiator = std::move(value); }

  void Update(float deltaSeconds) override;

 protected:
  void OnConstructed();
  void OnDataProviderSet() override;

  std::shared_ptr<ui::ScrollView> scrollView;

 private:
  int Count() const { return DataProvider() ? int(DataProvider()->size()) : 0; }
  void Turn(int step);  // to the next element or the one before
  void FitTiles();
  void FillTiles();
  void CenterView();
  void ScrollToProgress(float progress);
  void StopScroll();
  void OnMousePress();
  void OnMouseRelease();

  std::shared_ptr<ui::ListItemInstantiator> itemInstantiator;
  std::vector<std::shared_ptr<ui::ListItem>> dataTiles;  // the one before, the one that shows, the next
  std::shared_ptr<ui::Animation> currentAnimation;
  float timeUntilNextAutoScroll = 0;
  bool isDragging = false;
};

}  // namespace screens
