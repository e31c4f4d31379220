#pragma once

#include <array>

#include "base/math/Quaternion.h"

namespace base {

// A 4 by 4 matrix for column vectors, stored column by column as graphics cards read it.
struct Matrix4 {
  std::array<float, 16> values = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  static Matrix4 Transform(Vector3 position, Quaternion rotation, Vector3 scale = {1, 1, 1});
  // Camera space looks along +z. Depth ends up between -1 and 1.
  static Matrix4 Orthographic(float left, float right, float bottom, float top, float near, float far);
  static Matrix4 Perspective(float verticalDegrees, float aspect, float near, float far);

  float At(int row, int column) const { return values[size_t(column * 4 + row)]; }
  float& At(int row, int column) { return values[size_t(column * 4 + row)]; }

  // The identity where there is none.
  Matrix4 Inverse() const;

  Vector3 Point(Vector3 point) const;          // moved, turned and scaled, without perspective
  Vector3 Direction(Vector3 direction) const;  // turned and scaled only
  Vector4 Project(Vector3 point) const;        // with its w, to be divided by

  friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);
};

}  // namespace base
