#include "screens/packs/FlyingCurrency.h"

#include "content/resources/QvResources.h"
#include "core/HostraProxy.h"
#include "core/QvLog.h"
#include "model/quests/QuestWrappers.h"
#include "model/rewards/RewardWrappers.h"
#include "model/training/TrainingWrappers.h"
#include "platform/frame/Engine.h"
#include "platform/render/Texture.h"
#include "screens/home/HeaderControl.h"
#include "screens/kit/PackOpeningVfxView.h"
#include "screens/kit/RewardEffects.h"
#include "ui/render/Control3DBridge.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using enum FlyingCurrencyType;

constexpr int64_t MostParticles = 20;
constexpr float SecondsBefore = 0.3f, SecondsToFly = 0.4f;

std::string PictureOf(const FlyingCurrency::Flight& flight) {
  switch (flight.type) {
    case Soft: return "UI/Common/Currencies/top_cash.png";
    case Stamina: return "UI/Common/Currencies/top_boost.png";
    case QuestDailyPoints: return "UI/Common/Currencies/Icon_TaskPoints.png";
    case QuestSeasonalPoints: return "UI/Common/Currencies/Icon_TaskPoints_Season.png";
    case ContractItem: return "UI/SquadScreen/Player/icons/Icon_Contract.png";
    case TrainingXP:
    case TrainingSession: return flight.picture;
    default: return "UI/Common/Currencies/top_token.png";
  }
}

std::string PictureOf(model::TrainingXpWrapper::TrainingXpType type) {
  using enum Communication::TrainingXp_TrainingXpType;
  switch (type) {
    case Goalkeeper: return "UI/Global/Packs/GoalkeeperBig.png";
    case Defending: return "UI/Global/Packs/DefenderBig.png";
    case Midfielder: return "UI/Global/Packs/MidfielderBig.png";
    case Attacking: return "UI/Global/Packs/AttackerBig.png";
    case General: return "UI/Global/Packs/WildcardBig.png";
    default: return "UI/Common/Currencies/training_xp.png";
  }
}

std::string PictureOf(Communication::TrainingSession_Type type) {
  const std::string folder = "UI/Common/Currencies/TrainingSessions/TrainingSession_";
  if (type == Communication::TrainingSession_Type::WorldClass) return folder + "WorldClass.png";
  if (type == Communication::TrainingSession_Type::Nationality) return folder + "Country.png";
  return folder + "Basic.png";
}

void Open(FlyingCurrency::Flight flight) {
  if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().Open<FlyingCurrency>(std::move(flight));
}

}  // namespace

void FlyingCurrency::Describe(base::Description<FlyingCurrency>& type) {
  using Self = FlyingCurrency;
  type.Name("FlyingCurrency").Base<Popup>();
  ui::SkinParts<&Self::flyingCurrencyHolder>(type);
}

ui::UiVector3 FlyingCurrency::CenterOf(const ui::Control& control) {
  const ui::UiSize size = control.Size();
  return control.Transform().ToWorldSpace({size.width / 2, size.height / 2, 0});
}

void FlyingCurrency::Fly(ui::UiVector3 start, const Communication::Wallet& wallet, const HeaderControl& header) {
  Flight flight{.start = start, .target = CenterOf(header.HardCurrency())};
  if (wallet.hardCurrency > 0) {
    flight.amount = wallet.hardCurrency;
  } else if (wallet.softCurrency > 0) {
    flight.type = Soft;
    flight.amount = wallet.softCurrency;
    flight.target = CenterOf(header.SoftCurrency());
  } else if (wallet.staminaBoosterCurrency > 0) {
    flight.type = Stamina;
    flight.amount = wallet.staminaBoosterCurrency;
    flight.target = CenterOf(header.StaminaCurrency());
  }
  Open(std::move(flight));
}

void FlyingCurrency::Fly(ui::UiVector3 start, ui::UiVector3 target, const model::QuestEntryWrapper& quest) {
  if (!quest.questReward || quest.questReward->rewards.empty()) return;
  const auto& rewards = quest.questReward->rewards;
  const auto& first = *rewards.front();
  Flight flight{.start = start, .target = target, .type = ContractItem, .amount = 1};
  if (first.trainingXp) {
    flight.type = TrainingXP;
    flight.amount = first.trainingXp->amountInt;
    flight.picture = PictureOf(first.trainingXp->type);
  } else if (first.trainingSession) {
    flight.type = TrainingSession;
    flight.amount = first.trainingSession->amount;
    flight.picture = PictureOf(first.trainingSession->type);
  } else if (first.randomTrainingXpReward) {
    flight.type = TrainingXP;
    flight.amount = 0;
    for (const auto& reward : rewards)
      if (reward->randomTrainingXpReward) flight.amount += reward->randomTrainingXpReward->amount;
    flight.picture = "UI/Common/Currencies/training_xp.png";
  }
  Open(std::move(flight));
}

void FlyingCurrency::OnConstructed(Flight howToFly) {
  Popup::OnConstructed();
  flight = std::move(howToFly);
  RegisterRewardEffects();
  flyingCurrencyHolder->SetSource(FlyingCurrencyEffect);
}

void FlyingCurrency::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  animation = core::HostraProxy::StartFrameRoutine(DoAnimation());
}

void FlyingCurrency::OnStartInIsolationMode() {
  Popup::OnStartInIsolationMode();
  flight.amount = MostParticles;
  animation = core::HostraProxy::StartFrameRoutine(DoAnimation());
}

void FlyingCurrency::OnDestroy() {
  Popup::OnDestroy();
  animation.Stop();
}

// In real time, so that it keeps its pace whatever the game's clock does.
base::Routine FlyingCurrency::DoAnimation() {
  const auto moveTo = [this](ui::UiVector3 position) {
    flyingCurrencyHolder->CenterAtGlobalPosition(ui::ToUiVector2(position));
  };
  if (flight.start) moveTo(*flight.start);
  co_await base::NextFrame();

  if (flight.amount == 0) core::QvLog::Error("Amount was zero!", "UI");
  platform::SceneNode* effect = ui::Control3DBridge::GetSceneNode(*flyingCurrencyHolder);
  if (auto* view = effect ? effect->GetComponent<PackOpeningVfxView>() : nullptr) {
    view->SetTexture(content::QvResources::Load<platform::Texture>(PictureOf(flight)));
    view->SetParticleAmount(int32_t(std::clamp<int64_t>(flight.amount, 0, MostParticles)));
  }
  co_await platform::RealSeconds(SecondsBefore);

  const ui::UiVector3 start = flight.start.value_or(CenterOf(*flyingCurrencyHolder));
  for (float progress = 0; progress < 1;) {
    progress = std::min(1.0f, progress + platform::Time().UnscaledDelta() / SecondsToFly);
    moveTo(start + (flight.target - start) * ui::EasingFunctions::Sine.In()(progress));
    co_await base::NextFrame();
  }
  Close();
}

}  // namespace screens
