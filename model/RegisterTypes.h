#pragma once

namespace model {

// Makes types and developers' commands of all models known by name.
void RegisterTypes();

}  // namespace model
