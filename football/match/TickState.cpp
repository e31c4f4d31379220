/*
 * Moves the records of a tick into bytes and back. CreateFrom and ApplyTo both walk the records in
 * list order through their VisitFields, so the bytes fit only a state with the same kinds of
 * records in the same order.
 */
#include "football/match/TickState.h"

#include "football/match/BinarySerializationStream.h"
#include "football/match/HashCodeStreamWriter.h"

namespace football {

TickState TickState::EmptyClone() const {
  std::vector<std::shared_ptr<FEObjectState>> clones;
  for (const auto& state : states) clones.push_back(state->EmptyClone());
  return TickState(std::move(clones));
}

SerializedTickState SerializedTickState::CreateFrom(const TickState& state) {
  SerializedTickState serialized;
  BinarySerializationStreamWriter bytes(serialized.serializedBuffer);
  HashCodeStreamWriter hash;
  StateFields toBytes(bytes);
  StateFields toHash(hash);
  // Each record is visited twice, once for each stream, so the bytes and the hash describe the
  // same values.
  for (const auto& record : state.States()) {
    record->VisitFields(toBytes);
    record->VisitFields(toHash);
  }
  serialized.hashValue = hash.CurrentHash();
  return serialized;
}

void SerializedTickState::ApplyTo(const TickState& state, FootballMatchContext& match) const {
  BinarySerializationStreamReader reader(serializedBuffer, match, SerializationClassInstantiator::Engine());
  StateFields fields(reader);
  for (const auto& record : state.States()) record->VisitFields(fields);
}

}  // namespace football
