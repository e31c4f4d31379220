#include "screens/example/ExampleScreen.h"

#include "content/text/QvLocalization.h"

namespace screens {

void ExampleScreen::Describe(base::Description<ExampleScreen>& type) {
  using Self = ExampleScreen;
  type.Name("ExampleScreen").Base<UiScreen>();
  ui::SkinParts<&Self::score, &Self::kick>(type);
}

void ExampleScreen::OnConstructed() {
  UiScreen::OnConstructed();
  SafeSubscribe(kick->Click(), {this, &ExampleScreen::OnKick});
}

void ExampleScreen::OnKick() { score->SetText(content::QvLocalization::Get("ExampleScreen_Score", ++goals)); }

}  // namespace screens
