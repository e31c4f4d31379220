#include "screens/kit/SpinnerControl.h"

#include "screens/app/TellmarApp.h"
#include "ui/input/FocusRegionAddon.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr float DegreesPerSecond = 88;
constexpr float SecondsUntilLate = 0.3f, SecondsToAppear = 0.2f;
int waiting = 0;  // how many need the one that is shown

SpinnerControl* Shown() {
  const TellmarApp* app = TellmarApp::Instance();
  if (!app) return nullptr;
  for (const auto& control : app->TopLayerHolder().Children())
    if (auto* spinner = dynamic_cast<SpinnerControl*>(control.get()); spinner && !spinner->IsClosing()) return spinner;
  return nullptr;
}

}  // namespace

void SpinnerControl::Describe(base::Description<SpinnerControl>& type) {
  using Self = SpinnerControl;
  type.Name("SpinnerControl").Base<DisplayableControl>();
  ui::SkinParts<&Self::wheelGroup, &Self::icon>(type);
}

void SpinnerControl::Spin() {
  TellmarApp* app = TellmarApp::Instance();
  if (!app) return;
  if (!Shown()) {
    waiting = 0;
    app->TopLayerHolder().Open<SpinnerControl>();
  }
  ++waiting;
}

void SpinnerControl::Hide() {
  SpinnerControl* spinner = Shown();
  if (spinner && --waiting == 0) spinner->Close();
}

bool SpinnerControl::IsSpinning() { return Shown() != nullptr; }

void SpinnerControl::OnStart() {
  DisplayableControl::OnStart();
  const TellmarApp* app = TellmarApp::Instance();
  if (app && Parent() == &app->TopLayerHolder()) {  // keys end here; one inside of a page leaves them to the page
    FadeIn();
    AddComponentOnce<ui::FocusRegionAddon>();
    for (const auto& key : {KeyDown(), KeyUp(), KeyPress()})
      SafeSubscribe(key, [](ui::EventArgument& argument) { argument.Consume(); });
  }
  const auto turning = std::make_shared<ui::Animation>();
  turning->endValue = 360;
  turning->duration = 360 / DegreesPerSecond;
  turning->repeatCount = ui::Animation::RepeatInfinitely;
  turning->onProgress = [this](float degrees) { icon->SetRotation(degrees); };
  AutoDispose(turning);
  turning->Start();
}

void SpinnerControl::FadeIn() {
  wheelGroup->SetAlpha(0);
  const auto fade = std::make_shared<ui::Animation>();
  fade->delay = SecondsUntilLate;
  fade->duration = SecondsToAppear;
  fade->onProgress = [this](float progress) { wheelGroup->SetAlpha(progress); };
  AutoDispose(fade);
  fade->Start();
}

}  // namespace screens
