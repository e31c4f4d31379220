#pragma once

#include <memory>
#include <vector>

#include "ui/input/InputEventProcessor.h"
#include "ui/render/Infrastructure.h"
#include "ui/tree/Control.h"
#include "ui/tree/UiSettings.h"

namespace ui {

// The root of one user interface.
//
//   const auto app = Create<Application>(infrastructure);
//   app->Infrastructure()->Refresh(true);  // every frame
//   app->Destroy();
//
// It lives until it is destroyed, whoever else holds it.
class Application : public Control {
 public:
  static void Describe(base::Description<Application>& type);

  // The application that code which makes controls works for: the last one made, unless a scope says otherwise.
  static Application* CurrentApp();
  void MakeCurrentApp();
  void PushCurrentApp();        // makes this one current until
  static void PopCurrentApp();  // the pop; without a push it does nothing

  static std::vector<Application*> AllInstances();

  // Whether the game runs, as opposed to a preview. Only then do controls tick and start for real.
  static bool IsInPlayMode();
  static void SetIsInPlayMode(bool value);
  // Whether a control is shown on its own.
  static bool IsInIsolationMode();
  static void SetIsInIsolationMode(bool value);

  const std::shared_ptr<UiSettings>& Settings() const { return settings; }
  ui::Infrastructure* Infrastructure() const { return infrastructure.get(); }
  ui::InputEventProcessor& InputEventProcessor() { return inputEventProcessor; }

  // All controls, itself first, in the order in which they are drawn. Sorted when it is asked for after a change.
  const std::vector<Control*>& SortedControls();
  void SortControls();
  void InvalidateControlSortingOrder() { areAllControlsSorted = false; }
  // Whether `a` is drawn before its sibling `b`.
  static bool SortMethod(const Control& a, const Control& b);

  void SetResolution(UiSize size);  // lays everything out anew, even for the same size

 protected:
  Application();
  void OnConstructed(std::shared_ptr<ui::Infrastructure> infrastructure,
                     std::shared_ptr<UiSettings> settings = UiSettings::Shared());
  void DoInitialization() override {}  // its tree needs the layers, so it is built at the end of OnConstructed
  void OnDestroy() override;

 private:
  void AddToSorted(Control& control);

  std::shared_ptr<UiSettings> settings = UiSettings::Shared();
  std::shared_ptr<ui::Infrastructure> infrastructure;
  ui::InputEventProcessor inputEventProcessor{*this};
  std::vector<Control*> allControls;
  bool areAllControlsSorted = false;
};

}  // namespace ui
