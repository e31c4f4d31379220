#include "screens/example/ExampleScreen.h"

#include "content/text/QvLocalization.h"

namespace screens {

void ExampleScreen::Describe(base::Description<ExampleScreen>& type) {
  type.Name("ExampleScreen").Base<UiScreen>();
  type.Field<&ExampleScreen::score>("score", {ui::FilledBySkin})
      .Field<&ExampleScreen::kick>("kick", {ui::FilledBySkin});
}

void ExampleScreen::OnConstructed() {
  UiScreen::OnConstructed();
  SafeSubscribe(kick->Click(), {this, &ExampleScreen::OnKick});
}

void ExampleScreen::OnKick() { score->SetText(content::QvLocalization::Get("ExampleScreen_Score", ++goals)); }

}  // namespace screens
