#pragma once

#include "model/quests/QuestWrappers.h"
#include "screens/cards/PlayerCardControl.h"
#include "ui/lists/ListControl.h"

namespace screens {

// The players whom a quest asks for, as small cards; those whom the user has are ticked.
class FeaturedPlayerCards : public ui::ListControl {
 public:
  static void Describe(base::Description<FeaturedPlayerCards>& type);

  void Show(const model::FeaturedPlayerQuestEntryWrapper& quest);
  PlayerCardControl* CardOf(const model::RiggedPlayerWrapper& player) const;  // or none
};

}  // namespace screens
