#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace football {

// A menu for those who profile the engine: switches of the running match, and matches without a screen that are played
// as fast as the machine can. While it is there, the log keeps to errors.
class PerformanceMenuUI final : public platform::Behaviour {
 public:
  int32_t headlessRunTime = 20;  // seconds of football

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;
  void DrawPanel();
  void RunHeadless();

  std::string previousRunResult;
};

}  // namespace football
