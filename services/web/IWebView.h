#pragma once

#include <map>
#include <string>

#include "core/QvDelegate.h"

namespace services {

// A web page over the game, as the device shows it: hidden until it is told to show. Start-up registers how one is
// made; whoever has it made owns it alone. Its events come on the main thread, and their handlers may let go of it.
class IWebView {
 public:
  struct Insets {  // pixels of the display
    int32_t top = 0, left = 0, bottom = 0, right = 0;
    friend bool operator==(Insets, Insets) = default;
  };
  struct Message {  // from the page
    std::string rawMessage, scheme, path;
    std::map<std::string, std::string> args;
  };

  virtual ~IWebView() = default;
  virtual void SetInsets(Insets insets) = 0;
  virtual void Load(const std::string& url) = 0;
  virtual void Stop() = 0;
  virtual void Show() = 0;

  core::QvDelegate<bool, const std::string&> LoadComplete{"LoadComplete"};  // success, or why not
  core::QvDelegate<const Message&> MessageReceived{"MessageReceived"};
  core::QvDelegate<> OrientationChanged{"OrientationChanged"};
  core::QvDelegate<> Closed{"Closed"};  // by the user
};

}  // namespace services
