#pragma once

#include <string>

#include "ui/style/UiColor.h"
#include "ui/tree/Control.h"

namespace ui {

// A control that draws something in its colour.
class VisualControl : public Control {
 public:
  static void Describe(base::Description<VisualControl>& type);

  UiColor Color() const { return color; }
  void SetColor(UiColor value);

  // Without one of its own, that of the application; empty until it belongs to one.
  const std::string& Shader() const;
  void SetShader(std::string value) { Change(shader, std::move(value)); }

 protected:
  // Stores a new value and draws the control anew; nothing happens for an equal one.
  template <class T>
  bool Change(T& stored, std::type_identity_t<T> value) {
    if (stored == value) return false;
    stored = std::move(value);
    Invalidate();
    return true;
  }

 private:
  std::string shader;
  UiColor color = UiColor::White;
};

}  // namespace ui
