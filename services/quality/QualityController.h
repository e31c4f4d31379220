#pragma once

#include <memory>
#include <string>

#include "base/Describe.h"
#include "core/QvDelegate.h"
#include "core/storage/PlayerPrefVariables.h"
#include "platform/network/HttpClient.h"
#include "services/quality/PerformanceMeter.h"

namespace services {

// How much a device draws.
struct QualityConfiguration {
  bool normalMap = true;
  bool reflections = true;
  int32_t shadowTextureResolution = 1024;
  int32_t antiAliasing = 2;
  int32_t targetFps = 60;
  int32_t renderSize = 1080;  // pixels across an upright screen
  bool isUnderTest = false;   // the server is finding out what this kind of device can do

  static void Describe(base::Description<QualityConfiguration>& type);
};

// Fits the picture to the device: as the quality server knows its kind, by what others of it have measured.
class QualityController {
 public:
  static QualityController& I();

  // Applies what is known from last time, then what the server says. Without a server that's all.
  void Init(std::string serverAddress);
  void Reset();

  const QualityConfiguration& Configuration() const { return configuration; }

  // By the setting's name and a text; an unknown name changes nothing. Nothing is stored.
  void ChangeSetting(const std::string& name, const std::string& newValue);
  std::string GetSetting(const std::string& name) const;  // empty for an unknown one
  void Use(const QualityConfiguration& value);            // in place of what the server said
  void Report(const PerformanceMeter::Measurement& measured, const PerformanceTrackerKx::CustomData& customData);

  core::QvDelegate<> Applied{"Applied"};  // the match reads the rest of the configuration then

 private:
  friend struct QualityTuner;
  static core::PlayerPrefsVariable<std::string>& Cached();          // the server's last answer
  static core::PlayerPrefsVariable<std::string>& ServerOverride();  // for developers

  void Apply();
  void OnAnswer(platform::HttpTransfer& transfer);

  std::string serverAddress;
  QualityConfiguration configuration;
  std::shared_ptr<platform::HttpTransfer> request;
  std::shared_ptr<platform::HttpTransfer> report;
};

}  // namespace services
