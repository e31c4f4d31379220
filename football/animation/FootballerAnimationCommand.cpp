/*
 * Implements the parameters for the animation state machine and the timed command that strings
 * them together. Solvers append entries with AddEntry, and GetParametersForTime later picks the
 * one in force, so the lookup depends on the entries' ascending order. The queries for kicks,
 * traps and other contacts run through Find or Has with a test on the contact type.
 * DelayBallContactEntry, Reset and Clone change or copy a command after it was built, and the
 * comparisons decide when two commands ask for the same.
 */
#include "football/animation/FootballerAnimationCommand.h"

#include "base/Text.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballMath.h"
#include "football/match/StateFields.h"
#include "football/match/Time.h"

namespace football {

// Keeps sharpness, loft and the ignore flag. The ball's angle becomes 0 rather than empty, so
// RotateByAngle goes on turning it.
void DravelFootballerStateMachineParameters::Clear() {
  DravelFootballerStateMachineParameters cleared;
  cleared.ballHorizontalDirectionAngle = 0;
  cleared.turnAngleSharpness = turnAngleSharpness;
  cleared.kickLofted = kickLofted;
  cleared.parametersShouldBeIgnored = parametersShouldBeIgnored;
  *this = cleared;
}

void DravelFootballerStateMachineParameters::CloneInto(DravelFootballerStateMachineParameters& other) const {
  // Saved first because the assignment overwrites it: the flag belongs to the receiver, not to the
  // copied values.
  const bool ignored = other.parametersShouldBeIgnored;
  other = *this;
  other.parametersShouldBeIgnored = ignored;
}

// Turns angles measured on the pitch and folds them, so 170 turned by 30 becomes -160. Direction
// and lookAtDirection stay as they are; the running receive solver fills them with angles local to
// the player, which hold whichever way he is turned.
void DravelFootballerStateMachineParameters::RotateByAngle(float degrees) {
  const auto turn = [degrees](float& angle) { angle = base::DeltaAngle(0, angle + degrees); };
  turn(orientation);
  turn(kickDirection);
  turn(ballBlockDirection);
  if (ballHorizontalDirectionAngle) turn(*ballHorizontalDirectionAngle);
}

std::string DravelFootballerStateMachineParameters::ToString() const {
  const auto flag = [](bool value) { return value ? "True" : "False"; };
  const std::string speedText = " Speed: " + base::ToText(speed);
  const std::string turn = speedText + ", Orientation: " + base::ToText(orientation);
  const std::string motion = turn + ", Direction: " + base::ToText(direction);
  const std::string height = "Height: " + base::ToText(ballContactHeight);

  const std::string contact = "PARAMETERS " + base::ToText(ballContactType);
  switch (ballContactType) {
    // Leaves the switch for the kinds below, of which the first that is set wins. With a contact,
    // a trick or special action set beside it isn't printed.
    case BallContactType::None: break;
    case BallContactType::Dribble:
    case BallContactType::DribbleNoContact: return contact + motion;
    case BallContactType::Trap:
      return contact + turn + ", " + height +
             ", Incoming angle: " + (ballHorizontalDirectionAngle ? base::ToText(*ballHorizontalDirectionAngle) : "");
    case BallContactType::Kick:
      return contact + " KickSpeed: " + base::ToText(kickSpeed) + ", KickDirection: " + base::ToText(kickDirection) +
             ", BallContact" + height + ", KickLofted: " + flag(kickLofted) + "," + speedText;
    case BallContactType::Block:
      return contact + speedText + ", Block direction: " + base::ToText(ballBlockDirection) + ", BallContact" + height;
    default: return contact;
  }

  if (specialActionType != PlayerSpecialActionType::None)
    return "PARAMETERS " + base::ToText(specialActionType) + " " + base::ToText(staggerDirection);
  if (trickType != TrickType::None) return "PARAMETERS " + base::ToText(trickType);
  if (celebrationAttitude != PlayerCelebrationAttitude::None)
    return "PARAMETERS " + base::ToText(celebrationAttitude) + motion;
  return "PARAMETERS Locomotion" + motion + ", Defensive: " + flag(defensivePosture) +
         ", LookAtDir: " + base::ToText(lookAtDirection);
}

void DravelFootballerStateMachineParameters::VisitFields(StateFields& fields) {
  fields("Speed", speed)("Orientation", orientation)("TurnAngleSharpness", turnAngleSharpness);
  fields("Direction", direction)("LookAtDirection", lookAtDirection)("StaggerDirection", staggerDirection);
  fields("BallHorizontalDirectionAngle", ballHorizontalDirectionAngle)("DefensivePosture", defensivePosture);
  fields("KickSpeed", kickSpeed)("KickDirection", kickDirection)("KickLofted", kickLofted);
  fields("BallContactType", ballContactType)("TrickType", trickType)("BallContactHeight", ballContactHeight);
  fields("BallBlockDirection", ballBlockDirection)("AnimationVariantSeed", animationVariantSeed);
  fields("CelebrationAttitude", celebrationAttitude)("SpecialActionType", specialActionType);
  fields("AnimationInterruptType", animationInterruptType)("DistanceToBall", distanceToBall);
  fields("ParametersShouldBeIgnored", parametersShouldBeIgnored)("AnimationNode", animationNode);
  fields("AnimationNodeTargetTime", animationNodeTargetTime);
}

// Floats are compared exactly. Not compared are lookAtDirection, parametersShouldBeIgnored,
// animationNode and animationNodeTargetTime, so two sets that differ only in these count as equal.
bool operator==(const DravelFootballerStateMachineParameters& a, const DravelFootballerStateMachineParameters& b) {
  return a.speed == b.speed && a.ballHorizontalDirectionAngle == b.ballHorizontalDirectionAngle &&
         a.orientation == b.orientation && a.direction == b.direction && a.kickSpeed == b.kickSpeed &&
         a.kickDirection == b.kickDirection && a.kickLofted == b.kickLofted && a.ballContactType == b.ballContactType &&
         a.ballContactHeight == b.ballContactHeight && a.ballBlockDirection == b.ballBlockDirection &&
         a.celebrationAttitude == b.celebrationAttitude && a.specialActionType == b.specialActionType &&
         a.animationInterruptType == b.animationInterruptType && a.animationVariantSeed == b.animationVariantSeed &&
         a.distanceToBall == b.distanceToBall && a.trickType == b.trickType &&
         a.defensivePosture == b.defensivePosture && a.staggerDirection == b.staggerDirection &&
         a.turnAngleSharpness == b.turnAngleSharpness;
}

std::string FootballerAnimationCommandEntry::ToString() const {
  return "COMMANDENTRY [" + base::ToText(time) + "] " + parameters.ToString();
}

void FootballerAnimationCommandEntry::VisitFields(StateFields& fields) {
  fields("Time", time)("Parameters", parameters);
}

void DravelFootballerAnimationCommand::SetStats(const PlayerStatsModel& value) {
  if (!value.IsValid()) throw base::Exception("Attempted to apply invalid stats");
  stats = value;
}

// Appends without sorting, so the caller has to add entries in the order of their times; the list
// is made for twelve.
void DravelFootballerAnimationCommand::AddEntry(float time, const DravelFootballerStateMachineParameters& parameters) {
  entries.push_back({time, parameters});
}

DravelFootballerStateMachineParameters* DravelFootballerAnimationCommand::GetParametersForTime(float time) {
  if (entries.empty()) return nullptr;
  // Searches from the back. With entries at 10.0 and 10.5 and 60 ticks a second, the time 10.495
  // already gets the second one, as half a tick is about 0.008. A time that isn't a number fails
  // each comparison and ends at the first entry. The pointer leads into the command, so writing
  // through it changes the entry itself.
  size_t at = entries.size() - 1;
  while (at > 0 && !(entries[at].time <= time + HalfTick)) --at;
  return &entries[at].parameters;
}

// Takes a plain function pointer, so the lambdas passed here can't capture anything;
// Has(BallContactType) captures its type and therefore calls any_of itself.
FootballerAnimationCommandEntry* DravelFootballerAnimationCommand::Find(bool (*isOfKind)(BallContactType)) {
  for (auto& entry : entries)
    if (isOfKind(entry.parameters.ballContactType)) return &entry;
  return nullptr;
}

bool DravelFootballerAnimationCommand::Has(bool (*isOfKind)(BallContactType)) const {
  return std::any_of(entries.begin(), entries.end(),
                     [isOfKind](const auto& entry) { return isOfKind(entry.parameters.ballContactType); });
}

bool DravelFootballerAnimationCommand::Has(BallContactType type) const {
  return std::any_of(entries.begin(), entries.end(),
                     [type](const auto& entry) { return entry.parameters.ballContactType == type; });
}

FootballerAnimationCommandEntry* DravelFootballerAnimationCommand::KickEntry() { return Find(IsKick); }
FootballerAnimationCommandEntry* DravelFootballerAnimationCommand::DribbleEntry() {
  return Find([](BallContactType type) { return type == BallContactType::Dribble; });
}
FootballerAnimationCommandEntry* DravelFootballerAnimationCommand::TrapEntry() {
  return Find([](BallContactType type) { return type == BallContactType::Trap; });
}
FootballerAnimationCommandEntry* DravelFootballerAnimationCommand::TackleEntry() { return Find(IsTackle); }
FootballerAnimationCommandEntry* DravelFootballerAnimationCommand::BallContactEntry() { return Find(IsBallContact); }
FootballerAnimationCommandEntry* DravelFootballerAnimationCommand::LastEntry() {
  return entries.empty() ? nullptr : &entries.back();
}

// Also true for a command without entries, since all_of holds for an empty range. Tricks and
// celebrations count as locomotion here: only contact and special action are asked about.
bool DravelFootballerAnimationCommand::IsLocomotionCommand() const {
  return std::all_of(entries.begin(), entries.end(), [](const auto& entry) {
    return entry.parameters.ballContactType == BallContactType::None &&
           entry.parameters.specialActionType == PlayerSpecialActionType::None;
  });
}

bool DravelFootballerAnimationCommand::IsTwoTouch() const {
  return playerBehaviourType == BehaviourType::TrapAndKick || playerBehaviourType == BehaviourType::DribbleAndKick;
}

// Judged by behaviour alone. The running receive solver sets RunIntoReceiveWithStop only where a
// stop entry precedes the contact, and since an entry applies until the next begins, a later
// contact just lengthens the stop.
bool DravelFootballerAnimationCommand::BallContactCanBeDelayed() const {
  return playerBehaviourType == BehaviourType::ReceiveAtPointWithStop ||
         playerBehaviourType == BehaviourType::TrapSimulatorWithStop ||
         playerBehaviourType == BehaviourType::RunIntoReceiveWithStop;
}

void DravelFootballerAnimationCommand::DelayBallContactEntry(float receiveTimeDelay) {
  auto* contact = BallContactEntry();
  if (!contact) throw base::Exception("No ball contact entry to delay");
  // Moves the first contact entry and the completion alone: a contact at 12.0 and a completion at
  // 12.3 become 12.5 and 12.8 with a delay of 0.5. Other entries, the drift's end and the reached
  // position keep their values. Whether a delay fits the behaviour isn't checked here;
  // BallContactCanBeDelayed tells that.
  contact->time += receiveTimeDelay;
  completionTime += receiveTimeDelay;
}

// The drift, the reached position, the completion time and the dependency stay too. Stats() holds
// a default model afterwards rather than nothing, and each entry keeps what Clear keeps.
void DravelFootballerAnimationCommand::Reset() {
  kickDescriptor.reset();
  isBallContactAborted = false;
  stats = PlayerStatsModel();
  for (auto& entry : entries) entry.parameters.Clear();
}

std::shared_ptr<DravelFootballerAnimationCommand> DravelFootballerAnimationCommand::Clone(MatchMemory& memory) const {
  auto clone = memory.New<DravelFootballerAnimationCommand>(*this);
  // The copy above shares the kick, so it gets one of its own here. The ballContactDependency
  // stays shared, so the clone refers to the same command's contact.
  if (kickDescriptor) clone->kickDescriptor = memory.New<KickDescriptor>(kickDescriptor->Clone());
  return clone;
}

std::string DravelFootballerAnimationCommand::ToString() const {
  std::string text = "COMMAND - " + base::ToText(playerBehaviourType) +
                     " HorizontalOffsetPerSecond: " + base::ToText(horizontalOffsetPerSecond.Length()) + ", ENTRIES (" +
                     std::to_string(entries.size()) + "):";
  for (const auto& entry : entries) text += "\n" + entry.ToString();
  return text;
}

void DravelFootballerAnimationCommand::VisitFields(StateFields& fields) {
  fields("PlayerBehaviourType", playerBehaviourType)("Entries", entries);
  fields("HorizontalOffsetPerSecond", horizontalOffsetPerSecond);
  fields("HorizontalOffsetStartTime", horizontalOffsetStartTime)("HorizontalOffsetEndTime", horizontalOffsetEndTime);
  fields("ReachedPosition", reachedPosition)("CompletionTime", completionTime)("KickDescriptor", kickDescriptor);
  fields("BallContactDependency", ballContactDependency)("IsBallContactAborted", isBallContactAborted);
  fields("Stats", stats);
}

// The kick is compared by pointer, so two commands without one agree there, while equal but
// separate kicks don't. Behaviour type, statistics, dependency and the abort flag are left out.
// Given both ends, std::equal also tells lists of different length apart.
bool operator==(const DravelFootballerAnimationCommand& a, const DravelFootballerAnimationCommand& b) {
  const auto sameEntry = [](const auto& x, const auto& y) { return x.time == y.time && x.parameters == y.parameters; };
  return std::equal(a.entries.begin(), a.entries.end(), b.entries.begin(), b.entries.end(), sameEntry) &&
         AreIdentical(a.horizontalOffsetPerSecond, b.horizontalOffsetPerSecond) &&
         a.horizontalOffsetStartTime == b.horizontalOffsetStartTime &&
         a.horizontalOffsetEndTime == b.horizontalOffsetEndTime && a.reachedPosition == b.reachedPosition &&
         a.completionTime == b.completionTime && a.kickDescriptor == b.kickDescriptor;
}

void DravelFootballerJostleCommand::VisitFields(StateFields& fields) {
  fields("EndTime", endTime)("Direction", direction)("Alt", alt);
}

}  // namespace football
