#include "screens/players/TrainingSessionListItem.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "core/FrameRoutines.h"
#include "core/HostraProxy.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/visuals/VisualSettings.h"
#include "platform/frame/FrameTime.h"
#include "screens/kit/SessionName.h"
#include "screens/kit/Tween.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

using Communication::TrainingSession_Type;
using content::QvLocalization;

constexpr ui::UiColor TooFewColor = ui::UiColor::FromRgb(0xE43009);

}  // namespace

void TrainingSessionListItem::Describe(base::Description<TrainingSessionListItem>& type) {
  using Self = TrainingSessionListItem;
  type.Name("TrainingSessionListItem").Base<ListItem>();
  ui::SkinParts<&Self::titleLabel, &Self::currentAmountLabel, &Self::amountLabel, &Self::trainingSessionImage,
                &Self::flagImage, &Self::checkImage>(type);
}

std::shared_ptr<ui::DataList> TrainingSessionListItem::RowsFor(const model::NextMaxOvrInfoWrapper* nextStep) {
  auto sessions = nextStep ? nextStep->nextMaxOvrRequirements : model::TrainingSessions();
  const auto place = [](const auto& session) {  // those for a country stand in the middle
    if (session->type == TrainingSession_Type::Basic) return 0;
    return session->type == TrainingSession_Type::Nationality ? 1 : 2;
  };
  std::ranges::stable_sort(sessions, {}, place);
  return ui::MakeDataList(sessions);
}

void TrainingSessionListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  model::TrainingSessions needed;
  for (const auto& player : model::SquadModel::Instance().AllPlayers())
    if (player->stats.nextMaxOvrInfo)
      std::ranges::copy(player->stats.nextMaxOvrInfo->nextMaxOvrRequirements, std::back_inserter(needed));
  if (!needed.empty()) SetData(Sample(needed));
}

void TrainingSessionListItem::OnDestroy() {
  ListItem::OnDestroy();
  progressAnimation.Stop();
}

int32_t TrainingSessionListItem::Owned() const {
  const auto& required = Required();
  const int32_t nationality = required.type == TrainingSession_Type::Nationality ? required.nationality : 0;
  const auto owned = model::TrainingModel::Instance().GetTrainingSessionByType(required.type, nationality);
  return owned ? owned->amount : 0;
}

void TrainingSessionListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  progressAnimation.Stop();
  trainingSessionImage->SetUniformScale(1);
  const auto& required = Required();
  titleLabel->SetText(QvLocalization::Get("TrainingSession_Name", SessionName(required.type, required.nationality)));
  trainingSessionImage->SetSource(model::VisualSettings::GetTrainingSessionBackground(required.type));
  const bool isNational = required.type == TrainingSession_Type::Nationality;
  flagImage->SetVisible(isNational);
  if (isNational) flagImage->SetSource(model::VisualSettings::GetFlag(required.nationality));
  amountLabel->SetText("/" + std::to_string(required.amount));
  ShowAmount(Owned());
}

void TrainingSessionListItem::ShowAmount(int32_t owned) {
  shownAmount = owned;
  const bool isEnough = owned >= Required().amount;
  currentAmountLabel->SetText(std::to_string(owned));
  currentAmountLabel->SetColor(isEnough ? ui::UiColor::White : TooFewColor);
  checkImage->SetVisible(isEnough);
}

void TrainingSessionListItem::CheckProgress() {
  if (shownAmount >= Owned()) return;
  progressAnimation.Stop();
  progressAnimation = core::HostraProxy::StartFrameRoutine(CountUp());
}

base::Routine TrainingSessionListItem::CountUp() {
  co_await platform::Seconds(0.5f);
  while (shownAmount < Owned()) {
    co_await core::AnimationFrameRoutine(
        [this](float t) { trainingSessionImage->SetUniformScale(1 + 0.5f * Swell(t)); }, 0.5f, nullptr, true);
    ShowAmount(shownAmount + 1);
  }
}

}  // namespace screens
