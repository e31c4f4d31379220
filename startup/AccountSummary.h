#pragma once

#include <string>

namespace startup {

// What the models know of the user, a fact a line, for comparison with what the server tells at the next login.
std::string SummarizeAccount();

}  // namespace startup
