#pragma once

#include <array>

#include "base/Routine.h"
#include "ui/controls/Label.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListControl.h"

namespace screens {

// A bar in green, yellow and red, as wide as there are chances of each kind, with a ball for each goal above it.
//
//   bar->SetData({3, 4, 1}, false, {2, 1, 0});
//   co_await bar->AnimateProgress();  // fills one part after the other
class ChancesDistributionRenderer : public ui::Control {
 public:
  using Counts = std::array<int32_t, 3>;

  static void Describe(base::Description<ChancesDistributionRenderer>& type);

  // Parts by the end of the whole bar that they make.
  std::string LeftEdgeSource, RightEdgeSource, BothEdgeSource, NoneEdgeSource;

  void SetData(Counts chances, bool isPercentage, Counts goals);
  base::Routine AnimateProgress();

 protected:
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  struct Part {
    ui::Group& group;
    ui::ListControl& balls;
    ui::ProgressImage& bar;
    ui::Label &percentage, &text;
  };
  std::array<Part, 3> Parts() const;

  std::shared_ptr<ui::Group> greenPartGroup, leftGap, yellowPartGroup, rightGap, redPartGroup;
  std::shared_ptr<ui::ListControl> greenBallsList, yellowBallsList, redBallsList;
  std::shared_ptr<ui::ProgressImage> greenProgressImage, yellowProgressImage, redProgressImage;
  std::shared_ptr<ui::Label> greenPercentage, greenText, yellowPercentage, yellowText, redPercentage, redText;
  base::Routine preview;
};

}  // namespace screens
