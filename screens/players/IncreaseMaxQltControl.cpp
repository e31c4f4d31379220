#include "screens/players/IncreaseMaxQltControl.h"

#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "screens/players/TrainingSessionListItem.h"
#include "screens/preview/Sample.h"
#include "screens/shop/ShopPopup.h"
#include "ui/tree/Application.h"

namespace screens {

void IncreaseMaxQltControl::Describe(base::Description<IncreaseMaxQltControl>& type) {
  using Self = IncreaseMaxQltControl;
  type.Name("IncreaseMaxQltControl").Base<Control>();
  ui::SkinParts<&Self::currentMaxQltLabel, &Self::nextMaxQltLabel, &Self::trainingSessions, &Self::buyMoreItemsButton,
                &Self::extendMaxQltButton>(type);
}

void IncreaseMaxQltControl::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(buyMoreItemsButton->Click(), {this, &IncreaseMaxQltControl::OnBuyMoreItemsClicked});
  SafeSubscribe(extendMaxQltButton->Click(), {this, &IncreaseMaxQltControl::OnExtendMaxQltClicked});
}

void IncreaseMaxQltControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (const auto player = Sample(model::SquadModel::Instance().AllPlayers())) SetData(*player);
}

void IncreaseMaxQltControl::SetData(const model::PlayerDataWrapper& player) {
  playerId = player.playerId;
  const bool isSameStep = std::exchange(nextStep, player.stats.nextMaxOvrInfo) == nextStep;
  currentMaxQltLabel->SetText(std::to_string(player.stats.maxOvr));
  nextMaxQltLabel->SetText(nextStep ? std::to_string(nextStep->nextMaxOvr) : "");
  if (!isSameStep) trainingSessions->SetDataProvider(TrainingSessionListItem::RowsFor(nextStep.get()));
  if (!isInShop) ShowNewSessions();  // else the user wouldn't see how they come
}

void IncreaseMaxQltControl::ShowNewSessions() {
  for (int i = 0; i < trainingSessions->ItemCount(); ++i)
    dynamic_cast<TrainingSessionListItem&>(*trainingSessions->GetListItem(i)).CheckProgress();
  const auto& training = model::TrainingModel::Instance();
  const bool isEnough = nextStep && training.HasEnoughRequiredTrainingSessions(nextStep->nextMaxOvrRequirements);
  extendMaxQltButton->SetVisible(isEnough);
  buyMoreItemsButton->SetVisible(!isEnough);
}

void IncreaseMaxQltControl::OnBuyMoreItemsClicked() {
  isInShop = true;
  const base::Callback<void()> onReturn(this, &IncreaseMaxQltControl::OnReturnFromShop);
  App()->Popups().Open<ShopPopup>(base::WhileAlive<>(weak_from_this(), onReturn))->ScrollToTrainingSessionOffers();
}

void IncreaseMaxQltControl::OnReturnFromShop() {
  isInShop = false;
  ShowNewSessions();
}

// The squad that comes with the answer shows the next step.
void IncreaseMaxQltControl::OnExtendMaxQltClicked() {
  extendMaxQltButton->SetEnabled(false);
  const auto enable = [this](bool) { extendMaxQltButton->SetEnabled(true); };
  model::TrainingModel::Instance().IncreaseMaxOvr(playerId, base::WhileAlive<bool>(weak_from_this(), enable));
}

}  // namespace screens
