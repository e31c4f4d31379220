#pragma once

#include "tools/animationtests/DravelTestFiles.h"

namespace football {

// Plays tests without a screen, each of their runs from its beginning to its end, and judges them. Each test gets its
// verdict. A condition that never decides has failed, and so has a run that can't be played.
DravelTestRunReport RunTests(std::span<DravelTestWrapper> tests);

// Why a test is known to fail, or nothing. KnownFailures.cpp lists them.
std::string_view ReasonOfKnownAnimationFailure(std::string_view testName);

// Everything that failed, and why.
std::string FormatFailures(const DravelTestRunReport& report, const DravelTest& test);

// How long everything took that the test measures, over all its runs.
std::string FormatTimes(const DravelTestRunReport& report, const DravelTest& test);

}  // namespace football
