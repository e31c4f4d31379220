#include "screens/packs/PackPanels.h"

#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "model/packs/PackOpeningData.h"
#include "model/popups/PopupFor.h"
#include "model/texts/TimeUtilsKx.h"
#include "model/wallet/WalletModel.h"
#include "platform/device/Guid.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/kit/TooltipControl.h"

namespace screens {
namespace {

using content::QvLocalization;
using core::QvLog;
using model::PackModel;

void Wobble(ui::Image& pack, bool isOn) {
  auto& animation = *pack.GetComponent<ui::TimelineAddon>();
  isOn ? animation.Start() : animation.Stop();
}

}  // namespace

void PackPanel::Describe(base::Description<PackPanel>& type) {
  using Self = PackPanel;
  type.Name("PackPanel").Base<DataControl>();
  ui::SkinParts<&Self::frontPackImage, &Self::backPackImage, &Self::goalsGroup, &Self::timerGroup, &Self::claimGroup,
                &Self::goalProgressImage, &Self::goalsLabel, &Self::timerLabel, &Self::background,
                &Self::backgroundGroup, &Self::completeGlowImage>(type);
}

void PackPanel::OnConstructed() {
  DataControl::OnConstructed();
  SafeSubscribe(Click(), {this, &PackPanel::OnButtonClick});
}

void PackPanel::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (const auto& packs = PackModel::Instance().Data(); packs && !Data()) SetData(SlotsOf(*packs));
}

const model::PackDataWrapper* PackPanel::Pack() const {
  const auto* slots = ui::FindData<Slots>(Data());
  return slots && !slots->empty() ? slots->front().get() : nullptr;
}

void PackPanel::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto* pack = Pack();
  SetVisible(pack != nullptr);
  if (!pack && Data())
    QvLog::Error(
        std::string("No PackDataWrapper in Data for ") + (HasGoals() ? "GoalsPacks" : "FreePacks") + "Control!", "UI");
  if (!pack) return;
  const bool isReady = pack->IsReady();
  const bool waitsForGoals = !isReady && HasGoals() && pack->IsCountdownDone();
  claimGroup->SetVisible(isReady);
  goalsGroup->SetVisible(waitsForGoals);
  timerGroup->SetVisible(!isReady && !waitsForGoals);
  completeGlowImage->SetVisible(isReady);
  background->SetSource(isReady ? "UI/Common/Backgrounds/Graphic_RectangleGradient_Yellow.png"
                                : "UI/Common/Backgrounds/Graphic_RectangleGradient.png");
  ShowPictures(isReady);
  if (waitsForGoals) ShowGoals(*pack);
  shownSeconds = -1;
  ShowTimeLeft();
}

void PackPanel::ShowGoals(const model::PackDataWrapper& pack) {
  const int64_t goals = model::WalletModel::Instance().GoalsCurrency().Amount();
  const int32_t needed = pack.packInfo.additionalCondition;
  goalsLabel->SetText(std::to_string(goals) + "/" + std::to_string(needed));
  goalProgressImage->SetProgress(needed > 0 ? float(goals) / float(needed) : 0);
}

void PackPanel::Update(float /*deltaSeconds*/) { ShowTimeLeft(); }

// Nothing is left of a countdown that is over, also while the server has yet to say that the pack is ready.
void PackPanel::ShowTimeLeft() {
  const auto* pack = Pack();
  if (!pack || !timerGroup->Visible()) return;
  const auto left = std::max(pack->TimeLeft(), base::TimeSpan());
  const auto seconds = int64_t(left.TotalSeconds());
  if (std::exchange(shownSeconds, seconds) == seconds) return;
  timerLabel->SetText(model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(left));
}

void PackPanel::OnButtonClick() {
  const auto* pack = Pack();
  if (!pack) return;
  if (!pack->IsReady()) {
    TooltipControl::ShowTooltip(*this, Explanation(), TooltipPositionType::Bottom, 0, Size().height / 2,
                                TooltipControl::ShortDuration(), "QuestsPopup");
    return;
  }

  const PackModel::Opened show = [](const std::shared_ptr<Communication::PackContentInfo>& content) {
    if (!content) return;
    PackModel::TrackPackAction(*content, PackModel::PackActionType::OPEN, platform::NewGuid());
    model::OpenPopupFor(
        model::PackOpening{std::make_shared<model::PackOpeningData>(model::PackContentInfoWrapper(*content))});
  };
  Open(pack->packId, SpinnerControl::Until(show));
}

void PackPanel::StartGlowAnimation() {
  const auto* pack = Pack();
  auto& glow = *backgroundGroup->GetComponent<ui::TimelineAddon>();
  if (pack && pack->IsReady() && glow.State() != ui::Animation::AnimationState::Running) glow.Start();
}

void PackPanel::StopGlowAnimation() {
  backgroundGroup->GetComponent<ui::TimelineAddon>()->Stop();
  const auto outside = std::make_shared<ui::AlignmentItemSettings>();
  outside->SetLeft(ui::ScaledPixels(-240));
  completeGlowImage->SetItemSettings(outside);
}

void GoalsPackControl::Open(const std::string& packId, PackModel::Opened callback) {
  PackModel::Instance().OpenGoalPack(packId, std::move(callback));
}

std::string GoalsPackControl::Explanation() const { return QvLocalization::Get("TooltipControl_GoalsPack"); }

void GoalsPackControl::ShowPictures(bool isReady) {
  backPackImage->SetVisible(false);
  frontPackImage->SetSource(isReady ? "UI/Global/Packs/Packs_Goals.png" : "UI/Global/Packs/Packs_Goals_Disabled.png");
  Wobble(*frontPackImage, isReady);
}

void FreePacksControl::Open(const std::string& packId, PackModel::Opened callback) {
  PackModel::Instance().OpenFreePack(packId, std::move(callback));
}

std::string FreePacksControl::Explanation() const { return QvLocalization::Get("TooltipControl_FreePackInfo"); }

void FreePacksControl::ShowPictures(bool isReady) { ShowFreePacks(*frontPackImage, *backPackImage, isReady); }

void ShowFreePacks(ui::Image& front, ui::Image& back, bool isNextReady) {
  const int32_t readyPacks = PackModel::Instance().GetNumberOfFreePacksReady();
  const auto show = [isNextReady](ui::Image& pack, bool isReady) {
    pack.SetSource(isReady ? "UI/Global/Packs/Packs_Free.png" : "UI/Global/Packs/Packs_Free_Disabled.png");
    Wobble(pack, isReady && isNextReady);
  };
  show(front, readyPacks >= 1);
  show(back, readyPacks >= 2);
}

}  // namespace screens
