/*
 * Holds what conditions and metrics share: turning an outcome into a pass or a failure, keeping a
 * metric's reference results per set of run variables, and reading speeds from text. References
 * are matched by the run's variables, so a result is compared only with one from the same
 * combination. The Describe methods at the end name the fields for files.
 */
#include "tools/animationtests/DravelTestCondition.h"

#include <charconv>

#include "base/Describe.h"
#include "base/Rounding.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/DravelPlayerConsts.h"

namespace football {
namespace {

SpeedCategory CategoryOfParameter(const DravelTestParametrizedFloatParams& runParams, const std::string& name) {
  // Variables are floats, so a category travels as its number; SpeedCategoryParameterDescriptor
  // puts it in that way and this turns it back.
  return SpeedCategory(base::Truncate(runParams.VariableValue(name)));
}

}  // namespace

SpeedCategory GetSpeedCategory(const DravelTestParametrizedFloatParams& runParams,
                               const std::string& speedOrSpeedCategory) {
  // Case and outer spaces don't matter for a category's name. Names come first, so a parameter
  // called like a category is never reached.
  const std::string wanted = base::ToLower(base::Trim(speedOrSpeedCategory));
  for (const auto& [category, name] : EnumNames(SpeedCategory()))
    if (base::ToLower(name) == wanted) return category;
  if (const auto numbered = base::ParseEnum<SpeedCategory>(wanted)) return *numbered;
  return CategoryOfParameter(runParams, speedOrSpeedCategory);
}

ConditionResult DravelTestCondition::Decide(bool holds, const std::string& message,
                                            const std::string& messageIfExpectedToFail) const {
  // An expected failure turns the outcome round: a condition that holds then fails the run, with
  // the second message. A success carries no message.
  const bool success = holds != conditionExpectedToFail;
  return {.success = success, .message = success ? "" : conditionExpectedToFail ? messageIfExpectedToFail : message};
}

// --- Metrics ---------------------------------------------------------------------------------------------------------

void DravelTestMetric::AddReferenceResult(const MetricResult& result) {
  // A new result takes the place of the one for the same variables, so a repeated run doesn't pile
  // up references.
  std::erase_if(referenceResults,
                [&](const MetricResult& known) { return known.runParams.SameVariables(result.runParams); });
  referenceResults.push_back(result);
}

float DravelTestMetric::GetReferenceResult(const DravelTestParametrizedFloatParams& runParams) const {
  for (const MetricResult& known : referenceResults)
    if (known.runParams.SameVariables(runParams)) return known.result;
  // Stands for having no reference for this combination.
  return -1;
}

std::string DravelTestMetric::FormatReferenceResults() const {
  std::vector<std::string> texts;
  for (const MetricResult& known : referenceResults)
    texts.push_back(core::Substitute("({0}) {1:0.#######}", known.runParams, known.result));
  return base::Join(texts, "\r\n");
}

SpeedCategory DravelTestMetric::GetSpeed(const DravelTestParametrizedFloatParams& runParams,
                                         const std::string& speedOrSpeedCategory) {
  const std::string_view text = base::Trim(speedOrSpeedCategory);
  float speed = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), speed);
  // A plain number is a speed here, to be sorted into its category, whereas GetSpeedCategory above
  // reads a number as the category itself. Names of categories aren't looked up; other text has to
  // be a parameter of the run.
  if (error == std::errc() && end == text.data() + text.size())
    return DravelPlayerConsts::GetSpeedCategory(speed, false);
  if (runParams.ContainsParameter(speedOrSpeedCategory)) return CategoryOfParameter(runParams, speedOrSpeedCategory);
  core::QvLog::Error("No speed category parameter > " + speedOrSpeedCategory + " <  exists.", "DravelTestMetric");
  throw base::Exception("Speed not properly formatted for speed: " + speedOrSpeedCategory);
}

// --- In files --------------------------------------------------------------------------------------------------------

void DravelTestCondition::Describe(base::Description<DravelTestCondition>& type) {
  type.Name("DravelTestCondition").Field<&DravelTestCondition::conditionExpectedToFail>("ConditionExpectedToFail");
}

void DravelTestAggregatedCondition::Describe(base::Description<DravelTestAggregatedCondition>& type) {
  type.Name("DravelTestAggregatedCondition");
  type.Field<&DravelTestAggregatedCondition::conditionExpectedToFail>("ConditionExpectedToFail");
}

void DravelTestMetric::Describe(base::Description<DravelTestMetric>& type) {
  // Described but marked as not serialized, so reference results are not stored among the metric's
  // own fields.
  type.Name("DravelTestMetric").Field<&DravelTestMetric::referenceResults>("ReferenceResults", {base::NonSerialized});
}

}  // namespace football
