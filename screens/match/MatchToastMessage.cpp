#include "screens/match/MatchToastMessage.h"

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
  message->SetText(text);
  message->SetColor(ui::ToUiColor(color));
  message->CenterAtGlobalPosition({position.x, position.y});
  message->SetSmartAlpha(1);
  fade->Start();
}

void MatchToastMessage::HideMessage() {
  fade->Stop();
  message->SetSmartAlpha(0);
}

}  // namespace screens
