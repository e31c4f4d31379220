#pragma once

namespace match {

// Makes the developers' commands of matches known by name.
void RegisterTypes();

}  // namespace match
