#pragma once

#include <string>
#include <vector>

#include "base/Callback.h"

namespace tools {

// Runs another program and reads what it says, line by line. Both callbacks come on the main thread; whoever started it
// may be gone by then.
void RunProgram(std::vector<std::string> words, base::Callback<void(const std::string& line)> onLine,
                base::Callback<void(bool isSuccess)> onEnd);

}  // namespace tools
