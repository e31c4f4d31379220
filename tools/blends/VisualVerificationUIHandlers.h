#pragma once

#include "tools/blends/BlendTestFiles.h"
#include "tools/blends/TimeLineBar.h"

namespace football {

// What an animator has chosen and set. It comes back when the scene loads again.
struct VisualVerificationState {
  struct Clip {
    std::string name;
    bool mirrored = false;
  };
  std::array<Clip, VisualVerification::SegmentCount> clips;
  BallPlan::Settings ball;
  bool applyRootMotion = true;
  bool showReferenceJoint = false;
  bool showHelp = false;
  bool showTrap = true;
  bool showKick = true;
};

// The panels of a visual verification: which clips, how the ball comes and goes, and time.
class VisualVerificationUIHandlers final : public platform::Behaviour {
 public:
  // A scene with one footballer who plays chains of clips. They are read anew, so that changed ones can be seen at
  // once.
  static void Load();

 private:
  using Segment = VisualVerification::Segment;
  enum BlendList : int32_t { All, MainTransitions, Favorites };

  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;
  void OnUpdate() override;

  void Restore(const VisualVerificationState& saved);
  void SaveStateAndLoadAgain();
  void ReadKeys();
  float StepOfArrowKeys() const;  // seconds, 0 in most frames
  void Draw();
  void DrawBlends();
  void DrawSegment(Segment segment, const char* name);
  void DrawSettings();
  void DrawTimeLine();

  void ShowBlendList();
  void ListBlends();
  void Apply(const BlendTest& blend);

  static std::optional<VisualVerificationState> savedState;  // for the next scene

  const BlendTestFiles files;
  std::unique_ptr<VisualVerification> visualVerification;
  TimeLineBar timeLineBar;
  int32_t blendList = All;
  int32_t chosenBlend = -1;
  std::vector<BlendTest> blends;
  std::vector<std::string> blendNames;
  std::string blendsNote;  // why there are none
  std::array<std::string, VisualVerification::SegmentCount> typedFilters;
  bool hasChanged = false;        // what is played, in this frame
  VisualVerificationState state;  // its clips and ball only when it is saved
};

}  // namespace football
