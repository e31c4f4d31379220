#include "screens/profile/UserProfilePopup.h"

#include "core/QvTime.h"
#include "model/squad/SquadModel.h"
#include "model/texts/Capitals.h"
#include "model/user/UserModel.h"
#include "model/wallet/Currencies.h"
#include "world/sample/World.h"

namespace screens {
namespace {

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
  playerNameLabel->SetText(info.user ? model::InCapitals(model::UserModel::ShownName(info.user->name)) : "");
  if (info.clubInfo) {
    teamLabel->SetText(model::InCapitals(info.clubInfo->Name));
    teamEmblem->Initialize(*info.clubInfo);
  }
  pitchLineup->ItemInstantiator =
      LineupListItem::PlainCards(model::TeamKits::Of(info.clubInfo ? info.clubInfo->EmblemId : 0));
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
  pitchLineup->SetData(std::make_shared<LineupListItem::ItemData>(players, squad.Formation()));
}

}  // namespace screens
