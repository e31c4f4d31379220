#include "football/ai/Line.h"

#include <algorithm>
#include <cmath>

#include "football/match/FootballMath.h"

namespace football::ai {
namespace {

// Of what is not a number, the upper bound.
float ClampToSegment(float u) { return u < 0 ? 0 : u <= 1 ? u : 1; }

float Denominator(const Line& a, const Line& b) {
  return (b.pointB.z - b.pointA.z) * (a.pointB.x - a.pointA.x) - (b.pointB.x - b.pointA.x) * (a.pointB.z - a.pointA.z);
}

}  // namespace

Vector3 Line::GetPointOnLineClosestTo(Vector3 point) const {
  return GetPointOnLine(ClampToSegment(GetClosestToPoint(point)));
}

float Line::GetClosestToPoint(Vector3 point) const {
  const Vector3 along = pointB - pointA;
  const float length = along.Length();
  if (!(length >= 1e-6f)) return 0;
  const float projection = (point.x - pointA.x) * along.x + (point.z - pointA.z) * along.z;
  return projection / (length * length);
}

float Line::GetDistanceToPoint(Vector3 point, float& u) const {
  u = GetClosestToPoint(point);
  return Distance(point, Get2D(GetPointOnLine(u)));
}

float Line::GetDistanceToPointClamped(Vector3 point, float& u) const {
  u = ClampToSegment(GetClosestToPoint(point));
  return Distance(point, Get2D(GetPointOnLine(u)));
}

float Line::GetDistanceToPointImproved(Vector3 point, float& u, float avgBallSpeed, float interceptorSpeed) const {
  const float distance = GetDistanceToPointClamped(point, u);
  u = ClampToSegment(u + TopSecretFormula(distance, interceptorSpeed, avgBallSpeed) / GetLength());
  return Distance(point, GetPointOnLine(u));
}

float Line::TopSecretFormula(float distance, float interceptorSpeed, float ballSpeed) {
  if (!(interceptorSpeed <= ballSpeed)) return distance;
  const double ratio = interceptorSpeed / ballSpeed;
  return distance * interceptorSpeed / (ballSpeed * std::sqrt(float(1 - ratio * ratio)));
}

Vector3 Line::GetIntersectionPoint(const Line& line, float& u) const {
  const float denominator = Denominator(*this, line);
  u = 0;
  if (denominator == 0) return pointA;
  u = ((line.pointB.x - line.pointA.x) * (pointA.z - line.pointA.z) -
       (line.pointB.z - line.pointA.z) * (pointA.x - line.pointA.x)) /
      denominator;
  return GetPointOnLine(u);
}

bool Line::IntersectsWith(const Line& line) const {
  if (Denominator(*this, line) == 0) return false;
  float u;
  GetIntersectionPoint(line, u);
  return u >= 0 && u <= 1;
}

float Line::DistanceBetweenLines(const Line& lineAB, const Line& lineCD) {
  if (lineAB.IntersectsWith(lineCD)) return 0;
  float u;
  return std::min(
      {lineCD.GetDistanceToPointClamped(lineAB.pointA, u), lineCD.GetDistanceToPointClamped(lineAB.pointB, u),
       lineAB.GetDistanceToPointClamped(lineCD.pointA, u), lineAB.GetDistanceToPointClamped(lineCD.pointB, u)});
}

bool Line::WhatSide(Vector3 point) const {
  return (pointB.x - pointA.x) * (point.z - pointA.z) - (point.x - pointA.x) * (pointB.z - pointA.z) > 0;
}

}  // namespace football::ai
