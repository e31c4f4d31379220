#pragma once

#include <string_view>

namespace startup {

// What the log calls an error though nothing is wrong: some users own no packs.
inline bool IsExpectedError(std::string_view text) { return text.find("No PackDataWrapper in Data for") != text.npos; }

}  // namespace startup
