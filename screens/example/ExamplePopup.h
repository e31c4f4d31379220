#pragma once

#include "screens/example/ExampleCard.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ScrollList.h"
#include "ui/lists/TabsList.h"

namespace screens {

// A popup with everything that most of them have, to begin a new one with: tabs, a list of cards, and two buttons.
//
//   app->Popups().Open<ExamplePopup>();
class ExamplePopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<ExamplePopup>& type);

 protected:
  void OnConstructed();

 private:
  void ShowScorers();
  void OnGoal();
  void OnStartOver();

  std::shared_ptr<ui::TabsList> tabs;
  std::shared_ptr<ui::ScrollList> cards;
  std::shared_ptr<ui::Button> goal, startOver;
  std::vector<std::shared_ptr<Scorer>> scorers;
};

}  // namespace screens
