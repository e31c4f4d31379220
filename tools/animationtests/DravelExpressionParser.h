#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/EnumNames.h"

namespace football {

class DravelTestParametrizedFloatParams;

// The first way in which tests wrote their numbers: the four operations without brackets and signs, worked out from the
// left in single precision. -3 is 0 - 3 for it. MathExpression has taken its place.
namespace DravelExpressionParser {

struct Expression {
  virtual ~Expression() = default;
  virtual float Evaluate(const DravelTestParametrizedFloatParams& parameters) const = 0;
};

struct FloatExpression final : Expression {
  float value;

  explicit FloatExpression(float value) : value(value) {}
  float Evaluate(const DravelTestParametrizedFloatParams&) const override { return value; }
};

struct ParameterExpression final : Expression {
  std::string name;

  explicit ParameterExpression(std::string name) : name(std::move(name)) {}
  float Evaluate(const DravelTestParametrizedFloatParams& parameters) const override;
};

enum class Operator : int32_t { Add, Substract, Multiply, Divide };
constexpr auto EnumNames(Operator) {
  using enum Operator;
  return std::to_array<base::EnumName<Operator>>(
      {{Add, "Add"}, {Substract, "Substract"}, {Multiply, "Multiply"}, {Divide, "Divide"}});
}

struct OperatorExpression final : Expression {
  std::shared_ptr<const Expression> leftExpression;
  std::shared_ptr<const Expression> rightExpression;
  Operator expressionOperator;

  OperatorExpression(std::shared_ptr<const Expression> left, std::shared_ptr<const Expression> right, Operator type)
      : leftExpression(std::move(left)), rightExpression(std::move(right)), expressionOperator(type) {}
  float Evaluate(const DravelTestParametrizedFloatParams& parameters) const override;
};

std::shared_ptr<const Expression> ParseExpression(std::string_view text);

}  // namespace DravelExpressionParser

}  // namespace football
