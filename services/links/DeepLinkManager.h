#pragma once

#include <map>
#include <string>

#include "core/QvDelegate.h"

namespace services {

// Links and notifications that lead into the game, and the campaign that they belong to.
class DeepLinkManager {
 public:
  static DeepLinkManager& I();

  // "game://shop?utm_source=mail&utm_campaign=summer". Start-up passes on what the device opens the game with.
  void OpenLink(const std::string& link);
  void Reset();

  const std::string& Screen() const { return screen; }  // where the last link leads; empty for none
  std::string Value(const std::string& name) const;     // of the link's parameters
  std::string UtmValuesAsJson() const;                  // empty where the game was opened by nothing of that kind
  void CleanUtmValues();

  // Called with the text that came with a notification.
  core::QvDelegate<const std::string&> RemoteNotification{"RemoteNotification"};

 private:
  std::string screen;
  std::map<std::string, std::string> values;
};

}  // namespace services
