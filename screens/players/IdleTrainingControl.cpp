#include "screens/players/IdleTrainingControl.h"

#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/squad/SquadModel.h"
#include "model/texts/TimeUtilsKx.h"
#include "model/training/TrainingModel.h"
#include "screens/players/IdleTrainingPopup.h"
#include "ui/tree/Application.h"

namespace screens {

using model::TrainingModel;

void IdleTrainingControl::Describe(base::Description<IdleTrainingControl>& type) {
  using Self = IdleTrainingControl;
  type.Name("IdleTrainingControl").Base<Control>().Field<&Self::GoodColor>("GoodColor");
  ui::SkinParts<&Self::background, &Self::timerLabel, &Self::progressGroup, &Self::progressImage>(type);
}

void IdleTrainingControl::OnStart() {
  Control::OnStart();
  SafeSubscribe(Click(), {this, &IdleTrainingControl::OnClick});
  SafeSubscribe(TrainingModel::Instance().ModelUpdated, {this, &IdleTrainingControl::RefreshControl});
  StartRepeatingTimer(1, {this, &IdleTrainingControl::RefreshControl});
  RefreshControl();
}

void IdleTrainingControl::RefreshControl() {
  const auto training = TrainingModel::Instance().IdleTrainingInformation();
  const auto trained = core::QvTime::UtcNow() - training.lastClaimTime;
  const auto longest = training.maxIdleTime - training.lastClaimTime;
  const bool isFull = training.IsFull();

  timerLabel->SetText(isFull ? content::QvLocalization::Get("IdleTrainingControl_ClaimLabel")
                             : model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(trained));
  progressGroup->SetVisibleAndIncludeInLayout(!isFull);
  if (!isFull) progressImage->SetProgress(float(trained.TotalSeconds() / longest.TotalSeconds()));
  background->SetColor(isFull ? GoodColor : ui::UiColor::White);

  const bool canBeClaimed = isFull || training.CanBeClaimed();
  SetClickable(canBeClaimed && !isClaiming);
  SetAlpha(canBeClaimed ? 1 : 0.6f);
}

void IdleTrainingControl::OnClick() {
  isClaiming = true;
  SetClickable(false);
  const base::Callback<void(const Progress*)> onClaimed(this, &IdleTrainingControl::OnClaimed);
  TrainingModel::Instance().ShowIdleTrainingProgress(base::WhileAlive<const Progress*>(weak_from_this(), onClaimed));
}

void IdleTrainingControl::OnClaimed(const Progress* progress) {
  isClaiming = false;
  RefreshControl();
  if (!progress || !App()) return;
  model::PlayerList players;
  for (const auto& each : *progress)
    if (const auto player = model::SquadModel::Instance().GetPlayer(each.playerId)) players.push_back(player);
  if (!players.empty()) App()->Popups().Open<IdleTrainingPopup>(players);
}

}  // namespace screens
