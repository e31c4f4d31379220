/*
 * Makes rotations from angles in degrees, chains them, applies them to vectors and reads angles
 * out of them. Products apply the right factor first. The formulas for vectors and angles expect
 * quaternions of length 1 and don't normalize them.
 */
#include "ui/layout/UiQuaternion.h"

#include "base/Text.h"
#include "base/math/Scalar.h"

namespace ui {
namespace {

constexpr float Deg2Rad = 0.01745329f;
constexpr float Rad2Deg = 57.29578f;

}  // namespace

UiQuaternion UiQuaternion::Euler(UiVector3 degrees) {
  // A quaternion holds the sine and cosine of half the angle: 90 degrees around z give about 0.707
  // for both z and w.
  const auto sine = [](float angle) { return float(std::sin(double(angle * Deg2Rad * 0.5f))); };
  const auto cosine = [](float angle) { return float(std::cos(double(angle * Deg2Rad * 0.5f))); };
  const UiQuaternion x = {sine(degrees.x), 0, 0, cosine(degrees.x)};
  const UiQuaternion y = {0, sine(degrees.y), 0, cosine(degrees.y)};
  const UiQuaternion z = {0, 0, sine(degrees.z), cosine(degrees.z)};
  // Turns around z first, then x, then y; another order gives another rotation once two axes are
  // involved.
  return y * x * z;
}

// The order of the factors matters: (a * b) * v equals a * (b * v).
UiQuaternion operator*(UiQuaternion a, UiQuaternion b) {
  return {a.x * b.w + a.w * b.x + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
          a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

// Multiplies by the rotation matrix written out from q. A quarter turn around z takes (1, 0, 0) to
// (0, 1, 0).
UiVector3 operator*(UiQuaternion q, UiVector3 v) {
  const float x2 = 2 * q.x, y2 = 2 * q.y, z2 = 2 * q.z;
  return {(1 - (q.y * y2 + q.z * z2)) * v.x + (q.x * y2 - q.w * z2) * v.y + (q.x * z2 + q.w * y2) * v.z,
          (q.x * y2 + q.w * z2) * v.x + (1 - (q.x * x2 + q.z * z2)) * v.y + (q.y * z2 - q.w * x2) * v.z,
          (q.x * z2 - q.w * y2) * v.x + (q.y * z2 + q.w * x2) * v.y + (1 - (q.x * x2 + q.y * y2)) * v.z};
}

// Tolerates rounding, but q and -q count as different although they turn vectors alike.
bool operator==(UiQuaternion a, UiQuaternion b) {
  using base::Approximately;
  return Approximately(a.x, b.x) && Approximately(a.y, b.y) && Approximately(a.z, b.z) && Approximately(a.w, b.w);
}

UiVector3 ToEuler(UiQuaternion q) {
  // The clamp keeps rounding from pushing the argument of asin past 1, which would give NaN. The y
  // angle therefore stays within -90 and 90 degrees, while x and z can reach 180 either way.
  return UiVector3{std::atan2(2 * (q.y * q.z + q.w * q.x), 1 - 2 * (q.y * q.y + q.x * q.x)),
                   std::asin(std::clamp(2 * (q.w * q.y - q.z * q.x), -1.0f, 1.0f)),
                   std::atan2(2 * (q.x * q.y + q.w * q.z), 1 - 2 * (q.y * q.y + q.z * q.z))} *
         Rad2Deg;
}

std::string ToText(UiQuaternion q) {
  return "UQ(" + base::Join({base::ToText(q.x), base::ToText(q.y), base::ToText(q.z), base::ToText(q.w)}, ", ") + ")";
}

void Describe(base::Description<UiQuaternion>& type) {
  type.Name("UiQuaternion").Field<&UiQuaternion::x>("X").Field<&UiQuaternion::y>("Y");
  type.Field<&UiQuaternion::z>("Z").Field<&UiQuaternion::w>("W");
}

}  // namespace ui
