#pragma once

namespace screens {

// Makes the classes of all screens known by name, for skins and steps files. Start-up calls it once, after that of the
// UI. Each folder lists its own in its Types.cpp; a class whose skin lies beside it has to be there.
void RegisterTypes();

}  // namespace screens
