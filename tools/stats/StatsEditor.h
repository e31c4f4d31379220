#pragma once

#include "platform/scene/Component.h"
#include "tools/stats/StatsEditorController.h"

namespace tools {

// A table of what the players of two teams can do: `developer stats`.
class StatsEditor final : public platform::Behaviour {
 public:
  static void Load();

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Draw();
  void DrawPlayer(int32_t player);  // what comes behind his stats

  StatsEditorController controller{"StatEditorData.json"};
  int32_t team = 0;
  float min = 0.3f, max = 0.7f;  // of random stats
};

}  // namespace tools
