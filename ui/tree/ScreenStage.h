#pragma once

#include "base/Type.h"
#include "platform/steps/StepsPlayer.h"

namespace ui {

class Application;

// Lets steps files reach the controls of the current application.
class ScreenStage : public platform::StepsStage {
 public:
  bool IsReady() override;

  // The middle of what can be seen of the topmost control with that id, letter case aside.
  std::optional<base::Vector2> Find(std::string_view id) override;

  bool Shows(std::string_view text) override;

  // Shows a control of that class alone, as a popup or screen where it is one, or what a skin file describes. From then
  // on all controls start in isolation mode: with data of their own, as if there were no game around them.
  void Open(std::string_view className) override;

 protected:
  // Readies the application for a control that is shown alone, and gives its class.
  static const base::Type& BeginPreview(Application& app, std::string_view className);
  // Shows a new control of the class.
  virtual void Show(Application& app, const base::Type& type);
};

}  // namespace ui
