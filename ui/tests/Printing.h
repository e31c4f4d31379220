#pragma once

#include <ostream>

#include "ui/layout/UiBounds.h"
#include "ui/layout/UiDimension.h"
#include "ui/layout/UiQuaternion.h"
#include "ui/style/UiColor.h"

// How failed tests show values of the UI.
namespace ui {

inline void PrintTo(UiVector2 value, std::ostream* out) { *out << ToText(value); }
inline void PrintTo(UiVector3 value, std::ostream* out) { *out << ToText(value); }
inline void PrintTo(UiSize value, std::ostream* out) { *out << ToText(value); }
inline void PrintTo(UiColor value, std::ostream* out) { *out << ToText(value); }
inline void PrintTo(UiQuaternion value, std::ostream* out) { *out << ToText(value); }
inline void PrintTo(const UiBounds& value, std::ostream* out) { *out << ToText(value); }
inline void PrintTo(const UiDimension& value, std::ostream* out) { *out << ToText(value); }

}  // namespace ui
