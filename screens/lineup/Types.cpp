#include "screens/lineup/FormationListItem.h"
#include "screens/lineup/LineupListItem.h"

namespace screens {

void RegisterLineupTypes() {
  RegisterFormationLayouts();
  base::RegisterTypes<           //
      FormationListItem,         //
      LineupListItem,            //
      LineupListItem::ItemData,  //
      ListItemProxy>();
}

}  // namespace screens
