#pragma once

#include <memory>
#include <vector>

#include "football/match/FEStateCollector.h"

namespace football {

// The records of one tick in the order of their registration: the living ones of a match, or a detached copy.
class TickState {
 public:
  explicit TickState(std::vector<std::shared_ptr<FEObjectState>> states) : states(std::move(states)) {}

  const std::vector<std::shared_ptr<FEObjectState>>& States() const { return states; }
  TickState EmptyClone() const;  // records of the same kinds that belong to nobody

 private:
  std::vector<std::shared_ptr<FEObjectState>> states;
};

// A tick as bytes, with the hash by which it is compared.
class SerializedTickState {
 public:
  static SerializedTickState CreateFrom(const TickState& state);
  // Overwrites the records. Players, clips and teams are those of the match.
  void ApplyTo(const TickState& state, FootballMatchContext& match) const;

  int32_t HashValue() const { return hashValue; }

 private:
  std::vector<std::byte> serializedBuffer;
  int32_t hashValue = 0;
};

}  // namespace football
