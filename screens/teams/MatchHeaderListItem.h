#pragma once

#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// Stands above the matches of a round. That of the league's current one counts down to its end.
class MatchHeaderListItem : public ui::ListItem {
 public:
  struct MatchHeaderListItemData {
    static void Describe(base::Description<MatchHeaderListItemData>& type) { type.Name("MatchHeaderListItemData"); }

    int32_t roundIndex = 0;
    std::string dateText;
    ui::UiColor textColor = ui::UiColor::White;
  };

  static void Describe(base::Description<MatchHeaderListItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;
  void OnDataChanged() override;

 private:
  void RefreshTimeLeft();

  std::shared_ptr<ui::Label> dateLabel, statusLabel, currentRoundTImeLabel;
};

}  // namespace screens
