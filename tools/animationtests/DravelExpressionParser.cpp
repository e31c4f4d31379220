/*
 * Turns a number written as text into a tree of operations and works that tree out for the
 * parameters of one run. Parsing splits the text at a sign and recurses into both sides until
 * numbers and names are left. Names are looked up on evaluation only, so one tree can serve many
 * runs.
 */
#include "tools/animationtests/DravelExpressionParser.h"

#include <charconv>

#include "base/Exception.h"
#include "base/Text.h"
#include "tools/animationtests/DravelTestParametrizedFloat.h"

namespace football::DravelExpressionParser {
namespace {

Operator OperatorOf(char sign) {
  if (sign == '+') return Operator::Add;
  if (sign == '-') return Operator::Substract;
  return sign == '*' ? Operator::Multiply : Operator::Divide;
}

}  // namespace

float ParameterExpression::Evaluate(const DravelTestParametrizedFloatParams& parameters) const {
  try {
    return parameters.VariableValue(name);
  } catch (const base::KeyNotFoundException& missing) {
    throw base::Exception("Parameter not set: " + name, missing);
  }
}

float OperatorExpression::Evaluate(const DravelTestParametrizedFloatParams& parameters) const {
  const float left = leftExpression->Evaluate(parameters);
  const float right = rightExpression->Evaluate(parameters);
  switch (expressionOperator) {
    case Operator::Add: return left + right;
    case Operator::Substract: return left - right;
    case Operator::Multiply: return left * right;
    case Operator::Divide: return left / right;
  }
  throw base::Exception("Operator not implemented: " + base::ToText(expressionOperator));
}

std::shared_ptr<const Expression> ParseExpression(std::string_view text) {
  // The split is at the last sign of the weaker pair, since the top of the tree is worked out
  // last: 10-4-3 becomes (10-4)-3 = 3, and 2+3*4 splits at the plus and gives 14.
  for (const std::string_view signs : {"+-", "*/"})
    if (const size_t at = text.find_last_of(signs); at != text.npos)
      return std::make_shared<OperatorExpression>(ParseExpression(text.substr(0, at)),
                                                  ParseExpression(text.substr(at + 1)), OperatorOf(text[at]));
  text = base::Trim(text);
  if (text.empty()) return std::make_shared<FloatExpression>(0.0f);
  float value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The number has to take up the whole text: in 2x reading stops at the x, so 2x is taken for a
  // parameter's name.
  if (error == std::errc() && end == text.data() + text.size()) return std::make_shared<FloatExpression>(value);
  return std::make_shared<ParameterExpression>(std::string(text));
}

}  // namespace football::DravelExpressionParser
