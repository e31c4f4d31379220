#include "screens/contracts/ContractInfoControl.h"

#include "content/text/QvLocalization.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/squad/SquadModel.h"
#include "screens/kit/Countdown.h"
#include "screens/preview/Sample.h"

namespace screens {

using enum ContractState;

void ContractInfoControl::Describe(base::Description<ContractInfoControl>& type) {
  using Self = ContractInfoControl;
  type.Name("ContractInfoControl").Base<Control>();
  ui::SkinParts<&Self::background, &Self::alarmingIndicator, &Self::captionLabel, &Self::contractAmount,
                &Self::matchesLabel, &Self::cooldDownTimerLabel, &Self::messageLabel, &Self::extendButton,
                &Self::coolDownGroup>(type);
}

void ContractInfoControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (const auto player = Sample(model::SquadModel::Instance().AllPlayers())) RefreshUi(player);
}

void ContractInfoControl::RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player) {
  const int32_t matches = player->contractMatchesRemaining;
  playerId = player->playerId;
  contractAmount->SetText(std::to_string(matches));
  matchesLabel->SetText(content::QvLocalization::Get(
      matches == 1 ? "ContractItemListItem_Match" : "ContractItemListItem_Matches", matches));
  SetState(ContractStateOf(*player));
}

void ContractInfoControl::SetState(ContractState newState) {
  state = newState;
  const bool isRegular = state == Regular;
  background->SetSource(isRegular ? "UI/Common/Backgrounds/Graphic_RectangleGradient.png"
                                  : "UI/Common/Backgrounds/Graphic_RectangleGradient_Red.png");
  if (!isRegular) background->SetAlpha(1);
  captionLabel->SetTextStyleName(isRegular ? "Muted" : "Caption");  // muted blue can't be read on red
  alarmingIndicator->SetVisible(!isRegular);
  SetSelectedState(isSelected);

  if (timer) timer->Dispose();
  timer = nullptr;
  if (state != Cooldown) return;
  timer = StartRepeatingTimer(1, {this, &ContractInfoControl::OnTick});
  ShowCooldown();
}

void ContractInfoControl::SetSelectedState(bool value) {
  isSelected = value;
  extendButton->SetVisible(!isSelected && (state == Alarming || state == NegotiationInProgress));
  coolDownGroup->SetVisible(!isSelected && state == Cooldown);
  messageLabel->SetVisible(!isSelected && state == NegotiationInProgress);
}

void ContractInfoControl::SetBackgroundAlpha(float alpha) {
  if (state == Regular) background->SetAlpha(alpha);
}

void ContractInfoControl::ShowCooldown() {
  const auto negotiation = model::ContractNegotiationsModel::Instance().GetNegotiationInfo(playerId);
  if (negotiation) cooldDownTimerLabel->SetText(TimeLeft(negotiation->CooldownEndsAt()));
}

// When it is over, the player's popup hears of the new talk from the model, and refreshes this tile.
void ContractInfoControl::OnTick() {
  ShowCooldown();
  auto& contracts = model::ContractNegotiationsModel::Instance();
  const auto negotiation = contracts.GetNegotiationInfo(playerId);
  if (!negotiation || negotiation->CooldownEndsAt() > core::QvTime::UtcNow()) return;
  timer->Dispose();
  contracts.GetContractNegotiation(playerId);
}

}  // namespace screens
