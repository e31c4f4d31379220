#pragma once

#include "base/math/Quaternion.h"
#include "base/math/Scalar.h"
#include "base/math/Vector.h"

// The pitch: origin at the centre spot, x along its length, y up, z across, in metres. An orientation is in degrees
// about the vertical axis: 0 faces +z, 90 faces +x.
namespace football {

using base::Quaternion;
using base::Vector2;
using base::Vector3;
using base::Vector4;

}  // namespace football
