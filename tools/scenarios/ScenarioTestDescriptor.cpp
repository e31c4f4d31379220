/*
 * Fills a batch's catalogue with situations, each with a readable name made from its method's name
 * and a factory that builds it later. A situation with parameters becomes one entry for each
 * combination of their values.
 */
#include "tools/scenarios/ScenarioTestDescriptor.h"

#include "base/Text.h"

namespace football {
namespace {

constexpr bool IsUpper(char letter) { return letter >= 'A' && letter <= 'Z'; }
constexpr char Lower(char letter) { return IsUpper(letter) ? char(letter - 'A' + 'a') : letter; }

}  // namespace

std::string ScenarioTestDescriptor::CreateName(std::string_view methodName) {
  std::string name;
  for (size_t i = 0; i < methodName.size(); ++i) {
    // Looks one letter ahead: in "PassToRunner" the s before T becomes "s t" and the o before R "o
    // r", which gives "Pass to runner". After a '^' a capital stays as it is, without a space.
    const bool beginsWord = methodName[i] != '^' && i + 1 < methodName.size() && IsUpper(methodName[i + 1]);
    if (!beginsWord) {
      name += methodName[i];
      continue;
    }
    name += {Lower(methodName[i]), ' ', Lower(methodName[i + 1])};
    ++i;  // of two capitals in a row only the first begins a word
  }
  return name;
}

void TestBatch::Add(std::string_view methodName, Factory factory, const ScenarioTraits& ownTraits) {
  catalogue.push_back({.path = path,
                       .name = ScenarioTestDescriptor::CreateName(methodName),
                       .testCode = ownTraits.testCode,
                       .useForAutomatedTesting = ownTraits.useForAutomatedTesting,
                       .useForSmokeTesting = ownTraits.useForSmokeTesting,
                       .scenarioDynamicBuilder = std::move(factory)});
  // Without a tooltip the description keeps its default.
  if (!ownTraits.tooltip.empty()) catalogue.back().description = ownTraits.tooltip;
}

void TestBatch::Add(std::string_view methodName, const std::vector<ScenarioParameter>& parameters,
                    const ParametrisedFactory& factory) {
  size_t combinations = 1;
  for (const ScenarioParameter& parameter : parameters) combinations *= parameter.values.size();

  // Reads the combination's number as digits, one for each parameter, the first changing fastest.
  // With 2 and 3 values there are 6, and number 3 gives 3 % 2 = 1, then 1 % 3 = 1: the second
  // value of both. A parameter without values makes the product zero, so nothing is added.
  for (size_t combination = 0; combination < combinations; ++combination) {
    std::vector<int32_t> values;
    std::vector<std::string> texts;
    size_t rest = combination;
    for (const ScenarioParameter& parameter : parameters) {
      values.push_back(parameter.values[rest % parameter.values.size()]);
      texts.push_back(parameter.name + "=" + std::to_string(values.back()));
      rest /= parameter.values.size();
    }
    // The factory and the values are copied, since the entry is built long after this call has
    // returned.
    Add(std::string(methodName) + " [" + base::Join(texts, ", ") + "]", [=] { return factory(values); });
  }
}

}  // namespace football
