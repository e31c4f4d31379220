/*
 * Keeps a lineup's formation, name and players by slot, either on top of a server record or with a
 * list of its own, and makes a new record of them.
 */
#include "model/squad/LineupDataWrapper.h"

#include "content/text/QvLocalization.h"
#include "core/helpers/ListExtensions.h"

namespace model {

LineupDataWrapper::LineupDataWrapper(const std::shared_ptr<Communication::LineupData>& lineup) {
  const auto record = lineup ? lineup : std::make_shared<Communication::LineupData>();
  formation = record->formation;
  // Points at the list but owns the whole record, which lives as long as this wrapper. The
  // formation above is a copy.
  playersOnPitchIds = {record, &record->playersOnPitch};
}

LineupDataWrapper::LineupDataWrapper(const LineupDataWrapper& other)
    : formation(other.formation),
      playersOnPitchIds(std::make_shared<std::vector<std::string>>(other.PlayersOnPitchIds())) {}

int32_t LineupDataWrapper::IndexOf(const std::string& playerId) const {
  return core::IndexOf(*playersOnPitchIds, playerId);
}

std::string LineupDataWrapper::Localize() const {
  const std::string text = content::QvLocalization::Get("Lineup_" + name);
  // A text of nothing but blanks counts as missing.
  return text.find_first_not_of(" \t\r\n") == std::string::npos ? name : text;
}

std::shared_ptr<Communication::LineupData> LineupDataWrapper::ToProto() const {
  return Communication::New<Communication::LineupData>(
      {.name = name, .formation = formation, .playersOnPitch = *playersOnPitchIds});
}

}  // namespace model
