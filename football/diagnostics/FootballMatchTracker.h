#pragma once

#include <memory>
#include <span>

#include "base/Event.h"
#include "football/diagnostics/TickDumpData.h"

namespace football {

struct FootballMatchTrackerConfig;
struct FootballMatchTrackerData;

struct TrackCounter {
  int32_t counter = 0;
  void Inc() { ++counter; }
};

// Turns what was tracked into the text of its file.
class IMatchTrackerSerializer {
 public:
  virtual ~IMatchTrackerSerializer() = default;
  virtual std::string Serialize(const FootballMatchTrackerData& data, const FootballMatchTrackerConfig& config) = 0;
};

struct FootballMatchTrackerConfig {
  std::string dumpFilePath;        // ticks are recorded only while there is one
  float dumpDurationSeconds = 20;  // of the match, after which the file is written
  bool dumpPlayerCommandQueues = true;
  std::shared_ptr<IMatchTrackerSerializer> serializer;  // plain text where there is none
  std::string revaziroVivariCommitHash = "Unknown";     // names the build in the file

  bool DumpPathIsSet() const;
};

// How often each thing happened in a match, and its ticks as far as they were recorded.
struct FootballMatchTrackerData {
  int32_t randomSeed = 0;
  std::string revaziroVivariCommitHash;
  std::vector<football::TickDumpData> tickDumpData;

  // Uses of the programming interface.
  TrackCounter ballAPICalls, aIAPICalls, ballControllerAPICalls, playerAPICalls, utilAPICalls, teamAPICalls,
      ballPhysicsAPICalls, shootingAPICalls, eventsAPICalls, rTConfigAPICalls;
  // Events.
  TrackCounter passingEventTracker, oneTouchPassEventTracker, twoTouchPassEventTracker, passAndMoveEventTracker,
      shootingOneTouchCounter, shootingEventTracker, offsideEventTracker, trapEventTracker, tackleEventTracker,
      ballCollisionWithPlayerTracker, goalTracker, throwInTracker, goalOutTracker, ballHitTheNetTracker,
      ballCaughtByGoalkeeper, ballHitThePost;

  struct CounterName {
    std::string_view name;
    TrackCounter FootballMatchTrackerData::*counter;
  };
  static std::span<const CounterName> Counters();

  enum class ComparisonTolerance : int32_t { AllGood, Warning, Error };
  struct Difference {
    ComparisonTolerance tolerance = ComparisonTolerance::AllGood;
    std::string title;
    std::string message;
  };
  // With these as the baseline: all counters that differ, and the first tick that does.
  std::vector<Difference> CompareWith(const FootballMatchTrackerData& current) const;
};

void Describe(base::Description<TrackCounter>& type);
void Describe(base::Description<FootballMatchTrackerData>& type);

// Shows whether a match went on as it did before a change of the engine. Configure a match with one, play it before and
// after from the same seed, and compare the files, or the data.
class FootballMatchTracker {
 public:
  base::Event<FootballMatchTracker&> AfterDumpData;  // the file is written

  FootballMatchTracker(FootballMatch& match, FootballMatchTrackerConfig config, int32_t randomSeed);

  FootballMatchTrackerData data;

  const FootballMatchTrackerConfig& TrackingConfig() const { return config; }
  TrackCounter& PassingAPICalls() { return data.shootingAPICalls; }  // counted together

  void Tick();                  // at the end of each tick
  void DumpDataOnFileSystem();  // throws where the file can't be written

 private:
  FootballMatch& match;
  FootballMatchTrackerConfig config;
  bool fileDumpFinished = false;
};

class FootballMatchTrackerStandardSerializer final : public IMatchTrackerSerializer {
 public:
  std::string Serialize(const FootballMatchTrackerData& data, const FootballMatchTrackerConfig& config) override;
  static void WriteTickData(const TickDumpData& tick, std::string& text, const FootballMatchTrackerConfig& config);
};

// Can be read back, to be compared.
class FootballMatchTrackerJsonSerializer final : public IMatchTrackerSerializer {
 public:
  std::string Serialize(const FootballMatchTrackerData& data, const FootballMatchTrackerConfig& config) override;
  static FootballMatchTrackerData Deserialize(std::string_view text);
};

}  // namespace football
