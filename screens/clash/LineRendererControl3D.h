#pragma once

#include "ui/controls/Control3D.h"
#include "ui/style/UiColor.h"

namespace platform {
class LineRenderer;
}

namespace screens {

// A place that the ball has come to, and how.
struct Positions {
  ui::UiVector2 place;       // in pixels of the screen
  bool isCrossing = false;   // through the air
  bool isDribbling = false;  // its line is dashed
  ui::UiColor lineColor;
};

// Draws the ball's way over the board, one line for each move.
//
//   trail->PrepareForShowingNextLine(positions);  // from the last but one to the last
//   trail->DrawNextLine(0.5f);                    // half of it
//
// Flights are curves with a straight shadow. Where nothing is drawn, as in a headless game, nothing happens.
class LineRendererControl3D : public ui::Control3D {
 public:
  static void Describe(base::Description<LineRendererControl3D>& type);

  void PrepareForShowingNextLine(const std::vector<Positions>& positions);
  void DrawNextLine(float progress);
  void HideLines();

 protected:
  void OnConstructed();

 private:
  enum class Kind { Shadow, Regular, Dashed };
  platform::LineRenderer* FindLine(Kind kind) const;  // of the present move
  void Draw(Kind kind, std::span<const ui::UiVector2> points, ui::UiColor color) const;

  Positions from, to;
  size_t moves = 0;
};

}  // namespace screens
