#pragma once

#include "football/match/Vectors.h"

namespace football::ai {

// A segment from A to B, as the AI looks at passes, runs and shots. Where along it something lies is told by u: 0 at A,
// 1 at B.
struct Line {
  Vector3 pointA;
  Vector3 pointB;

  Vector3 Direction() const { return (pointB - pointA).Normalized(); }
  float GetLength() const { return Distance(pointA, pointB); }
  Vector3 GetPointOnLine(float u) const { return pointA + (pointB - pointA) * u; }
  Vector3 GetPointOnLineClosestTo(Vector3 point) const;  // of the segment

  float GetClosestToPoint(Vector3 point) const;  // u, also beyond the ends
  // Over the ground: to the endless line, and to the segment.
  float GetDistanceToPoint(Vector3 point, float& u) const;
  float GetDistanceToPointClamped(Vector3 point, float& u) const;
  // To where somebody at that point meets the ball that comes along the segment, given both speeds in m/s.
  float GetDistanceToPointImproved(Vector3 point, float& u, float avgBallSpeed, float interceptorSpeed) const;
  // How far the ball goes on while somebody with that distance to its way gets there.
  static float TopSecretFormula(float distance, float interceptorSpeed, float ballSpeed);

  // On the ground. Parallel lines meet at A.
  Vector3 GetIntersectionPoint(const Line& line, float& u) const;
  bool IntersectsWith(const Line& line) const;  // the other one counts as endless
  static float DistanceBetweenLines(const Line& lineAB, const Line& lineCD);

  // Whether the point lies to the left, seen from above with x to the right and z up.
  bool WhatSide(Vector3 point) const;
};

}  // namespace football::ai
