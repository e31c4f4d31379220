#include "football/match/FootballMatchLog.h"

#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

// More than a match needs, so that no tick has to make room.
constexpr size_t ExpectedEntries = 256;

BaseFootballPlayer* LastPlayer(const std::vector<PlayerContactWithBallDescriptor>& contacts) {
  return contacts.empty() ? nullptr : contacts.back().player;
}

}  // namespace

void FootballMatchLogState::VisitFields(StateFields& fields) {
  fields("PlayersWhoKickedTheBall", playersWhoKickedTheBall);
  fields("GoalkeepersWhoDeflectedTheBall", goalkeepersWhoDeflectedTheBall);
  fields("GoalkeepersWhoCaughtTheBall", goalkeepersWhoCaughtTheBall);
  fields("PlayersWhoTouchedTheBall", playersWhoTouchedTheBall)("PlayersWhoMadePasses", playersWhoMadePasses);
  fields("PlayersWhoClearedTheBall", playersWhoClearedTheBall)("Tackles", tackles);
}

FootballMatchLog::FootballMatchLog(FEStateCollector& collector, FootballMatchEventHub& eventHub) : eventHub(eventHub) {
  for (auto* list :
       {&state.playersWhoKickedTheBall, &state.goalkeepersWhoDeflectedTheBall, &state.goalkeepersWhoCaughtTheBall,
        &state.playersWhoTouchedTheBall, &state.playersWhoClearedTheBall})
    list->reserve(ExpectedEntries);
  state.playersWhoMadePasses.reserve(ExpectedEntries);
  state.tackles.reserve(ExpectedEntries);
  collector.AddState("FootballMatchLog", state);
}

void FootballMatchLog::AddPlayerKick(const PlayerContactWithBallDescriptor& contact) {
  state.playersWhoKickedTheBall.push_back(contact);
  AddPlayerContact(contact);
}

void FootballMatchLog::AddGoalkeeperCatch(const PlayerContactWithBallDescriptor& contact) {
  state.goalkeepersWhoCaughtTheBall.push_back(contact);
  AddPlayerContact(contact);
}

void FootballMatchLog::AddGoalkeeperDeflect(const PlayerContactWithBallDescriptor& contact) {
  state.goalkeepersWhoDeflectedTheBall.push_back(contact);
  AddPlayerContact(contact);
}

void FootballMatchLog::AddClear(const PlayerContactWithBallDescriptor& contact) {
  state.playersWhoClearedTheBall.push_back(contact);
  AddPlayerContact(contact);
}

void FootballMatchLog::AddPass(const PassDescriptor& pass) {
  state.playersWhoMadePasses.push_back(pass);
  AddPlayerContact({pass.fromPlayer, pass.fromPosition, pass.passTime, ContactWithBallType::PassKick});
}

void FootballMatchLog::AddTackle(const TackleDescriptor& tackle) {
  state.tackles.push_back(tackle);
  if (!tackle.isSuccessful) return;
  const auto type = tackle.isSliding ? ContactWithBallType::SlidingTackle : ContactWithBallType::StandingTackle;
  AddPlayerContact({tackle.tacklingPlayer, tackle.position, tackle.time, type});
}

void FootballMatchLog::AddPlayerContact(const PlayerContactWithBallDescriptor& contact) {
  const BaseFootballPlayer* previous = GetLastPlayerToTouchTheBall();
  auto& touches = state.playersWhoTouchedTheBall;
  if (touches.empty() || touches.back().player != contact.player)
    touches.push_back(contact);
  else if (touches.back().contactWithBallType == ContactWithBallType::Unknown)
    touches.back() = contact;

  const BaseFootballPlayer* current = GetLastPlayerToTouchTheBall();
  if (previous && current && previous->GetTeamID() != current->GetTeamID()) eventHub.ReportOpponentTookTheBall(contact);
}

BaseFootballPlayer* FootballMatchLog::GetLastPlayerToTouchTheBall() const {
  const auto& touches = state.playersWhoTouchedTheBall;
  const auto last = std::find_if(touches.rbegin(), touches.rend(), [](const auto& touch) { return touch.player; });
  return last == touches.rend() ? nullptr : last->player;
}

BaseFootballPlayer* FootballMatchLog::GetLastPlayerToKickTheBall() const {
  return LastPlayer(state.playersWhoKickedTheBall);
}

BaseFootballPlayer* FootballMatchLog::GetLastPlayerToClearTheBall() const {
  return LastPlayer(state.playersWhoClearedTheBall);
}

BaseFootballPlayer* FootballMatchLog::GetLastPassToPlayer(const BaseFootballPlayer* targetPlayer) const {
  const auto& passes = state.playersWhoMadePasses;
  const auto last = std::find_if(passes.rbegin(), passes.rend(),
                                 [targetPlayer](const PassDescriptor& pass) { return pass.toPlayer == targetPlayer; });
  return last == passes.rend() ? nullptr : last->fromPlayer;
}

}  // namespace football
