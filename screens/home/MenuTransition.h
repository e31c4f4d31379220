#pragma once

#include "base/Routine.h"
#include "ui/controls/Control3D.h"

namespace screens {

// A zigzag band sweeps over the whole screen. For a moment nothing else can be seen, so that another screen may open
// below, and then it is gone:
//
//   co_await MenuTransition::Cover();
//   app->OpenScene<MainScreen>();
class MenuTransition : public ui::Control {
 public:
  static void Describe(base::Description<MenuTransition>& type);

  static base::Routine Cover();

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<ui::Control3D> blueprintHolder;
};

}  // namespace screens
