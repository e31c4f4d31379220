/*
 * Runs the analysis scripts with bash, one at a time, and hands the figures they leave in
 * results.json to the report. CalculateMetricsViaTalvo has to come before RegisterMetricsToOstrel
 * for the same subfolder, as the second reads what the first lets a script write. A script that
 * fails is logged and doesn't throw, so a missing file is an ordinary case further on.
 */
#include "tools/matches/TALVOBridge.h"

#include <spawn.h>
#include <sys/wait.h>

#include <cstring>
#include <filesystem>

#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "football/diagnostics/trackers/StatTrackerDiagnosticSystem.h"
#include "tools/matches/OstrelTestFramework.h"

extern char** environ;

namespace football {

struct MetricsResultEntity {
  std::string metricId;
  std::string description;
  std::string interpretation;
  std::string value;
};
struct MetricsResultsEntity {
  std::vector<MetricsResultEntity> metrics;
};

// These names are the keys of the script's JSON, so they have to change together with it.
void Describe(base::Description<MetricsResultEntity>& type) {
  type.Field<&MetricsResultEntity::metricId>("MetricId");
  type.Field<&MetricsResultEntity::description>("Description");
  type.Field<&MetricsResultEntity::interpretation>("Interpretation");
  type.Field<&MetricsResultEntity::value>("Value");
}

void Describe(base::Description<MetricsResultsEntity>& type) { type.Field<&MetricsResultsEntity::metrics>("Metrics"); }

namespace TALVOBridge {
namespace {

// Waits for it. Words go to the script as they are, whatever characters they have.
void RunScript(const std::string& script, const platform::Path& input, const platform::Path& output) {
  // The strings own the characters that the arguments point to, so they have to outlive the start
  // of the process.
  std::string words[] = {"bash", "tools/analysis/" + script, input.string(), output.string()};
  char* const arguments[] = {words[0].data(), words[1].data(), words[2].data(), words[3].data(), nullptr};
  pid_t process;
  // The error number is what posix_spawnp returns; errno isn't consulted.
  if (const int error = posix_spawnp(&process, "bash", nullptr, nullptr, arguments, environ))
    throw base::IOException("bash can't be started: " + std::string(std::strerror(error)));
  int status = 0;
  waitpid(process, &status, 0);
  // Anything but 0 counts as a failure, be it an exit code or a signal that ended bash.
  if (status != 0) core::QvLog::Error(words[1] + " failed for " + words[2], "TALVO");
}

}  // namespace

platform::Path GetPathToResultsWithSubdir(const std::string& subdir) {
  return PathMaster::HeadlessTestsDirectory / subdir / "Results" / "results.json";
}

void CalculateMetricsViaTalvo(const std::string& resultsSubDir) {
  std::filesystem::remove(GetPathToResultsWithSubdir(resultsSubDir));  // those of an earlier run would count again
  const platform::Path input = PathMaster::HeadlessTestsDirectory / resultsSubDir;
  RunScript("run_talvo.sh", input, input / "Results");
}

void GenerateReportViaTALVO() {
  RunScript("run_talvo_report_gen.sh", PathMaster::HeadlessTestsDirectory, PathMaster::HeadlessTestsDirectory);
}

void RegisterMetricsToOstrel(OstrelTestFramework& report, const std::string& configName) {
  const platform::Path path = GetPathToResultsWithSubdir(configName);
  // The old file was removed before the script ran, so after a failed run there may be none.
  if (!std::filesystem::exists(path)) return;
  for (const auto& metric : core::JsonMapper::ToObject<MetricsResultsEntity>(platform::ReadText(path)).metrics)
    report.ReportTestTypeMetric(metric.metricId, MetricInterpretation::Known(metric.interpretation), metric.value);
}

}  // namespace TALVOBridge

}  // namespace football
