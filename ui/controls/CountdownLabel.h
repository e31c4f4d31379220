#pragma once

#include "base/DateTime.h"
#include "ui/controls/Label.h"

namespace ui {

// The time left until an event: "2d 3h", "5h 9m" or "05:09". It looks at the clock when it starts, and then once a
// second.
class CountdownLabel : public Group {
 public:
  static void Describe(base::Description<CountdownLabel>& type);

  base::DateTime EventTime() const { return eventTime; }  // UTC
  void SetEventTime(base::DateTime value) { eventTime = value; }
  bool HideOnExpire() const { return hideOnExpire; }  // instead of showing "00:00"
  void SetHideOnExpire(bool value) { hideOnExpire = value; }

  ui::Label& Label() const { return *label; }

 protected:
  void CreateParts();
  void OnConstructed();
  void OnStart() override;

 private:
  void OnTimerTick();

  std::shared_ptr<ui::Label> label;
  base::DateTime eventTime;
  bool hideOnExpire = false;
};

}  // namespace ui
