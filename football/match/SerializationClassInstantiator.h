#pragma once

#include <unordered_map>

#include "football/match/SerializationStream.h"

namespace football {

// Makes the shared objects of a stored state anew. Streams name their classes by number: 0 is no class.
class SerializationClassInstantiator {
 public:
  // All classes of the engine that a state may refer to.
  static const SerializationClassInstantiator& Engine();

  static int32_t ClassId(std::string_view className);

  // Once for each class. Throws where two classes share a number: one of them needs another name.
  template <class Object>
  void Add() {
    Add(Object().ClassName(), []() -> std::shared_ptr<SerializableObject> { return std::make_shared<Object>(); });
  }

  // Throws for a class that nobody added.
  std::shared_ptr<SerializableObject> Instantiate(int32_t classId) const;

 private:
  using Create = std::shared_ptr<SerializableObject> (*)();
  void Add(std::string_view className, Create create);

  std::unordered_map<int32_t, Create> classes;
};

}  // namespace football
