#pragma once

#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A formation to choose. Its data is a SquadFormation; a tap lines the squad up so.
class FormationListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<FormationListItem>& type);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnClick();

  std::shared_ptr<ui::Label> formationLabel;
};

}  // namespace screens
