/*
 * Plays the opponent's turns. EnableInput picks a pass or a shot straight away but keeps it in
 * decision, Tick counts down the time he seems to think, and Send then hands the input to the
 * manager. DisableInput drops a decision that is still waiting. ChoosePass and ChooseShot both
 * draw from randomGenerator, which gets a new seed at the start of each turn.
 */
#include "screens/match/BotController.h"

#include "core/helpers/ListExtensions.h"
#include "match/settings/SimulationSettings.h"
#include "model/traits/TraitsModel.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "screens/match/ThinkingDotsControl.h"
#include "screens/match/UserInputManager.h"

namespace screens {
namespace {

using match::PlayerId;
using match::SimulationSettings;
using match::Vector3;

}  // namespace

void BotController::Describe(base::Description<BotController>& type) {
  type.Name("BotController").Base<InputController>();
  ui::SkinParts<&BotController::thinkingDots>(type);
}

bool BotController::IsShooting() const {
  // He shoots at a penalty, after an earlier input in this highlight, or when his team has fewer
  // than two active players and so nobody to pass to. Otherwise the first turn is a pass.
  const match::HighlightContextBase& context = *Context();
  return Manager().IsPenalty() || context.NumberOfInputs() > 0 ||
         context.GetActivePlayersCount(context.GetOpponentTeamId()) < 2;
}

void BotController::EnableInput() {
  constexpr float SecondsToPass = 1, SecondsToShoot = 2;
  InputController::EnableInput();
  // This has to come before ChoosePass and ChooseShot, whose draws depend on the seed.
  randomGenerator = football::RandomGenerator(core::RandomUtil::GetRandomInt(1, 1000));
  const bool isShooting = IsShooting();
  thinkingDots->Show(Context()->GetPlayerPosition(Context()->VeskDesignatedPlayerId()), isShooting);
  if (!isShooting) return SendLater(SecondsToPass, ChoosePass());
  SendLater(SecondsToShoot, ChooseShot());
  // The warning gets the same delay as the shot, so the two constants can't drift apart.
  Manager().ShowFeedbackImmediately(match::CreateShotWarning(*Context(), SecondsToShoot));
}

void BotController::DisableInput() {
  InputController::DisableInput();
  thinkingDots->Hide();
  decision = nullptr;
}

// While the match is held he waits, too.
void BotController::Tick(float) {
  thinkingDots->Tick();
  if (!decision) return;
  // Unscaled time, because his turn comes while the match time is frozen and a scaled delta
  // wouldn't count down.
  secondsToThink -= platform::Time().UnscaledDelta();
  if (secondsToThink <= 0) Send();
}

void BotController::SendLater(float delaySeconds, std::shared_ptr<const match::IInputData> input) {
  secondsToThink = delaySeconds;
  decision = std::move(input);
}

// Where nothing comes of it he decides anew.
void BotController::Send() {
  const match::HighlightContextBase& context = *Context();
  // The decision is taken out before the manager gets it. If that call starts a new turn, the new
  // decision stays in place, and the check at the end can tell that there is one.
  const auto taken = std::exchange(decision, nullptr);
  if (context.IsFinished()) return;
  Manager().SetInputData(context.VeskDesignatedPlayerId(), taken);
  // Still enabled, nothing newly decided and time still frozen means that the input had no effect,
  // so the manager starts the frozen phase again.
  if (Enabled() && !decision && context.IsTimeFrozen()) Manager().OnFreezeTimeStart();
}

// --- Passes ----------------------------------------------------------------------------------------------------------

PlayerId BotController::ChooseReceiver(PlayerId passer, Vector3 goal) const {
  // Candidates are active team mates, without the goalkeeper, who stand nearer to the goal than
  // the passer. If he is 30 away and the others 20, 25 and 35, one of the first two is drawn. If
  // nobody qualifies, the choice falls back to the player closest to the goal.
  const match::HighlightContextBase& context = *Context();
  const auto toGoal = [&](PlayerId player) { return Distance(context.GetPlayerPosition(player), goal); };
  std::vector<PlayerId> nearer;
  for (const PlayerId player : context.GetAllPlayersForTeam(context.GetTeamId(passer)))
    if (player != passer && !player.IsGoalkeeper() && context.IsPlayerActive(player) && toGoal(player) < toGoal(passer))
      nearer.push_back(player);
  return nearer.empty() ? context.GetClosestPlayerId(context.GetTeamId(passer), goal, passer) : core::GetRandom(nearer);
}

std::shared_ptr<match::PassInputData> BotController::ChoosePass() {
  constexpr float ChanceOfLead = 0.7f, ShortestLead = 1, LongestLead = 7;
  constexpr float LongestGroundPass = 15;
  const match::HighlightContextBase& context = *Context();
  const football::PitchDescription pitch;
  const Vector3 goal = pitch.GetGoalPosition(true);
  const PlayerId passer = context.VeskDesignatedPlayerId();
  const Vector3 receiver = context.GetPlayerPosition(ChooseReceiver(passer, goal));

  auto pass = std::make_shared<match::PassInputData>();
  pass->position = receiver;
  // Most passes go into the space ahead of the receiver, 1 to 7 units towards the goal; the others
  // go to his feet.
  if (randomGenerator.Proc(ChanceOfLead))
    pass->position += (goal - receiver).Normalized() * randomGenerator.Range(ShortestLead, LongestLead);
  // Keeps the pass away from both goal lines: with a half size of 50 and a padding of 6, x stays
  // between -44 and 44. The sideways coordinate isn't limited.
  const float limit = pitch.HalfSizeX() - SimulationSettings::I().goalkeeperSettings.opponentPassPadding;
  pass->position.x = std::clamp(pass->position.x, -limit, limit);
  // Measured to the receiver, not to the point ahead of him. With a receiver 14 away and a lead of
  // 5 the ball stays on the ground, though it may travel 19.
  pass->isLofted = Distance(context.GetPlayerPosition(passer), receiver) > LongestGroundPass;
  // Without a main camera the pass is still made, and screenPosition keeps its default.
  if (const platform::Camera* eye = platform::Camera::Main()) {
    const Vector3 onScreen = eye->WorldToScreenPoint(pass->position);
    pass->screenPosition = {onScreen.x, onScreen.y};
  }
  return pass;
}

// --- Shots -----------------------------------------------------------------------------------------------------------

Vector3 BotController::ChooseTarget(football::RandomGenerator& random, match::Vector2 goalSize) {
  constexpr float BallRadius = 0.11f;
  // The sine pushes an even draw towards 1: a draw of 0.5 gives 0.71, which the Lerp below turns
  // into 0.41 of the reach. Shots thus gather towards one post, and the random side mirrors them
  // so that both posts get their share.
  const float share = std::sin(random.Range(0, 1) * std::numbers::pi_v<float> / 2);
  const float side = random.Proc(0.5f) ? 1.f : -1.f;
  // Takes off the ball's radius, so that the whole ball fits inside the post and, below, under the
  // bar. A goal 7.32 wide gives a reach of 3.55.
  const float reach = goalSize.x / 2 - BallRadius;
  const float height = random.Range(0, goalSize.y - BallRadius);
  return {0, height, side * base::Lerp(-reach, reach, share)};
}

std::shared_ptr<match::ShootInputData> BotController::ChooseShot() {
  constexpr float SlowestShot = 20, FastestShot = 50;  // m/s
  match::HighlightContextBase& context = *Context();
  const SimulationSettings& settings = SimulationSettings::I();
  const PlayerId shooter = context.VeskDesignatedPlayerId();
  const Vector3 goal = football::PitchDescription().GetGoalPosition(true);
  const Vector3 target = ChooseTarget(randomGenerator, context.GoalSize());
  const float curve = settings.shootingSettings.curvePowerBasedOnGoalDistance.Evaluate(
      Distance(context.GetPlayerPosition(shooter), goal));

  auto shot = std::make_shared<match::ShootInputData>();
  shot->targetPosition = goal;
  // The target is drawn above even if this setting ignores it, so the draw for the spin comes from
  // the same place in the sequence either way.
  if (!settings.goalkeeperSettings.opponentAlwaysShootsInTheMiddle) shot->targetPosition += target;
  // Rounding leaves -1, 0 or 1: a draw of 0.3 gives a straight shot, 0.7 the full curve for this
  // distance.
  shot->spin = curve * std::nearbyint(randomGenerator.Range(-1, 1));
  // The multiplier applies after the Lerp, so a shot can leave the range of 20 to 50. A power of
  // 0.5 gives 35, and with a multiplier of 1.1 it is 38.5.
  shot->initialSpeed =
      model::TraitsModel::Instance().GetShotMultiplier(shooter.id) *
      base::Lerp(SlowestShot, FastestShot, context.Engine().Shooting().CalculateNormalizedShootingPower(shooter));
  shot->archZone = match::ArchZone::Green;
  return shot;
}

}  // namespace screens
