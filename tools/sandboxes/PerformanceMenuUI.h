#pragma once

#include <string>

#include "football/ai/AISwitches.h"
#include "platform/scene/Component.h"

namespace football {

// A menu for those who profile the engine: its switches, and matches without a screen that are played as fast as the
// machine can. While it is there, the log keeps to errors.
class PerformanceMenuUI final : public platform::Behaviour {
 public:
  int32_t headlessRunTime = 20;  // seconds of football

  // Of the running match and of all that begin later, whatever scene they are in.
  static AISwitches& Switches();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;
  void OnUpdate() override;
  void DrawPanel();
  void RunHeadless();

  std::string previousRunResult;
};

}  // namespace football
