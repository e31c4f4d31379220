#pragma once

#include "core/registry/GenericSingleton.h"
#include "football/ai/AIDifficulty.h"
#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// How teams tackle, to be tuned while they play. It holds for the following matches, too; the game's files stay.
class TunedTackling : public core::GenericSingleton<TunedTackling> {
 public:
  TunedTackling();

  AIDifficulty difficulty;
  TacklingStyleTable& Table();  // of the chosen style

 private:
  const std::shared_ptr<TacticalInfluenceConfig> influence;
};

// Its panel.
class TacklingTables final : public PanelBehaviour {
  void Draw() override;
};

}  // namespace football
