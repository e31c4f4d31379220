#include "screens/tutorials/TutorialInfoPopups.h"

namespace screens {

void TutorialInfoPopup::Describe(base::Description<TutorialInfoPopup>& type) {
  type.Name("TutorialInfoPopup").Base<TellmarBlurFullscreenPopup>();
}
void TutorialSwitchPlayerPopup::Describe(base::Description<TutorialSwitchPlayerPopup>& type) {
  type.Name("TutorialSwitchPlayerPopup").Base<TutorialInfoPopup>();
  ui::SkinParts<&TutorialSwitchPlayerPopup::okButton>(type);
}
void TutorialTackleChancePopup::Describe(base::Description<TutorialTackleChancePopup>& type) {
  type.Name("TutorialTackleChancePopup").Base<TutorialInfoPopup>();
  ui::SkinParts<&TutorialTackleChancePopup::okButton>(type);
}

void TutorialInfoPopup::OnStartInRuntime() {
  constexpr float SecondsToRead = 1;
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  OkButton().SetEnabled(false);
  StartTimer(SecondsToRead, [this] {
    OkButton().SetEnabled(true);
    SafeSubscribe(OkButton().Click(), {static_cast<DisplayableControl*>(this), &DisplayableControl::Close});
  });
}

}  // namespace screens
