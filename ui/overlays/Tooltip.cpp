/*
 * Builds the tooltip's box and ties its life to the pointer. A ShowTooltip event makes
 * TooltipAddon open a Tooltip on the application's hint layer and listen to mouse moves and
 * presses until one lands elsewhere. The tooltip pointer and those two handlers belong together,
 * so opening and closing have to go through OnTooltipNeeded and DestroyTooltip.
 */
#include "ui/overlays/Tooltip.h"

#include <algorithm>

#include "ui/controls/Image.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {

void Tooltip::Describe(base::Description<Tooltip>& type) {
  type.Name("Tooltip").Base<DisplayableControl>();
  PartsBy<&Tooltip::CreateParts>(type);
  type.Property<&Tooltip::Text, &Tooltip::SetText>("Text");
}

void Tooltip::CreateParts() {
  SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  SetLayout(Layouts::Horizontal);
  Resize(AutoSize(), AutoSize());
  SetPaddings({ScaledPixels(12), ScaledPixels(0), ScaledPixels(0), ScaledPixels(12)});  // away from the pointer

  const auto box = AddPart<Image>(*this, "");
  box->SetColor(UiColor::FromBytes(60, 60, 60));
  box->SetSource("InspectorImages/rect_with_border.png");
  box->Resize(AutoSize(), AutoSize());
  box->SetLayout(Layouts::Horizontal);
  box->SetPaddings(ScaledPixels(4));
  box->SetClickable(false);

  tooltipText = AddPart<Label>(*this, *box, "TooltipText");
  tooltipText->Resize(TextSize(), TextSize());
  tooltipText->SetText("Tooltip text");
  tooltipText->SetFontSize(12);
  tooltipText->SetMaxLines(32);
  tooltipText->SetTextAlignment(Alignment::TopLeft);
  tooltipText->SetColor(UiColor::White);
}

void Tooltip::OnStart() {
  DisplayableControl::OnStart();
  UpdateDimensions();
}

void Tooltip::SetText(std::string value) {
  if (value == Text()) return;
  tooltipText->SetText(std::move(value));
  // Without an application, the measuring is left to OnStart.
  if (App()) UpdateDimensions();
}

void Tooltip::UpdateDimensions() {
  constexpr float MaxWidth = 380;
  tooltipText->SetWordWrapping(false);  // the width counts that the text has in one line
  // A text 500 wide is wrapped at 380; one of 200, or of exactly 380, stays on one line and keeps
  // its own width.
  const bool isTooWide = tooltipText->TextWidth() > MaxWidth;
  tooltipText->SetWidth(isTooWide ? UiDimension(MaxWidth) : UiDimension(TextSize()));
  tooltipText->SetWordWrapping(isTooWide);
}

void TooltipAddon::Describe(base::Description<TooltipAddon>& type) {
  type.Name("TooltipAddon").Base<Addon>();
  type.Property<&TooltipAddon::Text, &TooltipAddon::SetText>("Text");
}

void TooltipAddon::OnAttached() {
  Addon::OnAttached();
  SafeSubscribe({*Control(), MouseEvents::ShowTooltip}, {this, &TooltipAddon::OnTooltipNeeded});
}

void TooltipAddon::OnDestroy() {
  // The mouse handlers point at this addon, so they have to be removed before it goes.
  DestroyTooltip();
  Addon::OnDestroy();
}

void TooltipAddon::OnTooltipNeeded() {
  if (tooltip && tooltip->IsDestroyed()) DestroyTooltip();  // its layer was cleared
  const bool isBlank = text.find_first_not_of(" \t\r\n") == std::string::npos;
  if (tooltip || isBlank) return;

  Application& app = *Control()->App();
  const CurrentAppScope scope(app);
  tooltip = Create<Tooltip>();
  tooltip->SetText(text);
  // Opened first and moved afterwards, because the position depends on the measured size.
  app.Hints().Open(tooltip);

  const UiVector2 pointer = app.InputEventProcessor().CurrentMousePosition();
  const UiSize size = tooltip->BoundsOnScreen().Size(), screen = app.Size();
  // On a screen 1000 wide, a tooltip of 200 with the pointer at 900 moves back to 800, so that it
  // ends at the right edge.
  tooltip->GlobalMoveTo(std::min(pointer.x, screen.width - size.width),
                        std::min(pointer.y + 1, screen.height - size.height));
  app.MouseMove() += {this, &TooltipAddon::OnPointer};
  app.MousePress() += {this, &TooltipAddon::OnPointer};
}

void TooltipAddon::OnPointer(EventArgument& argument) {
  // Compared by identity, so a child of the control counts as elsewhere.
  if (argument.OriginalTarget() != tooltip.get() && argument.OriginalTarget() != Control()) DestroyTooltip();
}

void TooltipAddon::DestroyTooltip() {
  // Clearing the member first makes a nested or repeated call return at once, while the local
  // pointer keeps the tooltip alive until Close is done.
  const auto closed = std::exchange(tooltip, nullptr);
  if (!closed) return;
  if (Application* app = closed->App()) {
    app->MouseMove() -= {this, &TooltipAddon::OnPointer};
    app->MousePress() -= {this, &TooltipAddon::OnPointer};
  }
  closed->Close();
}

}  // namespace ui
