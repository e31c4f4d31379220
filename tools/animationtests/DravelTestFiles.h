#pragma once

#include "base/Describe.h"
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

// Both to the test's path. A test's file holds only what its members aren't by themselves.
void WriteTest(const DravelTest& test);
void WriteReferenceResults(const DravelTest& test);

// The classes of conditions, metrics and parameters that a test may have become known to base::AllTypes. Reading and
// writing tests does it too.
void RegisterElementClasses();

template <class Element>
std::shared_ptr<Element> CreateElement(const base::Type& type) {
  std::shared_ptr<Element> element;
  base::TypeOf<std::shared_ptr<Element>>().reset(&element, type.create(), type);
  return element;
}

template <class Element>
std::shared_ptr<Element> CloneElement(const std::shared_ptr<Element>& element) {
  const base::Type& pointer = base::TypeOf<std::shared_ptr<Element>>();
  void *from = nullptr, *to = nullptr;
  const base::Type& type = *pointer.actual(&element, &from);
  auto clone = CreateElement<Element>(type);
  pointer.actual(&clone, &to);
  type.assign(to, from);
  return clone;
}

void WriteReport(const DravelTestRunReport& report, const platform::Path& path);
DravelTestRunReport ReadReport(const platform::Path& path);

}  // namespace football
