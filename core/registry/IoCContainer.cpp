/*
 * Looks up what is registered by the type asked for, free of the template types that the header
 * puts around it. A type leads to its mapping, and a signature leads on to one factory in that
 * mapping. Lookups give null for what is missing; the failing functions turn that into exceptions.
 */
#include "core/registry/IoCContainer.h"

#include "base/Exception.h"

namespace core {

const IoCContainer::Mapping* IoCContainer::Find(std::type_index type) const {
  const auto mapping = mappings.find(type);
  return mapping == mappings.end() ? nullptr : &mapping->second;
}

// The pointer has lost its type. Casting it back works because Register stores each factory under
// the typeid of T * (Params...), the same key that the templates ask with.
const void* IoCContainer::FindFactory(std::type_index type, std::type_index signature) const {
  const Mapping* mapping = Find(type);
  if (!mapping) return nullptr;
  const auto factory = mapping->factories.find(signature);
  return factory == mapping->factories.end() ? nullptr : factory->second.get();
}

// A type with just an instance or a substitution has a mapping too, so it gets the second message.
void IoCContainer::FailFactory(std::type_index type, std::type_index signature) const {
  if (!Find(type)) Fail("Mapping not added for type :", type);
  throw base::Exception("Instantiator not registered for type " + base::ShortName(type) + "and constructor " +
                        base::Demangle(signature.name()));
}

void IoCContainer::Fail(const char* message, std::type_index type) {
  throw base::Exception(message + base::ShortName(type));
}

IoCContainer& InjectionMapper::Container() {
  static IoCContainer& container = *new IoCContainer;  // singletons may ask for it until the very end
  return container;
}

const void* detail::FindFactory(std::type_index type, std::type_index signature) {
  return InjectionMapper::Container().FindFactory(type, signature);
}

void detail::ThrowNoFactory(std::type_index type, std::type_index signature) {
  InjectionMapper::Container().FailFactory(type, signature);
}

}  // namespace core
