#pragma once

#include "base/math/Scalar.h"
#include "ui/tree/Control.h"

namespace ui {

// Shows a 3D object, half as high as the control is for each unit of it.
class Control3D : public Control {
 public:
  static void Describe(base::Description<Control3D>& type) {
    type.Name("Control3D").Base<Control>();
    type.Property<&Control3D::Source, &Control3D::SetSource>("Source");
    type.Property<&Control3D::BlueprintScale, &Control3D::SetBlueprintScale>("BlueprintScale");
    type.Field<&Control3D::ShouldScaleWithAspectRatio>("ShouldScaleWithAspectRatio");
  }

  const std::string& Source() const { return source; }  // the path of a blueprint; empty shows nothing
  void SetSource(std::string value) {
    if (source == value) return;
    source = std::move(value);
    Invalidate();
  }
  float BlueprintScale() const { return blueprintScale; }
  void SetBlueprintScale(float value) {
    if (base::Approximately(blueprintScale, value)) return;
    blueprintScale = value;
    Invalidate();
  }
  bool ShouldScaleWithAspectRatio = false;  // smaller on screens narrower than the designs

  bool ShouldRender() const override { return !source.empty() && Control::ShouldRender(); }

 private:
  std::string source;
  float blueprintScale = 1;
};

// Loads a whole scene while it is shown.
class Scene3D : public Control {
 public:
  static void Describe(base::Description<Scene3D>& type) {
    type.Name("Scene3D").Base<Control>().Property<&Scene3D::Source, &Scene3D::SetSource>("Source");
  }

  const std::string& Source() const { return source; }
  void SetSource(std::string value) {
    if (source == value) return;
    source = std::move(value);
    Invalidate();
  }

  base::Event<> SceneLoaded;
  void NotifySceneLoaded() { SceneLoaded(); }

 private:
  std::string source;
};

}  // namespace ui
