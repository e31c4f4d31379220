/*
 * Declares the checks that a test can make on one footballer, all but one built on a base that
 * waits for its time and then shows each tick to Watch. A derived class says what it wants in
 * public fields and answers in Watch, either with nothing, to go on watching, or with a result.
 * Those that look at a whole interval keep notes between ticks, and Reset wipes them for the next
 * run. The check against defensive clips stands apart: it has no time of its own, notes what it
 * sees in Evaluate and answers in ForceEvaluate.
 */
#pragma once

#include "tools/animationtests/TestedPlayer.h"

// Conditions on one of a test's footballers. Speeds and directions are those that his clip is made for.
namespace football {

// Does the waiting for its derived classes, so that they never see a tick from before time.
class DravelTestPlayerCondition : public DravelTestCondition {
 public:
  DravelTestParametrizedFloat time;  // of the match, from which he is watched
  int32_t playerIndex = 0;

  // Final, so that no derived class can skip the wait; they override Watch instead.
  std::optional<ConditionResult> Evaluate(FootballMatch& match, const DravelTest& test,
                                          DravelTestRunContext& runContext, std::span<const float>) final;

  static void Describe(base::Description<DravelTestPlayerCondition>& type);

 protected:
  // In each tick from that time on.
  struct Moment {
    // The references last for one call of Watch: what is needed later has to be kept apart, as the
    // addresses of clips are.
    const TestedPlayer& player;
    FootballMatch& match;
    DravelTestRunContext& runContext;
    float time;  // the condition's own
    // Evaluate turns away ticks from before the start, so this is never negative; conditions over
    // an interval compare it with their duration.
    float sinceThen;

    float ValueOf(const DravelTestParametrizedFloat& number) const { return number.GetValue(runContext.runParams); }
  };
  virtual std::optional<ConditionResult> Watch(const Moment& now) = 0;
};

class DravelTestPlayerAnimationCondition final : public DravelTestPlayerCondition {
 public:
  std::string animationName;
  bool acceptMirrored = false;

  std::string ToString() const override { return "Animation"; }
  std::string Description() const override {
    return "Tests if player is playing the given animation (optionally - mirrored) at given time";
  }
  static void Describe(base::Description<DravelTestPlayerAnimationCondition>& type);

 private:
  std::optional<ConditionResult> Watch(const Moment& now) override;
};

class DravelTestPlayerDirectionCondition final : public DravelTestPlayerCondition {
 public:
  DravelTestParametrizedFloat direction;
  float tolerance = 1;

  std::string ToString() const override { return "Direction"; }
  std::string Description() const override {
    return "Tests if player is moving in given direction at given time with given tolerance";
  }
  static void Describe(base::Description<DravelTestPlayerDirectionCondition>& type);

 private:
  std::optional<ConditionResult> Watch(const Moment& now) override;
};

// He must have the ball, or be without it, in every tick watched from time until duration has
// passed.
class DravelTestPlayerHasBallCondition final : public DravelTestPlayerCondition {
 public:
  DravelTestParametrizedFloat duration;
  // By default the test is that he stays without it.
  bool shouldHaveBall = false;

  std::string ToString() const override { return "Has Ball"; }
  std::string Description() const override { return "Tests if player has the ball at given time"; }
  void Reset() override { conditionBroken = false; }
  static void Describe(base::Description<DravelTestPlayerHasBallCondition>& type);

 private:
  std::optional<ConditionResult> Watch(const Moment& now) override;

  // Set by the first tick that disagrees and kept until Reset.
  bool conditionBroken = false;
};

// The facing at the end of the interval is always tested; the three checks are extras, which judge
// how he got there.
class DravelTestPlayerOrientationCondition final : public DravelTestPlayerCondition {
 public:
  DravelTestParametrizedFloat duration;
  DravelTestParametrizedFloat orientation;  // at the end
  float tolerance = 1;
  bool checkOrientationInRange = false;  // he never leaves the way from startOrientation to there
  DravelTestParametrizedFloat startOrientation;
  // How far he may stray beyond either end of that way.
  float rangeTolerance = 5;
  bool checkOrientationChangeOneWay = false;                   // he doesn't turn back
  bool checkOrientationChangeWithRotationWarpingOnly = false;  // no clip turns him, straight ones are bent

  std::string ToString() const override { return "Orientation"; }
  std::string Description() const override {
    return "Tests if player has given orientation at given time with given tolerance";
  }
  // Replaces the whole struct, so a field added to Seen is cleared as well.
  void Reset() override { seen = {}; }
  static void Describe(base::Description<DravelTestPlayerOrientationCondition>& type);

 private:
  struct Seen {
    // One for each tick watched until a stub is played; TurnsBack compares neighbours, so the
    // order matters.
    std::vector<float> pastOrientations;
    bool usesStubAnimations = false;  // clips that only hold another one's place turn as they like
    bool orientationChangeNotUsingWarping = false;
  };

  std::optional<ConditionResult> Watch(const Moment& now) override;
  bool TurnsBack() const;
  bool LeavesRange(float start, float target) const;

  Seen seen;
};

// Looks at one tick only, the first at or after time; for a place that he passes at some moment
// there is the class below.
class DravelTestPlayerPositionCondition final : public DravelTestPlayerCondition {
 public:
  DravelTestParametrizedFloat positionX, positionZ;
  float tolerance = 0.1f;

  std::string ToString() const override { return "Position"; }
  std::string Description() const override {
    return "Tests if player is at given position (X,Z) at given time with given tolerance in [m]";
  }
  static void Describe(base::Description<DravelTestPlayerPositionCondition>& type);

 private:
  std::optional<ConditionResult> Watch(const Moment& now) override;
};

class DravelTestPlayerRunThroughPositionCondition final : public DravelTestPlayerCondition {
 public:
  DravelTestParametrizedFloat duration;
  DravelTestParametrizedFloat positionX, positionZ;
  float tolerance = 1;
  // Public and described, unlike the notes of the other conditions.
  bool conditionFulfilled = false;

  std::string ToString() const override { return "Through Position"; }
  std::string Description() const override {
    return "Tests if player runs through a given position (X,Z) in the given time interval with given tolerance in [m]";
  }
  void Reset() override { conditionFulfilled = false; }
  static void Describe(base::Description<DravelTestPlayerRunThroughPositionCondition>& type);

 private:
  std::optional<ConditionResult> Watch(const Moment& now) override;
};

class DravelTestPlayerSpeedInRangeCondition final : public DravelTestPlayerCondition {
 public:
  DravelTestParametrizedFloat duration = "1";
  std::string startSpeed, endSpeed;  // categories or parameters of the run, in either order
  // Lets Stop through even if the range begins above it.
  bool allowStop = false;

  std::string ToString() const override { return "Speed in range"; }
  std::string Description() const override {
    return "Tests if speed (from metadata) is always within the given range in the given time interval.";
  }
  void Reset() override { playedAnimationNodes.clear(); }
  static void Describe(base::Description<DravelTestPlayerSpeedInRangeCondition>& type);

 private:
  std::optional<ConditionResult> Watch(const Moment& now) override;

  // In the order played; the front one is judged by its outSpeed alone.
  std::vector<const FootballerAnimationNode*> playedAnimationNodes;
};

// Clips that aren't defensive are forgiven as long as the library has no defensive one that moves
// the same way.
class DravelTestUseDefensiveAnimationCondition final : public DravelTestPlayerCondition {
 public:
  DravelTestParametrizedFloat duration;

  std::string ToString() const override { return "Use defensive animation"; }
  std::string Description() const override {
    return "Tests if player is playing defensive animations in the given time interval";
  }
  void Reset() override { playedNonDefensiveNodes.clear(); }
  static void Describe(base::Description<DravelTestUseDefensiveAnimationCondition>& type);

 private:
  std::optional<ConditionResult> Watch(const Moment& now) override;

  std::vector<const FootballerAnimationNode*> playedNonDefensiveNodes;
};

// Covers every tick in which Evaluate is called, with no start or duration to limit it.
class DravelTestDoNotUseDefensiveAnimationCondition final : public DravelTestImplicitCondition {
 public:
  int32_t playerIndex = 0;

  std::string ToString() const override { return "Animation"; }
  std::string Description() const override {
    return "Tests if player is not playing defensive animation in the given time interval";
  }
  void Reset() override { defensiveAnimationName.clear(); }

  std::optional<ConditionResult> Evaluate(FootballMatch& match, const DravelTest& test, DravelTestRunContext&,
                                          std::span<const float>) override;
  // Always gives a verdict, where Evaluate never does.
  ConditionResult ForceEvaluate(FootballMatch& match, const DravelTest& test, DravelTestRunContext&,
                                std::span<const float>) override;

 private:
  std::string defensiveAnimationName;  // the first; empty while there is none
};

}  // namespace football
