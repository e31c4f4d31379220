#include "core/SystemCallsProxy.h"

#include <algorithm>

#include "base/Exception.h"
#include "core/NeverDestroyed.h"
#include "platform/input/Screen.h"

namespace core {
namespace {

constinit NeverDestroyed<std::shared_ptr<SystemCallsProxy>> installed;

float Share(float part, int whole) { return std::clamp(part / float(whole), 0.0f, 1.0f); }

}  // namespace

void SystemCallsProxy::Init(std::shared_ptr<SystemCallsProxy> instance) { installed.value = std::move(instance); }
const std::shared_ptr<SystemCallsProxy>& SystemCallsProxy::Instance() { return installed.value; }

std::string SystemCallsProxy::OpenFilePanel(const std::string&, const std::string&, const std::string&) {
  throw base::NotImplementedException();
}

base::Rect HostraCallsProxy::ScreenSafeArea() const {
  const auto& screen = platform::Screen();
  const base::Rect safe = screen.SafeArea();
  const float bottom = float(screen.Height()) - safe.y - safe.height;  // the screen counts from its top
  return {Share(safe.x, screen.Width()), Share(bottom, screen.Height()), Share(safe.width, screen.Width()),
          Share(safe.height, screen.Height())};
}

}  // namespace core
