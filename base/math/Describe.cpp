/*
 * Gives the math types their run-time names and fields. The strings stand apart from the member
 * pointers, so renaming a field in C++ doesn't change the name that Type::Find looks for.
 */
#include "base/Describe.h"

#include "base/math/Color.h"
#include "base/math/Quaternion.h"
#include "base/math/Rect.h"
#include "base/math/Vector.h"

namespace base {

void Describe(Description<Vector2>& type) { type.Name("Vector2").Field<&Vector2::x>("x").Field<&Vector2::y>("y"); }

void Describe(Description<Vector3>& type) {
  type.Name("Vector3").Field<&Vector3::x>("x").Field<&Vector3::y>("y").Field<&Vector3::z>("z");
}

void Describe(Description<Vector4>& type) {
  type.Name("Vector4").Field<&Vector4::x>("x").Field<&Vector4::y>("y").Field<&Vector4::z>("z").Field<&Vector4::w>("w");
}

void Describe(Description<Quaternion>& type) {
  type.Name("Quaternion");
  type.Field<&Quaternion::x>("x").Field<&Quaternion::y>("y").Field<&Quaternion::z>("z").Field<&Quaternion::w>("w");
}

void Describe(Description<Color>& type) {
  type.Name("Color").Field<&Color::r>("r").Field<&Color::g>("g").Field<&Color::b>("b").Field<&Color::a>("a");
}

// The fields are x, y, width and height; a far edge has to be worked out from them by whoever
// reads the description.
void Describe(Description<Rect>& type) {
  type.Name("Rect").Field<&Rect::x>("x").Field<&Rect::y>("y").Field<&Rect::width>("width").Field<&Rect::height>(
      "height");
}

}  // namespace base
