#pragma once

#include "match/scene/PlayerJersey.h"
#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// Two players, seen from the front and from behind, and what is printed on their kits. Whoever changes a text, a
// picture or its place sees it at once.
class KitEditor final : public PanelBehaviour {
 public:
  static void Build();  // the scene

 private:
  void OnStart() override { Print(); }
  void Draw() override;
  void Print();

  std::string name = "Ortega", number = "10";
  int32_t emblem = 0;
  bool hasSponsors = false;  // each is the emblem once more
  std::vector<base::Handle<match::PlayerJersey>> jerseys;
};

}  // namespace football
