#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "base/EnumNames.h"
#include "football/animation/DravelTransform.h"
#include "football/animation/PlayerSkeleton.h"
#include "football/match/DiagnosticSystem.h"
#include "football/match/PlayerId.h"
#include "football/views/BodyInertia.h"
#include "football/views/FootPlanting.h"
#include "football/views/PoseInertia.h"

namespace football {

class BaseFootballPlayer;
struct AnimationEvent;
struct BallContactDescriptor;

// What looks wrong to whoever watches players.
enum class OddMotion : int32_t {
  Jerk,        // changes his speed faster than legs can, m/s
  TooFast,     // m/s
  Twist,       // turns faster than a man can, degrees within a tenth of a second
  Slide,       // a foot that stands moves over the grass, m
  Treadmill,   // steps that lead nowhere, s
  Twitch,      // a joint jumps, m
  Overlap,     // two players stand in one another, m
  BallInBody,  // m
  FarTouch,    // the ball is played by somebody who doesn't reach it, m
};

constexpr auto EnumNames(OddMotion) {
  using enum OddMotion;
  return std::to_array<base::EnumName<OddMotion>>({{Jerk, "Jerk"},
                                                   {TooFast, "TooFast"},
                                                   {Twist, "Twist"},
                                                   {Slide, "Slide"},
                                                   {Treadmill, "Treadmill"},
                                                   {Twitch, "Twitch"},
                                                   {Overlap, "Overlap"},
                                                   {BallInBody, "BallInBody"},
                                                   {FarTouch, "FarTouch"}});
}

// Looks at the players of a match as a spectator does: at their figures, with the feet as they are shown.
//
//   const auto tracker = std::make_shared<OddMotionTracker>();
//   config.diagnosticSystems.push_back(tracker);
//   ...
//   for (const auto& sight : tracker->Sights()) std::puts(sight.ToString().c_str());
class OddMotionTracker final : public DiagnosticSystem {
 public:
  struct Sight {
    OddMotion what;
    PlayerId player;
    float time = 0;  // of the match, when it began
    float end = 0;
    float worst = 0;
    std::string clip;    // that he played then
    std::string before;  // and the one before it
    std::string where;   // the joint, if there is one

    std::string ToString() const;
  };

  const std::vector<Sight>& Sights() const { return sights; }

  void Initialize(FootballMatch& match) override;
  void Dispose() override;
  void OnAfterTickUpdate() override;

 private:
  using Joints = std::array<Vector3, PlayerSkeleton::BoneCount>;  // on the pitch
  static constexpr size_t Remembered = 12;                        // ticks

  struct Watched {
    BodyInertia body;
    PoseInertia inertia;
    FootPlanting feet;
    std::array<Joints, Remembered> joints = {};
    std::array<float, Remembered> facings = {};
    int32_t ticks = 0;
    std::array<float, 2> slid = {};
    float marches = 0;  // for so long he has made steps without getting anywhere
    std::string clip, clipBefore;
    float touched = -1;                  // when he played the ball
    std::optional<Vector3> touchedBall;  // in this tick

    const Joints& Ago(size_t ticksAgo) const { return joints[(size_t(ticks) - ticksAgo) % Remembered]; }
  };

  void Look(BaseFootballPlayer& player, Watched& watched);
  void LookAtPace(PlayerId id, const Watched& watched);
  void LookAtFeet(PlayerId id, Watched& watched);
  void LookAtJoints(PlayerId id, const Watched& watched);
  void LookAtBall(PlayerId id, Watched& watched);
  void LookAtOthers(PlayerId id, const Watched& watched);
  void OnTouch(BaseFootballPlayer& player, const AnimationEvent&, const BallContactDescriptor& contact);
  void See(OddMotion what, PlayerId player, float amount, std::string_view where = {});

  PerPlayer<Watched> players;
  std::vector<Sight> sights;
};

}  // namespace football
