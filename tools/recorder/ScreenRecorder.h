#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/Event.h"
#include "platform/render/Texture.h"
#include "platform/scene/Component.h"
#include "platform/storage/File.h"

namespace football {
class FootballMatch;
}

namespace tools {

// Makes videos of the developers' scenes: F5 begins, F6 ends, F7 records two minutes. Each frame counts as long as the
// video says, however slowly the scene is drawn; in the end the system's encoder makes one file of all pictures, below
// Videos/.
class ScreenRecorder final : public platform::Behaviour {
 public:
  enum class RecordingMode : int32_t { HostraBuiltIn = 0, Uncompressed = 1 };  // the first only keeps the pace

  struct Settings {
    std::string videoName = "video";
    int32_t captureFrameRate = 60;
    RecordingMode mode = RecordingMode::Uncompressed;
    bool combineImagesIntoVideo = true;
    bool deleteImagesAfterCombining = true;
    bool showDebugInfo = true;  // match time, tick, seed and the source's revision
    std::string encoder = "ffmpeg";
  };
  ScreenRecorder() = default;
  explicit ScreenRecorder(Settings settings) : settings(std::move(settings)) {}

  void StartRecording();
  void StopRecording();
  bool IsRecording() const { return isRecording; }

  platform::Path VideoFile() const;  // of the newest recording
  platform::Path VideoImagesFolder() const;

  base::Event<> RenderingComplete;  // the video is there

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void CaptureFrame();
  void DrawMark();
  std::string DebugInfo() const;
  void CombineImages();

  Settings settings;
  bool isRecording = false;
  std::optional<double> recordingEnd;  // game time at which a timed recording stops
  std::string fullVideoName;
  std::string commit;
  int32_t frameCount = 0;
  int32_t width = 0, height = 0;
};

// As the encoder reads them: 24 bits a pixel, uncompressed.
std::vector<std::byte> WriteTga(const platform::Picture& picture);

}  // namespace tools
