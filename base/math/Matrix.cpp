/*
 * Builds, combines and applies 4x4 matrices for column vectors: a point stands to the right of its
 * matrix, and translation is in column 3. In a product the right factor therefore acts first. The
 * projections, and Inverse too, set or change only some elements and rely on a new Matrix4 being
 * the identity.
 */
#include "base/math/Matrix.h"

#include <cmath>

namespace base {

// Scales, then rotates, then moves. The values are listed column by column: the three turned and
// scaled axes, then the position.
Matrix4 Matrix4::Transform(Vector3 position, Quaternion rotation, Vector3 scale) {
  const Vector3 x = rotation * Right * scale.x, y = rotation * Up * scale.y, z = rotation * Forward * scale.z;
  return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

// Maps the box to -1 to 1 on each axis: from left 0 to right 800, x = 800 gives 2 - 1 = 1.
// Opposite sides must differ, or it divides by zero.
Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float near, float far) {
  Matrix4 m;
  m.At(0, 0) = 2 / (right - left);
  m.At(1, 1) = 2 / (top - bottom);
  m.At(2, 2) = 2 / (far - near);
  m.At(0, 3) = -(right + left) / (right - left);
  m.At(1, 3) = -(top + bottom) / (top - bottom);
  m.At(2, 3) = -(far + near) / (far - near);
  return m;
}

Matrix4 Matrix4::Perspective(float verticalDegrees, float aspect, float near, float far) {
  // Half the angle, because the view opens equally up and down: 90 degrees give a scale of 1.
  const float scale = 1 / std::tan(verticalDegrees * DegreesToRadians / 2);
  Matrix4 m;
  m.At(0, 0) = scale / aspect;
  m.At(1, 1) = scale;
  m.At(2, 2) = (far + near) / (far - near);
  m.At(2, 3) = -2 * far * near / (far - near);
  // Copies z into w, so the later division by w shrinks what is far away. Depth then runs from -1
  // at near to 1 at far.
  m.At(3, 2) = 1;
  m.At(3, 3) = 0;
  return m;
}

// Turns left into the identity row by row and does the same to right, which thereby becomes the
// inverse. A matrix without one gives a default Matrix4.
Matrix4 Matrix4::Inverse() const {
  // Gauss-Jordan with the largest pivot.
  Matrix4 left = *this, right;
  for (int column = 0; column < 4; ++column) {
    // The largest value in the column is divided by, which keeps rounding errors small and avoids
    // a zero on the diagonal.
    int pivot = column;
    for (int row = column + 1; row < 4; ++row)
      if (std::abs(left.At(row, column)) > std::abs(left.At(pivot, column))) pivot = row;
    if (left.At(pivot, column) == 0) return {};

    for (int i = 0; i < 4; ++i) {
      std::swap(left.At(column, i), left.At(pivot, i));
      std::swap(right.At(column, i), right.At(pivot, i));
    }
    const float scale = 1 / left.At(column, column);
    for (int i = 0; i < 4; ++i) {
      left.At(column, i) *= scale;
      right.At(column, i) *= scale;
    }
    for (int row = 0; row < 4; ++row) {
      // Copied first, because the loop below overwrites this element.
      const float factor = left.At(row, column);
      if (row == column || factor == 0) continue;
      for (int i = 0; i < 4; ++i) {
        left.At(row, i) -= factor * left.At(column, i);
        right.At(row, i) -= factor * right.At(column, i);
      }
    }
  }
  return right;
}

Vector4 Matrix4::Project(Vector3 p) const {
  const auto row = [&](int i) { return At(i, 0) * p.x + At(i, 1) * p.y + At(i, 2) * p.z + At(i, 3); };
  return {row(0), row(1), row(2), row(3)};
}

// Leaves w out without dividing by it, so it suits matrices that keep w at 1. For a perspective,
// take Project and divide.
Vector3 Matrix4::Point(Vector3 point) const {
  const Vector4 moved = Project(point);
  return {moved.x, moved.y, moved.z};
}

// Skips column 3, so translation has no effect, while scale still changes the length.
Vector3 Matrix4::Direction(Vector3 d) const {
  const auto row = [&](int i) { return At(i, 0) * d.x + At(i, 1) * d.y + At(i, 2) * d.z; };
  return {row(0), row(1), row(2)};
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
  Matrix4 product;
  for (int column = 0; column < 4; ++column)
    for (int row = 0; row < 4; ++row) {
      float sum = 0;
      for (int i = 0; i < 4; ++i) sum += a.At(row, i) * b.At(i, column);
      product.At(row, column) = sum;
    }
  return product;
}

}  // namespace base
