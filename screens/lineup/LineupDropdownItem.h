#pragma once

#include "model/user/UserDataWrapper.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A team to choose, in one line: the user's own, or that of somebody else.
class LineupDropdownItem : public ui::ListItem {
 public:
  struct ItemData {
    std::shared_ptr<const model::UserDataWrapper> owner;  // with his squad
  };

  static void Describe(base::Description<LineupDropdownItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> ovrLabel, lineupNameLabel;
};
void Describe(base::Description<LineupDropdownItem::ItemData>& type);

}  // namespace screens
