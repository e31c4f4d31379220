#pragma once

#include "assets/clips/ClipTable.h"
#include "assets/clips/Figure.h"

namespace clips {

// What a body does to touch the ball, laid over the steps that it takes: the foot swings through the ball while trunk
// and arms keep the balance.
struct Stroke {
  Touch touch;
  float time;       // of the contact
  Vector3 ball;     // then, in the clip's space
  float direction;  // in which the foot goes through it
  float aside = 0;  // how far that is from where he faces
  bool lofted = false;
  int side = Right;
  float rise = 0;  // how much higher he jumps for a header than usual

  // `carried` is how far he is from where he will be at the contact: his leg swings as he sees it.
  void Apply(FigurePose& pose, float time, Vector3 carried = {}) const;

  // Where the ball is at the contact, as the player sees it.
  static Vector3 BallBefore(Touch touch, float height);
  // For how long the foot is in the air before and after the contact. 0: it isn't needed.
  float SwingBefore() const;
  float SwingAfter() const;
};

// The whole body leaves the ground: it is highest halfway.
void Jump(FigurePose& pose, float time, float from, float to, float height);

}  // namespace clips
