#pragma once

#include <future>

#include "core/registry/GenericSingleton.h"
#include "football/views/PlayerFigures.h"
#include "match/stadium/Daylight.h"
#include "match/stadium/Ground.h"
#include "match/stadium/StadiumParts.h"
#include "match/stadium/Stands.h"

namespace match {

struct StadiumLook {
  football::PitchDescription pitch = {};
  Daytime daytime = Daytime::Afternoon;
  PitchPattern pattern = PitchPattern::Stripes;
  FanColors fans = {.home = {0.82f, 0.1f, 0.14f, 1}, .away = {0.12f, 0.3f, 0.75f, 1}};
  friend bool operator==(const StadiumLook&, const StadiumLook&) = default;
};

// What takes long to make of a stadium.
struct StadiumMeshes {
  std::shared_ptr<platform::Mesh> blades, stands, crowd;  // there may be no crowd
};

// The stadium of a match that is about to open: another thread makes its meshes. For the main thread.
class ComingStadium : public core::GenericSingleton<ComingStadium> {
 public:
  void Prepare(const StadiumLook& look);
  const StadiumMeshes* Ready() const;           // null until they are
  StadiumMeshes Take(const StadiumLook& look);  // those prepared for it, or new ones

  std::shared_ptr<const football::PlayerFigures> players;  // who will play there, until the match holds them

 private:
  StadiumLook look;
  std::shared_future<StadiumMeshes> meshes;  // its end waits for the thread
};

// Builds the stadium of a match into the current scene: all that stands there before anybody plays, and its light.
// Players, ball and cameras are their owner's, who also tells the stadium what happens.
Stadium& BuildStadium(const StadiumLook& look);

}  // namespace match
