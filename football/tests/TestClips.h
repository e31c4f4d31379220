#pragma once

#include "football/animation/AnimationData.h"

namespace football {

// A clip of one-tenth seconds whose root goes straight ahead at that speed and turns evenly.
inline AnimationDataHolder MakeClip(size_t frames, float speed = 1, float turn = 0, int32_t contactFrame = -1) {
  AnimationDataHolder clip;
  clip.sourceClipName = "run";
  AnimationData& data = clip.data;
  data.frameTime = 0.1f;
  data.length = data.frameTime * float(frames - 1);
  data.boneCount = 2;
  data.keyFrames.resize(frames);
  data.bonePositions.resize(frames);
  data.boneLocalRotations.resize(2 * frames);
  if (contactFrame >= 0) clip.ballContactTime = data.frameTime * float(contactFrame);
  for (size_t i = 0; i < frames; ++i) {
    const float done = float(i) / float(frames - 1);
    KeyFrame& frame = data.keyFrames[i];
    frame.rootMotionPosition = {0, 0, speed * data.length * done};
    frame.rootMotionOrientation = turn * done;
    frame.rotationRemaining = turn * (1 - done);
    frame.phase = done;
    if (int32_t(i) > contactFrame) continue;
    frame.ballContactInfo = {.hasBallContact = true,
                             .timeToContact = data.frameTime * float(contactFrame - int32_t(i)),
                             .contactPosition = {0.2f, 0.11f, 0.5f},
                             .contactOffset = {0.1f, 0, 0},
                             .exitBallVelocity = {0, 0, 20}};
  }
  return clip;
}

}  // namespace football
