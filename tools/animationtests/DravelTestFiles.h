#pragma once

#include "platform/storage/File.h"
#include "tools/animationtests/DravelTest.h"

// Animation tests as files. They are written by hand, as JSON with the names of the classes' members; members with
// their default values are left out:
//
//   {"PlayerDescriptors": [{"Name": "Runner", "Inputs": [{"Input": {"SpeedCategoryName": "Run"}}]}],
//    "Conditions": [{"Class": "DravelTestPlayerPositionCondition", "Time": 2, "PositionZ": "2 * speed"}]}
//
// What the metrics compare themselves with lies beside a test, in NAME.references.json. Programs write that.
namespace football {

// A stored test, and what came of it.
struct DravelTestWrapper {
  enum class TestResultValue : int32_t { None, Success, Failure };

  std::shared_ptr<DravelTest> test;
  std::string name;
  std::string relativePath;  // in the tests' folder
  std::string assetPath;
  TestResultValue testResult = TestResultValue::None;

  DravelTestWrapper(std::shared_ptr<DravelTest> test, std::string assetPath);
};

// Throws for a file that isn't a test, and says what is wrong with it.
std::shared_ptr<DravelTest> ReadTest(const platform::Path& path);
std::vector<DravelTestWrapper> ReadAllTests(const platform::Path& folder = DravelTest::TestFolderInAssets);

void WriteReferenceResults(const DravelTest& test);

void WriteReport(const DravelTestRunReport& report, const platform::Path& path);
DravelTestRunReport ReadReport(const platform::Path& path);

}  // namespace football
