#pragma once

#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/motion/Animation.h"

namespace screens {

// Counts down the time of a highlight, in the colour of who attacks. It pulses when little is left.
class MatchTimer : public ui::Control {
 public:
  static void Describe(base::Description<MatchTimer>& type);

  void Tick(const match::MatchData& matchData);

 protected:
  void OnConstructed();

 private:
  void RefreshProgressImage(float fill);
  void SetPulsing(bool value);

  std::shared_ptr<ui::Image> pulsingBackground, startTipImage, endTipImage;
  std::shared_ptr<ui::ProgressImage> progressImage;
  std::shared_ptr<ui::Label> timerLabel;
  std::shared_ptr<ui::Animation> pulse = std::make_shared<ui::Animation>();
  int32_t shownSeconds = -1;
};

}  // namespace screens
