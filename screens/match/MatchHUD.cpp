#include "screens/match/MatchHUD.h"

#include "screens/match/PlayerIndicatorController.h"

namespace screens {

void MatchHUD::Describe(base::Description<MatchHUD>& type) {
  type.Name("MatchHUD").Base<Control>();
  ui::SkinParts<&MatchHUD::playerIndicatorController>(type);
}

}  // namespace screens
