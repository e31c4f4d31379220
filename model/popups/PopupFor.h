#pragma once

#include "base/Callback.h"
#include "core/registry/IoCContainer.h"

namespace model {

// How models open popups, of which only the screens know what they look like. Each kind has a type of data of its own.
//
//   SetPopupFor<PackOpeningData>([](const PackOpeningData& data) { ... });  // the screens, with their types
//   OpenPopupFor(PackOpeningData{.content = content});                      // the models
template <class Data>
void SetPopupFor(std::type_identity_t<base::Callback<void(const Data&)>> open) {
  using Open = base::Callback<void(const Data&)>;
  core::InjectionMapper::RegisterInstance<Open>(std::make_shared<Open>(std::move(open)));
}

// Nothing opens while the game has no screens.
template <class Data>
void OpenPopupFor(const Data& data) {
  if (const auto open = core::InjectionMapper::ResolveInstanceSafe<base::Callback<void(const Data&)>>()) (*open)(data);
}

// Whether there is something to open. Buttons that would do nothing don't show.
template <class Data>
bool HasPopupFor() {
  return core::InjectionMapper::ResolveInstanceSafe<base::Callback<void(const Data&)>>() != nullptr;
}

}  // namespace model
