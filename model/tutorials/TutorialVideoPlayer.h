#pragma once

#include "model/video/UiVideoPlayer.h"

namespace model {

// Shows the clips that explain the tutorial's steps. While the next one loads, the last picture stays.
class TutorialVideoPlayer : public UiVideoPlayer {
 public:
  std::vector<std::string> tutorialClips;  // paths among the game's resources, one a step

  void LoadAndPlayVideo(int32_t index, bool isLooping, float delayRestartTime);

 private:
  void KeepLastPicture();
};

}  // namespace model
