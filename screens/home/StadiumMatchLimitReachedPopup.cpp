/*
 * Connects the play button to a callback given by whoever opens the popup.
 */
#include "screens/home/StadiumMatchLimitReachedPopup.h"

#include "ui/skins/SkinProgram.h"

namespace screens {

void StadiumMatchLimitReachedPopup::Describe(base::Description<StadiumMatchLimitReachedPopup>& type) {
  using Self = StadiumMatchLimitReachedPopup;
  type.Name("StadiumMatchLimitReachedPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::playButton>(type);
}

void StadiumMatchLimitReachedPopup::OnConstructed(base::Callback<void()> onPlay) {
  TellmarBlurFullscreenPopup::OnConstructed();
  SafeSubscribe(playButton->Click(), [this, onPlay = std::move(onPlay)] {
    // The callback runs while the popup is still open. If it is empty, as by default, the button
    // just closes the popup.
    if (onPlay) onPlay();
    Close();
  });
}

}  // namespace screens
