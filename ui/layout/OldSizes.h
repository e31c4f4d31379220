#pragma once

namespace ui {

// Set whenever a length is worked out from the size that its item had before, as ratios to a shared side and texts are.
// The layout that did so has to look again when that size changes; all others are done after one pass.
inline bool wasOldSizeUsed = false;

}  // namespace ui
