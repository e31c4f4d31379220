#pragma once

#include "base/Callback.h"
#include "base/DateTime.h"

namespace screens {

// Asks the server again when something is over of which it should have told: at once, and then after longer and longer
// pauses.
//
//   if (round->End() <= now) endWatch.OnPassed(round->End(), [] { CupModel::Instance().GetCup(); });
class EndWatch {
 public:
  void OnPassed(base::DateTime end, const base::Callback<void()>& ask);

 private:
  base::DateTime passedEnd;
  base::TimeSpan nextRequestTime;  // in platform::RealTime
  int requests = 0;
};

}  // namespace screens
