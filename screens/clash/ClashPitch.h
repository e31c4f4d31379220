#pragma once

#include "match/clash/ClashTypes.h"
#include "ui/layout/UiVector.h"

namespace screens {

// A place on the pitch of the card clash.
struct PitchPoint {
  float progress = 0;  // from 0 at the home side's goal line to 1 at the other one
  float y = 0;         // scaled pixels from the middle, negative further away
};

// The pitch as the card clash shows it: from the side, and so narrower at its far edge.
struct ClashPitch {
  static constexpr float Width = 1091, Height = 353;  // scaled pixels

  // Both count from the top left corner, in scaled pixels.
  static float GetPerspectiveXPosition(float x, float y);
  static ui::UiVector2 Project(PitchPoint point) {
    const float y = point.y + Height / 2;
    return {GetPerspectiveXPosition(point.progress * Width, y), y};
  }

  // Anywhere in that part of the pitch, which each side sees from its own goal.
  static float GetBallYPosition(match::FlankType flank, bool isHome);
  // The same, clearly above or below where the ball is: in its zone it doesn't come far otherwise.
  static float FixForSmallMovement(float y, match::FlankType flank, bool isHome);
  static float GenerateCheckPoint(match::ZoneType zone, bool isHome);

  // Where a ball that flies has come, in scaled pixels.
  static ui::UiVector2 GetFlightPosition(ui::UiVector2 start, ui::UiVector2 end, float way);
};

}  // namespace screens
