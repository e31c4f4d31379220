/*
 * Looks up the registered services object anew on each call and falls back to a shared, silent
 * default if there is none.
 */
#include "communication/login/LoginServices.h"

#include "core/registry/IoCContainer.h"

namespace communication {

LoginServices& LoginServices::I() {
  static LoginServices nobody;
  const auto registered = core::InjectionMapper::ResolveInstanceSafe<LoginServices>();
  return registered ? *registered : nobody;
}

}  // namespace communication
