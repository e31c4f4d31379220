#pragma once

#include "wire/messages/Squad.h"

namespace model {

// Who plays where.
class LineupDataWrapper {
 public:
  // Shares the places with the record: what changes here changes there.
  explicit LineupDataWrapper(const std::shared_ptr<Communication::LineupData>& lineup);
  LineupDataWrapper(const LineupDataWrapper& other);  // shares nothing
  LineupDataWrapper& operator=(const LineupDataWrapper&) = delete;

  Communication::SquadFormation Formation() const { return formation; }
  void ChangeFormation(Communication::SquadFormation value) { formation = value; }  // everybody keeps his slot

  // Players by the slots of the formation.
  const std::vector<std::string>& PlayersOnPitchIds() const { return *playersOnPitchIds; }
  std::vector<std::string>& PlayersOnPitchIds() { return *playersOnPitchIds; }
  int32_t IndexOf(const std::string& playerId) const;  // -1: not in the lineup
  bool Contains(const std::string& playerId) const { return IndexOf(playerId) >= 0; }

  const std::string& Name() const { return name; }
  void SetName(std::string value) { name = std::move(value); }
  std::string Localize() const;  // the name in the user's language, where it has one

  std::shared_ptr<Communication::LineupData> ToProto() const;

 private:
  Communication::SquadFormation formation;
  std::shared_ptr<std::vector<std::string>> playersOnPitchIds;
  std::string name;
};

}  // namespace model
