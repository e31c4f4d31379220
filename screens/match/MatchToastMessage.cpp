#include "screens/match/MatchToastMessage.h"

#include "screens/kit/NotchControls.h"
#include "ui/render/StructConversion.h"
#include "ui/tree/Application.h"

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
  const ui::UiSize screen = App()->Size();
  const float halfWidth = message->TextWidth() * message->GlobalScale().x / 2 + Margin;
  const float halfHeight = message->BoundsOnScreen().height / 2;
  const auto whole = [](float place, float half, float from, float to) {  // or a border cuts it
    return std::clamp(place, std::min(from + half, (from + to) / 2), std::max(to - half, (from + to) / 2));
  };
  message->CenterAtGlobalPosition({whole(position.x, halfWidth, 0, screen.width),
                                   whole(position.y, halfHeight, TopNotchControl::NotchHeight(), screen.height)});
  message->SetSmartAlpha(1);
  fade->Start();
}

void MatchToastMessage::HideMessage() {
  fade->Stop();
  message->SetSmartAlpha(0);
}

}  // namespace screens
