/*
 * Plays many short scenes between two makes of a team and compares what each team did in them. A
 * Scene listens to the events of its match and looks at the players every few ticks; PlayScenes
 * adds scenes up until enough seconds are played, and PlayOnCores spreads such sums over threads.
 * Figures are kept as sums with weights and divided at the very end, so that long and short scenes
 * count by what was seen in them. Seeds follow from the index of the work and not from the thread,
 * which keeps the findings the same for any number of cores.
 */
#include "tools/matches/TeamComparison.h"

#include <algorithm>
#include <atomic>
#include <future>

#include "base/Text.h"
#include "football/ai/AIAssets.h"
#include "football/ai/AISystem.h"
#include "football/ai/Team.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "tools/scenarios/MatchSetup.h"

namespace football::TeamComparison {
namespace {

constexpr float LongestScene = 90;  // seconds
constexpr float MatchDuration = 90 * 60;
// Match i starts at seed i * 10000 and takes one more seed for each scene. 90 minutes are 5400 s,
// so matches share no seeds while their scenes last 0.54 s or more on average. The number is even,
// so each match begins with the same team at the kick-off.
constexpr int32_t SeedsOfAMatch = 10000;
constexpr int32_t TicksBetweenLooks = 15;
constexpr float LengthOfAPitch = 105;

// How a team enters a comparison.
struct TeamMake {
  AIDifficulty difficulty = AIAssets::I().GetAiVsAIDifficulty();
  PlayerStatsModel stats;
};

// A sum and what to divide it by. The weight needn't be a count: for tackles the sum counts them
// and the weight is in minutes, so 3 tackles in 1.5 minutes give 2.
struct Mean {
  double sum = 0;
  double weight = 0;

  void Add(double value) { *this += {value, 1}; }
  void operator+=(const Mean& other) {
    sum += other.sum;
    weight += other.weight;
  }
  // Without any weight this is 0 and not a division by zero, for example where a team has made no
  // pass.
  double Value() const { return weight > 0 ? sum / weight : 0; }
};

// What one team did. Places are seen from its own goal.
struct TeamFigures {
  int32_t goals = 0;
  Mean advance;           // of its field players, in metres from the halfway line
  Mean passLength;        // metres
  Mean passesToTheRight;  // how far from the middle they arrive, from -1 to 1
  Mean passesToTheWings;  // the same from 0 to 1
  // While the opponents have the ball:
  Mean hunters;        // how many run at whoever has it
  Mean toOpponents;    // metres from each of the others to whoever is nearest
  Mean lineToCarrier;  // metres along the pitch from its last field player
  Mean tackles;        // a minute

  void operator+=(const TeamFigures& other) {
    goals += other.goals;
    // A new Mean has to be added to this list too, or it is lost as soon as scenes are added up.
    for (const auto mean : {&TeamFigures::advance, &TeamFigures::passLength, &TeamFigures::passesToTheRight,
                            &TeamFigures::passesToTheWings, &TeamFigures::hunters, &TeamFigures::toOpponents,
                            &TeamFigures::lineToCarrier, &TeamFigures::tackles})
      this->*mean += other.*mean;
  }
};

struct SceneFigures {
  float seconds = 0;
  std::array<TeamFigures, 2> teams;
};

// A kick-off of two teams whose players have their own statistics.
class RatedKickOff final : public DIdidizudDefaultDeploymentProvider {
 public:
  explicit RatedKickOff(std::array<PlayerStatsModel, 2> stats) : stats(stats) {}

  // The default deployment is built first, then each player gets the statistics of his team,
  // whatever the default had put there.
  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override {
    PitchDeploymentData data = DIdidizudDefaultDeploymentProvider::BuildDeploymentData(context);
    for (int32_t id = 0; id < PlayersInMatch; ++id)
      data.players[PlayerId{id}].statsModel = stats[size_t(PlayerId{id}.TeamId())];
    return data;
  }

 private:
  std::array<PlayerStatsModel, 2> stats;
};

// One scene from its kick-off until the ball leaves play or a goalkeeper has it.
class Scene {
 public:
  Scene(int32_t seed, const TeamMake& first, const TeamMake& second) {
    RatedKickOff kickOff({first.stats, second.stats});
    match = CreateMatch(CreateDefaultMatchConfig(seed, first.difficulty, second.difficulty), kickOff);
    FootballMatchEventHub& events = *Context().eventHub;
    // The handlers are bound to this object's address, so a Scene mustn't be moved once it is
    // made. PlayScenes plays each one where it was constructed.
    events.OnPass += {this, &Scene::OnPass};
    events.OnTackleInitiated += {this, &Scene::OnTackle};
    events.OnBallEvent += {this, &Scene::OnBallEvent};
  }

  // Events arrive during Tick and set isOver, so the loop ends after the tick in which the ball
  // went out, and that tick may still be looked at. The time limit ends scenes in which nothing of
  // the kind happens.
  SceneFigures Play() {
    while (!isOver && Context().CurrentTime().time < LongestScene) {
      match->Tick();
      if (Context().CurrentTime().ticks % TicksBetweenLooks == 0)
        for (const int32_t team : {0, 1}) Look(team);
    }
    figures.seconds = Context().CurrentTime().time;
    return figures;
  }

 private:
  FootballMatchContext& Context() const { return match->MatchContext(); }
  // Multiplying by this makes both teams comparable: a team's own goal is where x * side is
  // positive, whichever end it defends.
  float SideOf(int32_t team) const { return float(Context().aiMaster->GetTeam(team).GetSide()); }
  // Players lie team after team, with the goalkeeper first, who is left out. With eleven in a
  // team, team 1 has the indices 11 to 21, and this gives 12 to 21.
  std::span<const Vector3> FieldPlayers(int32_t team) const {
    return std::span(Context().playerMotions.position).subspan(size_t(team * PlayersInTeam) + 1, PlayersInTeam - 1);
  }

  void Look(int32_t team) {
    TeamFigures& seen = figures.teams[size_t(team)];
    const float side = SideOf(team);
    const auto mine = FieldPlayers(team);
    // Starts at the opponents' goal line, the farthest place from its own goal, so that any player
    // on the pitch replaces it.
    float deepest = -LengthOfAPitch / 2;
    for (const Vector3 position : mine) {
      // With a side of 1, a player at x = -20 is 20 m into the opponents' half and adds 20; one at
      // x = 20 adds -20.
      seen.advance.Add(-position.x * side);
      deepest = std::max(deepest, position.x * side);
    }

    // The advance counts at each look, but the figures below describe defending and need an
    // opponent with the ball.
    const FootballPlayer* carrier = Context().PlayerWithBall();
    if (!carrier || carrier->GetTeamID() == team) return;
    // The search starts from 105 m, so no distance comes out longer than that.
    const auto toNearest = [&](Vector3 place) {
      float shortest = LengthOfAPitch;
      for (const Vector3 position : mine) shortest = std::min(shortest, Distance(position, place));
      return shortest;
    };
    // Each look stands for the 15 ticks until the next one, here in minutes. OnTackle adds to the
    // sum alone, so the quotient becomes tackles for each minute in which the opponents had the
    // ball.
    seen.tackles.weight += TicksBetweenLooks * TickDuration / 60;
    // With the last field player at 30 and the carrier at 10, both towards its own goal, the line
    // is 20 m behind the ball. It is negative once the carrier has passed the line.
    seen.lineToCarrier.Add(deepest - carrier->Position().x * side);
    seen.hunters.Add(double(CountHunters(team, carrier->Position())));
    // The carrier is recognised by his position, as the span has no ids. Where their goalkeeper
    // has the ball, all of their field players count.
    for (const Vector3 opponent : FieldPlayers(1 - team))
      if (opponent != carrier->Position()) seen.toOpponents.Add(toNearest(opponent));
  }

  // Counts field players within 30 m whose speed towards the ball is above 3.5. Running past it
  // isn't enough: at 5 m/s and 60 degrees off the way to the ball only 2.5 remain, at 30 degrees
  // about 4.3.
  int32_t CountHunters(int32_t team, Vector3 ball) const {
    constexpr float Reach = 30, Speed = 3.5f;
    int32_t count = 0;
    for (int32_t id = team * PlayersInTeam + 1; id < (team + 1) * PlayersInTeam; ++id) {
      const Vector3 way = ball - Context().playerMotions.position[size_t(id)];
      count += way.Length() < Reach && Dot(Context().playerMotions.velocity[size_t(id)], way.Normalized()) > Speed;
    }
    return count;
  }

  void OnPass(const PassEvent& event) {
    const int32_t team = event.passingPlayerId.TeamId();
    TeamFigures& seen = figures.teams[size_t(team)];
    // With half a width of 34 m, a pass that arrives 17 m to the left gives -0.5. That lowers the
    // mean to the right but adds 0.5 to the one towards the wings, so a team that uses both flanks
    // equally has about 0 in the first and a high second.
    const float aside = event.receivingPosition.z * SideOf(team) / Context().pitchDescription.HalfSizeZ();
    seen.passLength.Add(Distance(event.passingPosition, event.receivingPosition));
    seen.passesToTheRight.Add(aside);
    seen.passesToTheWings.Add(std::abs(aside));
  }

  void OnTackle(const TackleInitiatedEvent& event) {
    figures.teams[size_t(event.tacklingPlayerId.TeamId())].tackles.sum += 1;
  }

  void OnBallEvent(const BallEvent& event) {
    // The post leaves the ball in play. After the event that ended the scene, others in the same
    // tick are ignored, so a scene has one goal at most.
    if (event.eventType == BallEventType::BallHitThePost || isOver) return;
    isOver = true;
    if (event.eventType != BallEventType::GoalScored) return;
    // A positive product means the end that team 1 defends, so the goal belongs to team 0, whoever
    // touched the ball last.
    const bool isGoalOfTeam0 = event.ballPosition.x * SideOf(1) > 0;
    ++figures.teams[isGoalOfTeam0 ? 0 : 1].goals;
  }

  std::unique_ptr<FootballMatch> match;
  SceneFigures figures;
  bool isOver = false;
};

// In the order of their numbers, whichever core was first.
template <class Play>
auto PlayOnCores(int32_t count, int32_t cores, const Play& play) {
  CreateDefaultMatchConfig(0);  // reads what all matches share, before there are threads
  std::vector<decltype(play(0))> results;
  // All places exist before the threads start. Each thread writes to places of its own, so no lock
  // is needed and nothing is reallocated under them.
  results.resize(size_t(count));
  // Declared before the workers, as the results are: should get() throw below, the futures are
  // destroyed first and wait for their threads, which still use both by reference.
  std::atomic<int32_t> next = 0;
  std::vector<std::future<void>> workers;
  for (int32_t core = 0; core < cores; ++core)
    workers.push_back(std::async(std::launch::async, [&] {
      // The atomic increment gives each number to one thread, and a thread that is done early
      // takes the next. At least one core is needed, or the results stay as they were
      // default-made.
      for (int32_t i = next++; i < count; i = next++) results[size_t(i)] = play(i);
    }));
  // Waits for each thread and passes on an exception that was thrown in it.
  for (auto& worker : workers) worker.get();
  return results;
}

// The teams change their sides with each scene, as the first one always has the kick-off.
SceneFigures PlayScenes(int32_t seed, float seconds, const TeamMake& one, const TeamMake& other) {
  SceneFigures sum;
  // The last scene is played to its end, so the sum may exceed the wanted seconds.
  for (; sum.seconds < seconds; ++seed) {
    const bool isSwapped = seed % 2 != 0;
    const SceneFigures scene = isSwapped ? Scene(seed, other, one).Play() : Scene(seed, one, other).Play();
    sum.seconds += scene.seconds;
    // Sums stay with the make and not with the place: at seed 7 the first make plays as team 1, so
    // its figures are taken from there and still go to index 0.
    for (const size_t team : {0, 1}) sum.teams[team] += scene.teams[isSwapped ? 1 - team : team];
  }
  return sum;
}

// Pads the first text to 60 characters so that the figures stand in a column; a longer one gets a
// single space.
std::string Line(const std::string& what, const std::string& rest) {
  return what + std::string(what.size() < 60 ? 60 - what.size() : 1, ' ') + rest + "\n";
}

// --- Tactics ---------------------------------------------------------------------------------------------------------

// The first of two opposite choices has to make the figure greater.
struct Tactic {
  const char* name;
  const char* figure;
  Mean TeamFigures::*measure;
  void (*first)(AIDifficulty&);
  void (*second)(AIDifficulty&);
};

// The overloads differ in the type of their template argument, so Choose<Marking::Zonal> finds the
// one for Marking. The mentality is not a plain field but a whole configuration to load.
template <TeamMentality Value>
void Choose(AIDifficulty& difficulty) {
  difficulty.tacticalInfluenceConfig = AIAssets::I().LoadTacticalInfluence(
      Value == TeamMentality::HardAttacking ? "HardAttackingMentalityConfig" : "HardDefendingMentalityConfig");
}
template <FocusPassing Value>
void Choose(AIDifficulty& difficulty) {
  difficulty.focusPassing = Value;
}
template <PassingStyle Value>
void Choose(AIDifficulty& difficulty) {
  difficulty.passingStyle = Value;
}
template <PressingStyle Value>
void Choose(AIDifficulty& difficulty) {
  difficulty.pressingStyle = Value;
}
template <TacklingStyle Value>
void Choose(AIDifficulty& difficulty) {
  difficulty.tacklingStyle = Value;
}
template <Marking Value>
void Choose(AIDifficulty& difficulty) {
  difficulty.marking = Value;
}
template <OffsideTrap Value>
void Choose(AIDifficulty& difficulty) {
  difficulty.offsideTrap = Value;
}

// Each row is played and judged by CompareTactics without further code, but the choice with the
// greater figure has to come first. So the trap is off before it is on, as a line that stays back
// is farther from the ball.
constexpr Tactic Tactics[] = {
    {"Mentality: attacking, defending", "metres up the pitch", &TeamFigures::advance,
     &Choose<TeamMentality::HardAttacking>, &Choose<TeamMentality::HardDefending>},
    {"Passes: down the right, down the left", "towards the right", &TeamFigures::passesToTheRight,
     &Choose<FocusPassing::RightFlank>, &Choose<FocusPassing::LeftFlank>},
    {"Passes: down both flanks, through the middle", "towards the wings", &TeamFigures::passesToTheWings,
     &Choose<FocusPassing::DownBothFlanks>, &Choose<FocusPassing::ThroughTheMiddle>},
    {"Passes: long, short", "metres", &TeamFigures::passLength, &Choose<PassingStyle::Long>,
     &Choose<PassingStyle::Short>},
    {"Pressing: high, low", "players who run at the ball", &TeamFigures::hunters, &Choose<PressingStyle::High>,
     &Choose<PressingStyle::Low>},
    {"Tackling: hard, easy", "tackles a minute", &TeamFigures::tackles, &Choose<TacklingStyle::Hard>,
     &Choose<TacklingStyle::Easy>},
    {"Marking: zonal, man to man", "metres from opponents", &TeamFigures::toOpponents, &Choose<Marking::Zonal>,
     &Choose<Marking::ManToMan>},
    {"Offside trap: off, on", "metres from the ball to the last line", &TeamFigures::lineToCarrier,
     &Choose<OffsideTrap::Off>, &Choose<OffsideTrap::On>},
};

}  // namespace

// Every tactic gives two makes, at 2 * i and 2 * i + 1, each the usual team with one choice
// changed. All of them start from seed 0 against the usual team, so differences come from the
// choice and not from other seeds.
Findings CompareTactics(float seconds, int32_t cores) {
  // Whatever the game's usual teams choose, one choice would hide another.
  TeamMake usual;
  usual.difficulty.focusPassing = FocusPassing::Mixed;
  usual.difficulty.passingStyle = PassingStyle::Mixed;
  usual.difficulty.pressingStyle = PressingStyle::Low;
  usual.difficulty.tacklingStyle = TacklingStyle::Normal;
  usual.difficulty.marking = Marking::Neutral;
  usual.difficulty.offsideTrap = OffsideTrap::Off;
  std::vector<TeamMake> makes;
  // The reference from emplace_back is used at once, before the next one can move the elements.
  for (const Tactic& tactic : Tactics)
    for (const auto choose : {tactic.first, tactic.second}) choose(makes.emplace_back(usual).difficulty);
  const auto figures = PlayOnCores(int32_t(makes.size()), cores,
                                   [&](int32_t i) { return PlayScenes(0, seconds, makes[size_t(i)], usual).teams[0]; });

  Findings findings;
  for (size_t i = 0; i < std::size(Tactics); ++i) {
    const double first = (figures[2 * i].*Tactics[i].measure).Value();
    const double second = (figures[2 * i + 1].*Tactics[i].measure).Value();
    // The difference has to be strict: equal figures, such as 0 and 0 where nothing was measured,
    // count as no effect. One such tactic is enough to make the whole finding false.
    findings.areAsExpected &= first > second;
    findings.text +=
        Line(std::string(Tactics[i].name) + " (" + Tactics[i].figure + ")",
             base::ToFixed(first, 2) + ", " + base::ToFixed(second, 2) + (first > second ? "" : "  WITHOUT EFFECT"));
  }
  return findings;
}

// --- Strength --------------------------------------------------------------------------------------------------------

namespace {

// A little better than the usual team in all that a player can be better at, or worse.
TeamMake MakeRated(bool isBetter) {
  // The sign turns every step around at once; it is reversed for the reaction time, where less is
  // better. Speeds and passing are scaled to 1.03 or 0.97 of their defaults, so the two teams end
  // up about 6 percent apart.
  const float sign = isBetter ? 1 : -1;
  TeamMake team;
  team.difficulty.matchDifficulty += 0.05f * sign;
  team.difficulty.playerReactionTimeInMillis -= 50 * sign;
  team.difficulty.gkOVR += 0.1f * sign;
  for (const auto stat :
       {&PlayerStatsModel::runSpeed, &PlayerStatsModel::sprintSpeed, &PlayerStatsModel::dribbleJogSpeed,
        &PlayerStatsModel::dribbleRunSpeed, &PlayerStatsModel::dribbleSprintSpeed, &PlayerStatsModel::passAccuracy})
    team.stats.*stat *= 1 + 0.03f * sign;
  return team;
}

}  // namespace

Findings CompareStrengths(int32_t matches, int32_t cores) {
  const TeamMake better = MakeRated(true);
  const TeamMake worse = MakeRated(false);
  // Index 0 of each result is the better team in every scene, as PlayScenes undoes the change of
  // sides.
  const auto results = PlayOnCores(
      matches, cores, [&](int32_t i) { return PlayScenes(i * SeedsOfAMatch, MatchDuration, better, worse).teams; });

  int32_t won = 0, lost = 0;
  std::string scores;
  for (const auto& teams : results) {
    // A draw counts for neither.
    won += teams[0].goals > teams[1].goals;
    lost += teams[0].goals < teams[1].goals;
    scores += " " + std::to_string(teams[0].goals) + ":" + std::to_string(teams[1].goals);
  }
  // Draws don't help: 3 won and 1 lost of 5 is as expected, 2 and 2 is not, nor is a comparison of
  // no matches.
  return {"The better team won " + std::to_string(won) + " matches and lost " + std::to_string(lost) + " of " +
              std::to_string(matches) + ":" + scores + "\n",
          won > lost};
}

}  // namespace football::TeamComparison
