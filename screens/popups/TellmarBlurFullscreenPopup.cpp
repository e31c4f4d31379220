#include "screens/popups/TellmarBlurFullscreenPopup.h"

#include "platform/render/PictureStream.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void TellmarBlurFullscreenPopup::Describe(base::Description<TellmarBlurFullscreenPopup>& type) {
  using Self = TellmarBlurFullscreenPopup;
  type.Name("TellmarBlurFullscreenPopup").Base<BlurFullscreenPopup>();
  ui::SkinParts<&Self::topNotchControl, &Self::contentGroup, &Self::closeButtonHolder, &Self::closeButton,
                &Self::bottomNotchControl>(type);
}

void TellmarBlurFullscreenPopup::OnConstructed() {
  BlurFullscreenPopup::OnConstructed();
  topNotchControl->SetSiblingsIndex(0);  // above what derived skins have put there
}

void TellmarBlurFullscreenPopup::OnStartInRuntime() {
  BlurFullscreenPopup::OnStartInRuntime();
  platform::PictureStream::ShowWhole();
  SafeSubscribe(closeButton->Click(), {static_cast<DisplayableControl*>(this), &DisplayableControl::Close});
}

}  // namespace screens
