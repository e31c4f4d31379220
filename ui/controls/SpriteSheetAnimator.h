#pragma once

#include "ui/controls/Image.h"
#include "ui/render/IUiUpdatable.h"

namespace ui {

// Plays a row of numbered pictures on its image, again and again: the source "spark_00.png" is followed by
// "spark_01.png". Frames count from 0, whatever number the source has. One without a number stays as it is.
class SpriteSheetAnimator : public AddonOf<Image>, public IUiUpdatable {
 public:
  static void Describe(base::Description<SpriteSheetAnimator>& type);

  int StartIndex = 0;
  int SpritesCount = 1;
  float FramesPerSecond = 25;
  bool IsPlaying = true;
  bool IgnoreTimeScale = true;  // goes by the time that it is given, and not by that of the image's application

  void Reset();  // for a new source
  void Update(float deltaSeconds) override;

 protected:
  void OnEntityInitialized() override;

 private:
  std::string SourceOf(int frame) const;

  int currentFrameNumber = 0;
  float currentTime = 0;  // towards the next frame
  std::string prefix, suffix;
  size_t digits = 0;  // of the number between them; none: it has no number
};

}  // namespace ui
