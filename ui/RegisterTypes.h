#pragma once

namespace ui {

// Makes the classes and values of the framework known by name, for skins and styles. Start-up calls it once.
void RegisterTypes();

}  // namespace ui
