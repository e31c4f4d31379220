#include "tools/scenarios/BallContactPredicates.h"

#include "core/helpers/StringFormat.h"
#include "football/diagnostics/AnimationEngineStatHelpers.h"
#include "football/diagnostics/AnimationMatchingHelpers.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

using core::Substitute;

// A player at the moment of a contact.
struct Contact {
  PlayerId player;
  const DravelFootballerAnimationController& controller;
  const BallController& ball;
  BallContactType type;
};

// What is wrong with a contact, or nothing.
using Fault = std::optional<std::string>;
using FindFault = Fault (*)(const Contact&);

class BallContactPredicate final : public IntegrationTestPredicate {
 public:
  BallContactPredicate(PlayerId playerId, FindFault findFault) : playerId(playerId), findFault(findFault) {}

  void Tick(FootballMatchContext& context, Player*) override {
    if (std::exchange(registered, true)) return;
    context.eventHub->OnBallAnimationEvent +=
        [this](BaseFootballPlayer& player, const AnimationEvent&, const BallContactDescriptor& descriptor) {
          OnBallAnimationEvent(player, descriptor.ballContactType);
        };
  }

  PredicateStatus Evaluate(FootballMatchContext&, Player*) override {
    if (!gotContactData)
      return PredicateStatus::Fail(Substitute(
          "Player {0} was supposed to make a contact with the ball, but no contact registered.", playerId.id));
    return firstFault ? PredicateStatus::Fail(*firstFault) : PredicateStatus::Success();
  }

 private:
  static bool IsJudged(BallContactType type) {
    using enum BallContactType;
    return type == Dribble || type == Trap || type == Kick || IsTackle(type);
  }

  void OnBallAnimationEvent(const BaseFootballPlayer& player, BallContactType type) {
    const auto* footballer = dynamic_cast<const FootballPlayer*>(&player);
    if (!footballer || footballer->Id() != playerId || !IsJudged(type)) return;
    gotContactData = true;
    if (!firstFault)
      firstFault =
          findFault({playerId, footballer->AnimationController(), *player.MatchContext().ballController, type});
  }

  const PlayerId playerId;
  const FindFault findFault;
  bool registered = false;
  bool gotContactData = false;
  Fault firstFault;
};

Fault BallContactDistance(const Contact& contact) {
  const BallContactRecord record = ComputeBallContactDistanceForPlayer(contact.controller, contact.ball);
  if (record.contactAcceptable) return std::nullopt;
  return Substitute("Player {0} made {1} ball contact with contact distance {2:F2}", contact.player.id,
                    record.contactType, record.contactDistance.Length());
}

Fault PlayerSlidingForBallContact(const Contact& contact) {
  const PlayerSlidingRecord record = GetPlayerSlidingForBallContact(contact.controller);
  if (record.slidingAcceptable) return std::nullopt;
  return Substitute("Player {0} made ball contact with sliding {1:F2} m/s (covered distance: {2:F2} m)",
                    contact.player.id, record.slidingSpeed, record.slideDistance.Length());
}

Fault PassDirectionMatchingAnimation(const Contact& contact) {
  if (contact.type != BallContactType::Kick) return std::nullopt;
  const KickDirectionMatchRecord record = GetKickDirectionMatchRecord(contact.controller, contact.ball);
  if (record.matchSuccessful) return std::nullopt;
  return Substitute(
      "Player {0} uses a kick animation {1} at direction {2:F1} impaired with kick direction {3:F1} to execute a pass "
      "of type {4}",
      contact.player.id, record.animationName, record.animationDirection, record.ballDirection, record.behaviourType);
}

Fault PassNotUsingMaxKick(const Contact& contact) {
  if (contact.type != BallContactType::Kick) return std::nullopt;
  const auto record = GetKickSpeedMatchRecord(contact.controller, contact.ball);
  if (!record || !record->usesMaxKickForPass) return std::nullopt;
  return Substitute("Player {0} uses MAX KICK animation to execute a pass of type {1}", contact.player.id,
                    record->behaviourType);
}

Fault PassSpeedNotMatchingAnimation(const Contact& contact) {
  if (contact.type != BallContactType::Kick) return std::nullopt;
  const auto record = GetKickSpeedMatchRecord(contact.controller, contact.ball);
  if (!record || record->matchSuccessful) return std::nullopt;
  return Substitute(
      "Player {0} uses a kick animation {1} with speed {2:F1} impaired with kick speed {3:F1} to execute a pass of "
      "type {4}",
      contact.player.id, record->animationName, record->animationCommandSpeed, record->ballSpeed,
      record->behaviourType);
}

Predicates ForEach(PlayerId player, std::initializer_list<FindFault> faults) {
  Predicates predicates;
  for (const FindFault fault : faults) predicates.push_back(std::make_shared<BallContactPredicate>(player, fault));
  return predicates;
}

}  // namespace

Predicates BallContactPredicates(PlayerId player) {
  return ForEach(player, {BallContactDistance, PlayerSlidingForBallContact});
}

Predicates PassPredicates(PlayerId passer) {
  return ForEach(passer, {PassNotUsingMaxKick, PassDirectionMatchingAnimation, PassSpeedNotMatchingAnimation,
                          BallContactDistance, PlayerSlidingForBallContact});
}

}  // namespace football
