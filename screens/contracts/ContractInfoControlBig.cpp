#include "screens/contracts/ContractInfoControlBig.h"

#include "content/text/QvLocalization.h"
#include "model/squad/SquadModel.h"
#include "screens/contracts/ContractState.h"
#include "screens/contracts/NegotiationPopup.h"
#include "screens/kit/Countdown.h"
#include "screens/kit/PriceText.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/popups/Afford.h"
#include "screens/preview/Sample.h"
#include "ui/tree/Application.h"

namespace screens {

using Communication::CurrencyType;
using content::QvLocalization;
using model::ContractNegotiationsModel;

void ContractInfoControlBig::Describe(base::Description<ContractInfoControlBig>& type) {
  using Self = ContractInfoControlBig;
  type.Name("ContractInfoControlBig").Base<Control>();
  ui::SkinParts<&Self::closeButton, &Self::regularGroup, &Self::negotiationGroup, &Self::cooldownGroup,
                &Self::alarmingGroup, &Self::regularHeader, &Self::offerValueLabel, &Self::timerLabel,
                &Self::alarmingHeader, &Self::resumeButton, &Self::skipButton, &Self::negotiateButton>(type);
}

void ContractInfoControlBig::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(closeButton->Click(), {this, &ContractInfoControlBig::OnCloseClick});
  SafeSubscribe(negotiateButton->Click(), {this, &ContractInfoControlBig::OnNegotiateClick});
  SafeSubscribe(resumeButton->Click(), {this, &ContractInfoControlBig::OnNegotiateClick});
  SafeSubscribe(skipButton->Click(), {this, &ContractInfoControlBig::OnSkipClick});
}

void ContractInfoControlBig::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (const auto player = Sample(model::SquadModel::Instance().AllPlayers())) Show(player);
}

void ContractInfoControlBig::RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player, IPlayerPopup& popup) {
  playerPopup = &popup;
  Show(player);
}

void ContractInfoControlBig::Show(const std::shared_ptr<model::PlayerDataWrapper>& player) {
  using enum ContractState;
  playerData = player;
  const ContractState state = ContractStateOf(*player);
  regularGroup->SetVisible(state == Regular);
  alarmingGroup->SetVisible(state == Alarming);
  cooldownGroup->SetVisible(state == Cooldown);
  negotiationGroup->SetVisible(state == NegotiationInProgress);
  alarmingHeader->SetText(QvLocalization::Get(player->NoContract() ? "ContractInfoControlBig_AlarmingZero"
                                                                   : "ContractInfoControlBig_Alarming"));
  if (state == NegotiationInProgress) ShowOffer();

  if (const auto& info = ContractNegotiationsModel::Instance().ContractsInfo()) {
    regularHeader->SetText(QvLocalization::Get("ContractInfoControlBig_Regular", info->maxNumberOfContractsToRenew));
    skipButton->SetText(QvLocalization::Get("ContractInfoControlBig_CooldownPriceSkip",
                                            PriceText(CurrencyType::Hard, info->skipNegotiationCooldownTokensPrice)));
  }
  if (timer) timer->Dispose();
  timer = nullptr;
  if (state != Cooldown) return;
  timer = StartRepeatingTimer(1, {this, &ContractInfoControlBig::ShowCooldown});
  ShowCooldown();
}

void ContractInfoControlBig::ShowCooldown() {
  const auto negotiation = ContractNegotiationsModel::Instance().GetNegotiationInfo(playerData->playerId);
  if (negotiation) timerLabel->SetText(TimeLeft(negotiation->CooldownEndsAt()));
}

void ContractInfoControlBig::ShowOffer() {
  const auto negotiation = ContractNegotiationsModel::Instance().GetNegotiationInfo(playerData->playerId);
  const auto message = negotiation->LastOfferMessage();
  const auto offer =
      message && message->contractNegotiationOffer ? message->contractNegotiationOffer : negotiation->LastOffer();
  offerValueLabel->SetText(offer ? QvLocalization::Get("ContractInfoControlBig_OfferValue",
                                                       PriceText(CurrencyType::Soft, offer->money),
                                                       offer->contractMatches)
                                 : "");
}

// After a login only the last offer of a talk is known.
void ContractInfoControlBig::OnNegotiateClick() {
  auto& contracts = ContractNegotiationsModel::Instance();
  const auto negotiation = contracts.GetContractNegotiationForPlayer(playerData->playerId);
  if (negotiation && !negotiation->negotiationOfferMessages.empty()) return OpenNegotiationPopup(negotiation);
  const auto open = base::WhileAlive<const Negotiation&>(ui::Weak(this), [this](const Negotiation& fetched) {
    if (fetched) OpenNegotiationPopup(fetched);
  });
  contracts.GetContractNegotiation(playerData->playerId, SpinnerControl::Until(open));
}

void ContractInfoControlBig::OpenNegotiationPopup(const Negotiation& negotiation) {
  App()->Popups().Open<NegotiationPopup>(
      negotiation, base::WhileAlive<bool>(ui::Weak(this), {this, &ContractInfoControlBig::OnNegotiationPopupClose}));
}

void ContractInfoControlBig::OnNegotiationPopupClose(bool hasContractChanged) {
  if (hasContractChanged && playerPopup) playerPopup->ResetPopup();
}

void ContractInfoControlBig::OnSkipClick() {
  auto& contracts = ContractNegotiationsModel::Instance();
  if (!CanPay(CurrencyType::Hard, contracts.ContractsInfo()->skipNegotiationCooldownTokensPrice)) return;
  contracts.SkipContractNegotiationCooldown(playerData->playerId,
                                            SpinnerControl::Until(ContractNegotiationsModel::Answered()));
}

}  // namespace screens
