/*
 * Lets a panel edit the tackling style and its table in a copy of the AI's settings that one
 * shared instance keeps.
 */
#include "tools/sandboxes/TacklingTables.h"

#include "football/ai/AIAssets.h"
#include "platform/debug/Widgets.h"

namespace football {

// The influence is copied from the difficulty, which must therefore be declared first. The copy
// then replaces the original in it, so edits reach whoever uses this difficulty.
TunedTackling::TunedTackling()
    : difficulty(AIAssets::I().GetAiVsAIDifficulty()),
      influence(std::make_shared<TacticalInfluenceConfig>(difficulty.TacticalInfluence())) {
  difficulty.tacticalInfluenceConfig = influence;
}

TacklingStyleTable& TunedTackling::Table() {
  switch (difficulty.tacklingStyle) {
    case TacklingStyle::Easy: return influence->easyTackling;
    case TacklingStyle::Normal: return influence->normalTackling;
    default: return influence->hardTackling;
  }
}

void TacklingTables::Draw() {
  const platform::gui::Panel panel("Tackling", {.corner = {1, 1}});
  if (!panel) return;
  TunedTackling& tackling = TunedTackling::Instance();
  // Drawn before the table, so that a new style shows its own table at once.
  platform::gui::Inspector("Style", base::TypeOf<TacklingStyle>(), &tackling.difficulty.tacklingStyle);
  platform::gui::Inspector(tackling.Table());
  // Whoever tackles looks into the table.
  if (tackling.Table().tacklingTable.empty()) tackling.Table().tacklingTable.emplace_back();
}

}  // namespace football
