#pragma once

#include <memory>
#include <vector>

#include "core/QvTimer.h"
#include "platform/storage/File.h"

namespace ui {

// Shows skin files as they are now, for those who work on them: at most half a second after one was saved, all controls
// of its class that live look as it says. They keep their state where only values changed. Otherwise the screen opens
// anew, with what was typed, chosen and scrolled to in it, and controls of what lies over it come and go there. A file
// that is wrong changes nothing and says why in the log and on the screen.
//
//   const LiveSkins live(sources / "screens");   // after the SkinLibrary, and ends before it
class LiveSkins {
 public:
  explicit LiveSkins(const platform::Path& folder);
  ~LiveSkins();
  LiveSkins(const LiveSkins&) = delete;
  LiveSkins& operator=(const LiveSkins&) = delete;

 private:
  class Skin;
  void Check();

  std::vector<std::shared_ptr<Skin>> skins;
  std::shared_ptr<core::ITimer> timer;
};

}  // namespace ui
