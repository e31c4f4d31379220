#include "platform/frame/FrameTime.h"

namespace platform {
namespace {

// A sum of frames may fall short of the time that they make up by the rounding of its parts.
constexpr double Tolerance = 1e-6;

}  // namespace

base::Wait Seconds(float gameSeconds) {
  return base::WaitUntil([end = Time().Now() + gameSeconds - Tolerance] { return Time().Now() >= end; });
}

base::Wait RealSeconds(float seconds) {
  return base::WaitUntil([end = Time().UnscaledNow() + seconds - Tolerance] { return Time().UnscaledNow() >= end; });
}

}  // namespace platform
