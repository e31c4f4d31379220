#include "match/flow/CardClashTracking.h"

#include "match/data/Highlight.h"
#include "platform/Services.h"
#include "services/analytics/QvAnalytics.h"

namespace match {

using services::AnalyticsEvent;
using services::QvAnalytics;

namespace {

enum : int32_t { PhaseStartedEvent = 100289, PhaseEndedEvent, ClashEvent, GestureEvent };

AnalyticsEvent EventOf(int32_t id, const Highlight& highlight) {
  AnalyticsEvent event(id);
  event.Add("match_index", platform::Preferences().GetInt("UserTest_MatchesPlayed", 0));
  event.Add("card_clash_phase_index", highlight.highlightIndex);
  return event;
}

const char* OwnerName(bool isUser) { return isUser ? "User" : "Bot"; }

std::string GetBattleNodeType(StatType stat) {
  switch (stat) {
    case StatType::ShortPass: return "pass_ground";
    case StatType::Crossing: return "pass_high";
    case StatType::BallControl: return "dribble";
    default: return base::ToText(stat);
  }
}

}  // namespace

void CardClashTracking::PhaseStarted(const Highlight& highlight, const ClashSequence& sequence) {
  const bool isUser = sequence.homeHasBallAtStart == highlight.isLocalUserHome;
  QvAnalytics::Track(EventOf(PhaseStartedEvent, highlight).Add("card_clash_owner", OwnerName(isUser)));
}

// Some keys end in a blank: the reports know them so.
void CardClashTracking::ClashShown(const Highlight& highlight, int32_t index, const ClashData& clash) {
  const bool isUserAttacking = clash.attacker->IsHome() == highlight.isLocalUserHome;
  const auto &user = isUserAttacking ? *clash.attacker : *clash.defender,
             &bot = isUserAttacking ? *clash.defender : *clash.attacker;
  QvAnalytics::Track(EventOf(ClashEvent, highlight)
                         .Add("card_clash_index", index)
                         .Add("is_battle_node", clash.battleHappened)
                         .Add("battle_node_type", GetBattleNodeType(clash.attackerClashingStat))
                         .Add("clash_zone", base::ToText(clash.attackerStartingZone))
                         .Add("clash_attacker", OwnerName(isUserAttacking))
                         .Add("user_player_name", user.name)
                         .Add("user_player_ovr", user.Ovr())
                         .Add("user_player_position", base::ToText(user.position))
                         .Add("user_player_index ", user.index)
                         .Add("bot_player_name", bot.name)
                         .Add("bot_player_ovr", bot.Ovr())
                         .Add("bot_player_position", base::ToText(bot.position))
                         .Add("bot_player_index ", bot.index)
                         .Add("clash_winner ", OwnerName(isUserAttacking == clash.attackerWonBattle)));
}

void CardClashTracking::PhaseEnded(const Highlight& highlight) {
  const bool isUser = highlight.isHomeAttacking == highlight.isLocalUserHome;
  QvAnalytics::Track(
      EventOf(PhaseEndedEvent, highlight).Add("outcome", isUser ? "highlight_started_user" : "highlight_started_bot"));
}

void CardClashTracking::GestureFinished(const Highlight& highlight) {
  QvAnalytics::Track(EventOf(GestureEvent, highlight));
}

}  // namespace match
