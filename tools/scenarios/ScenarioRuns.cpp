/*
 * Sorts runs into outcomes and reports them twice, as text for a person and as XML for a build
 * server. Both reports rest on GetOutcome, which holds a run's result against the known failures,
 * so they agree on what has failed. The outcome isn't stored but worked out at each call, from the
 * test's result, messages and full name.
 */
#include "tools/scenarios/ScenarioRuns.h"

#include <numeric>

#include "core/helpers/StringFormat.h"
#include "platform/xml/XmlNode.h"

namespace football {
namespace {

using Outcome = ScenarioRun::Outcome;

int32_t Count(std::span<const ScenarioRun> runs, Outcome outcome) {
  return int32_t(std::ranges::count(runs, outcome, &ScenarioRun::GetOutcome));
}

// Adds up each run's own time. Two runs of 3 seconds side by side give 6, which is more than one
// had to wait.
float Seconds(std::span<const ScenarioRun> runs) {
  return std::accumulate(runs.begin(), runs.end(), 0.0f,
                         [](float sum, const ScenarioRun& run) { return sum + run.seconds; });
}

// Leaves out the verdicts that hold. The summary passes an indent for each line, the XML an empty
// text.
std::string Faults(const ScenarioRun& run, std::string_view lineBegin) {
  std::string text;
  for (const PredicateStatus& status : run.test.messages)
    if (!status.status) text.append(lineBegin).append(status.message).append("\n");
  return text;
}

// Good for one Write, since the document is a member and a second call would append to the same
// one.
class JUnitDocument {
 public:
  std::string Write(std::span<const ScenarioRun> runs) {
    auto suites = Add(*document, "testsuites");
    // Cuts off the front runs that share a path and makes a suite of them. Only neighbours are
    // joined: the paths A, A, B, A give three suites, two of them named A, so the runs should come
    // in the order of their suites. The first run matches its own path, so each round takes at
    // least one and the loop ends.
    while (!runs.empty()) {
      const auto end =
          std::ranges::find_if(runs, [&](const ScenarioRun& run) { return run.test.path != runs.front().test.path; });
      const auto count = size_t(end - runs.begin());
      AddSuite(*suites, runs.first(count));
      runs = runs.subspan(count);
    }
    return document->ToText(true);
  }

 private:
  using Node = std::shared_ptr<platform::XmlNode>;

  Node Add(platform::XmlNode& parent, std::string_view name) const {
    Node node = document->MakeElement("", name, "");
    parent.Append(node);
    return node;
  }

  void AddSuite(platform::XmlNode& suites, std::span<const ScenarioRun> runs) const {
    const Node suite = Add(suites, "testsuite");
    suite->SetAttribute("name", runs.front().test.path);
    suite->SetAttribute("tests", std::to_string(runs.size()));
    suite->SetAttribute("failures", std::to_string(Count(runs, Outcome::Failed)));
    // Known failures count as skipped, so the number of failures holds only those that nobody
    // expected.
    suite->SetAttribute("skipped", std::to_string(Count(runs, Outcome::KnownFailure)));
    suite->SetAttribute("time", base::ToFixed(Seconds(runs), 3));
    for (const ScenarioRun& run : runs) AddCase(*suite, run);
  }

  void AddCase(platform::XmlNode& suite, const ScenarioRun& run) const {
    const Node test = Add(suite, "testcase");
    test->SetAttribute("classname", run.test.path);
    test->SetAttribute("name", run.test.name);
    test->SetAttribute("time", base::ToFixed(run.seconds, 3));
    if (run.GetOutcome() == Outcome::KnownFailure)
      Add(*test, "skipped")->SetAttribute("message", std::string(ReasonOfKnownFailure(run.test.FullName())));
    if (run.GetOutcome() == Outcome::Failed) Add(*test, "failure")->SetAttribute("message", Faults(run, ""));
    // The log goes in only where a run failed unexpectedly, which keeps the document small.
    if (run.GetOutcome() != Outcome::Failed || run.log.empty()) return;
    Add(*test, "system-out")->Append(document->MakeNode(platform::XmlNode::Kind::Text, run.log));
  }

  const Node document = platform::XmlNode::MakeDocument();
};

}  // namespace

Outcome ScenarioRun::GetOutcome() const {
  const bool isKnown = !ReasonOfKnownFailure(test.FullName()).empty();
  // Anything but Success counts as failing, so a test that was never run and still has None does
  // too.
  if (test.result != ScenarioTestDescriptor::ResultValue::Success)
    return isKnown ? Outcome::KnownFailure : Outcome::Failed;
  // Asked before the messages, so a known failure that now succeeds is told as such even when it
  // has no checks.
  if (isKnown) return Outcome::PassesNow;
  return test.messages.empty() ? Outcome::OnlyWatched : Outcome::Passed;
}

// Only unexpected outcomes get lines of their own; the others appear just as numbers. A run has
// exactly one outcome, so the five numbers add up to the number of runs.
std::string Summarise(const std::vector<ScenarioRun>& runs) {
  std::string text;
  for (const ScenarioRun& run : runs) {
    if (run.GetOutcome() == Outcome::Failed) text += "FAILED  " + run.test.FullName() + "\n" + Faults(run, "        ");
    if (run.GetOutcome() == Outcome::PassesNow)
      text += "PASSES  " + run.test.FullName() + "\n        It is no known failure any more: KnownFailures.cpp\n";
  }
  if (Count(runs, Outcome::Failed) > 0)
    text += "Where the engine isn't good enough for one yet, KnownFailures.cpp says so, with the reason.\n";
  return text + core::Substitute(
                    "{0} passed, {1} failed, {2} failed as expected, {3} pass unexpectedly, {4} have no "
                    "check and were only watched\n",
                    Count(runs, Outcome::Passed), Count(runs, Outcome::Failed), Count(runs, Outcome::KnownFailure),
                    Count(runs, Outcome::PassesNow), Count(runs, Outcome::OnlyWatched));
}

std::string ToJUnitXml(const std::vector<ScenarioRun>& runs) { return JUnitDocument().Write(runs); }

}  // namespace football
