/*
 * Turns a formula into a list of steps and runs it. Compiler descends from sums through products
 * to operands and writes each operation after what it works on, so that precedence and brackets
 * are settled by the order of the steps alone. Evaluate then needs no more than a stack of
 * numbers.
 */
#include "tools/animationtests/MathExpression.h"

#include <charconv>
#include <functional>

#include "base/Exception.h"
#include "base/Text.h"

namespace football {

class MathExpression::Compiler {
 public:
  // The text is only viewed and the steps belong to the caller, so a Compiler must not outlive
  // either.
  Compiler(std::string_view text, std::vector<Step>& steps) : text(text), steps(steps) {
    Sum();
    SkipSpace();
    if (at < text.size()) Fail();
  }

 private:
  using Kind = Step::Kind;

  // A sign or a bracket leads to another Operand inside the first, so this bounds the recursion:
  // 99 of them around a number pass, 100 fail.
  static constexpr int MaxDepth = 100;

  void Sum() { Chain(&Compiler::Product, '+', Kind::Add, '-', Kind::Subtract); }
  void Product() { Chain(&Compiler::Operand, '*', Kind::Multiply, '/', Kind::Divide); }

  // Operands with either operation between them, from the left to the right.
  void Chain(void (Compiler::*operand)(), char firstSign, Kind first, char secondSign, Kind second) {
    (this->*operand)();
    // Each operation is written before the next sign is read, so 8 - 3 - 2 becomes 8 3 - 2 - and
    // gives 3, not 7.
    for (;;) {
      const bool isFirst = Takes(firstSign);
      if (!isFirst && !Takes(secondSign)) return;
      (this->*operand)();
      steps.push_back({isFirst ? first : second});
    }
  }

  void Operand() {
    if (++depth > MaxDepth) Fail();
    // A sign takes just the next operand: -a * b is (-a) * b.
    if (Takes('-')) {
      Operand();
      steps.push_back({Kind::Negate});
    } else if (Takes('+')) {
      Operand();
    } else if (Takes('(')) {
      Sum();
      if (!Takes(')')) Fail();
    } else if (at < text.size() && (std::isdigit(uint8_t(text[at])) || text[at] == '.')) {
      Number();
    } else {
      Name();
    }
    --depth;
  }

  void Number() {
    double number = 0;
    // Takes as much as makes a number, so 1.2.3 leaves .3 behind, which the constructor rejects.
    const auto [end, error] = std::from_chars(text.data() + at, text.data() + text.size(), number);
    if (error != std::errc()) Fail();
    at = size_t(end - text.data());
    steps.push_back({Kind::Number, number});
  }

  void Name() {
    const size_t start = at;
    while (at < text.size() && IsPartOfName(text[at])) ++at;
    if (at == start) Fail();
    steps.push_back({Kind::Variable, 0, std::string(text.substr(start, at - start))});
  }

  // isalnum is undefined for negative values, hence the cast; bytes from 0x80 on let names in
  // UTF-8 through.
  static bool IsPartOfName(char c) { return std::isalnum(uint8_t(c)) || c == '_' || uint8_t(c) >= 0x80; }

  void SkipSpace() {
    while (at < text.size() && std::isspace(uint8_t(text[at]))) ++at;
  }

  bool Takes(char c) {
    SkipSpace();
    if (at == text.size() || text[at] != c) return false;
    ++at;
    return true;
  }

  [[noreturn]] void Fail() const {
    throw base::FormatException("Not a formula from character " + std::to_string(at + 1) + " on: " + std::string(text));
  }

  const std::string_view text;
  std::vector<Step>& steps;
  size_t at = 0;
  int depth = 0;
};

MathExpression::MathExpression(std::string_view text) { Compiler(text, steps); }

double MathExpression::Evaluate(const base::Callback<double(const std::string& name)>& valueOf) const {
  using enum Step::Kind;
  std::vector<double> stack;
  const auto operate = [&](auto operation) {
    // The right operand is on top, as it was pushed last.
    const double right = stack.back();
    stack.pop_back();
    stack.back() = operation(stack.back(), right);
  };
  for (const Step& step : steps) switch (step.kind) {
      case Number: stack.push_back(step.number); break;
      case Variable: stack.push_back(valueOf(step.name)); break;
      case Negate: stack.back() = -stack.back(); break;
      case Add: operate(std::plus()); break;
      case Subtract: operate(std::minus()); break;
      case Multiply: operate(std::multiplies()); break;
      case Divide: operate(std::divides()); break;
    }
  return stack.back();
}

}  // namespace football
