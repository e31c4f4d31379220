#include "football/match/FootballMatchEventHub.h"

#include "base/Exception.h"
#include "football/diagnostics/FootballMatchTracker.h"
#include "football/match/ActionOptions.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Goalkeeper.h"

namespace football {
namespace {

using Counters = FootballMatchTrackerData;

constexpr size_t ExpectedEvents = 64;  // in one tick

PlayerId IdOf(const BaseFootballPlayer* player) { return player ? player->Id() : InvalidPlayerId; }

PlayerContactWithBallDescriptor ContactOf(BaseFootballPlayer& player, const AnimationTime& time,
                                          ContactWithBallType type = ContactWithBallType::Unknown) {
  return {&player, player.Position(), time, type};
}

}  // namespace

FootballMatchEventHub::FootballMatchEventHub(FootballMatchContext& context, FEStateCollector& collector)
    : context(context), matchLog(collector, *this) {
  log.reserve(ExpectedEvents);
}

void FootballMatchEventHub::BeginFrame() { log.clear(); }

void FootballMatchEventHub::ReportTick() {
  if (context.matchTracker) context.matchTracker->Tick();
  OnTick(log);
}

void FootballMatchEventHub::Dispose() {
  static_cast<IRevaziroVivariEvents&>(*this) = {};
  OnBallContactAborted.Clear();
  OnBallAnimationEvent.Clear();
}

PlayerId FootballMatchEventHub::GetLastPlayerToTouchTheBall() const {
  return IdOf(matchLog.GetLastPlayerToTouchTheBall());
}

void FootballMatchEventHub::Count(TrackCounter FootballMatchTrackerData::*counter) const {
  if (context.matchTracker) (context.matchTracker->data.*counter).Inc();
}

template <class Event, class Raised>
void FootballMatchEventHub::LogAndRaise(Event event, const Raised& raised) {
  const auto logged = context.memory.New<Event>(std::move(event));
  log.push_back(logged);
  raised(*logged);
}

void FootballMatchEventHub::ReportFootballEvent(const FootballEvent& event) {
  const auto* reported = dynamic_cast<const BallEvent*>(&event);
  if (!reported) return;
  static constexpr TrackCounter Counters::*counters[] = {&Counters::goalTracker,    &Counters::goalOutTracker,
                                                         &Counters::throwInTracker, &Counters::ballHitTheNetTracker,
                                                         &Counters::ballHitThePost, &Counters::ballCaughtByGoalkeeper};
  BallEvent ballEvent = *reported;
  AttributeToPlayers(ballEvent);
  Count(counters[size_t(ballEvent.eventType)]);
  LogAndRaise(std::move(ballEvent), OnBallEvent);
}

void FootballMatchEventHub::AttributeToPlayers(BallEvent& event) const {
  event.lastPlayerToTouchTheBallId = event.assistingPlayerId = InvalidPlayerId;
  switch (event.eventType) {
    case BallEventType::GoalScored:
      if (const BaseFootballPlayer* scorer = matchLog.GetLastPlayerToKickTheBall()) {
        event.lastPlayerToTouchTheBallId = scorer->Id();
        event.assistingPlayerId = IdOf(matchLog.GetLastPassToPlayer(scorer));
      }
      return;
    case BallEventType::GoalOut:
    case BallEventType::BallOut:
    case BallEventType::BallHeldByGoalkeeper: event.lastPlayerToTouchTheBallId = GetLastPlayerToTouchTheBall(); return;
    case BallEventType::BallTouchedTheNet:
    case BallEventType::BallHitThePost: return;
  }
  throw base::ArgumentOutOfRangeException("eventType");
}

void FootballMatchEventHub::ReportPlayerTakesTheBallEvent(FootballPlayer& player, AnimationTime time) {
  const auto contact = ContactOf(player, time);
  matchLog.AddPlayerContact(contact);
  LogAndRaise(PlayerTakesTheBallEvent(contact), OnPlayerTakesTheBall);
}

void FootballMatchEventHub::ReportDribbleEvent(FootballPlayer& player, AnimationTime time) {
  LogAndRaise(DribbleEvent(ContactOf(player, time)), OnDribbleEvent);
}

void FootballMatchEventHub::ReportAnimationEvent(BaseFootballPlayer& player, const AnimationEvent& event,
                                                 const BallContactDescriptor& descriptor) {
  OnBallAnimationEvent(player, event, descriptor);
}

void FootballMatchEventHub::ReportStaggerEvent(BaseFootballPlayer& staggered, BaseFootballPlayer* other,
                                               AnimationTime time) {
  if (OnStagger.IsEmpty()) return;
  StaggerEvent event(time);
  event.staggeredPlayerId = staggered.Id();
  event.otherPlayerId = IdOf(other);
  LogAndRaise(std::move(event), OnStagger);
}

void FootballMatchEventHub::ReportBallContactAborted(const AbortedContactWithBallDescriptor& descriptor) {
  OnBallContactAborted(descriptor);
}

void FootballMatchEventHub::ReportShotAtGoalStarted(FootballPlayer& player, AnimationTime time) {
  const auto contact = ContactOf(player, time, ContactWithBallType::ShootKick);
  LogAndRaise(ShootEvent(contact, ShotPhase::ShotStarted), OnShotAtGoalStarted);
}

void FootballMatchEventHub::ReportShotExecuted(FootballPlayer& player, AnimationTime time, Vector3 /*target*/,
                                               bool isOneTouch) {
  const auto contact = ContactOf(player, time, ContactWithBallType::ShootKick);
  matchLog.AddPlayerKick(contact);
  LogAndRaise(ShootEvent(contact, ShotPhase::ShotExecuted), OnShotFinished);
  Count(&Counters::shootingEventTracker);
  if (isOneTouch) Count(&Counters::shootingOneTouchCounter);
  ReportBallKicked(contact);
}

void FootballMatchEventHub::ReportPassEvent(const PassDescriptor& pass) {
  ReportBallKicked(ContactOf(*pass.fromPlayer, pass.passTime, ContactWithBallType::PassKick));
  matchLog.AddPass(pass);

  PassEvent event(pass.passTime);
  event.passingPlayerId = pass.fromPlayer->Id();
  event.receivingPlayerId = IdOf(pass.toPlayer);
  event.passingPosition = pass.fromPosition;
  event.receivingPosition = pass.toPosition;
  event.kickSpeed = pass.kickSpeed;
  event.isOffside = pass.isOffsideViolation;
  event.ballPathEnvelope = pass.ballPathEnvelope;
  event.isOneTouch = pass.isOneTouch;
  event.isTwoTouch = pass.isTwoTouch;
  event.passType = pass.passType;
  LogAndRaise(std::move(event), OnPass);
  Count(&Counters::passingEventTracker);
  if (pass.isOffsideViolation) Count(&Counters::offsideEventTracker);
  if (pass.isOneTouch) Count(&Counters::oneTouchPassEventTracker);
  if (pass.isTwoTouch) Count(&Counters::twoTouchPassEventTracker);
  if (pass.isPassAndMove) Count(&Counters::passAndMoveEventTracker);
}

void FootballMatchEventHub::ReportClearEvent(const PlayerContactWithBallDescriptor& descriptor) {
  matchLog.AddClear(descriptor);
  ClearEvent event(descriptor.contactTime);
  event.clearingPlayerId = IdOf(descriptor.player);
  event.clearingPosition = descriptor.contactPosition;
  LogAndRaise(std::move(event), OnBallCleared);
  Count(&Counters::shootingEventTracker);  // clearances are counted among the shots
  ReportBallKicked(descriptor);
}

void FootballMatchEventHub::ReportBallCollisionWithPlayer(const PlayerContactWithBallDescriptor& descriptor) {
  matchLog.AddClear(descriptor);  // the log counts a block among the clearances
  BallBlockedEvent event(descriptor.contactTime);
  event.blockingPlayerId = IdOf(descriptor.player);
  event.blockingPosition = descriptor.contactPosition;
  LogAndRaise(std::move(event), OnBallBlocked);
  Count(&Counters::ballCollisionWithPlayerTracker);
}

void FootballMatchEventHub::ReportTrapEvent(const PlayerContactWithBallDescriptor& descriptor) {
  matchLog.AddPlayerContact(descriptor);
  Count(&Counters::trapEventTracker);
  LogAndRaise(TrapEvent(descriptor), OnTrap);
}

void FootballMatchEventHub::ReportTackleInitiatedEvent(AnimationTime time, const TackleOption& option) {
  LogAndRaise(TackleInitiatedEvent(time, option.player->Id(), option.targetPlayer->Id(), false, option.isSlidingTackle),
              OnTackleInitiated);
}

void FootballMatchEventHub::ReportTackleEvent(const TackleDescriptor& tackle) {
  LogAndRaise(TackleEvent(tackle.time, IdOf(tackle.tacklingPlayer), IdOf(tackle.tackledPlayer), tackle.isSuccessful,
                          tackle.isSliding),
              OnTackle);
  matchLog.AddTackle(tackle);
  Count(&Counters::tackleEventTracker);
}

void FootballMatchEventHub::ReportGoalkeeperCaughtTheBall(Goalkeeper& goalkeeper, AnimationTime time) {
  matchLog.AddGoalkeeperCatch(ContactOf(goalkeeper, time));
  ReportFootballEvent(BallEvent(time, BallEventType::BallHeldByGoalkeeper, goalkeeper.Position(), 0));
}

void FootballMatchEventHub::ReportGoalkeeperDeflectedTheBall(Goalkeeper& goalkeeper, AnimationTime time) {
  const auto contact = ContactOf(goalkeeper, time);
  matchLog.AddGoalkeeperDeflect(contact);
  LogAndRaise(GoalkeeperEvent(contact, GoalkeeperEvent::GoalkeeperAction::Deflect), OnGoalkeeperDeflected);
}

void FootballMatchEventHub::ReportBallKicked(const PlayerContactWithBallDescriptor& descriptor) {
  LogAndRaise(BallKickedEvent(descriptor), OnBallKicked);
}

void FootballMatchEventHub::ReportOpponentTookTheBall(const PlayerContactWithBallDescriptor& descriptor) {
  LogAndRaise(OpponentTeamTookTheBallEvent(descriptor), OnOpponentTeamTookTheBall);
}

}  // namespace football
