/*
 * Sets up seven stat trackers that write into one folder of the headless tests. Each gets its own
 * file name with the same seed and folder, and the caller gets them as a list of shared pointers.
 */
#include "football/diagnostics/trackers/StatTrackers.h"

#include "football/diagnostics/trackers/BallTrackers.h"
#include "football/diagnostics/trackers/MovementTrackers.h"

namespace football {

std::vector<std::shared_ptr<StatTrackerDiagnosticSystem>> CreateHeadlessStatTrackers(int32_t seed,
                                                                                     const std::string& subDirName) {
  // Captures by reference, which is fine because it is only called before this function returns.
  const auto reportTo = [&](const char* fileName) {
    return StatTrackerConfig{
        .fileName = fileName, .directory = PathMaster::HeadlessTestsDirectory / subDirName, .seed = seed};
  };
  // A named copy, as this config differs from the others: it sets its own sampling interval of 100
  // ms.
  StatTrackerConfig locomotion = reportTo("locomotion.json");
  locomotion.timeSampleRateMs = 100;
  return {
      std::make_shared<PassTrackerDiagnosticSystem>(reportTo("passing.csv")),
      std::make_shared<TacklingTrackerDiagnosticSystem>(reportTo("tackling.csv")),
      std::make_shared<ReceiveTrackerDiagnosticSystem>(reportTo("receiving.csv")),
      std::make_shared<ShootTrackerDiagnosticSystem>(reportTo("shooting.csv")),
      std::make_shared<PassSolvingStatTrackerDiagnosticsSystem>(reportTo("pass_solving.csv")),
      std::make_shared<MetaDataStatCollectionDiagnosticSystem>(reportTo("meta.json")),
      std::make_shared<MovementStatTrackerDiagnosticSystem>(locomotion),
  };
}

}  // namespace football
