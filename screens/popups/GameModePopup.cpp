#include "screens/popups/GameModePopup.h"

namespace screens {

void GameModePopup::Describe(base::Description<GameModePopup>& type) {
  using Self = GameModePopup;
  type.Name("GameModePopup").Base<FullscreenPopup>();
  ui::SkinParts<&Self::tabHolder>(type);
}

}  // namespace screens
