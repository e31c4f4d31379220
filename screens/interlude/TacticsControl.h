#pragma once

#include "ui/lists/Stepper.h"

namespace screens {

// A choice between two buttons, as large as a match needs it.
class VeskStepper : public ui::Stepper {
 public:
  static void Describe(base::Description<VeskStepper>& type) { type.Name("VeskStepper").Base<Stepper>(); }
};

// How the user's team plays: its mentality, the side on which it attacks, and whether it passes or dribbles. The next
// card clash goes by it.
class TacticsControl : public ui::Control {
 public:
  static void Describe(base::Description<TacticsControl>& type);

 protected:
  void OnStart() override;

 private:
  void OnMentalityChanged();
  void OnAttackingSideChanged();
  void OnActionPreferenceChanged();

  std::shared_ptr<VeskStepper> mentalityStepper, attackingSideStepper, actionPreferenceStepper;
};

}  // namespace screens
