/*
 * Describes colour and shader as properties of a drawn control and supplies the application's
 * shader when none is set.
 */
#include "ui/controls/VisualControl.h"

#include "ui/tree/Application.h"

namespace ui {

void VisualControl::Describe(base::Description<VisualControl>& type) {
  type.Name("VisualControl").Base<Control>();
  type.Property<&VisualControl::Color, &VisualControl::SetColor>("Color");
  type.Property<&VisualControl::Shader, &VisualControl::SetShader>("Shader");
}

void VisualControl::SetColor(UiColor value) {
  // The tolerance keeps a mere rounding difference from causing a redraw.
  if (!Approximately(color, value)) Change(color, value);
}

const std::string& VisualControl::Shader() const {
  return shader.empty() && App() ? App()->Settings()->defaultShader : shader;
}

}  // namespace ui
