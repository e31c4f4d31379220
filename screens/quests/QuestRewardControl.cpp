#include "screens/quests/QuestRewardControl.h"

#include "base/Text.h"
#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/quests/QuestsModel.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "model/texts/Emojis.h"
#include "model/texts/NumbersUtil.h"
#include "model/training/TrainingWrappers.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "screens/kit/TooltipControl.h"
#include "screens/preview/Sample.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

using Communication::CurrencyType;
using content::QvLocalization;
using model::CurrencyWrapper;
using model::Emojis;
using model::RewardContentWrapper;
using model::VisualSettings;
using Type = RewardContentWrapper::Type;
using SessionType = Communication::TrainingSession_Type;

constexpr ui::UiColor RegularFontColor = ui::UiColor::White;
constexpr ui::UiColor ClaimableFontColor = ui::UiColor::FromRgb(0x0E1E2F);

// The first that there is.
CurrencyWrapper CurrencyOf(const std::shared_ptr<Communication::Wallet>& wallet) {
  if (!wallet) return {};
  if (wallet->hardCurrency > 0) return {CurrencyType::Hard, wallet->hardCurrency};
  if (wallet->softCurrency > 0) return {CurrencyType::Soft, wallet->softCurrency};
  return {CurrencyType::StaminaBooster, wallet->staminaBoosterCurrency};
}

std::string Short(int32_t amount) { return model::CurrencyTypeExtensions::ToShortFormattedCurrency(amount); }

std::string WrapInColor(const std::string& text) { return "<color=#B76024>" + text + "</color>"; }

std::string Explain(const model::RandomPlayerRewardWrapper& player) {
  const std::string key = "TooltipControl_PlayerReward_", rarity(base::ToText(player.rarity));
  const std::string flag = Emojis::GetFlag(player.nationalityId),
                    ovr = WrapInColor(std::to_string(player.fromOvr) + "+"),
                    position = WrapInColor(model::PositionOnPitchUtil::GetShortName(player.position));
  const bool hasOvr = player.fromOvr > 0, hasNation = player.nationalityId > 0, hasPosition = player.isPositionSet;
  if (hasOvr && hasNation && hasPosition) return QvLocalization::Get(key + "NOP_" + rarity, flag, ovr, position);
  if (hasOvr && hasPosition) return QvLocalization::Get(key + "OP_" + rarity, ovr, position);
  if (hasOvr && hasNation) return QvLocalization::Get(key + "NO_" + rarity, flag, ovr);
  if (hasNation && hasPosition) return QvLocalization::Get(key + "NP", flag, position);
  if (hasOvr) return QvLocalization::Get(key + "O_" + rarity, ovr);
  if (hasPosition) return QvLocalization::Get(key + "P", position);
  if (hasNation) return QvLocalization::Get(key + "N", flag);
  return QvLocalization::Get(key + rarity);
}

std::string ExplainSessions(SessionType type, int32_t nationality, int32_t amount) {
  const char* key = type == SessionType::Basic ? "TrainingSession_Basic" : "TrainingSession_WorldClass";
  const std::string name = QvLocalization::Get(
      type == SessionType::Nationality && nationality > 0 ? "country_" + std::to_string(nationality) : key);
  return QvLocalization::Get("TooltipControl_TrainingSessions", amount, content::ToUpper(name));
}

// Empty for what speaks for itself.
std::string Explain(const RewardContentWrapper& reward) {
  if (reward.randomPlayerReward) return Explain(*reward.randomPlayerReward);
  if (const auto& player = reward.riggedPlayerReward)
    return QvLocalization::Get("TooltipControl_RiggedPlayerReward",
                               WrapInColor(player->firstName + " " + player->lastName),
                               WrapInColor(std::to_string(player->ovr)));
  if (const auto& xp = reward.randomTrainingXpReward)
    return QvLocalization::Get("TooltipControl_TrainingXpReward_Random", Short(xp->amount));
  if (const auto& card = reward.trainingXp)
    return QvLocalization::Get("TooltipControl_TrainingXpReward_" + std::string(base::ToText(card->type)),
                               Short(card->amountInt));
  if (const auto& sessions = reward.trainingSession)
    return ExplainSessions(sessions->type, sessions->nationality, sessions->amount);
  if (const auto& sessions = reward.randomTrainingSessionReward)
    return ExplainSessions(sessions->type, 0, sessions->amount);
  const CurrencyWrapper money = CurrencyOf(reward.wallet);
  return money.amount > 0 ? QvLocalization::Get("TooltipControl_CurrencyReward",
                                                Emojis::WithAmount(money.currencyType, money.amount))
                          : "";
}

}  // namespace

void QuestRewardControl::Describe(base::Description<QuestRewardControl>& type) {
  using Self = QuestRewardControl;
  type.Name("QuestRewardControl").Base<Control>();
  ui::SkinParts<&Self::rewardGroup, &Self::amountGroup, &Self::pointsGroup, &Self::packImage, &Self::amountImage,
                &Self::pointsImage, &Self::amountLabel, &Self::poinsLabel, &Self::randomPlayerCardControl,
                &Self::riggedPlayerCard>(type);
}

void QuestRewardControl::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(rewardGroup->Click(), {this, &QuestRewardControl::OnRewardClicked});
}

void QuestRewardControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  const auto& quests = model::QuestsModel::Instance().QuestData();
  if (!quests || questReward) return;
  if (const auto entry = Sample(quests->dailyQuests->entries)) SetData(entry->questReward, false);
}

const RewardContentWrapper* QuestRewardControl::FirstReward() const {
  return questReward && !questReward->rewards.empty() ? questReward->rewards.front().get() : nullptr;
}

void QuestRewardControl::SetData(std::shared_ptr<const model::QuestRewardWrapper> reward, bool isClaimable) {
  questReward = std::move(reward);
  SetTextColor(isClaimable ? ClaimableFontColor : RegularFontColor);
  pointsGroup->SetVisibleAndIncludeInLayout(questReward->progressPoints > 0);
  poinsLabel->SetText(std::to_string(questReward->progressPoints));
  pointsImage->SetSource(questReward->isDaily ? "UI/Common/Currencies/Icon_TaskPoints.png"
                                              : "UI/Common/Currencies/Icon_TaskPoints_Season.png");
  const RewardContentWrapper* first = FirstReward();
  rewardGroup->SetVisibleAndIncludeInLayout(first != nullptr);
  if (first) ShowReward(*first);
}

void QuestRewardControl::ShowReward(const RewardContentWrapper& reward) {
  const VisualSettings& visuals = VisualSettings::I();
  packImage->SetVisible(reward.packInfo != nullptr);
  randomPlayerCardControl->SetVisible(reward.randomPlayerReward != nullptr);
  riggedPlayerCard->SetVisible(reward.riggedPlayerReward != nullptr);
  amountGroup->SetVisible(false);
  if (reward.packInfo) packImage->SetSource(visuals.GetPackSpriteData(reward.packInfo->packType).normalSource);
  if (reward.randomPlayerReward) randomPlayerCardControl->SetData(*reward.randomPlayerReward);
  if (reward.riggedPlayerReward) riggedPlayerCard->SetData(*reward.riggedPlayerReward);
  if (const auto& card = reward.trainingXp) ShowAmount(visuals.GetTrainingXpSprite(card->type), Short(card->amountInt));
  if (const auto& xp = reward.randomTrainingXpReward)
    ShowAmount("UI/Common/Currencies/training_xp.png", Short(xp->amount));
  if (const auto& sessions = reward.trainingSession)
    ShowAmount(VisualSettings::GetTrainingSessionBackground(sessions->type), std::to_string(sessions->amount));
  if (const auto& sessions = reward.randomTrainingSessionReward)
    ShowAmount(VisualSettings::GetTrainingSessionBackground(sessions->type), std::to_string(sessions->amount));
  if (const CurrencyWrapper money = CurrencyOf(reward.wallet); money.amount > 0)
    ShowAmount(visuals.GetCurrencySpriteData(money.currencyType).spriteSource,
               model::NumbersUtil::ConvertNumberToKMBString(money.amount));
}

void QuestRewardControl::ShowAmount(const std::string& picture, const std::string& amount) {
  amountGroup->SetVisible(true);
  amountImage->SetSource(picture);
  amountLabel->SetText(amount);
}

void QuestRewardControl::ChangeStateToClaimed() { SetTextColor(RegularFontColor); }

void QuestRewardControl::SetTextColor(ui::UiColor color) {
  amountLabel->SetColor(color);
  poinsLabel->SetColor(color);
}

// The row below isn't tapped with it.
void QuestRewardControl::OnRewardClicked(ui::EventArgument& click) {
  const RewardContentWrapper* reward = FirstReward();
  const std::string text = reward ? Explain(*reward) : "";
  if (text.empty()) return;
  click.Consume();
  TooltipControl::ShowTooltip(*rewardGroup, text, TooltipPositionType::Top, 0, -Size().height / 2,
                              TooltipControl::ShortDuration(), "QuestsPopup");
}

}  // namespace screens
