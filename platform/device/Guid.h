#pragma once

#include <string>

namespace platform {

// A new random identifier of 36 characters: 3f0c1a5e-9d27-4b60-8e11-52c7d0aa94f3. From any thread.
std::string NewGuid();

}  // namespace platform
