#pragma once

#include <cstdint>
#include <string>

namespace screens {

// The rating of a user's eleven. The server tells it with every table and match, but not how tired and how well placed
// his players are: he sees his own as it stands in his squad, everywhere.
int32_t ShownRating(int64_t userId, int32_t told);

// Whether the season's bonus makes one of the eleven better, likewise.
bool IsShownBuffed(int64_t userId, bool told);

// "Alex | 64 QLT", or the name alone where no rating is known.
std::string NameWithRating(const std::string& userName, int64_t userId, int32_t told);

}  // namespace screens
