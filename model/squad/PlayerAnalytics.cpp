/*
 * Writes a player's data into an analytics event under names that begin with a prefix, so that one
 * event can hold several players.
 */
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/squad/PlayerDataWrapper.h"
#include "wire/messages/Packs.h"

namespace model {

services::AnalyticsEvent& TellmarAnalyticUtil::Add(services::AnalyticsEvent& event, const std::string& prefix,
                                                   const PlayerDataWrapper* player) {
  // Nobody there: the event goes back unchanged, without empty fields.
  if (!player) return event;
  // With the prefix "sold" the names are "sold_id", "sold_ovr" and so on; two players in one event
  // need different prefixes.
  event.Add(prefix + "_id", player->playerId)
      .Add(prefix + "_id_string", player->playerId)
      .Add(prefix + "_name", player->FullName())
      .Add(prefix + "_ovr", player->Ovr())
      .Add(prefix + "_base_ovr", player->OvrWithoutModifiers())
      .Add(prefix + "_current_stamina", player->currentStamina)
      .Add(prefix + "_position", base::ToText(player->position))
      .Add(prefix + "_current_contracts", player->contractMatchesRemaining)
      .Add(prefix + "_buffed", player->IsBuffed())
      .Add(prefix + "_nationality", player->nationalityId)
      .Add(prefix + "_max_ovr", player->stats.maxOvr)
      .Add(prefix + "_is_featured", player->IsFeatured());

  const auto& next = player->stats.nextMaxOvrInfo;
  // Without a next maximum these four fields are left out, which is not the same as sending zeros.
  if (!next) return event;
  using enum Communication::TrainingSession_Type;
  return event.Add(prefix + "_next_max_ovr", next->nextMaxOvr)
      .Add(prefix + "_needed_basic_sessions", next->GetAmount(Basic))
      .Add(prefix + "_needed_world_class_sessions", next->GetAmount(WorldClass))
      .Add(prefix + "_needed_national_sessions", next->GetAmount(Nationality));
}

}  // namespace model
