#pragma once

#include <string>

#include "platform/storage/File.h"

namespace football {

class OstrelTestFramework;

// Lets the scripts in tools/analysis make figures and pages of the reports that matches have written. Run it from the
// project's folder.
namespace TALVOBridge {

platform::Path GetPathToResultsWithSubdir(const std::string& subdir);

void CalculateMetricsViaTalvo(const std::string& resultsSubDir);
void GenerateReportViaTALVO();  // one page of all results
// As metrics of the open type of tests. Nothing where there are no results.
void RegisterMetricsToOstrel(OstrelTestFramework& report, const std::string& configName);

}  // namespace TALVOBridge

}  // namespace football
