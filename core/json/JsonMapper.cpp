/*
 * Holds two separate mappers, each a function-local static that is built on its first use and then
 * shared.
 */
#include "core/json/JsonMapper.h"

namespace core {

ConfiguredJsonMapper& JsonMapper::Shared() {
  static ConfiguredJsonMapper mapper({}, false);
  return mapper;
}

ConfiguredJsonMapper& QvJsonMapper::Instance() {
  static ConfiguredJsonMapper mapper({.fields = BindingFlags::All, .properties = BindingFlags::None}, true);
  return mapper;
}

}  // namespace core
