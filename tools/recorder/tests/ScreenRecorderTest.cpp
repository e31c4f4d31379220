#include "tools/recorder/ScreenRecorder.h"

#include <gmock/gmock.h>

#include <thread>

#include "core/tests/TestWorld.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"

namespace tools {
namespace {

// An encoder that takes the pictures' names for the video.
constexpr const char* Encoder =
    "#!/bin/sh\nfor word; do last=$word; done\necho 'frame= 2 fps'\nls \"$(dirname \"$last\")\" > \"$last\"\n";

struct ScreenRecorderTest : testing::Test {
  ScreenRecorderTest() { std::filesystem::current_path(folder.path); }
  ~ScreenRecorderTest() override { std::filesystem::current_path(before); }

  ScreenRecorder& Record(const std::string& encoder) {
    auto& recorder =
        platform::Scenes()
            .Create("Recorder")
            .AddComponent<ScreenRecorder>(ScreenRecorder::Settings{.showDebugInfo = false, .encoder = encoder});
    recorder.StartRecording();
    world.Frame();
    world.Frame();
    recorder.StopRecording();
    return recorder;
  }

  void WaitFor(const std::function<bool()>& condition) {
    for (int i = 0; i < 12000 && !condition(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
      world.Frame();
    }
  }

  const platform::Path before = std::filesystem::current_path();
  platform::TemporaryFolder folder;
  core::TestWorld world;
};

TEST_F(ScreenRecorderTest, MakesAVideoOfItsPictures) {
  platform::WriteFile(folder / "encoder", std::string_view(Encoder));
  std::filesystem::permissions(folder / "encoder", std::filesystem::perms::owner_all);
  ScreenRecorder& recorder = Record((folder / "encoder").string());
  bool isComplete = false;
  recorder.RenderingComplete += [&isComplete] { isComplete = true; };
  WaitFor([&isComplete] { return isComplete; });
  EXPECT_TRUE(isComplete);
  EXPECT_TRUE(std::filesystem::exists(recorder.VideoFile()));
  EXPECT_FALSE(std::filesystem::exists(recorder.VideoImagesFolder()));
}

TEST_F(ScreenRecorderTest, KeepsThePicturesWhenTheEncoderFails) {
  ScreenRecorder& recorder = Record("false");
  std::vector<std::string> lines;
  WaitFor([&] { return !(lines = world.log.Take()).empty() && lines.back().find("No video") != std::string::npos; });
  EXPECT_THAT(lines, testing::Contains(testing::HasSubstr("No video was made")));
  EXPECT_TRUE(std::filesystem::exists(recorder.VideoImagesFolder() / "1.tga"));
}

}  // namespace
}  // namespace tools
