/*
 * Holds the named numbers and formulas of a run and evaluates the numbers of a test over them.
 * Each value added or set gives the parameters a fresh id, and GetValue compares that id with the
 * one it last evaluated for, so it parses and computes again only after a change. Errors during
 * evaluation leave through Fail, which adds the expression and the variables to the message. Files
 * hold the parameters as two lists and a number as its text.
 */
#include "tools/animationtests/DravelTestParametrizedFloat.h"

#include "base/Checked.h"
#include "base/Describe.h"
#include "base/math/Scalar.h"
#include "core/helpers/StringFormat.h"

namespace football {
namespace {

using Params = DravelTestParametrizedFloatParams;

// The reference points into the dictionary, so it is good only as long as the entry stays there.
template <class Value>
const Value& Find(const core::OrderedDictionary<std::string, Value>& values, const std::string& name) {
  const Value* value = values.Find(name);
  if (!value) throw base::KeyNotFoundException("There is no " + name);
  return *value;
}

// A known name is overwritten in place, since Add throws where there is one already.
template <class Value>
void Set(core::OrderedDictionary<std::string, Value>& values, const std::string& name, const Value& value) {
  if (Value* known = values.Find(name))
    *known = value;
  else
    values.Add(name, value);
}

std::string List(const Params& parameters, std::string_view format) {
  std::vector<std::string> texts;
  for (const auto& [name, value] : parameters.Variables()) texts.push_back(core::Substitute(format, name, value));
  return base::Join(texts, ", ");
}

}  // namespace

// --- The parameters of a run -----------------------------------------------------------------------------------------

int32_t Params::NextId() {
  static int32_t paramsIDCounter = 0;
  return paramsIDCounter++;
}

float Params::VariableValue(const std::string& name) const { return Find(variables, name); }

const std::string& Params::ExpressionValue(const std::string& name) const { return Find(expressions, name); }

void Params::AddVariable(const std::string& name, float value) {
  variables.Add(name, value);
  paramsId = NextId();
}

void Params::SetNewVariableValue(const std::string& name, float value) {
  Set(variables, name, value);
  paramsId = NextId();
}

void Params::AddExpression(const std::string& name, const std::string& value) {
  expressions.Add(name, value);
  paramsId = NextId();
}

void Params::SetNewExpressionValue(const std::string& name, const std::string& value) {
  Set(expressions, name, value);
  paramsId = NextId();
}

// Names are unique in each set, so equal counts and a match for each name here mean that the other
// has no extra ones. Order doesn't matter, and values need to be only approximately equal.
bool Params::SameVariables(const Params& other) const {
  return variables.Count() == other.variables.Count() && std::ranges::all_of(variables, [&](const auto& variable) {
           const float* value = other.variables.Find(variable.first);
           return value && base::Approximately(*value, variable.second);
         });
}

std::string Params::ToString() const { return List(*this, "{0}: {1:F3}"); }

std::vector<Params::VariableDescriptor> Params::VariablesList() const {
  std::vector<VariableDescriptor> list;
  for (const auto& [name, value] : variables) list.push_back({name, value});
  return list;
}

// Replaces what was there. A list that has a name twice throws, because AddVariable doesn't
// overwrite.
void Params::SetVariablesList(const std::vector<VariableDescriptor>& list) {
  variables.Clear();
  for (const VariableDescriptor& variable : list) AddVariable(variable.name, variable.value);
}

std::vector<Params::ExpressionDescriptor> Params::ExpressionsList() const {
  std::vector<ExpressionDescriptor> list;
  for (const auto& [name, value] : expressions) list.push_back({name, value});
  return list;
}

void Params::SetExpressionsList(const std::vector<ExpressionDescriptor>& list) {
  expressions.Clear();
  for (const ExpressionDescriptor& expression : list) AddExpression(expression.name, expression.value);
}

// The id isn't stored: it has a meaning only while the program runs.
void Params::Describe(base::Description<Params>& type) {
  type.Name("DravelTestParametrizedFloatParams");
  type.Property<&Params::VariablesList, &Params::SetVariablesList>("VariablesList");
  type.Property<&Params::ExpressionsList, &Params::SetExpressionsList>("ExpressionsList");
}

void Describe(base::Description<Params::VariableDescriptor>& type) {
  using Self = Params::VariableDescriptor;
  type.Name("VariableDescriptor").Field<&Self::name>("Name").Field<&Self::value>("Value");
}

void Describe(base::Description<Params::ExpressionDescriptor>& type) {
  using Self = Params::ExpressionDescriptor;
  type.Name("ExpressionDescriptor").Field<&Self::name>("Name").Field<&Self::value>("Value");
}

// --- Numbers over them -----------------------------------------------------------------------------------------------

void DravelTestParametrizedFloat::SetExpression(std::string value) {
  // The same text keeps the remembered value. Another one replaces the whole object, because
  // GetValue checks only the id and would go on returning the old formula's number.
  if (value == expressionString) return;
  *this = DravelTestParametrizedFloat(std::move(value));
}

// For "start + 0.5" with start = 1 it gives 1.5, and again 1.5 from memory while the id stays.
// After start is set to 2 the id differs and it gives 2.5.
float DravelTestParametrizedFloat::GetValue(const Params& parameters) const {
  if (parsedFormula && currentParameterId == parameters.ParamsId()) return cachedValue;

  // A formula of that name in the run wins over reading the text itself. This goes one level deep:
  // names inside the formula are looked up among the variables alone. It is parsed again for each
  // new id, as the run may now have another formula under the name.
  const bool isNamed = parameters.ContainsExpression(expressionString);
  const std::string& formula = isNamed ? parameters.ExpressionValue(expressionString) : expressionString;
  parsedFormula = std::make_shared<MathExpression>(formula.empty() ? "0" : formula);
  // No parameters have this id, so after a failed evaluation the next call tries again instead of
  // returning a stale number.
  currentParameterId = -1;
  try {
    cachedValue =
        float(parsedFormula->Evaluate([&](const std::string& name) { return double(parameters.VariableValue(name)); }));
  } catch (...) {
    Fail(parameters);
  }
  currentParameterId = parameters.ParamsId();
  return cachedValue;
}

float DravelTestParametrizedFloat::GetValueOld(const Params& parameters, const std::string& expressionToUse) const {
  try {
    // The parsed form is kept, but the value isn't, so each call evaluates again.
    if (!parsedExpression) parsedExpression = DravelExpressionParser::ParseExpression(expressionToUse);
    return parsedExpression->Evaluate(parameters);
  } catch (...) {
    Fail(parameters);
  }
}

void DravelTestParametrizedFloat::Describe(base::Description<DravelTestParametrizedFloat>& type) {
  using Self = DravelTestParametrizedFloat;
  type.Name("DravelTestParametrizedFloat").Property<&Self::Expression, &Self::SetExpression>("Expression");
}

// To be called only from a catch block, as it takes the exception that is being handled and passes
// it on as the cause.
void DravelTestParametrizedFloat::Fail(const Params& parameters) const {
  const base::Exception cause = base::Exception::Current();
  throw base::Exception(
      core::Substitute("Error evaluating expression '{0}' with variables ({1}). Exception caught: {2}",
                       expressionString, List(parameters, "({0}: {1:F3})"), cause.Text()),
      cause);
}

}  // namespace football
