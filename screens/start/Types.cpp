/*
 * Makes the start menu's screens, popups and controls known to the type registry, and offers the
 * options popup as a command. RegisterStartTypes does both in one call.
 */
#include "base/Checked.h"
#include "core/commands/Commands.h"
#include "screens/start/ChooseTraitPopup.h"
#include "screens/start/ConsolePopup.h"
#include "screens/start/LabeledControls.h"
#include "screens/start/OptionsPopup.h"
#include "screens/start/PrepareTraitsPopup.h"
#include "screens/start/StatSliderListItem.h"
#include "screens/start/TraitControls.h"
#include "screens/start/VeskHomeScreen.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

// A command has no control whose App() it could ask, so it takes the current application, which
// has to be running by the time the command is called.
void OpenOptionsPopup() { base::Deref(ui::Application::CurrentApp()).Popups().Open<OptionsPopup>(); }

}  // namespace

void RegisterStartTypes() {
  base::RegisterTypes<ChooseTraitPopup>();
  base::RegisterTypes<ConsolePopup>();
  base::RegisterTypes<DashboardDropDownItem>();
  base::RegisterTypes<HomeDebugPanel>();
  base::RegisterTypes<LabeledCheckbox>();
  base::RegisterTypes<LabeledDropDown>();
  base::RegisterTypes<LabeledInputField>();
  base::RegisterTypes<MatchDebugPanel>();
  base::RegisterTypes<OptionsPopup>();
  base::RegisterTypes<PrepareStatsPlayerRender>();
  base::RegisterTypes<PrepareTraitPlayerRenderer>();
  base::RegisterTypes<PrepareTraitsPopup>();
  base::RegisterTypes<StatSliderListItem>();
  base::RegisterTypes<TraitListItem>();
  base::RegisterTypes<VeskHomeScreen>();
  // The command goes by these two strings, not by the name of the function, so whoever calls it
  // depends on their spelling.
  core::RegisterCommands("HeaderControl", {{"OpenOptionsPopup", &OpenOptionsPopup}});
}

}  // namespace screens
