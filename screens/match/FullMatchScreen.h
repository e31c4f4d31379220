#pragma once

#include "match/flow/MatchQuestsReporter.h"
#include "screens/match/VeskMatchScreen.h"

namespace screens {

// A match of the user's club: the server knows of it, and gets its result. Then the club's main screen opens again.
class FullMatchScreen : public VeskMatchScreen {
 public:
  static void Describe(base::Description<FullMatchScreen>& type);

 protected:
  HighlightRef NextHighlight() override;
  void FinishHighlight(const HighlightRef& highlight) override;
  void OpenRootScreen() override;

 private:
  std::optional<match::MatchQuestsReporter> questsReporter;  // from the first highlight on
};

}  // namespace screens
