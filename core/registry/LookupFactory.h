#pragma once

#include <map>
#include <memory>

#include "base/Callback.h"

namespace core {

// One object for each key, made when it is first asked for.
//
//   LookupFactory<ServerType, Session> sessions;
//   sessions[ServerType::World]->Connect();
template <class Key, class Value>
class LookupFactory {
 public:
  using Instantiator = base::Callback<std::shared_ptr<Value>()>;

  explicit LookupFactory(Instantiator instantiator = &MakeDefault) : instantiator(std::move(instantiator)) {}

  const std::shared_ptr<Value>& operator[](const Key& key) {
    const auto found = values.find(key);
    return found != values.end() ? found->second : values.emplace(key, instantiator()).first->second;
  }

  auto begin() const { return values.begin(); }
  auto end() const { return values.end(); }

 private:
  static std::shared_ptr<Value> MakeDefault() { return std::make_shared<Value>(); }

  Instantiator instantiator;
  std::map<Key, std::shared_ptr<Value>> values;
};

}  // namespace core
