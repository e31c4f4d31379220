// Makes all clips of the game with their metadata, proves that they keep what the engine relies on, and writes them.
// Run by the build; a clip that breaks a rule fails it.
//
//   generate_clips FOLDER    the resources' folder, in which ProcessedAnimations is written anew

#include <cstdio>

#include "assets/clips/Families.h"
#include "assets/clips/Validator.h"
#include "base/Exception.h"
#include "core/json/JsonMapper.h"
#include "football/animation/AnimationDataSerialization.h"
#include "platform/storage/File.h"

namespace clips {
namespace {

int Run(const platform::Path& resources) {
  std::vector<Clip> clips;
  MakeLocomotion(clips);
  MakeBallPlay(clips);
  MakeActions(clips);
  MakeGoalkeepers(clips);
  int broken = 0;
  for (const Clip& clip : clips) {
    try {
      CheckClip(clip);
    } catch (const base::Exception& exception) {
      std::fprintf(stderr, "%s\n", exception.Message().c_str());
      ++broken;
    }
  }
  if (broken > 0) return 1;
  CheckLookups(clips);

  const platform::Path root = resources / "ProcessedAnimations";
  std::filesystem::remove_all(root);
  for (const char* folder : {"Common", "Footballer", "Goalkeeper"}) std::filesystem::create_directories(root / folder);
  for (const Clip& clip : clips) {
    const auto path = (root / (clip.goalkeeper ? "Goalkeeper" : "Footballer") / clip.animation.sourceClipName).string();
    platform::WriteFile(path + "_anim.bytes", football::AnimationDataSerialization::Write(clip.animation));
    platform::WriteFile(path + "_animmeta.json", clip.goalkeeper ? core::JsonMapper::ToJson(*clip.goalkeeper)
                                                                 : core::JsonMapper::ToJson(*clip.footballer));
  }
  std::printf("%zu clips\n", clips.size());
  return 0;
}

}  // namespace
}  // namespace clips

int main(int count, char** arguments) {
  if (count != 2) return std::fprintf(stderr, "generate_clips FOLDER\n"), 1;
  try {
    return clips::Run(arguments[1]);
  } catch (const base::Exception& exception) {
    std::fprintf(stderr, "%s\n", exception.Text().c_str());
    return 1;
  }
}
