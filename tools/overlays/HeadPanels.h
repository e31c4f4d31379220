#pragma once

#include <string>
#include <vector>

#include "football/match/Vectors.h"

namespace platform {
class Camera;
}

namespace football {

// Texts in dark boxes above the heads of players, drawn into the developers' panels. Where two would lie over each
// other, the one of the player farther away moves up, and a line leads to his head. Texts may hold <b> and
// <color=#RRGGBB>.
class HeadPanels {
 public:
  explicit HeadPanels(const platform::Camera& camera) : camera(camera) {}

  // Nothing for empty texts, and for heads behind the camera.
  void Add(Vector3 head, int32_t team, std::string text);
  void Draw();

  // Of the type over a single player, in pixels. Over many it is smaller, so that they fit beside each other.
  static float CalculateFontSize();

 private:
  struct Panel {
    Vector2 head;  // on the screen, from its top left
    float distance;
    int32_t team;
    std::string text;
    Vector2 min = {}, size = {};
  };

  void Arrange();

  const platform::Camera& camera;
  std::vector<Panel> panels;
};

}  // namespace football
