/*
 * Ties a player's body, id and AI together, registers his changeable state with the collector and
 * answers where he will be. It also turns player pointers in stored records into ids and back.
 * Construction needs a controller that outlives the player, since it is held by reference.
 */
#include "football/match/BaseFootballPlayer.h"

#include "base/Exception.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Goalkeeper.h"

namespace football {

void BaseFootballPlayer::BaseFootballPlayerState::VisitFields(StateFields& fields) {
  fields("StatsModel", statsModel)("IsActive", isActive);
}

BaseFootballPlayer::BaseFootballPlayer(FootballMatchContext& context, FEStateCollector& collector, PlayerId id,
                                       football::Player* player, ProtoHumanoid* humanoid,
                                       DravelAnimationController& controller)
    : context(context), id(id), player(player), humanoid(humanoid), controller(controller) {
  // The negations turn both pointers into booleans, so this holds when exactly one is null; both
  // null is a valid player without AI.
  if (!player != !humanoid)
    throw base::Exception("Can not initialize FootballPlayer with either humanoid or player being null");
  // The id in the name, as in "BaseFootballPlayer 7", keeps the states of different players apart.
  collector.AddState("BaseFootballPlayer " + std::to_string(id.id), state);
  // The derived part isn't constructed yet, so a virtual call made from there would reach the
  // versions of this class.
  controller.SetPlayer(*this);
}

Vector3 BaseFootballPlayer::MyGoalPosition() const { return context.pitchDescription.GetMyGoalPosition(GetTeamID()); }

Vector3 BaseFootballPlayer::OpponentGoalPosition() const {
  return context.pitchDescription.GetOpponentGoalPosition(GetTeamID());
}

DravelTransform BaseFootballPlayer::PredictPositionOrientation(float seconds, BonePositions* outBones) const {
  // The joints are those of now, not of the predicted moment, and the orientation below stays as
  // well. Only the position moves, in a straight line: at 4 m/s, half a second gives 2 m.
  if (outBones) *outBones = controller.CurrentBonePositions();
  return {EstimatePosition(seconds), Orientation()};
}

namespace {

template <class Kind>
void VisitPlayer(StateFields& fields, Kind*& player) {
  // An id that belongs to another kind of player, say a goalkeeper's read into a FootballPlayer
  // pointer, becomes null through the cast.
  fields.Reference(
      player, [](const Kind& living) { return living.Id(); },
      [](FootballMatchContext& match, PlayerId id) { return dynamic_cast<Kind*>(match.GetFootballPlayer(id)); });
}

}  // namespace

// One overload for each pointer type, as a reference to a FootballPlayer pointer doesn't bind to
// one of the base type.
void VisitField(StateFields& fields, BaseFootballPlayer*& player) { VisitPlayer(fields, player); }
void VisitField(StateFields& fields, FootballPlayer*& player) { VisitPlayer(fields, player); }
void VisitField(StateFields& fields, Goalkeeper*& player) { VisitPlayer(fields, player); }

}  // namespace football
