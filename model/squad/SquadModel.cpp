/*
 * Keeps the user's squad in step with the server. Squads come in through UpdateData, which
 * replaces the whole wrapper, while edits of the lineup apply locally at once and only set
 * isSavePending, so that the next OnTick sends them. isSavePending and savesUnderWay together tell
 * whether the server may still be behind, in which case UpdateData carries the local lineup over
 * into the new squad. While squadNotReadyLineup is set, formation changes and the swaps of that
 * mode work on this separate copy and schedule no save.
 */
#include "model/squad/SquadModel.h"

#include <algorithm>

#include "communication/handlers/Squad.h"
#include "core/QvLog.h"
#include "core/QvTime.h"
#include "core/helpers/ListExtensions.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/squad/SquadTracking.h"
#include "model/training/TrainingModel.h"
#include "model/user/UserModel.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

// In the lineup of one match by whoever took the place in the saved one, or else by anybody who is free.
void ReplaceThoseWhoLeft(LineupDataWrapper& lineup, const SquadDataWrapper& squad) {
  // Candidates are tried in order: the saved player of the same slot, the rest of the saved
  // lineup, then the whole squad. Each is checked against the lineup as filled so far, so one who
  // has just been put into an earlier slot isn't taken again. Where nobody is free, the slot keeps
  // its old id.
  const auto& saved = squad.OriginalCurrentLineup()->PlayersOnPitchIds();
  auto& ids = lineup.PlayersOnPitchIds();
  for (size_t slot = 0; slot < ids.size(); ++slot) {
    if (squad.GetPlayer(ids[slot])) continue;
    std::vector<std::string> candidates = saved;
    if (slot < saved.size()) candidates.insert(candidates.begin(), saved[slot]);
    for (const auto& player : squad.AllPlayers()) candidates.push_back(player->playerId);
    const auto found = std::ranges::find_if(candidates, [&](const std::string& id) { return !lineup.Contains(id); });
    if (found != candidates.end()) ids[slot] = *found;
  }
}

}  // namespace

void SquadModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  if (loginResponse.basicSettings)  // first: ratings on the pitch follow its rules
    basicSettings = std::make_shared<const BasicSettingsWrapper>(*loginResponse.basicSettings);
  UpdateData(base::Deref(loginResponse.squadData));
  Hear(communication::Handlers::SquadBroadcast, &SquadModel::OnSquadBroadcast);
}

void SquadModel::Subscribe() {
  TrainingModel::Instance().ModelUpdated += {this, &SquadModel::OnTrainingModelUpdate};
  WeeklyBuffsModel::Instance().ModelUpdated += {this, &SquadModel::OnWeeklyBuffChanged};
}

void SquadModel::Unsubscribe() {
  TrainingModel::Instance().ModelUpdated -= {this, &SquadModel::OnTrainingModelUpdate};
  WeeklyBuffsModel::Instance().ModelUpdated -= {this, &SquadModel::OnWeeklyBuffChanged};
}

void SquadModel::Clear() {
  GameModel::Clear();

  // The next user must not get what this one began.
  fillerPlayers.reset();
  squadNotReadyLineup = nullptr;
  isSavePending = false;
  savesUnderWay = 0;
  isLoadingNewSquadBecauseOfAutoRest = false;
  isLoadingSquadFillerPlayers = false;
}

void SquadModel::OnSquadBroadcast(const std::shared_ptr<Communication::SquadBroadcast>& broadcast) {
  if (broadcast && broadcast->squadData) UpdateData(*broadcast->squadData);
}

void SquadModel::OnTrainingModelUpdate() { OnModelUpdated(true); }

void SquadModel::OnWeeklyBuffChanged() {
  if (data) data->RecalculateOvrModifiers();
}

void SquadModel::UpdateData(const Communication::SquadData& squadData, bool savePreviousSquad) {
  // Has to come before the exchange, while AllPlayers still answers from the old squad.
  if (savePreviousSquad) savedPlayersData = AllPlayers();

  const auto previous = std::exchange(data, std::make_shared<SquadDataWrapper>(squadData, TrainingSettings(), true));
  // An edit that is waiting or unanswered may be missing from this squad, so the local lineup is
  // kept. With neither, the server's lineup stands.
  if (previous && (isSavePending || savesUnderWay > 0)) KeepLineup(*previous->OriginalCurrentLineup());
  if (squadNotReadyLineup) ReplaceThoseWhoLeft(*squadNotReadyLineup, *data);
  UserModel::Instance().OverrideSquadData(data);
  OnModelUpdated(true);
}

// The server had not heard of it when it sent this squad.
void SquadModel::KeepLineup(const LineupDataWrapper& unsaved) {
  // All or nothing: if a single player of the unsaved lineup is gone from the new squad, the
  // server's lineup stays as it came.
  const auto isInSquad = [this](const std::string& id) {
    return std::ranges::any_of(data->AllPlayers(), [&id](const Player& player) { return player->playerId == id; });
  };
  if (!std::ranges::all_of(unsaved.PlayersOnPitchIds(), isInSquad)) return;
  // The ids are written after the formation, so the user's own arrangement wins over whatever the
  // change of formation did to the slots.
  data->OriginalCurrentLineup()->ChangeFormation(unsaved.Formation());
  data->OriginalCurrentLineup()->PlayersOnPitchIds() = unsaved.PlayersOnPitchIds();
}

// Pass true when players, lineup or stamina have changed. False, as for newly loaded fillers,
// skips the recalculation and leaves the remembered count of better substitutes in place.
void SquadModel::OnModelUpdated(bool refreshStuffCalculatedOnClient) {
  if (refreshStuffCalculatedOnClient) RefreshStuffCalculatedOnClient();
  DispatchModelUpdated();
}

void SquadModel::RefreshStuffCalculatedOnClient() {
  numberOfBetterPlayersOnBenchCached.reset();
  if (!data) return;
  data->RecalculateOvrModifiers();
  data->RefreshCanBeTrained();
}

// Edits made between two ticks share one save, since they only set the same flag again.
void SquadModel::OnTick() {
  RefreshSquadIfRested();
  if (isSavePending) SaveLineup();
}

void SquadModel::RefreshSquadIfRested() {
  // The completion time stays in the past until a new squad arrives, so without the flag each tick
  // would send another request.
  if (isLoadingNewSquadBecauseOfAutoRest || !data || !data->StaminaInfo()) return;
  if (data->StaminaInfo()->AutomaticRestCompletesAt() > core::QvTime::UtcNow()) return;

  isLoadingNewSquadBecauseOfAutoRest = true;
  communication::Handlers::RefreshSquadRequest.Send({}, [this](const std::shared_ptr<Communication::SquadData>& squad) {
    // Cleared even when no squad came, so that a later tick tries again.
    isLoadingNewSquadBecauseOfAutoRest = false;
    if (squad) UpdateData(*squad);
  });
}

// Call it after the lineup has been changed: listeners are told right here, and only the sending
// waits for the tick.
void SquadModel::ScheduleSaveModel() {
  OnModelUpdated(true);
  isSavePending = true;
}

void SquadModel::SaveModelImmediately() {
  ScheduleSaveModel();
  OnTick();
}

void SquadModel::SaveLineup() {
  // Cleared before sending, so an edit made while the request is under way sets it again and gets
  // a save of its own.
  isSavePending = false;
  if (!data) return;
  ++savesUnderWay;
  communication::Handlers::UpdateUserSquadLineup.Send(
      {.currentLineup = data->OriginalCurrentLineup()->ToProto()},
      [this](const std::shared_ptr<Communication::UpdateUserSquadLineupResponse>& response) {
        // Clear may have reset the count while an answer was still to come, and that late answer
        // must not take it below 0.
        savesUnderWay = std::max(savesUnderWay - 1, 0);
        // Only the answer to the latest save matters. With two under way, the first answer lowers
        // the count from 2 to 1 and is ignored, as it describes an older lineup; an edit still
        // waiting makes it outdated too.
        if (savesUnderWay > 0 || isSavePending || !response || !response->squadData || !data) return;

        // Where the server refused it, both sides agree again.
        const auto& saved = response->squadData->currentLineup;
        const auto& ours = *data->OriginalCurrentLineup();
        // No save is waiting or under way at this point, so UpdateData doesn't carry the local
        // lineup over and the server's one wins.
        if (saved && (saved->formation != ours.Formation() || saved->playersOnPitch != ours.PlayersOnPitchIds()))
          UpdateData(*response->squadData);
      });
}

namespace {

constexpr const char* NobodyOnPitch = "Cannot substitute two off pitch players";
constexpr const char* HasLeft = "The player has left the squad";
constexpr const char* IsOnPitch = "The youth player is on the pitch already";

// Two of the lineup change places, or a substitute comes in for a player of the lineup, in whichever order they are
// given. False where neither is in it.
bool Swap(LineupDataWrapper& lineup, const std::string& player0Id, const std::string& player1Id) {
  const int32_t slot0 = lineup.IndexOf(player0Id);
  const int32_t slot1 = lineup.IndexOf(player1Id);
  if (slot0 < 0 && slot1 < 0) return false;

  // Tracking takes the outgoing player first. If player0 is on the bench and player1 in slot 4,
  // player1 goes out; if both are in the lineup, player0 counts as the outgoing one.
  const bool isSecondGoingOut = slot0 < 0;
  TrackSwap(isSecondGoingOut ? player1Id : player0Id, isSecondGoingOut ? player0Id : player1Id);
  const std::string first = player0Id, second = player1Id;  // they may lie in the lineup itself
  // With slots 2 and 7 both lines run and the ids trade places. With one negative slot only the
  // other line runs, and the substitute takes that place.
  if (slot0 >= 0) lineup.PlayersOnPitchIds()[size_t(slot0)] = second;
  if (slot1 >= 0) lineup.PlayersOnPitchIds()[size_t(slot1)] = first;
  return true;
}

}  // namespace

Result SquadModel::SwapPlayers(const std::string& player0Id, const std::string& player1Id) {
  // Swap looks only at the lineup, so an id that is no longer in the squad has to be stopped here
  // or it could be lined up as the substitute.
  if (!GetPlayer(player0Id) || !GetPlayer(player1Id)) return Result::Fail(HasLeft);
  if (!Swap(*CurrentLineup(), player0Id, player1Id)) return Result::Fail(NobodyOnPitch);
  ScheduleSaveModel();
  return Result::Succeed();
}

Result SquadModel::SwapPlayersInSquadNotReadyMode(const std::string& player0Id, const std::string& player1Id) {
  if (!GetPlayer(player0Id) || !GetPlayer(player1Id)) return Result::Fail(HasLeft);
  if (!squadNotReadyLineup || !Swap(*squadNotReadyLineup, player0Id, player1Id)) return Result::Fail(NobodyOnPitch);
  OnModelUpdated(true);
  return Result::Succeed();
}

Result SquadModel::SwapWithYouthPlayer(const std::string& playerId, const std::string& youthPlayerId) {
  // A missing lineup gives -1 just like a player who isn't in it, so one check covers both.
  const int32_t slot = squadNotReadyLineup ? squadNotReadyLineup->IndexOf(playerId) : -1;
  if (slot < 0) return Result::Fail(NobodyOnPitch);
  // Otherwise the same youth player could fill two slots.
  if (squadNotReadyLineup->Contains(youthPlayerId)) return Result::Fail(IsOnPitch);

  TrackSwap(playerId, youthPlayerId);
  const std::string outgoing = playerId;  // it may lie in the lineup itself
  squadNotReadyLineup->PlayersOnPitchIds()[size_t(slot)] = youthPlayerId;
  data->RecalculateOvrModifiersFor(outgoing);
  data->RecalculateOvrModifiersFor(youthPlayerId);
  OnModelUpdated(true);
  return Result::Succeed();
}

void SquadModel::ChangeFormation(SquadFormation formation) {
  // Formation() answers for the lineup in force, so in the youth mode the new formation is
  // compared with that of the separate copy.
  if (!data || formation == Formation()) return;
  TrackFormationsChange(Formation(), formation);
  if (IsSquadNotReadyMode()) {
    // Starts again from the squad's own lineup, so youth players and swaps made in the previous
    // copy are dropped.
    squadNotReadyLineup = std::make_shared<LineupDataWrapper>(*data->OriginalCurrentLineup());
    squadNotReadyLineup->ChangeFormation(formation);
    RefreshSquadFiller();
    OnModelUpdated(true);
    return;
  }
  data->SetFormation(formation);
  ScheduleSaveModel();
  RefreshSquadFiller();
}

void SquadModel::PutBestAvailableSquadOnPitch() {
  base::Deref(data).PutBestAvailableTeamOnPitch();  // in the formation that he sees
  squadNotReadyLineup = nullptr;
  fillerPlayers.reset();
  ScheduleSaveModel();
}

void SquadModel::InitializeSquadNotReady() {
  // A copy, so that swaps in this mode leave the squad's own lineup as it is.
  squadNotReadyLineup = std::make_shared<LineupDataWrapper>(*base::Deref(data).CurrentLineup());
  if (!fillerPlayers || fillerPlayers->empty()) RefreshSquadFiller();
}

void SquadModel::ClearSquadNotReadyMode() {
  fillerPlayers.reset();
  squadNotReadyLineup = nullptr;
  OnModelUpdated(true);
}

void SquadModel::RefreshSquadFiller() {
  // One request at a time. A formation chosen meanwhile isn't lost: if the fillers were asked for
  // a 4-3-3 and the user is now at 4-4-2, the answer is thrown away and a new request goes out.
  if (isLoadingSquadFillerPlayers) return;
  fillerPlayers.reset();
  isLoadingSquadFillerPlayers = true;
  communication::Handlers::GetSquadFillers.Send(
      {.formation = Formation()},
      [this, formation = Formation()](const std::shared_ptr<Communication::GetSquadFillersResponse>& response) {
        // Has to be cleared before the repeated call below, which would otherwise return at once.
        isLoadingSquadFillerPlayers = false;
        if (!response || response->players.empty()) return;
        if (formation != Formation()) return RefreshSquadFiller();  // he has chosen another one meanwhile
        fillerPlayers.emplace();
        for (const auto& player : response->players)
          fillerPlayers->push_back(std::make_shared<PlayerDataWrapper>(*player, TrainingSettings(), true));
        OnModelUpdated(false);
      });
}

void SquadModel::MarkNewPlayersAsSeen() {
  // The server is told only if somebody is new, and the local marks go without waiting for its
  // answer.
  if (NumberOfNewPlayers() > 0) communication::Handlers::MarkNewPlayersAsSeen.Send({});
  for (const auto& player : AllPlayers()) player->MarkNewPlayerAsSeen();
  OnModelUpdated(false);
}

void SquadModel::MarkPlayerAsBeingSold(const std::string& playerId, int64_t price) {
  if (const auto player = GetPlayerWithError(playerId)) player->MarkAsBeingSold(price);
  OnModelUpdated(true);
}

}  // namespace model
