#pragma once

#include <vector>

#include "assets/clips/Take.h"

namespace clips {

// What the engine relies on, clip by clip: times, contacts, turns, speeds at both ends, closed loops, joints that don't
// pop and feet that don't slide. Throws an error that names the clip.
void CheckClip(const Clip& clip);

// That there is a clip for whatever the state machines and solvers look up. Throws an error that names what is missing.
void CheckLookups(const std::vector<Clip>& clips);

}  // namespace clips
