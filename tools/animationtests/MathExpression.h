#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"

namespace football {

// A formula over named variables, compiled once and evaluated as often as one likes:
//
//   const MathExpression formula("-2 * (speed + 0.5) / 3");
//   formula.Evaluate(valueOf);
//
// It knows decimal numbers, names, brackets, signs and the four operations with their usual precedence. Divisions by
// zero are those of floating point.
class MathExpression {
 public:
  explicit MathExpression(std::string_view text);  // throws a FormatException that says where it breaks

  // What valueOf throws reaches the caller.
  double Evaluate(const base::Callback<double(const std::string& name)>& valueOf) const;

 private:
  class Compiler;

  // In the order in which they are carried out: operands go onto a stack, operations take them from it.
  struct Step {
    enum class Kind { Number, Variable, Negate, Add, Subtract, Multiply, Divide };
    Kind kind;
    double number = 0;
    std::string name = {};
  };
  std::vector<Step> steps;
};

}  // namespace football
