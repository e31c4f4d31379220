#pragma once

#include <optional>

#include "base/Callback.h"
#include "startup/ContentRoom.h"
#include "ui/skins/SkinLibrary.h"

namespace startup {

// Readies all that lives as long as the game, in two halves: first what needs no scene, then what does. A step that
// fails ends its half; it is reported, and the game goes on with what there is. With this object all of it goes, so
// that another game may begin in the same process.
//
// Made after the host and the platform's services, before the first scene.
class AppInitializer {
 public:
  static constexpr const char* GAME_NAME = "tellmar";  // for analytics

  AppInitializer();
  ~AppInitializer();
  AppInitializer(const AppInitializer&) = delete;
  AppInitializer& operator=(const AppInitializer&) = delete;

 private:
  static void RunHalf(const char* name, const base::Callback<void()>& steps);
  void DoNonSceneInits();
  void DoSceneInits();
  void InitPirrel();
  void UseSpareTime();

  std::optional<ui::SkinLibrary> skins;
  std::optional<ContentRoom> content;
};

}  // namespace startup
