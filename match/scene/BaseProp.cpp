#include "match/scene/BaseProp.h"

#include "base/Checked.h"
#include "match/data/ScenarioData.h"
#include "match/highlight/HighlightContextBase.h"

namespace match {

HighlightContextBase& BaseProp::Context() { return base::Deref(HighlightContextBase::I()); }

void BaseProp::Initialize(const PropItemWrapper& value) {
  item = std::make_shared<const PropItemWrapper>(value);
  OnInitialize();
}

void BaseProp::Tick(float /*deltaSeconds*/) {
  int32_t number = item->followPlayerIndexNonZero;  // among those who play, from 1
  if (number < 1) return;
  const HighlightContextBase& context = Context();
  for (const PlayerId player : HighlightContextBase::GetAllPlayersForTeam(HighlightContextBase::GetMyTeamId()))
    if (context.IsPlayerActive(player) && --number == 0) return SetPosition(context.GetPlayerPosition(player));
}

void BaseProp::SetPosition(Vector3 position) { Node().SetPosition({position.x, Node().Position().y, position.z}); }

}  // namespace match
