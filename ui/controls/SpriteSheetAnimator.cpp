#include "ui/controls/SpriteSheetAnimator.h"

#include "ui/tree/Application.h"

namespace ui {

void SpriteSheetAnimator::Describe(base::Description<SpriteSheetAnimator>& type) {
  type.Name("SpriteSheetAnimator").Base<AddonOf<Image>>();
  type.Field<&SpriteSheetAnimator::StartIndex>("StartIndex").Field<&SpriteSheetAnimator::SpritesCount>("SpritesCount");
  type.Field<&SpriteSheetAnimator::FramesPerSecond>("FramesPerSecond");
  type.Field<&SpriteSheetAnimator::IsPlaying>("IsPlaying");
  type.Field<&SpriteSheetAnimator::IgnoreTimeScale>("IgnoreTimeScale");
}

void SpriteSheetAnimator::OnEntityInitialized() {
  AddonOf::OnEntityInitialized();
  Reset();
}

// The number stands right before an ending of letters only.
void SpriteSheetAnimator::Reset() {
  currentFrameNumber = std::clamp(StartIndex, 0, std::max(SpritesCount, 1) - 1);
  currentTime = 0;
  digits = 0;
  const std::string source = Control() ? Control()->Source() : "";
  const size_t dot = source.rfind('.');
  if (dot == source.npos || dot + 1 == source.size()) return;
  const auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
  if (!std::all_of(source.begin() + ptrdiff_t(dot) + 1, source.end(), isLetter)) return;
  const size_t before = source.substr(0, dot).find_last_not_of("0123456789");
  const size_t start = before == source.npos ? 0 : before + 1;
  digits = dot - start;
  prefix = source.substr(0, start);
  suffix = source.substr(dot);
}

std::string SpriteSheetAnimator::SourceOf(int frame) const {
  const std::string number = std::to_string(frame);
  return prefix + std::string(digits - std::min(digits, number.size()), '0') + number + suffix;
}

void SpriteSheetAnimator::Update(float deltaSeconds) {
  if (!IsPlaying || digits == 0 || FramesPerSecond <= 0) return;
  if (!IgnoreTimeScale && Control()->App()) deltaSeconds = Control()->App()->Infrastructure()->ScaledDeltaSeconds();
  const float frameSeconds = 1 / FramesPerSecond;
  int frame = currentFrameNumber;
  for (currentTime += deltaSeconds; currentTime >= frameSeconds; currentTime -= frameSeconds)
    frame = (frame + 1) % std::max(SpritesCount, 1);
  if (std::exchange(currentFrameNumber, frame) != frame) Control()->SetSource(SourceOf(frame));
}

}  // namespace ui
