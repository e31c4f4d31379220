#pragma once

#include <memory>
#include <string>

#include "base/math/Rect.h"

namespace core {

// What the UI framework asks of the device. This one knows no device; start-up installs HostraCallsProxy.
class SystemCallsProxy {
 public:
  static void Init(std::shared_ptr<SystemCallsProxy> instance);
  static const std::shared_ptr<SystemCallsProxy>& Instance();

  virtual ~SystemCallsProxy() = default;
  virtual void ReimportAssets() {}
  virtual std::string OpenFilePanel(const std::string& title, const std::string& directory,
                                    const std::string& extension);

  // What no notch covers, as shares of the screen from 0 to 1, with the origin at the bottom left.
  virtual base::Rect ScreenSafeArea() const { return {}; }
};

class HostraCallsProxy : public SystemCallsProxy {
 public:
  base::Rect ScreenSafeArea() const override;
};

}  // namespace core
