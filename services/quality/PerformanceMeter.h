#pragma once

#include <map>
#include <string>

#include "base/DateTime.h"
#include "core/QvDelegate.h"

namespace services {

// Measures how smoothly the game runs: how long frames take in a scene, and how long scenes take to load.
class PerformanceMeter {
 public:
  struct Measurement {
    std::string scene;
    int32_t frames = 0;
    float seconds = 0;
    float longestFrame = 0;  // in seconds, as the next one
    float averageFrame = 0;
    int32_t slowFrames = 0;  // below half the frame rate that is aimed at
  };

  static PerformanceMeter& I();

  void StartMeasurement();
  void DiscardMeasurement();
  Measurement FinishMeasurement();  // reports it too, unless it was too short to tell anything

  const std::string& CurrentSceneName() const { return sceneName; }
  void SetCurrentSceneName(const std::string& value);  // what was measured in another scene is reported

  void StartSceneLoadTiming(const std::string& newSceneName, const std::string& type);
  void CompleteSceneLoadTiming(const std::string& newSceneName);

  core::QvDelegate<const Measurement&> Measured{"Measured"};

 private:
  void OnUpdate();

  struct Loading {
    base::TimeSpan begin;
    std::string oldSceneName;
    std::string type;
  };
  std::string sceneName;
  bool isMeasuring = false;
  Measurement current;
  std::map<std::string, Loading> loadings;  // by the new scene
};

// Measures one thing that the user does: a highlight, a screen, a step of a tutorial.
struct PerformanceTrackerKx {
  enum class TrackingType : int32_t { Tutorial, Highlight, Screen, Timeline };
  struct CustomData {
    TrackingType trackingType = TrackingType::Screen;
    std::string highlightId;
    std::string matchId;
    std::string subScreen;
    bool isBotAttacking = false;
    int32_t numOfMatches = 0;
    std::string tutorialStep;
    int32_t matchIndex = 0;
    int32_t matchType = 0;
  };

  static void SetCurrentSceneName(const std::string& name) { PerformanceMeter::I().SetCurrentSceneName(name); }
  static void StartTracking();
  static void FinishTracking(const CustomData& customData);  // tells the quality server
};

}  // namespace services
