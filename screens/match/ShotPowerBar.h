#pragma once

#include "ui/controls/Image.h"

namespace screens {

// How hard a shot will be, from 0 to 1.
class ShotPowerBar : public ui::Control {
 public:
  static void Describe(base::Description<ShotPowerBar>& type);

  void SetProgress(float normalizedValue);

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Image> progress;
};

}  // namespace screens
