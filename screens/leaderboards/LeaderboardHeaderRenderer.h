#pragma once

#include "ui/controls/LayoutGroups.h"
#include "ui/lists/ListItem.h"

namespace screens {

// The heads of a leaderboard's columns. Its data is the kind of the leaderboard.
class LeaderboardHeaderRenderer : public ui::ListItem {
 public:
  enum class LeaderboardHeaderType : int32_t { Fans, Legends };

  static void Describe(base::Description<LeaderboardHeaderRenderer>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Group> legendsGroup, fansGroup;
};

constexpr auto EnumNames(LeaderboardHeaderRenderer::LeaderboardHeaderType) {
  using enum LeaderboardHeaderRenderer::LeaderboardHeaderType;
  return std::to_array<base::EnumName<LeaderboardHeaderRenderer::LeaderboardHeaderType>>(
      {{Fans, "Fans"}, {Legends, "Legends"}});
}

}  // namespace screens
