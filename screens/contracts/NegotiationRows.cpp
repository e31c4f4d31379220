#include "screens/contracts/NegotiationRows.h"

#include "communication/session/Message.h"
#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/kit/Countdown.h"
#include "screens/kit/PriceText.h"
#include "screens/kit/Tween.h"

namespace screens {
namespace {

using content::QvLocalization;
using Message = model::ContractNegotiationOfferMessageWrapper;

model::EmojiType EmojiOf(Communication::PlayerNegotiationMood mood) {
  using enum Communication::PlayerNegotiationMood;
  switch (mood) {
    case Happy: return model::EmojiType::Laugh;
    case Neutral: return model::EmojiType::Smile;
    case Unhappy: return model::EmojiType::Tongue;
    case Angry: return model::EmojiType::Angry;
    default: return model::EmojiType::Excited;
  }
}

void ShowOffer(ui::Label& label, const Message& message, bool isShown) {
  const auto& offer = message.contractNegotiationOffer;
  label.SetVisibleAndIncludeInLayout(offer && isShown);
  if (!offer) return;
  label.SetText(QvLocalization::Get("NegotiationPopup_OfferLabel",
                                    PriceText(Communication::CurrencyType::Soft, offer->money),
                                    offer->contractMatches));
}

}  // namespace

void NegotiationRow::FadeIn(float delay) {
  const auto fade = std::make_shared<ui::Animation>();
  fade->duration = 0.6f;
  fade->delay = delay;
  fade->onProgress = [this](float progress) { SetAlpha(SmoothStep(progress)); };
  AutoDispose(fade);
  fade->Start();
}

void NegotiationRow::FoldUp() {
  SetClickable(false);
  AutoDispose(Tween(1, 0, 0.4f, [this, height = Size().height](float progress) {
    SetAlpha(SmoothStep(progress));
    SetHeight(height * SmoothStep(progress));
    if (progress == 0) Destroy();
  }));
}

void NegotiationMessageListItem::Describe(base::Description<NegotiationMessageListItem>& type) {
  using Self = NegotiationMessageListItem;
  type.Name("NegotiationMessageListItem").Base<Control>();
  ui::SkinParts<&Self::userGroup, &Self::playerGroup, &Self::teamNameLabel, &Self::userStatusLabel,
                &Self::userOfferLabel, &Self::playerNameLabel, &Self::playerStatusLabel, &Self::playerOfferLabel,
                &Self::playerMoodImage>(type);
}

void NegotiationMessageListItem::OnConstructed(const Message& message, const std::string& playerName) {
  using enum Message::MessageType;
  Control::OnConstructed();
  const bool isUser = message.IsUserMessage();
  userGroup->SetVisibleAndIncludeInLayout(isUser);
  playerGroup->SetVisibleAndIncludeInLayout(!isUser);
  const std::string text = QvLocalization::Get(message.localizationKey);
  if (isUser) {
    const auto& user = model::UserModel::Instance().Data();
    teamNameLabel->SetText(user ? content::ToUpper(model::UserModel::ShownName(user->userName)) : "");
    userStatusLabel->SetText(text);
    return ShowOffer(*userOfferLabel, message, true);
  }
  playerNameLabel->SetText(playerName);
  playerMoodImage->SetSource(model::VisualSettings::I().GetEmojiSource(EmojiOf(message.playerNegotiationMood)));
  playerStatusLabel->SetText(text);
  ShowOffer(*playerOfferLabel, message, message.type != PlayerAccept && message.type != Declined);
}

void NegotiationFillerListItem::Describe(base::Description<NegotiationFillerListItem>& type) {
  using Self = NegotiationFillerListItem;
  type.Name("NegotiationFillerListItem").Base<Control>();
  type.Field<&Self::PlayerSignedBackColor>("PlayerSignedBackColor");
  type.Field<&Self::PlayerDeclinedBackColor>("PlayerDeclinedBackColor");
  type.Field<&Self::PlayerSignedFontColor>("PlayerSignedFontColor");
  type.Field<&Self::PlayerDeclinedFontColor>("PlayerDeclinedFontColor");
  ui::SkinParts<&Self::acceptDeclineGroup, &Self::consideringGroup, &Self::background, &Self::statusLabel,
                &Self::additionalInfoLabel, &Self::timerMatchesLabel, &Self::consideringLabel>(type);
}

void NegotiationFillerListItem::ShowConsidering(const std::string& playerName) {
  acceptDeclineGroup->SetVisibleAndIncludeInLayout(false);
  consideringGroup->SetVisibleAndIncludeInLayout(true);
  consideringLabel->SetText(QvLocalization::Get("NegotiationPopup_ConsideringLabel", playerName));
}

void NegotiationFillerListItem::ShowResult(const char* key, ui::UiColor backColor, ui::UiColor fontColor) {
  statusLabel->SetText(QvLocalization::Get(key));
  statusLabel->SetColor(fontColor);
  background->SetColor(backColor);
}

void NegotiationFillerListItem::ShowSigned(const std::string& playerName, const std::string& matches) {
  ShowResult("NegotiationPopup_SignedLabel", PlayerSignedBackColor, PlayerSignedFontColor);
  additionalInfoLabel->SetText(QvLocalization::Get("NegotiationPopup_AdditionalSignedLabel", playerName));
  timerMatchesLabel->SetText(QvLocalization::Get("NegotiationPopup_Matches", matches));
}

void NegotiationFillerListItem::ShowDeclined(base::DateTime end, base::Callback<void()> onOver) {
  ShowResult("NegotiationPopup_DeclinedLabel", PlayerDeclinedBackColor, PlayerDeclinedFontColor);
  additionalInfoLabel->SetText(QvLocalization::Get("NegotiationPopup_AdditionalDeclinedLabel"));
  cooldownEnd = end;
  onCooldownOver = std::move(onOver);
  timerMatchesLabel->SetText(TimeLeft(cooldownEnd));
  timer = StartRepeatingTimer(1, {this, &NegotiationFillerListItem::OnTick});
}

void NegotiationFillerListItem::OnTick() {
  timerMatchesLabel->SetText(TimeLeft(cooldownEnd));
  if (cooldownEnd > core::QvTime::UtcNow()) return;
  timer->Dispose();
  onCooldownOver();
}

void NegotiationFillerListItem::FoldUp() {
  if (timer) timer->Dispose();
  NegotiationRow::FoldUp();
}

void NegotiationButtonsListItem::Describe(base::Description<NegotiationButtonsListItem>& type) {
  using Self = NegotiationButtonsListItem;
  type.Name("NegotiationButtonsListItem").Base<Control>();
  ui::SkinParts<&Self::counterButton, &Self::acceptButton>(type);
}

void NegotiationSkipTimerListItem::Describe(base::Description<NegotiationSkipTimerListItem>& type) {
  using Self = NegotiationSkipTimerListItem;
  type.Name("NegotiationSkipTimerListItem").Base<Control>();
  ui::SkinParts<&Self::skipButton>(type);
}

}  // namespace screens
