#include "screens/match/FullMatchScreen.h"

#include "screens/app/TellmarApp.h"
#include "screens/home/MainScreen.h"

namespace screens {

void FullMatchScreen::Describe(base::Description<FullMatchScreen>& type) {
  type.Name("FullMatchScreen").Base<VeskMatchScreen>();
}

VeskMatchScreen::HighlightRef FullMatchScreen::NextHighlight() {
  if (!questsReporter) questsReporter.emplace(MatchModel()->Data());
  return MatchModel()->StartNextHighlight();
}

void FullMatchScreen::FinishHighlight(const HighlightRef& highlight) {
  MatchModel()->FinishCurrentHighlight(highlight);
}

void FullMatchScreen::OpenRootScreen() { TellmarApp::Instance()->OpenScene<MainScreen>(); }

}  // namespace screens
