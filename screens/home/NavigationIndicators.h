#pragma once

#include "screens/home/IndicatorControl.h"
#include "screens/home/PlayerIndicatorCountRenderer.h"

namespace screens {

// What the badge of a tab says. This one says nothing.
class NavigationIndicatorStrategy {
 public:
  virtual ~NavigationIndicatorStrategy() = default;

  // As things are now. Also brings what stands below up to date.
  virtual IndicatorData GetIndicatorData() { return {}; }

  std::vector<PlayerIndicatorCount> indicatorCountData;  // what the number is made of
  bool shouldShowIndicators = false;                     // there is news; whoever has shown it takes this back
};

// One until today's money from the sponsor is claimed.
class ShopNavigationIndicatorStrategy : public NavigationIndicatorStrategy {
 public:
  IndicatorData GetIndicatorData() override;
};

// Sold players, or else those whom nobody wanted.
class TransfersNavigationIndicatorStrategy : public NavigationIndicatorStrategy {
 public:
  IndicatorData GetIndicatorData() override;
};

// Players who can't play well as they are, or else what would make the squad better.
class SquadNavigationIndicatorStrategy : public NavigationIndicatorStrategy {
 public:
  IndicatorData GetIndicatorData() override;

 private:
  std::vector<PlayerIndicatorCount> previousIndicatorCountData;
};

}  // namespace screens
