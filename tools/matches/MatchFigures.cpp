/*
 * Plays AI against AI as a chain of scenes and adds up what happens in them. A scene runs from a
 * restart until the ball leaves play, is held, is forgotten, or an offside is given; it leaves
 * behind a Beginning, from which CreateProvider deploys the next one. Within a scene the event
 * handlers count what happens to the ball, while Look samples positions at fixed intervals.
 * PlayMatch strings scenes together until their seconds reach InPlay, keeping one lineup
 * throughout. PlayMatches spreads the seeds over threads that each sum their own figures, and
 * ToTable scales the total to one team in one match.
 */
#include "tools/matches/MatchFigures.h"

#include <algorithm>
#include <atomic>
#include <future>

#include "base/Text.h"
#include "football/ai/AIAssets.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/FormationData.h"
#include "tools/scenarios/MatchSetup.h"

namespace football {
namespace {

constexpr float InPlay = 57 * 60;        // seconds of a real match
constexpr float LongestSilence = 15;     // without a touch
// Scene 12 of match 3 is played with seed 3012. Beyond this many scenes a match would run into the
// seeds of the next one.
constexpr int32_t SeedsOfAMatch = 1000;  // one for each scene
constexpr int32_t TicksBetweenLooks = 15;
// Must ascend, because Look searches them with upper_bound. Three bounds make four classes, which
// is the size of MatchFigures::paces.
constexpr std::array Paces = {2.0f, 4.0f, 5.5f};  // m/s from which somebody jogs, runs and sprints
constexpr float BoxDepth = 16.5f;
constexpr float BoxHalfWidth = 20.16f;
constexpr float CrossingDepth = 35;  // from the goal line, beside the box
constexpr float Step = 1;            // metres; shorter ways aren't seen as such
constexpr float Moment = 3.5f;       // seconds
constexpr float EndOfCorner = 8;     // which is kicked after two seconds

// --- How scenes begin ------------------------------------------------------------------------------------------------

enum class Restart { KickOff, Corner, FromWhereTheyAre, FromGoalkeeper };

// The default is a kick-off of team 0. That is how a match begins, and how it goes on after a
// scene that stopped without calling End.
struct Beginning {
  Restart restart = Restart::KickOff;
  int32_t team = 0;  // whose ball it is
  Vector3 ball;
  // Read only for FromWhereTheyAre. Scene::Play fills them in for every restart, indexed by player
  // id.
  PerPlayer<Vector3> players = {};  // where they were
};

// Goes on with the ball at a player's feet.
class OpenPlay final : public DIdidizudDefaultDeploymentProvider {
 public:
  explicit OpenPlay(const Beginning& beginning) : beginning(beginning) {}

  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override {
    // The default provider builds everything first; only what differs from a kick-off is changed
    // afterwards.
    PitchDeploymentData data = DIdidizudDefaultDeploymentProvider::BuildDeploymentData(context);
    data.startsWithKickOff = false;
    data.aiTeamHasTheBall = beginning.team == 1;
    return data;
  }

 private:
  void DeployTheBall(PitchDeploymentData& data, FootballMatchContext&) override {
    data.ball = DeploymentPosition::Abs({beginning.ball.x, BallRadius, beginning.ball.z});
  }

  void DeployPlayers(PitchDeploymentData& data, FootballMatchContext& context, const Team& team) override {
    PlaceGoalkeeper(data, context, team);
    // Index 0 is the goalkeeper, who has been placed above, so field players start at 1.
    for (size_t i = 1; i < team.players.size(); ++i) {
      // Ids run through team 0 and then team 1, so player 3 of team 1 is found at PlayersInTeam +
      // 3.
      const Vector3 was = beginning.players[size_t(team.id * PlayersInTeam) + i];
      Place(team.players[i], beginning.restart == Restart::FromWhereTheyAre ? was : InFormation(team, i));
    }
  }

  // Whoever is nearest takes the ball, and opponents keep away.
  void FixPositionsOfPlayersCloseToBall(PitchDeploymentData& data, FootballMatchContext& context,
                                        const Team& team) override {
    // An opponent 2 m from the ball is moved along the line from the ball through him until he is
    // 6 m away; whoever is farther off stays.
    constexpr float Room = 6;
    const auto place = [&](size_t i) { return team.players[i].initialPosition.Get(context.pitchDescription); };
    if (team.id != beginning.team) {
      for (size_t i = 1; i < team.players.size(); ++i)
        if (const Vector3 away = place(i) - beginning.ball; away.Length() < Room)
          Place(team.players[i], beginning.ball + GetNormalized(away, {team.side, 0, 0}) * Room);
      return;
    }
    // Starts at 1 so that the goalkeeper never takes the ball. At equal distances the lower index
    // wins.
    size_t taker = 1;
    for (size_t i = 2; i < team.players.size(); ++i)
      if (Distance(place(i), beginning.ball) < Distance(place(taker), beginning.ball)) taker = i;
    // Towards the other goal and slightly infield. With side -1 and the ball at z = 10 this is (1,
    // 0, -0.5), so the taker stands about 0.27 m behind the ball in x and 0.13 m nearer the
    // touchline, and looks over the ball into the pitch.
    const Vector3 forward = {-team.side, 0, beginning.ball.z > 0 ? -0.5f : 0.5f};
    Place(team.players[taker], beginning.ball - forward.Normalized() * 0.3f);
    data.playerWithTheBallInTeamIndex = int32_t(taker);
  }

  Vector3 InFormation(const Team& team, size_t player) const {
    const Vector3 slot = team.players[player].formationPositionData.position;
    const bool attacks = team.id == beginning.team;
    // The slot is shifted lengthwise by a part of the ball's x, more for the attackers; z ignores
    // the ball. With the ball at x = 20 and slot.x = 0.5, attackers with side -1 get 9 + 9.5 =
    // 18.5 and defenders with side 1 get 6 - 9.5 = -3.5.
    return {beginning.ball.x * (attacks ? 0.45f : 0.3f) - team.side * slot.x * 19, 0, -team.side * slot.z * 24};
  }

  void Place(PlayerSetupData& player, Vector3 position) const {
    // Clamped before the orientation is computed, so that he faces the ball from where he really
    // stands.
    position = {std::clamp(position.x, -52.0f, 52.0f), 0, std::clamp(position.z, -33.5f, 33.5f)};
    player.initialPosition = DeploymentPosition::Abs(position);
    player.initialOrientation = GFUtil::ConvertDirectionToOrientation(Get2D(beginning.ball - position));
  }

  // Only a reference, so the Beginning has to outlive the provider.
  const Beginning& beginning;
};

// The other team has the ball: everything as usual, seen from the other side.
class KickOffOfTeam1 final : public DIdidizudDefaultDeploymentProvider {
 public:
  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override {
    PitchDeploymentData data = DIdidizudDefaultDeploymentProvider::BuildDeploymentData(context);
    // Gives team 1 the places of the side that kicks off. WithLineup sets the stats after this, so
    // the swap doesn't hand one team's paces to the other.
    std::swap_ranges(data.players.begin(), data.players.begin() + PlayersInTeam, data.players.begin() + PlayersInTeam);
    for (PlayerSetupData& player : data.players) {
      // After the swap each team would stand in the wrong half. Mirroring through the centre spot
      // puts it right: (-10, 0, 5) becomes (10, 0, -5).
      player.initialPosition = DeploymentPosition::Abs(player.initialPosition.Get(context.pitchDescription) * -1);
      player.initialOrientation = base::DeltaAngle(180, player.initialOrientation);
    }
    data.aiTeamHasTheBall = true;
    return data;
  }
};

std::unique_ptr<PitchDeploymentProvider> CreateProvider(const Beginning& beginning) {
  if (beginning.restart == Restart::KickOff) {
    if (beginning.team == 1) return std::make_unique<KickOffOfTeam1>();
    return std::make_unique<DIdidizudDefaultDeploymentProvider>();
  }
  if (beginning.restart != Restart::Corner) return std::make_unique<OpenPlay>(beginning);
  using enum CornerID;
  // The corner follows from the signs of the place where the ball went out: x = -53 and z = 20
  // give LeftFar. The team isn't passed on, as the end of the pitch already tells who attacks
  // there.
  const bool isClose = beginning.ball.z < 0;
  const CornerID corner = beginning.ball.x < 0 ? (isClose ? LeftClose : LeftFar) : (isClose ? RightClose : RightFar);
  return std::make_unique<CornerKickDeploymentProvider>(corner);
}

// Who plays in a match. Some are faster than others; of equal players each kick-off would lead to the same play.
using Lineup = PerPlayer<PlayerStatsModel>;

Lineup DrawLineup(int32_t seed) {
  Lineup players = {};
  RandomGenerator random(seed);
  for (PlayerStatsModel& player : players) {
    // One factor for all four speeds keeps their proportions: a player with 1.04 is 4% faster at
    // each of them. The same seed draws the same lineup.
    const float pace = random.Range(0.95f, 1.05f);
    for (const auto speed : {&PlayerStatsModel::runSpeed, &PlayerStatsModel::sprintSpeed,
                             &PlayerStatsModel::dribbleRunSpeed, &PlayerStatsModel::dribbleSprintSpeed})
      player.*speed *= pace;
  }
  return players;
}

// Wraps the provider that suits the restart, so that players keep their paces from scene to scene
// however the scene begins.
class WithLineup final : public PitchDeploymentProvider {
 public:
  WithLineup(const Beginning& beginning, const Lineup& lineup) : provider(CreateProvider(beginning)), lineup(lineup) {}

  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override {
    PitchDeploymentData data = provider->BuildDeploymentData(context);
    // Comes last, as it overwrites the stats that the inner provider has set.
    for (size_t id = 0; id < lineup.size(); ++id) data.players[id].statsModel = lineup[id];
    return data;
  }

 private:
  std::unique_ptr<PitchDeploymentProvider> provider;
  const Lineup& lineup;
};

// --- One scene -------------------------------------------------------------------------------------------------------

// From the ball's coming into play until it leaves it, or a goalkeeper holds it.
class Scene {
 public:
  Scene(int32_t seed, const AIDifficulty& homeTeam, const AIDifficulty& awayTeam, const Beginning& beginning,
        const Lineup& lineup)
      : isCorner(beginning.restart == Restart::Corner) {
    // Lives only until the constructor returns, so CreateMatch has to be done with it by then.
    WithLineup provider(beginning, lineup);
    match = CreateMatch(CreateDefaultMatchConfig(seed, homeTeam, awayTeam), provider);
    // The handlers are bound to this, so a Scene must stay where it was constructed.
    FootballMatchEventHub& events = *Context().eventHub;
    events.OnPass += {this, &Scene::OnPass};
    events.OnTackle += {this, &Scene::OnTackle};
    events.OnShotFinished += {this, &Scene::OnShot};
    events.OnBallBlocked += {this, &Scene::OnBlock};
    events.OnBallEvent += {this, &Scene::OnBallEvent};
    events.OnTick += {this, &Scene::OnTick};
  }

  // Ticks until a handler calls End, the ball is forgotten or the time is up. The caller passes
  // what is left of the match as the limit, so the last scene may break off in the middle of play.
  MatchFigures Play(float longest) {
    const auto now = [&] { return Context().CurrentTime().time; };
    while (!isOver && now() < longest) {
      match->Tick();
      if (Context().CurrentTime().ticks % TicksBetweenLooks == 0) Look();
      // lastTouch starts at 0, so a scene in which nobody reaches the ball stops after 15 seconds
      // too.
      if (now() - lastTouch < LongestSilence) continue;
      ++figures.forgottenBalls;
      // Set directly and not by End, so next keeps its default and a kick-off of team 0 follows.
      isOver = true;
    }
    figures.seconds = double(now());
    figures.takenCorners = isCorner;
    // Has to come after the loop, because End replaces the whole of next, players included.
    next.players = Context().playerMotions.position;
    return figures;
  }

  const Beginning& Next() const { return next; }

 private:
  struct Turns {
    Vector3 from, direction;  // of his last step
    // So far back that a first turn never counts as a dither: even at 0 s the difference is 3.5,
    // which isn't less than Moment.
    float lastTurn = -Moment;
  };

  FootballMatchContext& Context() const { return match->MatchContext(); }
  static float SideOf(int32_t team) { return team == 0 ? -1 : 1; }  // of its own goal
  // From the opponents' goal line.
  float DepthFor(int32_t team, Vector3 place) const {
    // With a half length of 52.5 m, a place at x = 40 is 12.5 m deep for team 0 and 92.5 m for
    // team 1. Behind the goal line it gets negative, which FliesIntoGoal relies on.
    return Context().pitchDescription.HalfSizeX() + SideOf(team) * place.x;
  }
  bool IsInTheBox(int32_t team, Vector3 place) const {
    return DepthFor(team, place) < BoxDepth && std::abs(place.z) < BoxHalfWidth;
  }

  // Takes one sample of both teams. Each stands for the TicksBetweenLooks ticks up to the next, so
  // sums over looks are later divided by the number of looks.
  void Look() {
    const PitchDescription& pitch = Context().pitchDescription;
    const PlayerMotions& motions = Context().playerMotions;
    const Vector3 ball = Context().ballController->GetPosition();
    ++figures.looks;
    // A sixth of the length to either side of the centre makes a third.
    figures.inMiddleThird += std::abs(ball.x) < pitch.sizeX / 6;
    const BaseFootballPlayer* carrier = Context().PlayerWithBall();
    float nearest = pitch.sizeX;
    for (const int32_t team : {0, 1}) {
      // Starts inside out, least at the largest corner and most at the smallest, so that the first
      // player replaces both.
      Vector3 least = pitch.HalfSize(), most = pitch.HalfSize() * -1;
      for (int32_t id = team * PlayersInTeam + 1; id < (team + 1) * PlayersInTeam; ++id) {
        const Vector3 place = motions.position[size_t(id)];
        least = {std::min(least.x, place.x), 0, std::min(least.z, place.z)};
        most = {std::max(most.x, place.x), 0, std::max(most.z, place.z)};
        const float speed = motions.velocity[size_t(id)].Length();
        // Distance is estimated from the present speed, as if he kept it until the next look.
        figures.way += double(speed * TicksBetweenLooks * TickDuration);
        LookWhetherHeTurns(place, turns[size_t(id)]);
        // The number of bounds that he has reached is his class: 1.5 m/s gives 0, exactly 2 gives
        // 1, 3 gives 1 and 6 gives 3.
        ++figures.paces[size_t(std::ranges::upper_bound(Paces, speed) - Paces.begin())];
        // The loop leaves out goalkeepers, so a goalkeeper who closes the carrier down doesn't
        // count as the nearest opponent.
        if (carrier && carrier->GetTeamID() != team) nearest = std::min(nearest, Distance(place, carrier->Position()));
      }
      figures.length += double(most.x - least.x);
      figures.width += double(most.z - least.z);
    }
    // Looks without a carrier are left out of the average, hence the separate count.
    if (carrier) figures.toOpponent += double(nearest), ++figures.carried;
  }

  void LookWhetherHeTurns(Vector3 place, Turns& his) {
    const Vector3 way = place - his.from;
    // from stays as it is until he is a whole Step away, so slow movement adds up over several
    // looks instead of being lost.
    if (way.Length() < Step) return;
    const Vector3 direction = way.Normalized();
    his.from = place;
    // Below -0.5 the two ways are more than 120 degrees apart. The exchange stores the new
    // direction whether or not this is a turn, so that the next step is compared with this one.
    if (Dot(direction, std::exchange(his.direction, direction)) > -0.5f) return;
    const float now = Context().CurrentTime().time;
    // Turns at 10, 12 and 20 s count once: 12 follows 10 within Moment, while 20 comes 8 s after
    // 12.
    figures.dithers += now - std::exchange(his.lastTurn, now) < Moment;
  }

  void OnPass(const PassEvent& event) {
    const int32_t team = event.passingPlayerId.TeamId();
    ++figures.passes;
    // A cross is played from less than 35 m before the goal line, more than 18.16 m from the
    // middle, and aimed into the box.
    figures.crosses += DepthFor(team, event.passingPosition) < CrossingDepth &&
                       std::abs(event.passingPosition.z) > BoxHalfWidth - 2 &&
                       IsInTheBox(team, event.receivingPosition);
    // Remembered until somebody else touches the ball; OnTouch then decides whether the pass has
    // arrived.
    passer = event.passingPlayerId;
    isOffside = event.isOffside;
  }

  void OnTackle(const TackleEvent& event) {
    ++figures.tackles;
    figures.wonTackles += event.isSuccessful;
  }

  void OnShot(const ShootEvent& event) {
    shooter = event.descriptor.player->Id();
    // Forgets the verdict on an earlier shot, so that OnTick judges this one afresh.
    isAtGoal.reset();
    ++figures.shots;
    // Set and not counted up: several shots after one corner still make one corner that ended in a
    // shot, so the share can't exceed 100%.
    if (isCorner && Context().CurrentTime().time < EndOfCorner) figures.shotCorners = 1;
    figures.shotsFromTheBox += IsInTheBox(shooter.TeamId(), Context().ballController->GetPosition());
  }

  // A save counts only where the ball would have gone in.
  void EndShot(bool isStopped) {
    // Callers needn't know whether a shot is under way. Clearing the shooter below lets each shot
    // be settled only once.
    if (!shooter.IsValid()) return;
    // A shot that is stopped before OnTick could judge its flight counts as on target.
    figures.shotsOnTarget += isStopped && isAtGoal.value_or(true);
    shooter = {};
  }

  bool FliesIntoGoal(int32_t team) const {
    const PitchDescription& pitch = Context().pitchDescription;
    for (const Vector3 place : Context().ballController->Predictions().Positions())
      if (DepthFor(team, place) < 0)
        return std::abs(place.z) < pitch.GoalFrameHalfWidth() && place.y < pitch.goalFrameHeight;
    return false;
  }

  void OnBlock(const BallBlockedEvent&) {
    // Blocks of passes don't count. Clearing the shooter keeps a later touch by the goalkeeper
    // from making the blocked shot one on target.
    figures.blockedShots += shooter.IsValid();
    shooter = {};
  }

  void OnBallEvent(const BallEvent& event) {
    // Whoever's goal is in this half. With the ball out at x = 53 the defenders are team 1.
    const int32_t defenders = event.ballPosition.x < 0 ? 0 : 1;
    // The team that gets the ball when it goes out, as its opponents touched it last.
    const int32_t others = 1 - event.lastPlayerToTouchTheBallId.TeamId();
    const PitchDescription& pitch = Context().pitchDescription;
    switch (event.eventType) {
      case BallEventType::BallHitThePost:
      // The ball is still in play, so the scene goes on.
      case BallEventType::BallTouchedTheNet: return;
      case BallEventType::GoalScored:
        EndShot(true);
        ++figures.goals;
        // Restart keeps its default, a kick-off, which goes to the team that conceded.
        return End({.team = defenders});
      case BallEventType::BallOut:
        ++figures.throwIns;
        // The ball is put 1 m inside the line: out at z = 34.3 on a pitch of half width 34, it
        // comes back at z = 33. Everybody stays where he was.
        return End({Restart::FromWhereTheyAre,
                    others,
                    {std::clamp(event.ballPosition.x, 1 - pitch.HalfSizeX(), pitch.HalfSizeX() - 1), 0,
                     std::copysign(pitch.HalfSizeZ() - 1, event.ballPosition.z)}});
      case BallEventType::GoalOut:
        // Out at x = 53 after a touch by team 1, others is 0 and defenders is 1: a corner for team
        // 0. After a touch by team 0 both are 1, and it is a goal kick.
        if (others != defenders) {
          ++figures.corners;
          return End({Restart::Corner, others, event.ballPosition});
        }
        ++figures.goalKicks;
        break;
      case BallEventType::BallHeldByGoalkeeper: EndShot(true); ++figures.heldByGoalkeepers;
    }
    // Goal kicks and held balls go on alike: the ball lies 14 m before the goal line and 11 m to
    // the side on which it was, with both teams in formation around it.
    End({Restart::FromGoalkeeper,
         defenders,
         {SideOf(defenders) * (pitch.HalfSizeX() - 14), 0, event.ballPosition.z > 0 ? 11.0f : -11.0f}});
  }

  void End(const Beginning& beginning) {
    // The first end of a scene decides how the next begins. Later events of the same tick still
    // add to the figures, but can't change the restart.
    if (std::exchange(isOver, true)) return;
    next = beginning;
  }

  void OnTick(const PerFrameEventsLog& log) {
    // Judged once for each shot, and before the touches below, which may end the shot and so clear
    // the shooter.
    if (shooter.IsValid() && !isAtGoal) isAtGoal = FliesIntoGoal(shooter.TeamId());
    for (const auto& event : log)
      if (const auto* contact = dynamic_cast<const FootballerEvent*>(event.get())) OnTouch(*contact);
  }

  void OnTouch(const FootballerEvent& event) {
    lastTouch = Context().CurrentTime().time;
    const PlayerId who = event.descriptor.player->Id();
    // The shot ends at the first touch by somebody else. Only a goalkeeper's touch can make it a
    // shot on target.
    if (shooter.IsValid() && who != shooter) EndShot(who.IsGoalkeeper());
    // A passer who touches the ball again hasn't ended his pass.
    if (!passer.IsValid() || who == passer) return;
    const bool isOwn = who.TeamId() == passer.TeamId();
    figures.arrivedPasses += isOwn;
    passer = {};
    // Offside is given only when a teammate gets to the ball; an opponent's touch lets play go on.
    if (!isOffside || !isOwn) return;
    ++figures.offsides;
    End({Restart::FromWhereTheyAre, who.OpponentTeamId(), event.descriptor.player->Position()});
  }

  std::unique_ptr<FootballMatch> match;
  MatchFigures figures;
  Beginning next;
  const bool isCorner;
  bool isOver = false;
  float lastTouch = 0;
  PerPlayer<Turns> turns = {};
  PlayerId passer, shooter;      // of the ball that is under way
  bool isOffside = false;        // that pass
  std::optional<bool> isAtGoal;  // that shot, as it was kicked
};

std::string Cell(const std::string& text, size_t width) {
  // Text that fills its column still gets one space, so that neighbouring cells don't run
  // together.
  return text + std::string(text.size() < width ? width - text.size() : 1, ' ');
}

}  // namespace

void MatchFigures::operator+=(const MatchFigures& other) {
  using F = MatchFigures;
  // A new figure has to be added to this list, or it gets lost whenever scenes, matches or threads
  // are summed.
  for (const auto value :
       {&F::seconds,         &F::looks,         &F::inMiddleThird,     &F::passes,         &F::arrivedPasses,
        &F::crosses,         &F::offsides,      &F::tackles,           &F::wonTackles,     &F::shots,
        &F::shotsFromTheBox, &F::shotsOnTarget, &F::blockedShots,      &F::goals,          &F::corners,
        &F::throwIns,        &F::goalKicks,     &F::heldByGoalkeepers, &F::forgottenBalls, &F::way,
        &F::length,          &F::width,         &F::carried,           &F::toOpponent,     &F::dithers,
        &F::takenCorners,    &F::shotCorners})
    this->*value += other.*value;
  for (size_t i = 0; i < paces.size(); ++i) paces[i] += other.paces[i];
}

std::string MatchFigures::ToTable() const {
  // How many times a team has played a whole match: 50 matches make 100, so 140 goals are shown as
  // 1.40.
  const double teams = 2 * seconds / double(InPlay);
  // Field players seen over all looks. Each of them falls into one pace, so the four shares add up
  // to 100%.
  const double players = looks * 2 * (PlayersInTeam - 1);
  std::string table = Cell("of a team in a match", 34) + Cell("here", 10) + Cell("real", 12) + "wanted\n";
  const auto line = [&](const char* what, double value, int digits, const char* real, const char* wanted = "") {
    table += Cell(what, 34) + Cell(base::ToFixed(value, digits), 10) + Cell(real, 12) + wanted + "\n";
  };
  const auto share = [](double part, double of) { return of > 0 ? 100 * part / of : 0; };
  line("ball in the middle third, %", share(inMiddleThird, looks), 0, "46", "below 55");
  line("tackles", tackles / teams, 1, "16 to 20", "below 30");
  line("  won, %", share(wonTackles, tackles), 0, "60");
  line("shots", shots / teams, 1, "11 to 14", "9 to 16");
  line("  on target, %", share(shotsOnTarget, shots), 0, "33 to 38", "30 to 50");
  line("  blocked, %", share(blockedShots, shots), 0, "25");
  line("  from the box, %", share(shotsFromTheBox, shots), 0, "60 to 67", "below 85");
  line("goals", goals / teams, 2, "1.4", "1 to 2.5");
  line("crosses", crosses / teams, 1, "12 to 18", "above 8");
  line("corners", corners / teams, 1, "5", "above 3.5");
  line("  that end in a shot, %", share(shotCorners, takenCorners), 0, "20 to 25");
  line("walked, % of the time", share(paces[0], players), 0, "35", "above 20");
  line("jogged, %", share(paces[1], players), 0, "40");
  line("run, %", share(paces[2], players), 0, "17");
  line("sprinted, %", share(paces[3], players), 0, "8");
  // Divided by 20 field players and by the minutes; the turns below are those of all players
  // together.
  line("metres a minute", way / (20 * seconds / 60), 0, "120 to 135", "below 145");
  line("turned to and fro, a minute", dithers / (seconds / 60), 1, "");
  // Each look adds the length of both teams, hence twice the looks.
  line("team's length, m", length / (2 * looks), 1, "35 to 42", "above 32");
  line("team's width, m", width / (2 * looks), 1, "42 to 48");
  line("passes", passes / teams, 0, "400 to 550", "as real");
  line("  that arrive, %", share(arrivedPasses, passes), 0, "78 to 86", "as real");
  line("from ball to opponent, m", carried > 0 ? toOpponent / carried : 0, 1, "3 to 4");
  line("throw-ins", throwIns / teams, 1, "20");
  line("goal kicks", goalKicks / teams, 1, "8");
  line("held by the goalkeeper", heldByGoalkeepers / teams, 1, "");
  line("offsides", offsides / teams, 1, "2");
  line("balls that nobody wanted", forgottenBalls / teams, 1, "0");
  return table;
}

MatchFigures PlayMatch(int32_t seed, const AIDifficulty& homeTeam, const AIDifficulty& awayTeam) {
  const Lineup lineup = DrawLineup(seed);
  MatchFigures figures;
  Beginning beginning;
  for (int32_t scene = 0; figures.seconds < double(InPlay); ++scene) {
    Scene played(seed * SeedsOfAMatch + scene, homeTeam, awayTeam, beginning, lineup);
    // A scene gets only the time that is left, so the match doesn't run past InPlay by more than
    // its last tick.
    figures += played.Play(float(double(InPlay) - figures.seconds));
    // Copied, because Next refers into the scene, which is gone at the end of this turn of the
    // loop.
    beginning = played.Next();
  }
  return figures;
}

MatchFigures PlayMatches(int32_t count, int32_t cores) {
  const AIDifficulty& difficulty = AIAssets::I().GetAiVsAIDifficulty();
  CreateDefaultMatchConfig(0);  // reads what all matches share, before there are threads
  std::atomic<int32_t> next = 0;
  // Declared after next, which the threads use: futures from std::async wait when destroyed, so
  // the threads end before next does, even on an exception.
  std::vector<std::future<MatchFigures>> workers;
  for (int32_t core = 0; core < cores; ++core)
    workers.push_back(std::async(std::launch::async, [&] {
      MatchFigures mine;
      // Each thread fetches the next seed when it is done with one, so long matches don't hold up
      // the others. Seeds run from 0 to count - 1.
      for (int32_t seed = next++; seed < count; seed = next++) mine += PlayMatch(seed, difficulty, difficulty);
      return mine;
    }));
  MatchFigures figures;
  // get waits for the thread and passes on an exception from it. Without cores there are no
  // workers, and the figures stay zero.
  for (auto& worker : workers) figures += worker.get();
  return figures;
}

}  // namespace football
