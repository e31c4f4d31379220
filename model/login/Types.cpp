/*
 * Registers two ConnectionController commands by name, each as a plain function that looks up the
 * singleton when it is called.
 */
#include "core/commands/Commands.h"
#include "model/login/ConnectionController.h"

namespace model {

void RegisterLoginTypes() {
  core::RegisterCommands("ConnectionController",
                         {{"Logout", +[] { ConnectionController::Instance().Logout(); }},
                          {"ServerDisconnected", +[] { ConnectionController::Instance().ServerDisconnected(); }}});
}

}  // namespace model
