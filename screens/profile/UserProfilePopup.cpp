#include "screens/profile/UserProfilePopup.h"

#include "base/Text.h"
#include "core/QvTime.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "model/wallet/Currencies.h"
#include "screens/cards/PlayerCardControl.h"
#include "wire/sample/World.h"

namespace screens {
namespace {

constexpr float CardScale = 0.8f, GapBetweenCards = 20;

// Without modifiers, as the cards show them.
int32_t BaseRating(const model::PlayerList& players) {
  int32_t sum = 0, count = 0;
  for (const auto& player : players) {
    if (!player) continue;
    sum += player->OvrWithoutModifiers();
    ++count;
  }
  return count == 0 ? 0 : sum / count;
}

template <class Value>
void ShowStat(UserProfileStatControl& stat, const Value& value, const std::string& text) {
  stat.SetVisibleAndIncludeInLayout(bool(value));
  stat.StatValueLabel().SetText(text);
}

}  // namespace

void UserProfilePopup::Describe(base::Description<UserProfilePopup>& type) {
  using Self = UserProfilePopup;
  type.Name("UserProfilePopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::teamEmblem, &Self::teamLabel, &Self::playerNameLabel, &Self::ovrLabel, &Self::pitchLineup,
                &Self::rankStat, &Self::fansStat, &Self::leaguePointsStat, &Self::knockoutLastRound>(type);
}

void UserProfilePopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  const int64_t now = core::QvTime::UtcNow().ToUnixMilliseconds();
  const auto best = Communication::SampleLeaderboards()->global.front();
  SetUserProfileData({Communication::SampleUser(best->user->userId, now), best->position + 1, best->score});
}

void UserProfilePopup::SetUserProfileData(const UserProfileData& profile) {
  const Communication::UserSquadInfo& info = *profile.userSquadInfo;
  playerNameLabel->SetText(info.user ? base::ToUpper(info.user->name) : "");
  if (info.clubInfo) {
    teamLabel->SetText(base::ToUpper(info.clubInfo->Name));
    teamEmblem->Initialize(*info.clubInfo);
  }
  if (info.squadInfo && info.squadInfo->currentLineup)
    ShowLineup(model::SquadDataWrapper(*info.squadInfo, model::SquadModel::Instance().TrainingSettings(), false));

  const auto amount = [](int64_t value) { return model::CurrencyTypeExtensions::ToFormattedCurrency(value); };
  ShowStat(*rankStat, profile.rank, std::to_string(profile.rank.value_or(0)));
  ShowStat(*fansStat, profile.fans, amount(profile.fans.value_or(0)));
  ShowStat(*leaguePointsStat, profile.leaguePoints, amount(profile.leaguePoints.value_or(0)));
  ShowStat(*knockoutLastRound, !profile.lastRound.empty(), profile.lastRound);
}

void UserProfilePopup::ShowLineup(const model::SquadDataWrapper& squad) {
  const auto players = squad.PlayersOnPitch();
  ovrLabel->SetText(std::to_string(BaseRating(players)));
  pitchLineup->DestroyAllChildren();
  size_t next = 0;
  for (const int32_t size : model::SquadFormationUtil::GetInfo(squad.Formation()).numberOfPlayersInLine) {
    const auto line = pitchLineup->AddChild<ui::HorizontalGroup>();
    line->SetSiblingsIndex(0);  // the attack is on top
    line->SetAlignment(ui::Alignment::MiddleCenter);
    line->SetGap(ui::ScaledPixels(GapBetweenCards));
    for (const size_t end = next + size_t(size); next < end && next < players.size(); ++next) {
      if (!players[next]) continue;
      const auto card = ui::Create<PlayerCardControl>();
      card->HidePlayerStamina = card->HideOverlay = card->HideCanBeTrained = card->HideOutline = true;
      card->ShowBaseOVR = true;
      card->SetUniformScale(CardScale);
      card->SetClickable(false);
      line->InsertChild(card, 0);  // slots run from right to left
      card->SetData(players[next]);
    }
  }
}

}  // namespace screens
