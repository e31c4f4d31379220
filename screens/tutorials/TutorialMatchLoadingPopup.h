#pragma once

#include "base/Routine.h"
#include "screens/popups/FullscreenPopup.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// Covers the way into a tutorial match: the stadium, until the match screen is there; then it comes nearer and fades.
class TutorialMatchLoadingPopup : public FullscreenPopup, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<TutorialMatchLoadingPopup>& type);

  void Update(float deltaSeconds) override;

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  void OnSceneChanged(ui::EventArgument& argument);
  base::Routine Leave();

  std::shared_ptr<ui::Group> contentPanel;
  std::shared_ptr<ui::Image> stadiumIcon;
  base::Routine leaving;
  bool isLeaving = false;
};

}  // namespace screens
