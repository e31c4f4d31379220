#include "tools/animationtests/DravelTestRunner.h"

namespace football {
namespace {

struct KnownFailure {
  std::string_view testName;
  std::string_view reason;
};

// Tests that the engine isn't good enough for yet. When one passes, its line goes.
constexpr KnownFailure KnownFailures[] = {
    {"KickBackwards", "While he turns, the ball rolls on, and he slides more than a metre to reach it"},
};

}  // namespace

std::string_view ReasonOfKnownAnimationFailure(std::string_view testName) {
  for (const KnownFailure& known : KnownFailures)
    if (known.testName == testName) return known.reason;
  return {};
}

}  // namespace football
