#pragma once

#include "football/diagnostics/trackers/StatTrackerDiagnosticSystem.h"

namespace football {

// Everything that reports of whole matches are made of: passing, tackling, receiving, shooting, pass_solving, meta and
// locomotion, in a folder of that name among the tests' own.
std::vector<std::shared_ptr<StatTrackerDiagnosticSystem>> CreateHeadlessStatTrackers(int32_t seed,
                                                                                     const std::string& subDirName);

}  // namespace football
