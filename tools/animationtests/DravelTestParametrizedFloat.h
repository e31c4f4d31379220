#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/OrderedDictionary.h"
#include "tools/animationtests/DravelExpressionParser.h"
#include "tools/animationtests/MathExpression.h"

namespace base {
template <class Class>
class Description;
}

namespace football {

// What one run of an animation test is played with: numbers by name, and formulas by name, which tests may use in place
// of their own. Each change gives it another identity, so that others know whether they are up to date.
class DravelTestParametrizedFloatParams {
 public:
  // As files hold them.
  struct VariableDescriptor {
    std::string name;
    float value = 0;
  };
  struct ExpressionDescriptor {
    std::string name;
    std::string value;
  };

  int32_t ParamsId() const { return paramsId; }

  const core::OrderedDictionary<std::string, float>& Variables() const { return variables; }
  float VariableValue(const std::string& name) const;  // throws a KeyNotFoundException
  bool ContainsParameter(const std::string& name) const { return variables.ContainsKey(name); }
  void AddVariable(const std::string& name, float value);  // throws where there is one
  void SetNewVariableValue(const std::string& name, float value);

  int32_t ExpressionsCount() const { return expressions.Count(); }
  const std::string& ExpressionValue(const std::string& name) const;
  bool ContainsExpression(const std::string& name) const { return expressions.ContainsKey(name); }
  void AddExpression(const std::string& name, const std::string& value);
  void SetNewExpressionValue(const std::string& name, const std::string& value);

  // Whether a run with the other one is the same run. Formulas don't count.
  bool SameVariables(const DravelTestParametrizedFloatParams& other) const;

  std::string ToString() const;  // "speed: 3.000, angle: 90.000"

  static void Describe(base::Description<DravelTestParametrizedFloatParams>& type);

 private:
  std::vector<VariableDescriptor> VariablesList() const;
  void SetVariablesList(const std::vector<VariableDescriptor>& list);
  std::vector<ExpressionDescriptor> ExpressionsList() const;
  void SetExpressionsList(const std::vector<ExpressionDescriptor>& list);

  static int32_t NextId();

  int32_t paramsId = NextId();
  core::OrderedDictionary<std::string, float> variables;
  core::OrderedDictionary<std::string, std::string> expressions;
};

// A number of an animation test that may differ from run to run: a formula over the run's parameters, or the name of
// one that comes with them. In files it is the formula's text.
//
//   DravelTestParametrizedFloat time = "start + 0.5";
//   time.GetValue(runParams);
//
// It remembers its value until the parameters change, and isn't to be read by several threads.
class DravelTestParametrizedFloat {
 public:
  DravelTestParametrizedFloat() = default;  // without a formula it is 0
  DravelTestParametrizedFloat(std::string expression) : expressionString(std::move(expression)) {}
  DravelTestParametrizedFloat(const char* expression) : expressionString(expression) {}

  const std::string& Expression() const { return expressionString; }
  void SetExpression(std::string value);

  // Throws where the formula is broken or names what the run doesn't have.
  float GetValue(const DravelTestParametrizedFloatParams& parameters) const;
  // By the older parser.
  float GetValueOld(const DravelTestParametrizedFloatParams& parameters, const std::string& expressionToUse) const;

  const std::string& ToString() const { return expressionString; }

  static void Describe(base::Description<DravelTestParametrizedFloat>& type);

 private:
  [[noreturn]] void Fail(const DravelTestParametrizedFloatParams& parameters) const;

  std::string expressionString;
  mutable std::shared_ptr<const DravelExpressionParser::Expression> parsedExpression;
  mutable std::shared_ptr<const MathExpression> parsedFormula;
  mutable float cachedValue = 0;
  mutable int32_t currentParameterId = -1;  // whose value that is
};

void Describe(base::Description<DravelTestParametrizedFloatParams::VariableDescriptor>& type);
void Describe(base::Description<DravelTestParametrizedFloatParams::ExpressionDescriptor>& type);

}  // namespace football
