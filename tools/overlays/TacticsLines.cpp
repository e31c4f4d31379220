#include "core/helpers/StringFormat.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/PlayerSensors.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"
#include "football/diagnostics/PassDiagnosticsReporter.h"
#include "football/match/FootballMath.h"
#include "tools/overlays/Catalogue.h"
#include "tools/overlays/PlayerGizmos.h"
#include "tools/overlays/PlayerLine.h"

// Lines above a player's head: what he is worth to his team, and above all why he does or doesn't get the ball.
namespace football {
namespace {

using namespace FootballPlayerGizmo;
using core::Substitute;

using Match = FootballMatchContext;

std::string TwoDecimals(std::optional<float> value) { return value ? base::ToFixed(*value, 2) : ""; }

base::Color GreenToRed(float value) { return base::Lerp(Green, Red, base::Clamp01(value)); }

// --- What he is worth ------------------------------------------------------------------------------------------------

// The pass context of whoever is on the ball, or none.
PassContext* ContextOf(const FootballPlayer* passer) {
  return passer ? &MindOf(*passer).PassBehaviour().PassContext() : nullptr;
}

// On the ball: what a pass has to be worth. All others: the best idea of a pass to them.
Line TacticalRating(Match& match, FootballPlayer& player) {
  const FootballPlayer* passer = GetActivePassForDrawing(match).player;
  const PassContext* context = ContextOf(passer);
  if (!context) return std::nullopt;
  if (passer == &player) return Plain(TwoDecimals(context->BaselineTacticalRating()));
  const auto& ideas = context->passIdeaQueue.Ideas();
  const auto best = std::ranges::find(ideas, player.Id(), &AIPassingIdea::targetPlayer);
  return best == ideas.end() ? std::nullopt : Plain(TwoDecimals(best->tacticalRating));
}

Line TacticalRatingAllIdeas(Match& match, FootballPlayer& player) {
  const FootballPlayer* passer = GetActivePassForDrawing(match).player;
  const PassContext* context = ContextOf(passer);
  if (!context) return std::nullopt;
  if (passer == &player) return Plain(TwoDecimals(context->BaselineTacticalRating()));
  std::string text;
  int32_t number = 0;
  for (const AIPassingIdea& idea : context->passIdeaQueue.Ideas()) {
    if (idea.targetPlayer != player.Id()) continue;
    const Vector3 target = idea.targetPosition;
    if (number > 0) text += "\n";
    text += Substitute("i{0} p=({1:F1}, {2:F1}, {3:F1}) d={4:F1}: {5:F2}", number++, target.x, target.y, target.z,
                       Distance(player.Position(), target), idea.tacticalRating);
  }
  return Plain(text);
}

Line TacticalRatingPerPlayer(Match&, FootballPlayer& player) {
  const Player& mind = MindOf(player);
  return mind.Team().HasPossession() ? Plain(TwoDecimals(mind.TacticalRating())) : std::nullopt;
}

// One factor of his rating, where he stands.
template <class Evaluate>
Line ShowFactor(const FootballPlayer& player, std::string_view format, Evaluate evaluate) {
  const Player* mind = player.AIPlayer();
  if (!mind || !mind->Team().HasPossession()) return std::nullopt;
  return Plain(Substitute(format, evaluate(mind->PassBehaviour().TacticalSituationAnalyzer(), *mind)));
}

Line ForwardSpaceRating(Match&, FootballPlayer& player) {
  return ShowFactor(player, "Forward: {0:F2}", [](auto& analyzer, const Player& mind) {
    return analyzer.EvaluateFactorForwardSpace(mind, mind.Position());
  });
}

Line FreeSpaceAround(Match&, FootballPlayer& player) {
  return ShowFactor(player, "Around: {0:F2}", [](auto& analyzer, const Player& mind) {
    return analyzer.EvaluateFactorFreeSpaceAroundTargetPosition(mind, mind.Position());
  });
}

Line ForwardRating(Match&, FootballPlayer& player) {
  return ShowFactor(player, "CloseToGoal: {0:F2}",
                    [](auto& analyzer, const Player& mind) { return analyzer.EvaluateForwardRating(mind.Position()); });
}

// --- Why he gets the ball, or doesn't --------------------------------------------------------------------------------

// What became of the idea that came furthest: of those that were tried, or that went into the evaluation at all.
std::string FateOf(const PassLogData& idea) {
  if (idea.isEarlyOut) return base::ToText(SkipPassReason::Intercept);
  return idea.evaluationId ? base::ToText(idea.skipAfterSolve) : "Another is better";
}

// Why nobody passes to him, where somebody kept account. Nothing for the pass that is played.
std::string ReasonAgainst(const PassDiagnosticsReporter* reporter, PlayerId mate) {
  if (!reporter) return "";
  const PassLogData* furthest = nullptr;
  for (const auto& [id, log] : reporter->logAcceptedIdeas) {
    if (log.idea.targetPlayer != mate) continue;
    if (log.willBeExecuted) return "";
    const auto progress = [](const PassLogData& one) {
      return std::tuple(one.passEvaluation.has_value(), one.solvedPass != nullptr, one.evaluationId.has_value());
    };
    if (!furthest || progress(log) > progress(*furthest)) furthest = &log;
  }
  if (furthest) return FateOf(*furthest);

  float worth = -1;
  for (const AIPassingIdea& idea : reporter->logRefusedIdeas)
    if (idea.targetPlayer == mate) worth = std::max(worth, idea.tacticalRating);
  if (worth >= 0) return "Worth only " + base::ToFixed(worth, 2);

  // Why there is no simple pass says more than why there is no high one.
  std::optional<SkipPassReason> reason;
  for (const auto& [idea, why] : reporter->logDiscardedIdeas)
    if (idea.targetPlayer == mate && (!reason || idea.passType == PassType::ShortPass)) reason = why;
  return reason ? base::ToText(*reason) : "";
}

Line ShowMateEvaluation(Match& match, FootballPlayer& player) {
  const FootballPlayer* passer = GetActivePassForDrawing(match).player;
  PassContext* context = ContextOf(passer);
  if (!context || passer->GetTeamID() != player.GetTeamID() || passer == &player) return std::nullopt;
  const std::string reason = ReasonAgainst(context->PassDiagnosticsReporter(), player.Id());
  const EvaluatedPassLogData* pass = context->passIdeaQueue.GetBestPassFor(player.Id());
  if (!pass) return reason.empty() ? std::nullopt : Coloured(reason, Red);
  if (pass->IsSkip()) return Coloured(base::ToText(pass->skipPassReason), Red);
  std::string rating = Substitute("Rating {0:F2}", pass->passRating);
  if (pass->receiveBehaviour != BehaviourType::Unknown) rating += "\n" + base::ToText(pass->receiveBehaviour);
  return Coloured(reason.empty() ? rating : rating + "\n" + reason,
                  pass->passRating > 0 && reason.empty() ? White : Red);
}

// The angle in which the player on the ball has him before himself.
Line ShowBallRetainerAngles(Match& match, FootballPlayer& player) {
  if (!match.aiMaster) return std::nullopt;
  const Player& onBall = MindOf(player).Team().DesignatedTeamPossessionPlayer();
  if (player.HasBall() || !onBall.HasBall()) return std::nullopt;
  return Coloured(Substitute("{0:#.##}", onBall.GetDirectionAngleRelativeTo(MindOf(player))), White);
}

// He is to take the pass of an opponent, as the game wants it.
Line ShowRiggedInterceptor(Match& match, FootballPlayer& player) {
  const FootballPlayer* passer = GetActivePassForDrawing(match).player;
  const PassContext* context = ContextOf(passer);
  if (!context) return std::nullopt;
  const auto& passes = context->passIdeaQueue.EvaluatedPasses();
  const bool isNamed = std::ranges::find(passes, player.Id(), &EvaluatedPassLogData::interceptor) != passes.end();
  return isNamed ? Coloured("Interceptor", TextBlue) : std::nullopt;
}

// --- What he notices -------------------------------------------------------------------------------------------------

Line PSSUnderPressure(Match&, FootballPlayer& player) {
  const float pressure = MindOf(player).PlayerSensorSystem().UnderPressure();
  return Coloured(Substitute("Under Pressure: {0:F2}", pressure), GreenToRed(pressure));
}

// What the teams' sensor gives: it measures nothing, and no tactics ask it.
Line TSSJustLostBallPossession(Match&, FootballPlayer& player) {
  constexpr float PossessionLostFactor = 0;
  if (!player.AIPlayer()) return std::nullopt;
  return Coloured(Substitute("Possession Lost: {0:F2}", PossessionLostFactor), GreenToRed(PossessionLostFactor));
}

// --- His part in a steered scene -------------------------------------------------------------------------------------

Line DrawHardEnforceRole(Match& match, FootballPlayer& player) {
  const RiggingScenarioSetup* move = SteeredMove(match);
  if (!move) return std::nullopt;
  if (player.Id() == move->assistantId) return Coloured("A", Green);
  return player.Id() == move->shooterId ? Coloured("S", Red) : std::nullopt;
}

Line DrawHardEnforceBuff(Match& match, FootballPlayer& player) {
  return base::Deref(match.actionRiggingContext).IsPlayerBuffed(MindOf(player)) ? Coloured("Buff", Yellow)
                                                                                : std::nullopt;
}

Line DrawHardEnforceTackle(Match& match, FootballPlayer& player) {
  const PlayerList& attempters = base::Deref(match.actionRiggingContext).TackleAttempters();
  const bool tackles = std::ranges::find(attempters, &MindOf(player)) != attempters.end();
  return tackles ? Coloured("T", Yellow) : std::nullopt;
}

}  // namespace

void AddTacticsLines(Catalogue& catalogue) {
  catalogue.AddTextLine("Tactical rating", &TacticalRating);
  catalogue.AddTextLine("Tactical rating per Player", &TacticalRatingPerPlayer);
  catalogue.AddTextLine("Forward space rating", &ForwardSpaceRating);
  catalogue.AddTextLine("Free space around rating", &FreeSpaceAround);
  catalogue.AddTextLine("Forward rating", &ForwardRating);
  catalogue.AddTextLine("Tactical rating All Ideas", &TacticalRatingAllIdeas);
  catalogue.AddTextLine("Pass Option Evaluation", &ShowMateEvaluation);
  catalogue.AddTextLine("Ball Retainer Angles", &ShowBallRetainerAngles);
  catalogue.AddTextLine("Rigged Interceptor", &ShowRiggedInterceptor);
  catalogue.AddTextLine("PSS - Under Pressure", &PSSUnderPressure);
  catalogue.AddTextLine("TSS - Just Lost Ball Possession", &TSSJustLostBallPossession);
  catalogue.AddTextLine("Hard Enforce Role", &DrawHardEnforceRole);
  catalogue.AddTextLine("Hard Enforce Buff", &DrawHardEnforceBuff);
  catalogue.AddTextLine("Hard Enforce Tackle", &DrawHardEnforceTackle);
}

}  // namespace football
