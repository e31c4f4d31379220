#pragma once

#include "base/math/Scalar.h"
#include "ui/controls/DataControl.h"

namespace ui {

// Shows what lies behind a path, which is also its data. Its end takes that away.
class SourceControl : public Control, public IDataControl {
 public:
  static void Describe(base::Description<SourceControl>& type) {
    type.Name("SourceControl").Base<Control>().Property<&SourceControl::Source, &SourceControl::SetSource>("Source");
  }

  const std::string& Source() const { return source; }  // empty shows nothing
  void SetSource(std::string value) {
    if (source == value) return;
    source = std::move(value);
    Invalidate();
  }
  base::Value Data() const override { return source; }
  void SetData(base::Value value) override { SetSource(value ? value.As<std::string>() : ""); }

 protected:
  void OnDestroy() override {
    Control::OnDestroy();
    source.clear();
  }

 private:
  std::string source;
};

// Shows a 3D object, half as high as the control is for each unit of it.
class Control3D : public SourceControl {
 public:
  static void Describe(base::Description<Control3D>& type) {
    type.Name("Control3D").Base<SourceControl>();
    type.Property<&Control3D::BlueprintScale, &Control3D::SetBlueprintScale>("BlueprintScale");
    type.Field<&Control3D::ShouldScaleWithAspectRatio>("ShouldScaleWithAspectRatio");
  }

  float BlueprintScale() const { return blueprintScale; }
  void SetBlueprintScale(float value) {
    if (base::Approximately(blueprintScale, value)) return;
    blueprintScale = value;
    Invalidate();
  }
  bool ShouldScaleWithAspectRatio = false;  // smaller on screens narrower than the designs

  bool ShouldRender() const override { return !Source().empty() && SourceControl::ShouldRender(); }

 private:
  float blueprintScale = 1;
};

// Loads a whole scene while it is shown.
class Scene3D : public SourceControl {
 public:
  static void Describe(base::Description<Scene3D>& type) { type.Name("Scene3D").Base<SourceControl>(); }

  base::Event<> SceneLoaded;
  void NotifySceneLoaded() { SceneLoaded(); }
};

}  // namespace ui
