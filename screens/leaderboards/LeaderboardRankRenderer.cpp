#include "screens/leaderboards/LeaderboardRankRenderer.h"

#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/texts/Capitals.h"
#include "model/user/UserIds.h"
#include "model/user/UserModel.h"
#include "model/visuals/ClubEmblems.h"
#include "model/wallet/Currencies.h"
#include "screens/preview/Sample.h"
#include "screens/teams/ShownRating.h"
#include "screens/teams/UserProfile.h"
#include "ui/motion/Animation.h"
#include "world/sample/World.h"

namespace screens {

using Communication::LeaderboardUserInfo;
using Communication::LegendsLeaderboardEntry;

void LeaderboardRankRenderer::Describe(base::Description<LeaderboardRankRenderer>& type) {
  using Self = LeaderboardRankRenderer;
  type.Name("LeaderboardRankRenderer").Base<ListItem>();
  type.Field<&Self::DefaultBackgroundColor>("DefaultBackgroundColor");
  type.Field<&Self::IsMeBackgroundColor>("IsMeBackgroundColor");
  ui::SkinParts<&Self::background, &Self::positionLabel, &Self::teamIcon, &Self::teamNameLabel, &Self::usernameLabel,
                &Self::fansGroup, &Self::lblFans, &Self::statGroup, &Self::value1Label, &Self::value2Label,
                &Self::value3Label, &Self::bigValue>(type);
}

void LeaderboardRankRenderer::OnConstructed() {
  ListItem::OnConstructed();
  SafeSubscribe(Click(), {this, &LeaderboardRankRenderer::OnClick});
}

void LeaderboardRankRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(Communication::SampleLeaderboards()->global));
}

void LeaderboardRankRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* fans = ui::FindData<LeaderboardUserInfo>(Data());
  const auto* titles = ui::FindData<LegendsLeaderboardEntry>(Data());
  fansGroup->SetVisible(fans != nullptr);
  statGroup->SetVisible(titles != nullptr);
  if (fans) {
    Show({fans->position + 1, fans->user, fans->clubInfo, fans->ovr});
    lblFans->SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(fans->score));
  }
  if (titles) {
    Show({titles->position, titles->userInfo, titles->clubInfo, titles->ovr});
    value1Label->SetText(std::to_string(titles->championsLeagues));
    value2Label->SetText(std::to_string(titles->leagues));
    value3Label->SetText(std::to_string(titles->cups));
    bigValue->SetText(std::to_string(titles->tripleCrowns));
  }
}

void LeaderboardRankRenderer::Show(const Club& club) {
  const bool isMe = club.user && club.user->userId == model::MyUserId();
  const int32_t quality = club.user ? ShownRating(club.user->userId, club.ovr) : club.ovr;
  positionLabel->SetText(std::to_string(club.position));
  teamNameLabel->SetText(club.club ? model::InCapitals(club.club->Name) : "CLUB");
  usernameLabel->SetText((club.user ? model::InCapitals(model::UserModel::ShownName(club.user->name)) : "") + " / " +
                         content::QvLocalization::Get("quality_value", quality));
  teamIcon->SetSource(model::PictureOfEmblem(club.club ? club.club->EmblemId : 0));
  background->SetColor(isMe ? IsMeBackgroundColor : DefaultBackgroundColor);
}

void LeaderboardRankRenderer::DoShowAnimation(float delay, bool isRising) {
  const auto fade = std::make_shared<ui::Animation>();
  fade->delay = delay;
  fade->duration = 0.4f;
  fade->easing = ui::EasingFunctions::Quadratic.Out();
  fade->resetProgressImmediately = true;
  fade->onProgress = [this, isRising](float progress) {
    SetAlpha(progress);
    if (isRising && progress > 0) ShiftDown(0.9f * Size().height * (1 - progress));
  };
  AutoDispose(fade);
  fade->Start();
}

// The list may give it another place meanwhile, and new data another animation.
void LeaderboardRankRenderer::ShiftDown(float distance) {
  if (shiftedY != Y()) restingY = Y();
  SetY(restingY + distance);
  shiftedY = Y();  // which may differ in the last digit
}

void LeaderboardRankRenderer::OnClick() {
  if (const auto* fans = ui::FindData<LeaderboardUserInfo>(Data()); fans && fans->user)
    OpenUserProfile(fans->user->userId, {.rank = fans->position + 1, .fans = fans->score});
  if (const auto* titles = ui::FindData<LegendsLeaderboardEntry>(Data()); titles && titles->userInfo)
    OpenUserProfile(titles->userInfo->userId, {.rank = titles->position});
}

}  // namespace screens
