#pragma once

#include "ui/controls/Control3D.h"
#include "ui/style/UiColor.h"

namespace platform {
class LineRenderer;
}

namespace screens {

// A place that the ball has come to, and how.
struct Positions {
  ui::UiVector2 place;       // on the pitch, in design pixels
  bool isCrossing = false;   // through the air
  bool isDribbling = false;  // its line is dashed
  ui::UiColor lineColor;
};

// Draws the ball's way over the pitch that holds it, one line for each move.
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
  void OnSizeChanged() override;

 private:
  enum class Kind { Shadow, Regular, Dashed };
  void DrawMove(size_t move, float progress) const;
  void DrawAnew();  // in another window
  platform::LineRenderer* FindLine(Kind kind, size_t move) const;
  void Draw(platform::LineRenderer* line, std::span<const ui::UiVector2> points, ui::UiColor color) const;

  std::vector<Positions> way;
  float lastProgress = 0;
};

}  // namespace screens
