#pragma once

#include "match/flow/CardClash.h"
#include "screens/clash/VodaRarezedaControl.h"

namespace screens {

// Before each highlight the clock runs on, while the card clash decides who attacks in it, from where, and how hard it
// will be. A line tells which of the match's chances it is.
//
//   control->Initialize(matchData);                     // once for each match, which must outlive it
//   co_await control->Animate(matchData, highlight);    // the highlight becomes what the clash has decided
//   control->CardClash().Winner();
class ClockAndBarTransitionControl : public ui::Control {
 public:
  static void Describe(base::Description<ClockAndBarTransitionControl>& type);

  void Initialize(const match::MatchData& matchData);
  base::Routine Animate(const match::MatchData& matchData, match::Highlight& next);

  match::CardClash& CardClash() const { return *cardClash; }
  VodaRarezedaControl& Board() const { return *vodaRarezedaControl; }

  static float GetClockHandRotation(float minute);  // once round in 90 minutes

 protected:
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  base::Routine Preview();
  base::Routine FadeIn();
  void ShowChances(const match::HighlightData& highlights, const match::Highlight& next);
  base::Routine AnimateTimer(int32_t previousMinute, int32_t nextMinute);
  void ShowMinute(float minute);

  std::shared_ptr<ui::Image> timerHand;
  std::shared_ptr<ui::Label> clockTimer;
  std::shared_ptr<ui::ListControl> chances;
  std::shared_ptr<VodaRarezedaControl> vodaRarezedaControl;
  std::unique_ptr<match::CardClash> cardClash;
  base::Routine timer, fadeIn;
  int32_t shownMinute = -1;

  base::Routine preview;
  std::shared_ptr<match::MatchData> previewMatch;
};

}  // namespace screens
