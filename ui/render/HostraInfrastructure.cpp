#include "ui/render/HostraInfrastructure.h"

#include "base/Text.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "ui/controls/Label.h"
#include "ui/input/HostraInputEventFilter.h"

namespace ui {

HostraInfrastructure::HostraInfrastructure() { inputFilter = std::make_unique<HostraInputEventFilter>(*this); }

float HostraInfrastructure::DeltaSeconds() const { return platform::Time().UnscaledDelta(); }
float HostraInfrastructure::ScaledDeltaSeconds() const { return platform::Time().Delta(); }
std::string HostraInfrastructure::Clipboard() const { return platform::Input().Clipboard(); }
void HostraInfrastructure::SetClipboard(const std::string& value) { platform::Input().SetClipboard(value); }

float DummyHostraInfrastructure::GetTextWidth(const Label& label, std::optional<std::string_view> text) {
  return float(base::Length16(text.value_or(label.Text())) * label.FontSize());
}

float DummyHostraInfrastructure::GetTextHeight(const Label& label, std::optional<std::string_view>) {
  return float(label.FontSize()) * 1.3f;
}

}  // namespace ui
