#include "ui/controls/Slider.h"

#include "ui/input/DragNegotiators.h"
#include "ui/input/DragUtil.h"
#include "ui/skins/ClassParts.h"

namespace ui {
namespace {

std::shared_ptr<AlignmentItemSettings> AtStart() {
  const auto settings = std::make_shared<AlignmentItemSettings>();
  settings->SetTop(ScaledPixels(0));
  settings->SetLeft(ScaledPixels(0));
  return settings;
}

std::shared_ptr<AlignmentItemSettings> AtEnd() {
  const auto settings = std::make_shared<AlignmentItemSettings>();
  settings->SetBottom(ScaledPixels(0));
  settings->SetRight(ScaledPixels(0));
  return settings;
}

float StepOf(KeyCode key) {
  switch (key) {
    case KeyCode::UpArrow:
    case KeyCode::RightArrow: return 0.01f;
    case KeyCode::DownArrow:
    case KeyCode::LeftArrow: return -0.01f;
    case KeyCode::PageUp: return 0.1f;
    case KeyCode::PageDown: return -0.1f;
    default: return 0;
  }
}

}  // namespace

void Slider::Describe(base::Description<Slider>& type) {
  type.Name("Slider").Base<Group>();
  PartsBy<&Slider::CreateParts>(type);
  type.Property<&Slider::Progress, &Slider::SetProgress>("Progress");
  type.Property<&Slider::Orientation, &Slider::SetOrientation>("Orientation");
  type.Property<&Slider::BackgroundThickness, &Slider::SetBackgroundThickness>("BackgroundThickness");
  PartProperty<&Slider::DragHandleButton, &Button::Width, &Button::SetWidth>(type, "HandleWidth");
  PartProperty<&Slider::DragHandleButton, &Button::Height, &Button::SetHeight>(type, "HandleHeight");
}

void Slider::CreateParts() {
  SetFocusable(true);
  dragNegotiator = AddComponentOnce<DragNegotiator>();

  progressBackground = AddPart<Image>(*this, "ProgressBackground");
  progressBackground->SetCanReceiveRaycast(false);
  progressBackground->SetSource("PirrelUi/Images/RoundRect.png");

  progressForeground = AddPart<Image>(*this, *progressBackground, "ProgressForeground");
  progressForeground->SetItemSettings(AtStart());
  progressForeground->SetCanReceiveRaycast(false);
  progressForeground->SetColor(UiColor::FromBytes(255, 255, 0));
  progressForeground->SetSource("PirrelUi/Images/RoundRect.png");

  handleHolder = AddPart<Group>(*this, *progressForeground, "");
  handleHolder->SetItemSettings(AtEnd());
  handleHolder->SetCanReceiveRaycast(false);
  dragHandleButton = AddPart<Button>(*this, *handleHolder, "DragHandleButton");
  dragHandleButton->Resize(ScaledPixels(20), ScaledPixels(20));
  dragHandleButton->SetBackgroundColor(UiColor::Red);
  dragHandleButton->SetFocusable(false);
  Arrange();
}

void Slider::OnConstructed() {
  Group::OnConstructed();
  Subscribe(DragEvents::Drag, {this, &Slider::OnDrag});
  MousePress() += {this, &Slider::OnDrag};
  KeyDown() += {this, &Slider::OnKeyDown};
}

// The handle lies at the end of the filled part.
void Slider::Arrange() {
  const bool isHorizontal = orientation == ui::Orientation::Horizontal;
  const UiDimension all = Percents(100), thickness = ScaledPixels(backgroundThickness);
  const UiDimension filled = Percents::FromNormalized(progress);
  dragNegotiator->Direction = isHorizontal ? Direction::AnyHorizontal : Direction::AnyVertical;
  progressBackground->Resize(isHorizontal ? all : thickness, isHorizontal ? thickness : all);
  progressForeground->Resize(isHorizontal ? filled : all, isHorizontal ? all : filled);
  handleHolder->Resize(isHorizontal ? UiDimension(0) : all, isHorizontal ? all : UiDimension(0));
}

void Slider::SetOrientation(ui::Orientation value) {
  if (orientation == value) return;
  orientation = value;
  Arrange();
}

void Slider::SetBackgroundThickness(float value) {
  if (base::Approximately(backgroundThickness, value)) return;
  backgroundThickness = value;
  Arrange();
}

void Slider::ChangeProgress(float value, bool dispatchEvent) {
  value = value > 0 ? std::min(value, 1.0f) : 0;  // also for what is no number
  if (base::Approximately(progress, value)) return;
  progress = value;
  Arrange();
  if (dispatchEvent) OnProgressChanged();
}

void Slider::OnDrag(EventArgument& argument) {
  const auto& mouse = CastContext<MouseEventContext>(argument.Context());
  const UiVector3 local = progressBackground->Transform().ToLocalSpace(ToUiVector3(mouse.position));
  SetProgress(DragUtil::NormalizeProgress(ToUiVector2(local), progressBackground->Size(), orientation));
}

void Slider::OnKeyDown(EventArgument& argument) {
  const float step = StepOf(KeyboardEvents::Down.GetContext(argument).keyCode);
  if (step == 0) return;
  SetProgress(progress + step);
  argument.Consume();
}

}  // namespace ui
