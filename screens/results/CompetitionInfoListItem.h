#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

enum class CompetitionType : int32_t { Cup, League, ChampionsLeague };
constexpr auto EnumNames(CompetitionType) {
  using enum CompetitionType;
  return std::to_array<base::EnumName<CompetitionType>>(
      {{Cup, "Cup"}, {League, "League"}, {ChampionsLeague, "ChampionsLeague"}});
}

// A slide about the rules of a competition: a picture and what it shows.
class CompetitionInfoListItem : public ui::ListItem {
 public:
  struct CompetitionInfoListItemData {
    static void Describe(base::Description<CompetitionInfoListItemData>& type) {
      type.Name("CompetitionInfoListItemData");
    }

    int32_t index = 0;
    CompetitionType competitionType = CompetitionType::Cup;
  };

  static void Describe(base::Description<CompetitionInfoListItem>& type);
  static int32_t NumberOfSlides(CompetitionType competition);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> infoText;
  std::shared_ptr<ui::Image> infoImage;
  std::shared_ptr<ui::Group> leagueRewardsGroup;
};

}  // namespace screens
