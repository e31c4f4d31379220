#pragma once

#include <optional>

#include "base/DateTime.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// Stands above the matches of a round. That of the current one counts down to its end.
class MatchHeaderListItem : public ui::ListItem {
 public:
  struct MatchHeaderListItemData {
    static void Describe(base::Description<MatchHeaderListItemData>& type) { type.Name("MatchHeaderListItemData"); }

    int32_t roundIndex = 0;
    std::string dateText;
    ui::UiColor textColor = ui::UiColor::White;
    std::optional<base::DateTime> endTime = {};  // of the current round
  };

  static void Describe(base::Description<MatchHeaderListItem>& type);

  static std::string DateText(int32_t daysFromToday);  // a round lasts a day, and the current one is today's

 protected:
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;
  void OnDataChanged() override;

 private:
  void RefreshTimeLeft();

  std::shared_ptr<ui::Label> dateLabel, statusLabel, currentRoundTImeLabel;
};

}  // namespace screens
