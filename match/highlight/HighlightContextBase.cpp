#include "match/highlight/HighlightContextBase.h"

#include "base/Checked.h"
#include "football/ai/AISystem.h"
#include "football/ai/Team.h"
#include "football/match/FEAP.h"
#include "match/events/EventBus.h"
#include "match/highlight/MatchRunner.h"
#include "match/highlight/VeskPlayerController.h"
#include "match/intents/BallIntentCommands.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/PropManager.h"

namespace match {
namespace {

constexpr auto AllPlayers = [] {
  std::array<PlayerId, football::PlayersInMatch> players;
  for (int32_t id = 0; id < football::PlayersInMatch; ++id) players[size_t(id)] = {id};
  return players;
}();

}  // namespace

HighlightContextBase::HighlightContextBase() = default;

HighlightContextBase::~HighlightContextBase() {
  if (runner) Dispose();
}

// --- Its life --------------------------------------------------------------------------------------------------------

void HighlightContextBase::Initialize() {
  current = this;
  intentSystem = std::make_shared<match::IntentSystem>(*this);
  runner = CreateMatchRunner();
  runner->Initialize(intentSystem);
  intentSystem->Initialize(GetInitialIntentCommands());
  MatchContext().memory.New<FreezeKickEvent>(football::AnimationTime{});  // the first of each highlight finds its place
}

void HighlightContextBase::StartHighlight() {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->propManager) scene->propManager->StartHighlight();
  EventBus::I().OnHighlightStarted.Dispatch();
}

void HighlightContextBase::Dispose() {
  if (runner) runner->Dispose();
  if (current == this) current = nullptr;
}

void HighlightContextBase::FreezeTime() {
  isTimeFrozen = true;
  runner->SetAnimationTimeToCurrentEngineTime();
  EventBus::I().OnFreezeTimeStart.Dispatch();
}

void HighlightContextBase::UnfreezeTime(const IntentCommand& answer) {
  isTimeFrozen = false;
  EventBus::I().OnFreezeTimeEnd.Dispatch(typeid(answer));
}

// --- Input and what players are about to do --------------------------------------------------------------------------

void HighlightContextBase::AddInputData(PlayerId, std::shared_ptr<const IInputData> inputData) {
  allInputs.push_back(std::move(inputData));
}

void HighlightContextBase::SetUserInput(const UserInputData& input) {
  if (!IsFinished()) intentSystem->ReactToUserInput(input);
}

bool HighlightContextBase::IsShotUnderWay() const {
  if (isShotComing || Exists<BaseShootIntentCommand>()) return true;
  if (Exists<BallIntentCommand, FreezeKickPendingIntentCommand>()) return false;
  const auto last = std::find_if(allInputs.rbegin(), allInputs.rend(), [](const auto& input) {
    return !dynamic_cast<const DiveInputData*>(input.get());  // which answers a shot
  });
  return last != allInputs.rend() && dynamic_cast<const ShootInputData*>(last->get());
}

void HighlightContextBase::DispatchCommandStarted(const std::shared_ptr<IntentCommand>& command) {
  EventBus::I().OnCommandStarted.Dispatch(command);
}

void HighlightContextBase::DispatchCommandFinished(const std::shared_ptr<IntentCommand>& command) {
  EventBus::I().OnCommandFinished.Dispatch(command);
}

// --- The engine ------------------------------------------------------------------------------------------------------

football::RevaziroVivariAPI& HighlightContextBase::Engine() const { return base::Deref(runner).Engine(); }

football::FootballMatchContext& HighlightContextBase::MatchContext() const { return Engine().MatchContext(); }

VeskPlayerController* HighlightContextBase::PlayerWithBallController() const {
  return GetController(PlayerWithBallId());
}

PlayerId HighlightContextBase::VeskDesignatedPlayerId() const {
  if (const PlayerId playerWithBall = PlayerWithBallId(); playerWithBall.IsValid()) return playerWithBall;
  const auto* command = GetIntentCommand<BallIntentCommand>();
  return command ? command->PlayerId() : LastPlayerWithBallId();
}

VeskPlayerController* HighlightContextBase::VeskDesignatedPlayer() const {
  return GetController(VeskDesignatedPlayerId());
}

PlayerId HighlightContextBase::DefendingGoalkeeperPlayerId() const {
  return {GetTeamId(VeskDesignatedPlayerId()) == GetMyTeamId() ? football::PlayersInTeam : 0};
}

std::shared_ptr<football::PassData> HighlightContextBase::ActivePass() const {
  return MatchContext().passContext->ActivePass();
}

std::shared_ptr<football::ShootData> HighlightContextBase::ActiveShootAtGoal() const {
  return MatchContext().passContext->ActiveShootAtGoal();
}

float HighlightContextBase::GetOrientation(PlayerId player) const { return GetFootballPlayer(player).Orientation(); }

football::BaseFootballPlayer& HighlightContextBase::GetFootballPlayer(PlayerId player) const {
  return base::Deref(MatchContext().GetFootballPlayer(player));
}

// The runner gives each of them one.
VeskPlayerController* HighlightContextBase::GetController(PlayerId player) const {
  return player.IsValid() ? static_cast<VeskPlayerController*>(Engine().Player().GetController(player)) : nullptr;
}

int32_t HighlightContextBase::GetActivePlayersCount(int32_t teamId) const {
  return base::Deref(MatchContext().aiMaster).GetTeam(teamId).ActivePlayerCount();
}

std::span<const PlayerId> HighlightContextBase::GetAllPlayers() { return AllPlayers; }

std::span<const PlayerId> HighlightContextBase::GetAllPlayersForTeam(int32_t teamId) {
  return GetAllPlayers().subspan(size_t(teamId == GetMyTeamId() ? 0 : football::PlayersInTeam),
                                 size_t(football::PlayersInTeam));
}

Vector2 HighlightContextBase::GoalSize() const {
  const football::PitchDescription& pitch = Engine().PitchDescription();
  return {pitch.goalFrameWidth, pitch.goalFrameHeight};
}

VeskPlayerController* HighlightContextBase::GetGoalkeeper(int32_t teamId) const {
  return GetController({teamId == GetMyTeamId() ? 0 : football::PlayersInTeam});
}

Vector3 HighlightContextBase::GetGoalkeeperPosition(int32_t teamId) const {
  const PlayerId goalkeeper = Engine().Team().GetGoalkeeperId(teamId);
  return goalkeeper.IsValid() ? GetPlayerPosition(goalkeeper) : Vector3();
}

}  // namespace match
