#pragma once

#include <memory>

#include "base/Routine.h"
#include "ui/tree/Control.h"

namespace match {

// For routines: co_await WaitForClick(*continueButton);
inline base::Wait WaitForClick(ui::Control& control) {
  // The handler stays on the control after the wait is over, so both lambdas share ownership of
  // the flag. Clicks before the call don't count.
  const auto isClicked = std::make_shared<bool>(false);
  control.Click() += base::Callback<void()>([isClicked] { *isClicked = true; });
  return base::WaitUntil([isClicked] { return *isClicked; });
}

}  // namespace match
