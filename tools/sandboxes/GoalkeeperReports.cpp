#include "tools/sandboxes/GoalkeeperReports.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "core/helpers/StringFormat.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/GoalkeeperAnimationCommandGenerator.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/Goalkeeper.h"

namespace football::GoalkeeperReports {
namespace {

using core::Substitute;
using enum GoalkeeperBallContactType;

constexpr Vector3 ShotPosition = {-22, BallRadius, 0};
constexpr Vector3 GoalCentre = {-52.5f, 0, 0};
constexpr float SpinSpeed = 60;

// Clips are made for contacts in a grid: so far aside and so high.
constexpr float SideStep = 0.7f;
constexpr float HeightStep = 0.22f;

struct Shot {
  PhysicalBall ball;
  std::optional<GoalkeeperAnimationQueryResult> dive;
};

// None where no kick gets there in that time.
std::unique_ptr<Shot> ShootAt(Vector3 target, float timeToContact, const Goalkeeper& goalkeeper,
                              const AnimationTime& time) {
  RandomGenerator random(0);
  const auto kick = PhysicalBallSolver::CalculateKickForHighBallWithTimeToContact(
      ShotPosition, target, timeToContact, random, KickType::Regular, PhysicalBallSolver::HorizontalSpinType::Regular,
      SpinSpeed);
  if (!kick) return nullptr;
  const FootballMatchContext& match = goalkeeper.MatchContext();
  auto shot = std::make_unique<Shot>();
  match.ballController->PhysicalBall().CloneInto(shot->ball);
  shot->ball.KickFromPosition(ShotPosition, *kick);
  shot->dive =
      base::Deref(match.goalkeeperCommandGenerator)
          .ProcessDiveQuery(
              time, {.goalkeeper = &goalkeeper, .ball = &shot->ball, .goalPosition = GoalCentre, .goalkeeperOVR = 1});
  return shot;
}

std::string Cells(Vector3 value) { return Substitute("{0:F3}\t{1:F3}\t{2:F3}\t", value.x, value.y, value.z); }

int32_t ToTicks(float seconds) { return int32_t(std::nearbyint(seconds / TickDuration)); }

std::string DescribeDive(const GoalkeeperAnimationQueryResult& result, const Goalkeeper& goalkeeper,
                         const AnimationTime& time) {
  std::string text = "\t\t\t\t\t";
  if (const auto& offset = result.ballOffsetContext)
    text = Cells(offset->offsetPerSecond) + Substitute("{0:F3}\t{1:F3}\t", offset->startTime, offset->endTime);
  text +=
      Cells(result.interception.contactPoint) + std::to_string(result.interception.ticksForBallToReachThePlane) + "\t";

  const GoalkeeperAnimationCommandEntry& dive = base::Deref(result.command->LastEntry());
  const auto& body = goalkeeper.AnimationController();
  const auto contact = base::Deref(goalkeeper.MatchContext().goalkeeperCommandGenerator)
                           .CalculateActualBallContactPosition(time, *result.command,
                                                               {body.StateMachineContext(), body.CurrentTransform()});
  text += contact ? Cells(contact->ballContactPosition) + Substitute("{0}\t{1}\t", ToTicks(dive.time - time.time),
                                                                     ToTicks(contact->ballContactTime - dive.time))
                  : "\t\t\t\t\t";
  return text + Substitute("{0:F5}\t{1}\t{2}\t{3}\t{4}\t{5}\t", dive.parameters.timeStretchFactor,
                           dive.parameters.ballContactSideDistance, dive.parameters.ballContactHeight,
                           dive.parameters.ballContactType, result.contactOutcome, result.contactType);
}

}  // namespace

std::string DiveSolutions(const Goalkeeper& goalkeeper, const AnimationTime& time) {
  std::string text;
  for (float timeToContact = 0.5f; timeToContact < 2; timeToContact += 0.4f)
    for (float z = 0; z < 3.5f; z += 0.7f)
      for (float y = 0.11f; y < 2.2f; y += 0.22f) {
        const auto shot = ShootAt({GoalCentre.x, y, z}, timeToContact, goalkeeper, time);
        if (!shot) continue;
        text += Substitute("{0:F3}\t{1:F3}\t{2:F3}\t", timeToContact, z, y);
        text += (shot->dive ? DescribeDive(*shot->dive, goalkeeper, time) : "no dive\t") + "\n";
      }
  return text;
}

// --- How clips are stretched -----------------------------------------------------------------------------------------

namespace {

struct DiveAnimTestInfo {
  std::string name;
  float minTimescale = std::numeric_limits<float>::max();
  float maxTimescale = 0;
};

// The clip of the save in which a dive ends. None where he never begins one.
const GoalkeeperAnimationNode* FindSave(const Goalkeeper& goalkeeper, const AnimationTime& time,
                                        DravelGoalkeeperAnimationCommand& dive) {
  constexpr int32_t MaxTicks = 600;
  const auto& stateMachine = base::Deref(goalkeeper.MatchContext().animationLibrary).GoalkeeperStateMachine();
  DravelGoalkeeperStateMachineContext context = goalkeeper.AnimationController().StateMachineContext();
  DravelTransform transform = goalkeeper.AnimationController().CurrentTransform();
  for (int32_t tick = 0; tick < MaxTicks; ++tick) {
    if (context.currentNode && context.currentNode->Metadata().GetHasBallContact()) return context.currentNode;
    const float now = time.time + float(tick) * TickDuration;
    stateMachine.TickWithWorldParams(context, base::Deref(dive.GetParametersForTime(now)), transform);
  }
  return nullptr;
}

}  // namespace

std::string WorstDiveTimeScales(const Goalkeeper& goalkeeper, const AnimationTime& time) {
  std::string text;
  std::vector<DiveAnimTestInfo> infos;
  for (float z = 0; z < 4; z += 0.15f)
    for (float y = 0.11f; y < 2.4f; y += 0.1f) {
      bool deflects = false, catches = false;
      for (float timeToContact = 0.1f; timeToContact < 5; timeToContact += 0.1f) {
        const auto shot = ShootAt({goalkeeper.Position().x, y, z}, timeToContact, goalkeeper, time);
        if (!shot || !shot->dive || shot->dive->contactOutcome == GoalkeeperDefendOutcome::Miss) continue;
        DravelGoalkeeperAnimationCommand& command = *shot->dive->command;
        const GoalkeeperAnimationNode* save = FindSave(goalkeeper, time, command);
        if (!save) continue;
        auto info = std::ranges::find(infos, save->Name(), &DiveAnimTestInfo::name);
        if (info == infos.end()) info = infos.insert(info, {.name = save->Name()});
        const float scale = base::Deref(command.LastEntry()).parameters.timeStretchFactor;
        info->minTimescale = std::min(info->minTimescale, scale);
        info->maxTimescale = std::max(info->maxTimescale, scale);
        deflects |= save->Metadata().ballContactType == Deflect;
        catches |= save->Metadata().ballContactType == Catch;
      }
      if (!deflects) text += Substitute("NO DEFLECT!!!! z={0:F2} y={1:F2}\n", z, y);
      if (!catches) text += Substitute("NO CATCH!!!! z={0:F2} y={1:F2}\n", z, y);
    }
  std::ranges::stable_sort(infos, {}, &DiveAnimTestInfo::maxTimescale);
  text += "NAME\tMAX\tMIN\r\n";
  for (const DiveAnimTestInfo& info : infos)
    text += Substitute("{0}\t{1:F3}\t{2:F3}\r\n", info.name, info.maxTimescale, info.minTimescale);
  return text;
}

// --- Which clips there are -------------------------------------------------------------------------------------------

namespace {

const BallContactInfo& FirstContactOf(const GoalkeeperAnimationNode& node) {
  return node.Animation().data.keyFrames.front().ballContactInfo;
}

using Saves = std::vector<const GoalkeeperAnimationNode*>;

// Of any type of contact where none is given. The first of equally near ones, or none.
const GoalkeeperAnimationNode* FindNearest(const Saves& saves, Vector2 place, GoalkeeperBallContactType type) {
  const GoalkeeperAnimationNode* nearest = nullptr;
  float shortest = std::numeric_limits<float>::max();
  for (const GoalkeeperAnimationNode* save : saves) {
    if (type != None && save->Metadata().ballContactType != type) continue;
    const Vector3 contact = FirstContactOf(*save).contactPosition;
    const float distance = Distance({contact.x, contact.y}, place);
    if (distance >= shortest) continue;
    shortest = distance;
    nearest = save;
  }
  return nearest;
}

std::string NameAndPlace(const GoalkeeperAnimationNode* save) {
  if (!save) return "none\t\t\t";
  const Vector3 contact = FirstContactOf(*save).contactPosition;
  return Substitute("{0}\t{1}\t{2}\t", save->Name(), contact.x, contact.y);
}

Vector2 ExpectedContact(int32_t side, int32_t height) {
  return {float(side) * SideStep, float(height) * HeightStep + BallRadius};
}

std::string MissingClips(const Saves& saves) {
  std::string text = "Missing anims:\n";
  for (const GoalkeeperBallContactType type : {Catch, Deflect})
    for (int32_t side = 0; side <= 5; ++side)
      for (int32_t height = 0; height <= 10; height += 2) {
        const std::string name = Substitute("gk-{0}_d{1}_h{2:D2}", base::ToLower(base::ToText(type)), side, height);
        if (std::ranges::any_of(saves, [&](const auto* save) { return save->Name() == name; })) continue;
        const Vector2 place = ExpectedContact(side, height);
        const auto* ofType = FindNearest(saves, place, type);
        const auto* ofAny = FindNearest(saves, place, None);
        text += Substitute("{0}\t{1}\t{2}\t{3}\t{4}\t", name, side, height, place.x, place.y) + NameAndPlace(ofType) +
                (ofAny != ofType ? NameAndPlace(ofAny) : "") + "\n";
      }
  return text;
}

std::string DescribeClip(const GoalkeeperAnimationNode& save, const Saves& saves) {
  const GoalkeeperAnimationMetadata& clip = save.Metadata();
  const Vector2 place = ExpectedContact(clip.ballContactSideDistance, clip.ballContactHeight);
  const BallContactInfo& contact = FirstContactOf(save);
  const auto* nearest = FindNearest(saves, place, clip.ballContactType);
  return Substitute("{0}\t{1}\t{2}\t{3}\t{4}\t", save.Name(), clip.ballContactSideDistance, clip.ballContactHeight,
                    place.x, place.y) +
         Substitute("({0}, {1})\t{2}\t{3}\t{4}", place.x, place.y, contact.contactPosition.x, contact.contactPosition.y,
                    contact.timeToContact) +
         (nearest != &save ? "\t" + nearest->Name() : "") + "\n";
}

}  // namespace

std::string AnimationData(const std::vector<GoalkeeperAnimationNode>& nodes) {
  Saves saves;
  for (const GoalkeeperAnimationNode& node : nodes)
    if (!node.Mirrored()) saves.push_back(&node);
  std::ranges::stable_sort(saves, {}, [](const auto* node) -> const std::string& { return node->Name(); });

  std::string text;
  std::erase_if(saves, [&](const GoalkeeperAnimationNode* node) {
    const GoalkeeperBallContactType type = node->Metadata().ballContactType;
    if (type == Catch || type == Deflect) return false;
    text += "Skipping goalkeeper animation " + node->Name() + " because it has no CATCH or DEFLECT contact.\n";
    return true;
  });
  text += MissingClips(saves) + "\n";
  for (const GoalkeeperAnimationNode* save : saves) text += DescribeClip(*save, saves);
  return text;
}

}  // namespace football::GoalkeeperReports
