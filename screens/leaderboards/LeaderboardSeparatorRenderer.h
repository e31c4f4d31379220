#pragma once

#include "ui/lists/ListItem.h"

namespace screens {

// Dots where positions of a leaderboard are left out. Its data is how many.
class LeaderboardSeparatorRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<LeaderboardSeparatorRenderer>& type) {
    type.Name("LeaderboardSeparatorRenderer").Base<ListItem>();
  }
};

}  // namespace screens
