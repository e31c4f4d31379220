#include "screens/match/MatchToastMessage.h"

#include "platform/input/Screen.h"
#include "ui/render/StructConversion.h"

namespace screens {

void MatchToastMessage::Describe(base::Description<MatchToastMessage>& type) {
  type.Name("MatchToastMessage").Base<Control>();
  ui::SkinParts<&MatchToastMessage::message>(type);
}

void MatchToastMessage::OnConstructed() {
  Control::OnConstructed();
  fade->duration = 1;
  fade->onProgress = [this](float way) { message->SetSmartAlpha(std::min(2 - 2 * way, 1.f)); };
  AutoDispose(fade);
}

void MatchToastMessage::ShowMessage(const std::string& text, base::Color color, match::Vector2 position) {
  constexpr float Margin = 20;
  message->SetText(text);
  message->SetColor(ui::ToUiColor(color));
  const float middle = float(platform::Screen().Width()) / 2;
  const float half = message->TextWidth() * message->GlobalScale().x / 2;
  const float reach = std::max(middle - half - Margin, 0.f);  // or a border cuts it
  message->CenterAtGlobalPosition({std::clamp(position.x, middle - reach, middle + reach), position.y});
  message->SetSmartAlpha(1);
  fade->Start();
}

void MatchToastMessage::HideMessage() {
  fade->Stop();
  message->SetSmartAlpha(0);
}

}  // namespace screens
