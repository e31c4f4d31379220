#pragma once

#include "tools/animationtests/DravelTestEditor.h"
#include "tools/animationtests/DravelTestPlayer.h"

namespace football {

// The panel of a test player: which test, the parameters of its run, time, and with the key L the clips that each
// footballer has played. It sits on the player's node, beside an editor for the tests.
class DravelTestPanel final : public platform::Behaviour {
 public:
  // Shows all stored tests, that one first, in a scene of their own.
  static void Load(const std::string& testName = "");

  DravelTestPanel(DravelTestPlayer& player, DravelTestEditor& editor);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

  void ReadTests();

  void Draw();
  void DrawControls();  // they give way to the editor while somebody writes
  void DrawTests();
  void DrawParameters();
  void Edit(const FloatParameterDescriptor& parameter);
  void Edit(const SpeedCategoryParameterDescriptor& parameter);
  void DrawPlayerAnimations() const;

  DravelTestPlayer& player;
  DravelTestEditor& editor;
  std::vector<DravelTestWrapper> tests;
  std::vector<std::string> testNames;
  bool showParams = true;
  bool discreteParams = true;  // only the values that the test sweeps
  bool showPlayerAnimations = false;
};

}  // namespace football
