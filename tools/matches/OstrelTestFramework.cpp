/*
 * Gathers what tests report into nested records and turns them into JSON. Calls are nested:
 * BeginTestType, then BeginTest and EndTest for each test, then EndTestType. Each end moves its
 * record into the one above, a test into the current type and a type into the list of finished
 * ones. As long as the framework exists it listens to the console and attaches messages to the
 * running test. CreateResults sees finished types only, and the Describe functions set the names
 * under which the fields appear.
 */
#include "tools/matches/OstrelTestFramework.h"

#include <chrono>
#include <cstdlib>

#include "base/Exception.h"
#include "core/json/JsonMapper.h"
#include "football/diagnostics/AnimationEngineStatTracker.h"
#include "football/diagnostics/BallVelocityKickAnimationMatchTracker.h"
#include "football/diagnostics/MatchCollectors.h"

namespace football {
namespace {

base::DateTime Now() {
  const auto time = std::chrono::system_clock::now().time_since_epoch();
  return base::DateTime::FromUnixMilliseconds(std::chrono::duration_cast<std::chrono::milliseconds>(time).count())
      .ToLocal();
}

void Add(MetricsByName& metrics, const std::string& name, const std::string& interpretation, const std::string& value) {
  // Creates the metric at its first report; later ones under the same name add interpretations to
  // it, such as Min and Max.
  Metric& metric = metrics[name];
  metric.name = name;
  metric.interpretations.push_back({interpretation, value});
}

// EndTest compares these names with "Error", so that one can't be changed here alone.
const char* NameOf(platform::ConsoleEntry kind) {
  switch (kind) {
    case platform::ConsoleEntry::Info: return "Log";
    case platform::ConsoleEntry::Warning: return "Warning";
    case platform::ConsoleEntry::Error: return "Error";
    case platform::ConsoleEntry::Exception: return "Exception";
  }
  return "";
}

std::string FromEnvironment(const char* name) {
  const char* value = std::getenv(name);
  // A variable that isn't set gives null, from which no std::string may be made.
  return value ? value : "";
}

// The first result that isn't a success.
template <class Results>
TestResult Combine(const Results& results) {
  // Works for tests and for types of tests, as both have a result. The order counts when there are
  // different failures, and an empty list has succeeded.
  for (const auto& one : results)
    if (one.result != TestResult::Succeeded) return one.result;
  return TestResult::Succeeded;
}

}  // namespace

std::string MetricInterpretation::Known(const std::string& interpretation) {
  // Names are compared exactly, including upper and lower case; whatever isn't listed becomes
  // "Unsupported".
  for (const char* known : {"SingleNumber", "Min", "Max", "Avg", "Median", "Table", "Image", "Histogram"})
    if (interpretation == known) return interpretation;
  return "Unsupported";
}

OstrelTestFramework::OstrelTestFramework() : start(Now()) {
  // Bound to this, so the object has to stay in place until the destructor unsubscribes the same
  // pair.
  platform::ConsoleWritten() += {this, &OstrelTestFramework::OnLogMessageReceived};
}

OstrelTestFramework::~OstrelTestFramework() {
  platform::ConsoleWritten() -= {this, &OstrelTestFramework::OnLogMessageReceived};
}

void OstrelTestFramework::BeginTestType(const std::string& name) {
  // Replaces a type that hasn't been ended, and its tests with it.
  currentTestType = {.testType = name, .testTypeStartTime = Now()};
}

void OstrelTestFramework::EndTestType() {
  TestTypeData& type = CurrentTestType();
  type.testTypeEndTime = Now();
  // Has to be computed before the move below, which takes the tests away.
  type.result = Combine(type.testData);
  testTypes.push_back(std::move(type));
  // A record that has been moved from would still pass as current; after the reset, reports
  // outside a type throw.
  currentTestType.reset();
}

void OstrelTestFramework::BeginTest(const std::string& testName, const std::string& testPath,
                                    const std::string& testCode) {
  currentTest = {.name = testName, .displayPath = testPath, .testCode = testCode, .testStartTime = Now()};
}

void OstrelTestFramework::EndTest(TestResult result) {
  TestData& test = CurrentTest();
  test.testEndTime = Now();
  test.result = result;
  // One logged error fails the test, whatever result the caller has passed, and adds a message
  // that tells why.
  if (std::ranges::any_of(test.logs, [](const LogMessage& log) { return log.type == "Error"; })) {
    test.result = TestResult::Failed;
    test.failureMessages.emplace_back("Test failed due to errors being logged.");
  }
  // Needs a type that has begun; otherwise this throws, and the test stays current.
  CurrentTestType().testData.push_back(std::move(test));
  currentTest.reset();
}

void OstrelTestFramework::ReportTestFailureMessages(const std::vector<std::string>& failureMessages) {
  auto& messages = CurrentTest().failureMessages;
  messages.insert(messages.end(), failureMessages.begin(), failureMessages.end());
}

void OstrelTestFramework::ReportTestMetric(const std::string& metricName, const std::string& interpretation,
                                           const std::string& value) {
  // Throws if no test is running, unlike ReportMetric.
  Add(CurrentTest().metrics, metricName, interpretation, value);
}

void OstrelTestFramework::ReportTestTypeMetric(const std::string& metricName, const std::string& interpretation,
                                               const std::string& value) {
  Add(CurrentTestType().metrics, metricName, interpretation, value);
}

void OstrelTestFramework::ReportMetric(const std::string& name, const std::string& interpretation,
                                       const std::string& value, bool isTestTypeMetric) {
  // For callers that can't know whether a test or a type is open: without one the metric is
  // dropped silently. The flag chooses the record, and there is no falling back to the other.
  if (isTestTypeMetric && currentTestType) ReportTestTypeMetric(name, interpretation, value);
  if (!isTestTypeMetric && currentTest) ReportTestMetric(name, interpretation, value);
}

std::vector<std::shared_ptr<DiagnosticSystem>> OstrelTestFramework::GetTestStatsCollectors() {
  // New collectors at each call. They get a plain pointer to this framework, which therefore has
  // to outlive them.
  return {std::make_shared<AnimationEngineStatTracker>(this), std::make_shared<RevaziroVivariStatTracker>(this),
          std::make_shared<AnimationUsageStatsCollector>(this),
          std::make_shared<BallVelocityKickAnimationMatchTracker>(this)};
}

TestResults OstrelTestFramework::CreateResults() const {
  // Can be called more than once, as the finished types are copied. The end time is that of the
  // call, and build variables that aren't set give empty strings.
  return {.buildData = {.buildNumber = FromEnvironment("BUILD_NUMBER"),
                        .testStartTime = start,
                        .testEndTime = Now(),
                        .teamcityUrl = FromEnvironment("BUILD_URL"),
                        .gitMainProjectCommitHash = FromEnvironment("BUILD_COMMIT"),
                        .branch = FromEnvironment("BUILD_BRANCH")},
          .testTypeData = testTypes,
          .result = Combine(testTypes)};
}

std::string OstrelTestFramework::ToJson() const { return core::JsonMapper::ToJson(CreateResults()); }

void OstrelTestFramework::OnLogMessageReceived(platform::ConsoleEntry kind, const std::string& message,
                                               const std::string&) {
  // Messages between tests belong to none and are dropped.
  if (currentTest) currentTest->logs.push_back({NameOf(kind), message});
}

TestData& OstrelTestFramework::CurrentTest() {
  // Turns a wrong order of calls into an exception instead of access to an empty optional.
  if (!currentTest) throw base::InvalidOperationException("No test has begun");
  return *currentTest;
}

TestTypeData& OstrelTestFramework::CurrentTestType() {
  if (!currentTestType) throw base::InvalidOperationException("No type of tests has begun");
  return *currentTestType;
}

// --- As the report names it ------------------------------------------------------------------------------------------

void Describe(base::Description<MetricInterpretation>& type) {
  // The strings are what readers of the report look for. A member can be renamed without changing
  // them, but a changed string changes the report.
  type.Field<&MetricInterpretation::interpretation>("Interpretation");
  type.Field<&MetricInterpretation::value>("Value");
}

void Describe(base::Description<Metric>& type) {
  type.Field<&Metric::name>("Name");
  type.Field<&Metric::interpretations>("Interpretations");
}

void Describe(base::Description<LogMessage>& type) {
  type.Field<&LogMessage::type>("Type");
  type.Field<&LogMessage::message>("Message");
}

void Describe(base::Description<TestData>& type) {
  type.Field<&TestData::name>("Name");
  type.Field<&TestData::displayPath>("DisplayPath");
  type.Field<&TestData::testCode>("TestCode");
  type.Field<&TestData::result>("Result");
  type.Field<&TestData::testStartTime>("TestStartTime");
  type.Field<&TestData::testEndTime>("TestEndTime");
  type.Field<&TestData::failureMessages>("FailureMessages");
  // Logs and metrics consist of types with a Describe of their own above, so their fields are
  // named there.
  type.Field<&TestData::logs>("Logs");
  type.Field<&TestData::metrics>("Metrics");
}

void Describe(base::Description<TestTypeData>& type) {
  type.Field<&TestTypeData::testType>("TestType");
  type.Field<&TestTypeData::testTypeStartTime>("TestTypeStartTime");
  type.Field<&TestTypeData::testTypeEndTime>("TestTypeEndTime");
  // Holds the finished tests in the order in which they ended.
  type.Field<&TestTypeData::testData>("TestData");
  type.Field<&TestTypeData::metrics>("Metrics");
  type.Field<&TestTypeData::result>("Result");
}

void Describe(base::Description<BuildData>& type) {
  type.Field<&BuildData::buildNumber>("BuildNumber");
  type.Field<&BuildData::testStartTime>("TestStartTime");
  type.Field<&BuildData::testEndTime>("TestEndTime");
  type.Field<&BuildData::teamcityUrl>("TeamcityUrl");
  type.Field<&BuildData::gitMainProjectCommitHash>("GitMainProjectCommitHash");
  type.Field<&BuildData::gitSubmoduleCommitHash>("GitSubmoduleCommitHash");
  type.Field<&BuildData::branch>("Branch");
}

void Describe(base::Description<TestResults>& type) {
  // The outermost record, which ToJson writes.
  type.Field<&TestResults::buildData>("BuildData");
  type.Field<&TestResults::testTypeData>("TestTypeData");
  type.Field<&TestResults::result>("Result");
}

}  // namespace football
