#include "screens/popups/TellmarBlurFullscreenPopup.h"

#include "ui/skins/SkinProgram.h"

namespace screens {

void TellmarBlurFullscreenPopup::Describe(base::Description<TellmarBlurFullscreenPopup>& type) {
  using Popup = TellmarBlurFullscreenPopup;
  type.Name("TellmarBlurFullscreenPopup").Base<BlurFullscreenPopup>();
  type.Field<&Popup::topNotchControl>("topNotchControl", {ui::FilledBySkin});
  type.Field<&Popup::contentGroup>("contentGroup", {ui::FilledBySkin});
  type.Field<&Popup::closeButtonHolder>("closeButtonHolder", {ui::FilledBySkin});
  type.Field<&Popup::closeButton>("closeButton", {ui::FilledBySkin});
  type.Field<&Popup::bottomNotchControl>("bottomNotchControl", {ui::FilledBySkin});
}

void TellmarBlurFullscreenPopup::OnConstructed() {
  BlurFullscreenPopup::OnConstructed();
  topNotchControl->SetSiblingsIndex(0);  // above what derived skins have put there
}

void TellmarBlurFullscreenPopup::OnStartInRuntime() {
  BlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(closeButton->Click(), {static_cast<DisplayableControl*>(this), &DisplayableControl::Close});
}

}  // namespace screens
