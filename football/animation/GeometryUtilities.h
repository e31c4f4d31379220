#pragma once

#include "football/match/Vectors.h"

// Segments and lines of the motion solvers.
namespace football::GeometryUtilities {

// The start of a segment that is too short to have a direction.
Vector3 CalculateClosestPointOnSegment(Vector3 point, Vector3 from, Vector3 to);
float DistanceFromPointToSegment(Vector3 point, Vector3 from, Vector3 to);

// Both throw for a line that has no direction.
Vector3 CalculateProjectionOntoLine(Vector3 pointToProject, Vector3 from, Vector3 to);
Vector3 CalculateNormalToLine(Vector3 fromPoint, Vector3 lineFrom, Vector3 lineTo);  // the way to the line

}  // namespace football::GeometryUtilities
