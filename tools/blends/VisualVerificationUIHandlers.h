#pragma once

#include "tools/blends/BlendTestFiles.h"
#include "tools/blends/TimeLineBar.h"

namespace football {

// The panels of a visual verification: which clips, how the ball comes and goes, and time.
class VisualVerificationUIHandlers final : public platform::Behaviour {
 public:
  // A scene with one footballer who plays chains of clips. Clips are read anew.
  static void Load();

 private:
  using Segment = VisualVerification::Segment;
  enum BlendList : int32_t { All, MainTransitions, Favorites };

  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;
  void OnUpdate() override;

  void ReadKeys();
  void Draw();
  void DrawBlends();
  void DrawSegment(Segment segment, const char* name);
  void DrawSettings();
  void DrawTimeLine();

  void ListBlends();
  void Apply(const BlendTest& blend);

  const BlendTestFiles files;
  std::unique_ptr<VisualVerification> visualVerification;
  TimeLineBar timeLineBar;
  int32_t blendList = All;
  int32_t chosenBlend = -1;
  std::vector<BlendTest> blends;
  std::vector<std::string> blendNames;
  std::string blendsNote;  // why there are none
  std::array<std::string, VisualVerification::SegmentCount> typedFilters;
  bool hasChanged = false;  // what is played, in this frame
  bool applyRootMotion = true;
  bool showReferenceJoint = false;
  bool showHelp = false;
  bool showTrap = true;
  bool showKick = true;
};

}  // namespace football
