#pragma once

#include <string>

namespace screens {

bool AreTransfersUnlocked();

// What the user still has to do for it. Empty where no milestone opens the transfers.
std::string HowToUnlockTransfers();

}  // namespace screens
