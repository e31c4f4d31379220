#include "football/decisions/PassAction.h"

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/ball/BallAuthority.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PlayerActionStateMachine.h"
#include "football/decisions/ShootAction.h"
#include "football/decisions/TrapAction.h"
#include "football/diagnostics/DebugService.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"
#include "platform/debug/Gizmos.h"

namespace football {
namespace {

Humanoid& MindOf(const FootballPlayer& player) { return base::Deref(dynamic_cast<Humanoid*>(player.BaseHumanoid())); }

// Shows where the last pass is kicked, in blue, and where it is to be received, in red.
void RecordDebugStuff(DebugService& debug, const PassData& pass) {
  const auto draw = [kick = pass.KickResult()->ReachedPosition(),
                     receive = base::Deref(pass.passOption->receiveQueryResult).ReachedPosition()](auto&) {
    constexpr float BallRadius = 0.11f;
    platform::DebugGizmos().Sphere(kick, BallRadius, base::Color{0, 0, 1, 1});
    platform::DebugGizmos().Sphere(receive, BallRadius, base::Color{1, 0, 0, 1});
  };
  debug.RegisterGlobalGizmo("PassSolver", draw, true);
}

}  // namespace

bool PassAction::CanBeInterrupted(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  return base::Deref(context.currentDravelCommand).isBallContactAborted ||
         (Player().HasBall() && command.shouldInterrupt);
}

bool PassAction::TryContinue(const PlayerCommand& command, PlayerActionContext& context) {
  return !base::Deref(context.currentDravelCommand).isBallContactAborted || TryEnter(command, *this, context);
}

bool PassAction::TryEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext&) {
  const auto& option = command.passOption;
  if (!option || !option->Validate()) return false;
  auto* receiver = dynamic_cast<FootballPlayer*>(MatchContext().GetFootballPlayer({option->targetPlayerId}));
  if (!receiver) return false;  // nobody passes back to the goalkeeper
  StartPassing(MatchContext().memory.New<PassData>(&Player(), receiver, option));
  return true;
}

void PassAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) { GiveUp(context); }

// Nobody waits any longer for a pass that is never played.
void PassAction::GiveUp(PlayerActionContext& context) {
  const auto pass = std::exchange(context.passData, nullptr);
  if (pass && !pass->ballWasKicked)
    MatchContext().ballAuthority->OnBallContactMissed(Player(), pass->KickResult()->command.get());
}

void PassAction::StartPassing(const std::shared_ptr<PassData>& pass) {
  const PassOption& option = *pass->passOption;
  PlayerActionContext& mine = Humanoid().Context();
  GiveUp(mine);
  mine.passData = pass;
  mine.SetAnimationCommandFromQuery(pass->KickResult());

  football::Humanoid& receiver = MindOf(*pass->receiver);
  if (option.receiverKickOption) {
    PlayerActionStateMachine& actions = receiver.ActionStateMachine();
    actions.TransitionToAction(receiver.Context(), actions.ShootAction(), option.receiverKickOption->shootAICommand);
    receiver.Context().SetAnimationCommandFromQuery(option.receiveQueryResult);
  } else {
    TrapAction::Start(receiver, option.receiveQueryResult, pass);
  }

  FootballPlayer* interceptor = pass->Interceptor();
  if (interceptor) TrapAction::Start(MindOf(*interceptor), option.interceptQueryResult, pass);
  const FootballPlayer& taker = interceptor ? *interceptor : *pass->receiver;
  MatchContext().actionRiggingContext->AddPlayerImmuneToStaggers(*taker.AIPlayer());
  MatchContext().passContext->BufferKick(pass);
  if (DebugService* debug = MatchContext().debugService) RecordDebugStuff(*debug, *pass);
}

void PassAction::OnKickEvent(PlayerActionContext& context, const AnimationEvent&, const BallContactDescriptor&) {
  const auto pass = context.passData;
  const bool isOffside = MatchContext().aiMaster->IsPlayerInOffside(base::Deref(pass).receiver->Id());
  MatchContext().passContext->StartKick(pass);
  pass->ballWasKicked = true;
  context.MarkAsFinished();
  MatchContext().eventHub->ReportPassEvent(CreatePassDescriptor(*pass, isOffside));
}

}  // namespace football
