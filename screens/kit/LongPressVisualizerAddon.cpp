#include "screens/kit/LongPressVisualizerAddon.h"

#include "ui/input/MouseAndTouchSettings.h"

namespace screens {
namespace {

constexpr float BarHeight = 5;
constexpr auto BarColor = ui::UiColor::FromRgb(0xFCFF2D);

}  // namespace

constinit const ui::EventType LongPressVisualizerAddon::OnLongPressDone("OnLongPressDone", true);

void LongPressVisualizerAddon::Describe(base::Description<LongPressVisualizerAddon>& type) {
  type.Name("LongPressVisualizerAddon").Base<Addon>();
  type.Field<&LongPressVisualizerAddon::StopEverythingOnMove>("StopEverythingOnMove");
}

void LongPressVisualizerAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  SafeSubscribe(Control()->MousePress(), {this, &LongPressVisualizerAddon::OnPress});
  SafeSubscribe(Control()->MouseRelease(), {this, &LongPressVisualizerAddon::Stop});
  SafeSubscribe({*Control(), ui::MouseEvents::Move}, {this, &LongPressVisualizerAddon::OnMove});
  SafeSubscribe({*Control(), ui::DragEvents::DragStarted}, {this, &LongPressVisualizerAddon::Stop});
}

void LongPressVisualizerAddon::OnDestroy() {
  Addon::OnDestroy();
  Stop();
}

void LongPressVisualizerAddon::OnPress() {
  if (filling) return;
  progressVisualization = Control()->AddChild<ui::ProgressImage>();
  progressVisualization->SetWidth(ui::Percents(100));
  progressVisualization->SetHeight(ui::ScaledPixels(BarHeight));
  progressVisualization->SetOverrideParentLayout(ui::ParentLayoutOverrideType::Alignment);
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetTop(0);
  progressVisualization->SetItemSettings(place);
  progressVisualization->SetColor(BarColor);
  progressVisualization->SetClickable(false);
  progressVisualization->SetProgress(0);

  filling = std::make_shared<ui::Animation>();
  filling->duration = float(ui::MouseAndTouchSettings::I().longPressDuration.TotalSeconds());
  filling->onProgress = [this](float progress) { progressVisualization->SetProgress(progress); };
  filling->OnFinish() += {this, &LongPressVisualizerAddon::OnHeld};
  filling->Start();
}

void LongPressVisualizerAddon::OnMove() {
  if (StopEverythingOnMove) Stop();
}

void LongPressVisualizerAddon::OnHeld() {
  const auto control = ui::Shared(Control());
  Stop();
  control->Dispatch(OnLongPressDone);
}

void LongPressVisualizerAddon::Stop() {
  if (const auto stopped = std::exchange(filling, nullptr)) stopped->Stop();
  if (const auto bar = std::exchange(progressVisualization, nullptr)) bar->Destroy();
}

}  // namespace screens
