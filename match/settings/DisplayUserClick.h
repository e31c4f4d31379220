#pragma once

#include "base/math/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
class Texture;
}

namespace match {

// Marks for a moment where the user has touched the screen, for videos of those who try the game out.
class DisplayUserClick final : public platform::Behaviour {
 public:
  // Comes and goes as SimulationSettings::shouldDisplayClick says. Call it when they may have changed.
  static void Initialize();

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void Draw();

  std::shared_ptr<platform::Texture> texture;
  base::Vector2 place;  // of the last touch
  int32_t framesToDraw = 0;
};

}  // namespace match
