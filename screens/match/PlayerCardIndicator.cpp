#include "screens/match/PlayerCardIndicator.h"

#include "model/visuals/VisualSettings.h"
#include "screens/cards/PlayerPicture.h"

namespace screens {

void PlayerCardIndicator::Describe(base::Description<PlayerCardIndicator>& type) {
  type.Name("PlayerCardIndicator").Base<Control>();
  ui::SkinParts<&PlayerCardIndicator::playerCard>(type);
}

void PlayerCardIndicator::OnStartInRuntime() {
  Control::OnStartInRuntime();
  playerCard->HidePlayerStamina = true;
}

void PlayerCardIndicator::SetData(const std::shared_ptr<model::PlayerDataWrapper>& player,
                                  const std::optional<model::TeamKits>& opponents) {
  PlayerPicture::In(*playerCard).Team = opponents;
  playerCard->SetData(player);
  playerCard->ArrowMain().SetColor(opponents ? model::VisualSettings::AwayTeamColor
                                             : model::VisualSettings::HomeTeamColor);
}

void PlayerCardIndicator::FadeIn() {
  if (!playerCard->Data()) return;
  SetVisible(true);
  playerCard->AnimationAddon().TriggerCustomEvent("FadeIn");
}

void PlayerCardIndicator::FadeOut() { playerCard->AnimationAddon().TriggerCustomEvent("FadeOut"); }

bool PlayerCardIndicator::IsCardSeen() const { return Visible() && playerCard->Alpha() > 0; }

}  // namespace screens
