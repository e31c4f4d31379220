#pragma once

#include <string>

namespace startup {

// What the models know of the user, a fact a line, for comparison with what the server tells at the next login.
std::string SummarizeAccount();

// The facts in which the game and the server differ; none when they agree. On another day quests are new and sponsors
// have paid.
std::string CompareAccounts(const std::string& game, const std::string& server, bool isSameDay);

}  // namespace startup
