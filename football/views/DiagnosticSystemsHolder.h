#pragma once

#include "football/diagnostics/MatchCollectors.h"
#include "platform/scene/Component.h"

namespace platform {
class Texture;
}

namespace football {

// Developers put it into a scene to gather statistics over all matches that are played from then on. There is one: it
// outlives its scene, and a second one removes itself. A logo blinks while matches keep the state of every tick.
class DiagnosticSystemsHolder final : public platform::Behaviour {
 public:
  bool collectAnimationUsageStats = false;
  bool collectPassKickSpeedStats = false;
  bool enableStateLoggingAndReplaying = false;
  const std::shared_ptr<AnimationUsageStatsCollector> animationUsageStatsCollector =
      std::make_shared<AnimationUsageStatsCollector>();
  const std::shared_ptr<PassKickBallSpeedCollector> passKickBallSpeedCollector =
      std::make_shared<PassKickBallSpeedCollector>();

  static DiagnosticSystemsHolder* Instance();  // or none

  // Those that are switched on. Whoever configures a match adds them.
  std::vector<std::shared_ptr<DiagnosticSystem>> GetAllDiagnosticsSystems() const;

 private:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDisabled() override { ShowLogo(false); }
  void ShowLogo(bool value);
  void DrawLogo();

  std::shared_ptr<platform::Texture> diagnosticsLogo;  // once it has been shown
  bool isLogoShown = false;
};

}  // namespace football
