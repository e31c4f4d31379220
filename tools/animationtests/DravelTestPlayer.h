#pragma once

#include "football/ball/BallControllerView.h"
#include "football/views/DravelAnimationControllerView.h"
#include "tools/animationtests/DravelTestMatch.h"

namespace football {

// Shows an animation test as it is played: its footballers and the ball in a stadium, seen by a camera that follows the
// first of them. When he leaves the pitch, the test begins again.
//
//   DravelTestPlayer::PlayTest(ReadTest("assets/AnimationTests/Turn.json"));
class DravelTestPlayer final : public platform::Behaviour {
 public:
  using Params = DravelTestParametrizedFloatParams;

  // In the player of the scene, or in a new scene that has one. Without parameters each is in the middle of its values.
  // Clips are read anew, as they may have been made again.
  static void PlayTest(std::shared_ptr<const DravelTest> test, std::shared_ptr<Params> runParams = nullptr);
  static void RestartTest();
  // Plays the test from its beginning up to that time within the next frame.
  void RewindTest(float rewindTime);

  // The test that was played last, and its parameters. What is changed in them counts from the next start on.
  static const DravelTest& Test() { return base::Deref(testToPlayOnStart); }
  static Params& RunParams() { return base::Deref(runParamsToPlayOnStart); }

  // None before the first frame, and where the test can't be played.
  DravelTestMatch* Run() const { return run.get(); }
  float AnimationTime() const;  // seconds that the run has been playing
  const std::vector<base::Handle<DravelAnimationControllerView>>& PlayerViews() const { return playerViews; }

 private:
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

  void PlayTestImpl(float skipToTime);
  void EndRun();
  StadiumSetupData CreateStadium(const DravelTest& test);
  std::shared_ptr<DebugService> CreateOverlays() const;  // none where the program has none
  void UpdateViews();
  bool HasLeftPitch() const;

  // They outlive scenes.
  static std::shared_ptr<const DravelTest> testToPlayOnStart;
  static std::shared_ptr<Params> runParamsToPlayOnStart;

  std::unique_ptr<DravelTestMatch> run;
  double startTime = 0;
  std::vector<base::Handle<DravelAnimationControllerView>> playerViews;
};

}  // namespace football
