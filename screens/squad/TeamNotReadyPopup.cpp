/*
 * Holds back a match whose lineup isn't ready, and lists what is wrong with it. While the popup is
 * open, each update of the squad model rebuilds the lineup and the list of problems, or closes the
 * popup once the squad is ready. The manage button hands the matter to the squad's tab together
 * with a callback, and that callback starts the waiting match or drops it. The squad model's mode
 * for this match and the tracking id outlive the popup only on that way; otherwise OnDestroy ends
 * both.
 */
#include "screens/squad/TeamNotReadyPopup.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "core/HostraProxy.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/squad/SquadModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/device/Guid.h"
#include "screens/home/MainScreen.h"
#include "screens/players/BoostPlayerStaminaPopup.h"
#include "screens/popups/GameModePopup.h"
#include "screens/squad/SquadSubScreen.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using content::QvLocalization;
using match::MatchModel;
using model::PlayerDataWrapper;
using model::SquadModel;
using services::AnalyticsEvent;
using services::QvAnalytics;

constexpr int32_t ShownEvent = 7021, FixedEvent = 7022, IssueEvent = 7023;
constexpr int32_t LineupSize = 11;
constexpr const char* TrackingIdKey = "squad_not_ready_shown_id";

// A competition's popup, from which the match would have begun, makes room for the squad's tab.
void LetModePopupStepAside(bool isAside) {
  // The first GameModePopup found is the one that moves, and without one nothing happens.
  // MainScreen has to exist here, as its instance isn't checked.
  for (const auto& popup : MainScreen::Instance()->App()->Popups().Children())
    if (auto* page = dynamic_cast<GameModePopup*>(popup.get())) return page->StepAside(isAside);
}

// While he is asked something, or the match begins.
bool MayStillPlay() {
  // Without a running application the answer is no, which ends the wait in EndLineupIfGivenUp. An
  // open GameModePopup doesn't count, since it may stay open behind the others.
  const ui::Application* app = ui::Application::CurrentApp();
  return app && std::ranges::any_of(app->Popups().Children(),
                                    [](const auto& popup) { return !dynamic_cast<GameModePopup*>(popup.get()); });
}

// The lineup was made for this match only.
base::Routine EndLineupIfGivenUp() {
  // A frame passes before the first look, so what startMatch opens within that frame is counted as
  // well. After that the popups are looked at once a frame.
  do co_await base::NextFrame();
  while (MayStillPlay());
  // The main screen may have gone during the wait, so it is fetched anew and may be null.
  const auto* main = MainScreen::Instance();
  const auto* squadTab = main ? dynamic_cast<SquadSubScreen*>(main->SubScreen()) : nullptr;
  if (squadTab && squadTab->IsSquadNotReadyMode()) co_return;  // he repairs it once more
  // A match in progress keeps its lineup; without one, the mode ends here.
  if (!MatchModel::Instance().IsMatchInProgress()) SquadModel::Instance().ClearSquadNotReadyMode();
}

// Called by the squad's tab with true when the user wants to play. The home tab and the mode popup
// come back in either case. With false the tracking id is emptied, and neither a match nor an
// event follows.
void OnBackFromSquad(bool isTeamReady, const TeamNotReady& match, const std::string& trackingId) {
  MainScreen& main = *MainScreen::Instance();
  main.OpenSubScreen("HomeSubScreen", {});
  LetModePopupStepAside(false);
  // The id is set before startMatch runs, so that it is already in place while the match begins.
  MatchModel::SetSquadNotReadyTrackingId(isTeamReady ? trackingId : "");
  if (!isTeamReady) return;
  if (match.startMatch) match.startMatch();
  // Begun after startMatch, because it watches for what that call has opened.
  core::HostraProxy::StartFrameRoutine(EndLineupIfGivenUp());
  QvAnalytics::Track(AnalyticsEvent(FixedEvent).Add(TrackingIdKey, trackingId));
}

// A match in the stadium has neither round nor stage.
std::string TextOrNull(const std::string& text) { return text.empty() ? "null" : text; }

// For each who can play, the positions of the other one that he could take.
int32_t CountStandIns(const PlayerDataWrapper& missing) {
  // This counts pairs of player and position, not players. If the missing one has two positions
  // and one ready player can take both while another can take one, the result is 3. The missing
  // player adds nothing himself, as he can't play.
  int32_t count = 0;
  for (const auto& player : SquadModel::Instance().AllPlayers())
    if (player->CanPlay())
      count += int32_t(std::ranges::count_if(missing.canPlayPositionsOnPitch,
                                             [&](auto position) { return player->CanPlayInPosition(position); }));
  return count;
}

}  // namespace

void TeamNotReadyPopup::Describe(base::Description<TeamNotReadyPopup>& type) {
  using Self = TeamNotReadyPopup;
  type.Name("TeamNotReadyPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::lineupControl, &Self::playerCountLabel, &Self::infoListControl, &Self::manageButton>(type);
}

void TeamNotReadyPopup::OnConstructed(const TeamNotReady& match) {
  TellmarBlurFullscreenPopup::OnConstructed();
  waitingMatch = match;
}

void TeamNotReadyPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  // Made before Track sends it and before the manage button can pass it on; both use this one id.
  trackingId = platform::NewGuid();
  auto& squad = SquadModel::Instance();
  // Comes before the first OnSquadUpdated, so that the lineup shown is already the one for this
  // match.
  squad.InitializeSquadNotReady();
  SafeSubscribe(squad.ModelUpdated, {this, &TeamNotReadyPopup::OnSquadUpdated});
  SafeSubscribe(manageButton->Click(), {this, &TeamNotReadyPopup::OnManageButtonClick});
  SafeSubscribe({*lineupControl, ListItemProxy::ListItemClicked}, {this, &TeamNotReadyPopup::OnPlayerClick});
  OnSquadUpdated();
  Track();
}

// Only the squad's tab goes on with the lineup of this match.
void TeamNotReadyPopup::OnDestroy() {
  TellmarBlurFullscreenPopup::OnDestroy();
  // The manage button has passed the mode and the id on to the squad's tab, so clearing them here
  // would take the lineup away from it.
  if (isManaging) return;
  MatchModel::SetSquadNotReadyTrackingId("");
  SquadModel::Instance().ClearSquadNotReadyMode();
}

void TeamNotReadyPopup::OnSquadUpdated() {
  const auto& squad = SquadModel::Instance();
  if (squad.IsSquadReady()) return Close();  // the last one has been rested
  lineupControl->SetData(std::make_shared<LineupListItem::ItemData>(squad.PlayersOnPitch(), squad.Formation()));
  // With 9 ready players 2 are missing, and the number goes into the text. A single missing player
  // has a text of his own, without a number.
  const int32_t missing = LineupSize - squad.NumberOfReadyPlayers();
  playerCountLabel->SetText(missing == 1 ? QvLocalization::Get("TeamNotReadyPopup_PlayerCountLabelSingular")
                                         : QvLocalization::Get("TeamNotReadyPopup_PlayerCountLabel", missing));

  using enum SquadInfoListItem::SquadInfoType;
  // Kinds of problem that nobody has get no row: 2 tired, 0 without a contract and 1 on sale give
  // two rows, in that order.
  const auto problems = std::make_shared<ui::DataList>();
  for (const SquadInfoListItem::SquadInfoListItemData& each :
       {SquadInfoListItem::SquadInfoListItemData{Tired, squad.NumberOfTiredPlayers()},
        {NoContract, squad.NumberOfPlayerWithoutContract()},
        {BeingSold, squad.NumberOfPitchPlayersOnSale()}})
    if (each.count > 0) problems->emplace_back(each);
  infoListControl->SetDataProvider(problems);
}

void TeamNotReadyPopup::OnPlayerClick(ui::EventArgument& argument) {
  // The item's data is kept as it is, because the boost popup takes the shared pointer and not the
  // plain one used for the check. A tap on a player who isn't tired does nothing.
  const auto data = ListItemProxy::ListItemClicked.GetContext(argument).listItem->Data();
  const auto* player = ui::FindData<PlayerDataWrapper>(data);
  if (player && player->IsTired())
    App()->Popups().Open<BoostPlayerStaminaPopup>(data.As<std::shared_ptr<PlayerDataWrapper>>());
}

void TeamNotReadyPopup::OnManageButtonClick() {
  // Has to be set before Close, since OnDestroy reads it to decide whether the mode ends.
  isManaging = true;
  LetModePopupStepAside(true);
  // The match and the id are copied into the callback, because it runs from the squad's tab when
  // this popup may no longer exist. For the same reason it doesn't capture this.
  const auto onBack = [match = waitingMatch, id = trackingId](bool isReady) { OnBackFromSquad(isReady, match, id); };
  Close();
  MainScreen* main = MainScreen::Instance();
  // The cast is to a reference, so it throws if the current tab is of another type when this runs.
  main->OpenSubScreen("SquadSubScreen", [main, onBack] {
    dynamic_cast<SquadSubScreen&>(*main->SubScreen()).ShowWithSquadNotReady(onBack);
  });
}

// Sends one event for the popup, and then one for each player of the squad who can't play, on the
// pitch or not. They share the tracking id, and each issue gets an id of its own besides.
void TeamNotReadyPopup::Track() const {
  QvAnalytics::Track(AnalyticsEvent(ShownEvent)
                         .Add(TrackingIdKey, trackingId)
                         .Add("competition_type", base::ToText(waitingMatch.matchType))
                         .Add("competition_id", int32_t(waitingMatch.matchType))
                         .Add("competition_round", TextOrNull(waitingMatch.competitionRound))
                         .Add("competition_stage", TextOrNull(waitingMatch.stage)));
  auto& wallet = model::WalletModel::Instance();
  for (const auto& player : SquadModel::Instance().AllPlayers()) {
    if (player->CanPlay()) continue;
    AnalyticsEvent event(IssueEvent);
    event.Add(TrackingIdKey, trackingId).Add("player_issue_id", platform::NewGuid());
    model::TellmarAnalyticUtil::Add(event, "player", player.get());
    // A missing contract goes before tiredness: a player with both is reported as
    // contract_expired.
    event.Add("issue_type", player->NoContract() ? "contract_expired" : "player_tired")
        .Add("user_condition_booster_stash_amount", wallet.StaminaBoosterCurrency().Amount())
        .Add("user_tokens_stash_amount", wallet.HardCurrency().Amount())
        .Add("available_subs_for_this_role_count", CountStandIns(*player));
    QvAnalytics::Track(event);
  }
}

void Describe(base::Description<SquadInfoListItem::SquadInfoListItemData>& type) { type.Name("SquadInfoListItemData"); }

void SquadInfoListItem::Describe(base::Description<SquadInfoListItem>& type) {
  using Self = SquadInfoListItem;
  type.Name("SquadInfoListItem").Base<ListItem>();
  ui::SkinParts<&Self::statusImage, &Self::countLabel, &Self::statusLabel>(type);
}

void SquadInfoListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  // Sample data for isolation mode, used when nothing has been set yet.
  if (!Data()) SetData(SquadInfoListItemData{SquadInfoType::Tired, 3});
}

void SquadInfoListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  struct Look {
    const char *icon, *key;
  };
  // Indexed by the value of SquadInfoType, so the order here must follow that enum: BeingSold is 3
  // and finds the fourth entry, the timer icon. A kind added to the enum needs an entry here too,
  // or at() throws.
  static constexpr std::array Looks = {
      Look{"UI/SquadScreen/Player/icons/icontired.png", "PlayerCard_TiredStatus"},
      Look{"UI/SquadScreen/Player/icons/Icon_Contract.png", "PlayerCard_NoContractStatus"},
      Look{"UI/Match/OVRMatchCompare/arrowUp.png", "PlayerCard_CanBeLevelUp"},
      Look{"UI/Common/Icons/timericon.png", "PlayerCard_BeingSoldStatus"},
      Look{"UI/SquadScreen/Player/icons/Icon_ContractAlert.png", "PlayerCard_ContractExpiringStatus"},
  };
  const auto& problem = ui::GetData<SquadInfoListItemData>(Data());
  const Look& look = Looks.at(size_t(problem.infoType));
  countLabel->SetText(std::to_string(problem.count));
  statusImage->SetSource(look.icon);
  statusLabel->SetText(QvLocalization::Get(look.key));
}

}  // namespace screens
