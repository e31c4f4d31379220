/*
 * Plays scenes until enough match time has gone by, then prints totals and rates. Main creates one
 * Scene for each seed; its Play ticks the match and passes the logged events to Count, which adds
 * them to the Totals that all scenes share. Staggers come through a subscription instead. Tell
 * turns the sums into figures for a match of 90 minutes.
 */
#include <cstdio>
#include <ctime>
#include <string>

#include "base/Program.h"
#include "football/tests/ThinkingMatch.h"

// Lets two teams play, one scene after the other, and tells how it went. A scene begins with a kick-off, or now and
// then with a set piece, and ends when the ball leaves play, a goalkeeper has it, or nothing happens any more.
namespace football {
namespace {

constexpr const char* Help =
    "play_matches [MINUTES] [SEED]   how two teams play so long, 90 minutes if not told\n"
    "  verbose   also shows who is where in each second\n";

constexpr float LongestScene = 90;  // seconds
constexpr float Silence = 15;       // without anybody touching the ball

// Of this thread, so that nothing else on the machine counts.
double CpuSeconds() {
  timespec time = {};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// One object for the whole run: scenes hold a reference to it and only add, apart from the slowest
// tick and the first error.
struct Totals {
  double seconds = 0;
  double slowestTick_ms = 0;
  int slowTicks = 0;  // above 8 ms
  int scenes = 0, passes = 0, received = 0, dribbles = 0, takeOvers = 0, tackles = 0, wonTackles = 0, staggers = 0;
  int shots = 0, goals = 0, posts = 0, catches = 0, deflections = 0, out = 0, goalOut = 0, silent = 0, unfinished = 0;
  int errors = 0;
  std::string firstError;
};

// Every fourth scene is a set piece.
std::unique_ptr<PitchDeploymentProvider> CreateBeginning(int scene) {
  // The pattern repeats every 16 scenes. Only the free kicks use this: scene 11 gives 11 % 8 = 3,
  // so true, and scene 15 gives 7, so false.
  const bool left = scene % 8 < 4;
  switch (scene % 16) {
    case 3: return std::make_unique<CornerKickDeploymentProvider>(CornerID::RightFar);
    case 7: return std::make_unique<CornerKickDeploymentProvider>(CornerID::LeftClose);
    case 11: return std::make_unique<FreeKickDeploymentProvider>(true, left);
    case 15: return std::make_unique<FreeKickDeploymentProvider>(false, left);
    default: return std::make_unique<DIdidizudDefaultDeploymentProvider>();
  }
}

struct Scene {
  Scene(int seed, bool verbose, Totals& totals)
      : beginning(CreateBeginning(seed)),
        thinking({.randomSeed = seed}, beginning.get()),
        verbose(verbose),
        totals(totals) {
    if (verbose) std::printf("--- scene %d\n", seed);
    // The handler keeps a pointer to this scene, so a Scene must stay where it was built. It
    // writes this->totals because the constructor's parameter hides the member, and the parameter
    // is not captured.
    thinking.context.eventHub->OnStagger += [this](const StaggerEvent& event) {
      ++this->totals.staggers;
      Say("staggers", event.staggeredPlayerId);
    };
  }

  void Play() {
    ++totals.scenes;
    while (!isOver) {
      // Only the tick itself is timed; counting and printing come after the second reading of the
      // clock.
      const double start = CpuSeconds();
      thinking.match.Tick();
      const double took_ms = (CpuSeconds() - start) * 1000;
      totals.slowestTick_ms = std::max(totals.slowestTick_ms, took_ms);
      totals.slowTicks += took_ms > 8;
      if (verbose && took_ms > 8) std::printf("%7.2f  tick of %.1f ms\n", double(Now()), took_ms);
      for (const auto& event : thinking.context.eventHub->Log()) Count(*event);
      if (verbose && Now() - lastMap >= 1) lastMap = Now(), Map();
      // A scene in which nobody touches the ball is measured from its start, as lastTouch begins
      // at 0. This limit and the next can be passed in the same tick, and the scene then counts
      // under both.
      if (Now() - lastTouch > Silence) ++totals.silent, isOver = true;
      if (Now() > LongestScene) ++totals.unfinished, isOver = true;
    }
    totals.seconds += double(Now());
    totals.errors += int(thinking.context.guardedErrors.Count());
    // Keeps the first text that is not empty, so later scenes don't replace it.
    if (totals.firstError.empty()) totals.firstError = thinking.Errors();
  }

 private:
  float Now() const { return thinking.context.CurrentTime().time; }

  void Say(const char* what, PlayerId who, const std::string& more = {}) {
    const Vector3 ball = thinking.context.ballController->GetPosition();
    if (verbose)
      std::printf("%7.2f  %-9s %2d %s  (ball %.1f %.1f %.1f)\n", double(Now()), what, who.id, more.c_str(),
                  double(ball.x), double(ball.y), double(ball.z));
  }

  void Map() {
    std::string rows[18];
    for (auto& r : rows) r = std::string(106, ' ');
    auto put = [&](Vector3 p, char c) {
      // One column is a metre of length and one row 4 m of width. The centre spot gives x = 52 and
      // z = 34 / 4 = 8. The far lines, at 52.5 and 34, fall into column 105 and row 17, which is
      // why there are 106 columns and 18 rows. What lies further out is left off.
      int x = int((p.x + 52.5f)), z = int((p.z + 34) / 4);
      if (x >= 0 && x < 106 && z >= 0 && z < 18) rows[z][size_t(x)] = c;
    };
    // The letter is picked by the player's number: G and a to j for 0 to 10, K and A to J for 11
    // to 21. The ball is put afterwards, so it covers a player in the same cell.
    for (int i = 0; i < 22; ++i) put(thinking.context.playerMotions.position[size_t(i)], "GabcdefghijKABCDEFGHIJ"[i]);
    put(thinking.context.ballController->GetPosition(), '*');
    std::printf("MAP %.2f\n", double(Now()));
    for (auto& r : rows) std::printf("|%s|\n", r.c_str());
  }
  float lastMap = 0;

  void Touch(PlayerId who) {
    lastTouch = Now();
    // Settles the pass that is under way at the first touch by somebody other than the passer. Any
    // teammate of the receiver counts as receiving it; an opponent's touch ends it uncounted.
    // Clearing the receiver keeps later touches from counting the same pass again.
    if (receiver.IsValid() && who != passer) {
      totals.received += who == receiver || who.TeamId() == receiver.TeamId();
      receiver = {};
    }
  }

  void Count(const FootballEvent& event) {
    if (const auto* pass = dynamic_cast<const PassEvent*>(&event)) {
      ++totals.passes;
      // Must come before passer and receiver are replaced: a first-time pass is also the touch
      // that receives the pass before it.
      Touch(pass->passingPlayerId);
      passer = pass->passingPlayerId;
      receiver = pass->receivingPlayerId;
      Say("pass", passer,
          "to " + std::to_string(receiver.id) + ", " +
              std::to_string(int(Distance(pass->passingPosition, pass->receivingPosition))) + " m, kind " +
              std::to_string(int(pass->passType)) + (pass->isOneTouch ? ", first time" : ""));
    } else if (const auto* shot = dynamic_cast<const ShootEvent*>(&event)) {
      // Other phases of a shot are only printed, as "aims", so that one shot isn't counted several
      // times.
      totals.shots += shot->phase == ShotPhase::ShotExecuted;
      Say(shot->phase == ShotPhase::ShotExecuted ? "shot" : "aims", shot->descriptor.player->Id());
    } else if (const auto* keeper = dynamic_cast<const GoalkeeperEvent*>(&event)) {
      ++totals.deflections;
      Say("parry", keeper->descriptor.player->Id());
    } else if (const auto* tackle = dynamic_cast<const TackleEvent*>(&event)) {
      ++totals.tackles;
      totals.wonTackles += tackle->isSuccessful;
      Say(tackle->isSuccessful ? "tackle" : "no tackle", tackle->tacklingPlayerId);
    } else if (const auto* ball = dynamic_cast<const BallEvent*>(&event)) {
      CountBallEvent(*ball);
    } else if (const auto* contact = dynamic_cast<const FootballerEvent*>(&event)) {
      const PlayerId who = contact->descriptor.player->Id();
      Touch(who);
      // These are separate tests, not a chain, so an event that is of several of these kinds is
      // counted for each.
      if (dynamic_cast<const DribbleEvent*>(&event)) ++totals.dribbles, Say("dribble", who);
      if (dynamic_cast<const TrapEvent*>(&event)) Say("trap", who);
      if (dynamic_cast<const OpponentTeamTookTheBallEvent*>(&event)) ++totals.takeOvers, Say("takes", who);
    }
  }

  void CountBallEvent(const BallEvent& event) {
    const char* what = "post";
    // Everything but a hit post ends the scene. It is only a flag, so the remaining events of the
    // tick are still counted.
    isOver |= event.eventType != BallEventType::BallHitThePost;
    switch (event.eventType) {
      case BallEventType::GoalScored: ++totals.goals, what = "GOAL"; break;
      case BallEventType::GoalOut: ++totals.goalOut, what = "goal out"; break;
      case BallEventType::BallOut: ++totals.out, what = "out"; break;
      case BallEventType::BallHitThePost: ++totals.posts; break;
      case BallEventType::BallTouchedTheNet: what = "net"; break;
      case BallEventType::BallHeldByGoalkeeper: ++totals.catches, what = "held"; break;
    }
    Say(what, event.lastPlayerToTouchTheBallId);
  }

  // Declared before thinking, which is given a bare pointer to it: members are built in this order
  // and destroyed in reverse.
  std::unique_ptr<PitchDeploymentProvider> beginning;
  ThinkingMatch thinking;
  const bool verbose;
  Totals& totals;
  bool isOver = false;
  float lastTouch = 0;
  PlayerId passer, receiver;
};

void Tell(const Totals& t, double took) {
  // 5400 seconds are 90 minutes. After 30 minutes of play this is 1/3, so 10 passes are shown as
  // 30 a match.
  const double matches = t.seconds / 5400;
  const auto line = [&](const char* what, int count) {
    std::printf("%-22s %6d %10.1f a match\n", what, count, count / matches);
  };
  std::printf("%.0f minutes in %.1f s: %.0f times real time, %d ticks above 8 ms, the slowest %.1f\n", t.seconds / 60,
              took, t.seconds / took, t.slowTicks, t.slowestTick_ms);
  line("scenes", t.scenes);
  line("passes", t.passes);
  // The maximum avoids a division by zero when nobody passed.
  std::printf("%-22s %6.0f %%\n", "  received by the team", 100.0 * t.received / std::max(1, t.passes));
  line("dribble touches", t.dribbles);
  line("possession changes", t.takeOvers);
  line("tackles", t.tackles);
  line("  won", t.wonTackles);
  line("staggers", t.staggers);
  line("shots", t.shots);
  line("goals", t.goals);
  line("posts", t.posts);
  line("held by a goalkeeper", t.catches);
  line("parried", t.deflections);
  line("out", t.out);
  line("over the goal line", t.goalOut);
  line("nobody at the ball", t.silent);
  line("still going on", t.unfinished);
  line("errors", t.errors);
  if (t.errors) std::printf("%s\n", t.firstError.c_str());
}

int Main(base::Arguments& arguments) {
  const bool isVerbose = arguments.Take("verbose");
  const auto minutes = arguments.NextNumber("MINUTES", std::optional(90.0));
  int seed = arguments.NextNumber("SEED", std::optional(1));
  arguments.End();

  Totals totals;
  const double start = CpuSeconds();
  // The limit is checked between scenes only, so the last one is played to its end and the total
  // may exceed the minutes asked for. The seed also chooses how a scene begins, and verbose prints
  // it, so giving that number as SEED starts the run with that scene.
  for (; totals.seconds < minutes * 60; ++seed) Scene(seed, isVerbose, totals).Play();
  Tell(totals, CpuSeconds() - start);
  return 0;
}

}  // namespace
}  // namespace football

int main(int count, char** arguments) { return base::RunProgram(football::Help, football::Main, count, arguments); }
