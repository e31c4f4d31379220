#pragma once

namespace content {

// Decibels and shares of the full volume, from 0 to 1. Fades ask every frame, so tables answer.
struct AudioMath {
  static constexpr float DecibelStep = 0.0005f, PercentageStep = 0.0005f;
  static constexpr float DecibelsLowerBoundary = -50, DecibelsUpperBoundary = 0;

  static float GetPercentageFromDecibels(float decibels);  // silence from -50 down

  // -50 for silence; a volume just above it has less.
  static float GetDecibelsFromPercentage(float percentage);

  static float PercentageToDecibels(float percentage);  // exact, without limits
};

}  // namespace content
