#pragma once

#include "screens/home/CompetitionPreviewData.h"
#include "screens/home/HomeCompetitionSlider.h"
#include "screens/kit/EndWatch.h"
#include "ui/controls/Label.h"

namespace screens {

// One competition on the home tab: where the user stands in it, what comes next and when. When a time has run out, it
// asks for the competition anew. Whoever shows it does something at a tap.
class HomeCompetitionControl : public ui::Control {
 public:
  static void Describe(base::Description<HomeCompetitionControl>& type);

  void SetInfo(const CompetitionPreviewData& competitionPreviewData);

 private:
  void OnSecondPassed();
  void SetName();
  void SetTitleGroup();
  void SetMatchTimer();
  void SetChampionsLeagueTimer();
  void SetButtonState();
  void SetSlider();
  void ShowCountdown(const char* titleKey, base::DateTime end);
  void AskAfter(base::DateTime end);  // for what has come since

  std::shared_ptr<ui::Image> background, emblem, titleBackground, buttonBackground, trophyImage;
  std::shared_ptr<ui::Label> competitionLevel, competitionName, titleLabel, subtitleLabel, matchTimeTitleLabel,
      matchTimeLabel, buttonLabel, infoLabel;
  std::shared_ptr<ui::Group> matchTimeGroup, button, winnerGroup;
  std::shared_ptr<HomeCompetitionSlider> slider;

  CompetitionPreviewData data;
  std::shared_ptr<core::ITimer> timer;
  EndWatch endWatch;
};

}  // namespace screens
