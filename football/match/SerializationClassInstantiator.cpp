#include "football/match/SerializationClassInstantiator.h"

#include "base/Exception.h"
#include "football/animation/FootballerAnimationCommand.h"
#include "football/animation/GoalkeeperAnimationCommand.h"
#include "football/ball/KickDescriptor.h"
#include "football/match/KickData.h"

namespace football {

const SerializationClassInstantiator& SerializationClassInstantiator::Engine() {
  static const SerializationClassInstantiator classes = [] {
    SerializationClassInstantiator all;
    all.Add<DravelFootballerAnimationCommand>();
    all.Add<DravelGoalkeeperAnimationCommand>();
    all.Add<KickDescriptor>();
    all.Add<FootballerAnimationQueryResult>();
    all.Add<PassOption>();
    all.Add<ShootOption>();
    all.Add<DribbleOption>();
    all.Add<TackleOption>();
    all.Add<ReceiverKickOption>();
    all.Add<PassData>();
    all.Add<ShootData>();
    return all;
  }();
  return classes;
}

int32_t SerializationClassInstantiator::ClassId(std::string_view className) {
  uint32_t id = 2166136261;
  for (const char letter : className) id = (id ^ uint8_t(letter)) * 16777619;
  return int32_t(id);
}

void SerializationClassInstantiator::Add(std::string_view className, Create create) {
  const int32_t id = ClassId(className);
  if (id == 0 || !classes.emplace(id, create).second)
    throw base::ArgumentException("The class " + std::string(className) + " has the number of another");
}

std::shared_ptr<SerializableObject> SerializationClassInstantiator::Instantiate(int32_t classId) const {
  const auto found = classes.find(classId);
  if (found == classes.end())
    throw base::Exception("Could not instantiate object with class ID " + std::to_string(classId));
  return found->second();
}

}  // namespace football
