#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/motion/Animation.h"

namespace screens {

// Counts down the time of a highlight, in the colour of who attacks. It comes in from his side, and pulses when little
// is left. Its parent places it from its top.
class MatchTimer : public ui::Control {
 public:
  static void Describe(base::Description<MatchTimer>& type);

  ui::UiColor UserColor, OpponentColor;

  void Tick(const match::MatchData& matchData);

 protected:
  void OnConstructed();
  void OnDestroy() override;
  void OnStartInIsolationMode() override;

 private:
  void BeginHighlight(const match::Highlight& highlight, bool isUserAttacking);
  base::Routine DoIntroAnimation(bool isUser);
  void RefreshProgressImage(float fill);
  void SetPulsing(bool value);

  std::shared_ptr<ui::Image> pulsingBackground, startTipImage, endTipImage;
  std::shared_ptr<ui::ProgressImage> progressImage;
  std::shared_ptr<ui::Label> timerLabel;
  std::shared_ptr<ui::Animation> pulse = std::make_shared<ui::Animation>();
  base::Routine intro;
  float introAlpha = 0;  // 0 to 1 while it comes in
  bool isIntroShown = false;
  int32_t shownSeconds = -1;
};

}  // namespace screens
