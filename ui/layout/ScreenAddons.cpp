/*
 * Fits controls to the screen of the app: one addon scales its control by the aspect ratio, the
 * other pads its control by the edges outside the device's safe area. Both update when their
 * entity is initialized and again when the size of the app or of the control changes; changes of
 * the app are passed over while the control is detached.
 */
#include "ui/layout/ScreenAddons.h"

#include "base/math/Scalar.h"
#include "core/SystemCallsProxy.h"
#include "ui/tree/Application.h"

namespace ui {

void ScaleAddon::Describe(base::Description<ScaleAddon>& type) {
  type.Name("ScaleAddon").Base<Addon>();
  type.Field<&ScaleAddon::MinimumAspectRatio>("MinimumAspectRatio").Field<&ScaleAddon::ScaleAlways>("ScaleAlways");
}

void ScaleAddon::OnConstructed() {
  Addon::OnConstructed();
  const UiSettings& settings = UiSettings::Instance();
  MinimumAspectRatio = settings.OriginalSize().AspectRatio();
  ScaleAlways = settings.scaleStrategy == AppScaleStrategy::AlwaysScale;
}

void ScaleAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  ui::Control& control = *Control();
  SafeSubscribe(*control.App(), control.App()->SizeChanged, [this] {
    if (Control()->IsAttached()) UpdateScale();  // otherwise when its size changes in the next layout
  });
  SafeSubscribe(control, control.SizeChanged, {this, &ScaleAddon::UpdateScale});
  UpdateScale();
}

void ScaleAddon::UpdateScale() {
  ui::Control& control = *Control();
  if (!control.App()) return;
  const float ratio = control.App()->Size().AspectRatio();
  // An app of ratio 1.5 with a minimum of 2 gets a scale of 0.75. Wider apps keep 1 unless
  // ScaleAlways is set, which lets the scale go above 1.
  const float scale = ScaleAlways || ratio < MinimumAspectRatio ? ratio / MinimumAspectRatio : 1;
  control.SetScale(UiVector3::All(scale));
  // The height makes up for the scale: at 0.75 it is 133.3 percent, which shows as 100, and the
  // width follows from it by the ratio.
  control.Resize(AspectRatio(ratio), Percents(100 / scale));
}

bool ScaleAddon::ToggleScaleAlways() {
  bool value = false;
  if (!Application::CurrentApp()) return value;
  for (const auto& child : Application::CurrentApp()->Children()) {
    auto* addon = child->GetComponent<ScaleAddon>();
    if (!addon) break;
    value = addon->ScaleAlways = !addon->ScaleAlways;
    addon->UpdateScale();
  }
  return value;
}

void SafeAreaAddon::Describe(base::Description<SafeAreaAddon>& type) {
  using Self = SafeAreaAddon;
  type.Name("SafeAreaAddon").Base<Addon>();
  type.Property<&Self::TopOffsetMultiplier, &Self::SetTopOffsetMultiplier>("TopOffsetMultiplier");
  type.Property<&Self::RightOffsetMultiplier, &Self::SetRightOffsetMultiplier>("RightOffsetMultiplier");
  type.Property<&Self::BottomOffsetMultiplier, &Self::SetBottomOffsetMultiplier>("BottomOffsetMultiplier");
  type.Property<&Self::LeftOffsetMultiplier, &Self::SetLeftOffsetMultiplier>("LeftOffsetMultiplier");
}

void SafeAreaAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  SafeSubscribe(*Control()->App(), Control()->App()->SizeChanged, [this] {
    if (Control()->IsAttached()) UpdateAll();
  });
  SafeSubscribe(*Control(), Control()->SizeChanged, {this, &SafeAreaAddon::UpdateAll});  // it may have come back
  UpdateAll();
}

void SafeAreaAddon::OnDestroy() {
  // Reset before the update, which multiplies the paddings by them.
  multipliers = {};
  UpdateAll();
  Addon::OnDestroy();
}

void SafeAreaAddon::Set(float& multiplier, float value) {
  multiplier = value;
  UpdateAll();
}

void SafeAreaAddon::UpdateAll() {
  ui::Control* control = Control();
  // Setters called before the control is initialized just store their value; OnEntityInitialized
  // brings the update.
  if (!control || !control->IsInitialized() || !control->App()) return;
  const Offsets offsets = GetCurrentOffsetValues();
  control->SetPaddings({offsets.top, offsets.right, offsets.bottom, offsets.left});
}

Offsets SafeAreaAddon::GetCurrentOffsetValues() const {
  const auto& device = core::SystemCallsProxy::Instance();
  if (!device) return {};
  const base::Rect safe = device->ScreenSafeArea();  // from the bottom left
  const UiSize screen = Control()->App()->Size();
  const UiVector3 scale = Control()->GlobalScale();
  // Paddings are scaled along with the control, so its scale is divided out. A scale of 0 counts
  // as 1 to avoid dividing by it.
  const auto inControl = [](float share, float side, float scaleOnAxis, float multiplier) {
    return share * side * multiplier / (base::Approximately(scaleOnAxis, 0) ? 1 : scaleOnAxis);
  };
  // The top gets the share above the area: y 0.1 and height 0.85 leave 0.05, which on a screen
  // 1000 high, at scale 0.5 and multiplier 1, is a padding of 100.
  return {inControl(1 - safe.y - safe.height, screen.height, scale.y, multipliers.top),
          inControl(1 - safe.x - safe.width, screen.width, scale.x, multipliers.right),
          inControl(safe.y, screen.height, scale.y, multipliers.bottom),
          inControl(safe.x, screen.width, scale.x, multipliers.left)};
}

}  // namespace ui
