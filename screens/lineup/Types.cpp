#include "screens/lineup/FormationListItem.h"
#include "screens/lineup/LineupDropdownItem.h"
#include "screens/lineup/LineupListItem.h"

namespace screens {

void RegisterLineupTypes() {
  RegisterFormationLayouts();
  base::RegisterTypes<           //
      FormationListItem,         //
      LineupDropdownItem,        //
      LineupListItem,            //
      LineupListItem::ItemData,  //
      ListItemProxy>();
}

}  // namespace screens
