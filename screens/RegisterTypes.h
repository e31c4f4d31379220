#pragma once

namespace screens {

// Makes the classes of all screens known by name, for skins and steps files. Start-up calls it once, after that of the
// UI. A class whose skin lies beside it has to be in the list.
void RegisterTypes();

}  // namespace screens
