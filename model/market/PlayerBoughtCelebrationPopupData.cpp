/*
 * Opens the screen registered for this popup's type, and holds it back while a match is on.
 */
#include "model/market/PlayerBoughtCelebrationPopupData.h"

#include "model/popups/IMatchProgress.h"
#include "model/popups/PopupFor.h"

namespace model {

void PlayerBoughtCelebrationPopupData::Show() { OpenPopupFor(*this); }

bool PlayerBoughtCelebrationPopupData::ShouldShow() const { return !IsMatchInProgress(); }

}  // namespace model
