#pragma once

#include "tools/animationtests/DravelTestFiles.h"
#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// The panel in which animation tests are written. It works on a copy: what is played and what lies in files stays as it
// is until somebody plays or saves it.
class DravelTestEditor final : public PanelBehaviour {
 public:
  base::Callback<void()> onSaved;  // there are other tests now, or another one of that name

  void Open(const DravelTest& test);
  void Close() { edited = nullptr; }
  bool IsOpen() const { return edited != nullptr; }

 private:
  void OnUpdate() override;
  void Draw() override;
  void DrawCommands();

  void Play();
  void Save();

  std::shared_ptr<DravelTest> edited;
  std::string name;                               // of its file
  std::string fault;                              // why it can't be played or saved
  void (DravelTestEditor::*command)() = nullptr;  // for the next update: panels are no place for new scenes
};

}  // namespace football
