#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Event.h"
#include "base/math/Vector.h"

namespace platform {

class Texture;

// Developers' panels, made anew in each frame and drawn over everything, also into headless pictures:
//
//   DebugGui().Drawing += {this, &Editor::DrawPanels};
//
// The handlers draw with Widgets.h, or with Dear ImGui itself: #include <imgui/imgui.h>. It counts in pixels of the
// Screen, from the top left. While nobody subscribes, nothing is loaded and nothing is done.
//
// What panels take of pointer and keys is hidden from everybody else who asks platform::Input() in that frame.
class DebugPanels {
 public:
  DebugPanels();
  ~DebugPanels();

  base::Event<> Drawing;  // after the updates of each frame

  bool WantsPointer() const;  // the pointer is over a panel, or began there
  bool WantsKeys() const;     // somebody types

  // By how much sizes grow on this screen. Texts and widgets do so by themselves.
  float Scale() const { return scale; }

  // What ImGui::Image takes for a picture. Good for this frame.
  void* ImageOf(std::shared_ptr<Texture> picture);

  // Where a visible widget is, and whether a text shows: for steps files. Widgets.h remembers what it draws.
  std::optional<base::Vector2> Find(std::string_view label) const;
  bool Shows(std::string_view text) const;
  void Remember(std::string_view label, base::Vector2 center) { widgets.push_back({std::string(label), center}); }
  void RememberText(std::string_view text) { texts.emplace_back(text); }

  // For the frame loop.
  void BeginFrame();
  void DrawPanels();
  void Render();  // over what the cameras have drawn

 private:
  struct Toolkit;  // Dear ImGui with what draws for it

  struct Widget {
    std::string label;
    base::Vector2 center;
  };

  std::unique_ptr<Toolkit> toolkit;
  float scale = 1;
  std::vector<Widget> widgets;  // of this frame
  std::vector<std::string> texts;
};

DebugPanels& DebugGui();  // of the running game

}  // namespace platform
