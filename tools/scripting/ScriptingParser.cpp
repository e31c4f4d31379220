#include "tools/scripting/ScriptingParser.h"

#include <algorithm>
#include <charconv>

#include "base/Exception.h"
#include "base/Text.h"

namespace scripting {
namespace {

using enum Tokens;

constexpr int StrongestOperator = 5;
constexpr int MaxDepth = 256;

struct Level {
  explicit Level(int& depth) : depth(++depth) {}
  ~Level() { --depth; }
  int& depth;
};

// The higher, the closer it binds; 0 for what joins nothing.
int StrengthOf(Tokens kind) {
  switch (kind) {
    case OP_OR: return 1;
    case OP_AND: return 2;
    case OP_EQU:
    case OP_NEQ:
    case OP_GT:
    case OP_LT:
    case OP_GTE:
    case OP_LTE: return 3;
    case OP_PLUS:
    case OP_MINUS: return 4;
    case OP_MUL:
    case OP_DIV:
    case OP_MOD: return StrongestOperator;
    default: return 0;
  }
}

}  // namespace

ScriptingParser::ScriptingParser(Scanner scanner) : scanner(scanner) { next = this->scanner.Next(); }

void ScriptingParser::Fail(const std::string& expected) const {
  const std::string found = next.kind == END_OF_FILE ? "the end" : "\"" + next.text + "\"";
  throw base::FormatException("line " + std::to_string(next.location.startLine) + ", column " +
                              std::to_string(next.location.startColumn) + ": " + expected + " and not " + found);
}

void ScriptingParser::CheckDepth(int levels) const {
  if (levels > MaxDepth) Fail("nothing may be nested deeper than " + std::to_string(MaxDepth) + " levels,");
}

bool ScriptingParser::Accept(Tokens kind) {
  if (next.kind != kind) return false;
  next = scanner.Next();
  return true;
}

Token ScriptingParser::Expect(Tokens kind, const char* what) {
  if (next.kind != kind) Fail(std::string("here should stand ") + what);
  return std::exchange(next, scanner.Next());
}

Script ScriptingParser::Parse() {
  while (next.kind != END_OF_FILE)
    if (auto statement = ParseStatement()) script.statements.push_back(std::move(statement));
  return std::move(script);
}

Block ScriptingParser::ParseBlock() {
  Block block;
  Expect(LABRACKET, "{");
  while (!Accept(RABRACKET))
    if (auto statement = ParseStatement()) block.push_back(std::move(statement));
  return block;
}

// None for functions, which wait to be called.
std::shared_ptr<const Statement> ScriptingParser::ParseStatement() {
  const Level level(depth);
  CheckDepth(depth);
  auto statement = std::make_shared<Statement>(Statement{.kind = next.kind, .location = next.location});
  switch (next.kind) {
    case IF: ParseIf(*statement); break;
    case FOR: ParseFor(*statement); break;
    case REPEAT:
    case WHILE:
      Accept(next.kind);
      statement->parts.push_back(ParseExpression());
      statement->blocks.push_back(ParseBlock());
      break;
    case ON_EVENT:
      Accept(ON_EVENT);
      statement->name = ParsePath();
      statement->blocks.push_back(ParseBlock());
      break;
    case FUNCTION:
      ParseFunction(*statement);
      script.functions[statement->name] = statement;
      return nullptr;
    case WAIT:
      Accept(WAIT);
      statement->parts.push_back(ParseExpression());
      Expect(TERMINATOR, ";");
      break;
    case RETURN:
      Accept(next.kind);
      if (next.kind != TERMINATOR) statement->parts.push_back(ParseExpression());
      Expect(TERMINATOR, ";");
      break;
    case STOP:
    case PAUSE:
      Accept(next.kind);
      Expect(TERMINATOR, ";");
      break;
    default: ParseSimple(*statement); Expect(TERMINATOR, ";");
  }
  return statement;
}

void ScriptingParser::ParseIf(Statement& statement) {
  do {
    Accept(next.kind);
    statement.parts.push_back(ParseExpression());
    statement.blocks.push_back(ParseBlock());
  } while (next.kind == ELSEIF);
  if (Accept(ELSE)) statement.blocks.push_back(ParseBlock());
}

void ScriptingParser::ParseFor(Statement& statement) {
  Accept(FOR);
  statement.name = Expect(IDENTIFIER, "a name").text;
  Expect(OP_IN, "in");
  statement.parts.push_back(ParseExpression());
  statement.countsDown = Accept(OP_DOWNTO);
  if (!statement.countsDown) Expect(OP_TO, "to or downto");
  statement.parts.push_back(ParseExpression());
  statement.blocks.push_back(ParseBlock());
}

void ScriptingParser::ParseFunction(Statement& statement) {
  Accept(FUNCTION);
  statement.name = Expect(IDENTIFIER, "a name").text;
  Expect(LPAREN, "(");
  while (!Accept(RPAREN)) {
    statement.parameters.push_back(Expect(IDENTIFIER, "a name").text);
    if (next.kind != RPAREN) Expect(COMMA, ", or )");
  }
  statement.blocks.push_back(ParseBlock());
}

void ScriptingParser::ParseSimple(Statement& statement) {
  const ExpressionPtr expression = ParseExpression();
  const bool isVariable = expression->kind == IDENTIFIER;
  statement.kind = ASSIGN;
  statement.name = expression->name;
  if (isVariable && Accept(ASSIGN)) return statement.parts.push_back(ParseExpression());
  if (isVariable && (next.kind == OP_INC || next.kind == OP_DEC)) {
    const auto one = std::make_shared<Expression>(Expression{.kind = NUMBER, .value = 1.0});
    const Tokens operation = Accept(OP_INC) ? OP_PLUS : (Accept(OP_DEC), OP_MINUS);
    return statement.parts.push_back(std::make_shared<Expression>(
        Expression{.kind = operation, .location = expression->location, .parts = {expression, one}}));
  }
  if (expression->kind != CALL) Fail("here should stand = or a call");
  statement.kind = CALL;
  statement.parts.push_back(expression);
}

// "WalletModel.AddCurrency"
std::string ScriptingParser::ParsePath() {
  std::string path = Expect(IDENTIFIER, "a name").text;
  while (Accept(DOT)) path += "." + Expect(IDENTIFIER, "a name").text;
  return path;
}

ExpressionPtr ScriptingParser::ParseExpression(int weakest) {
  const Level level(depth);
  CheckDepth(depth);
  ExpressionPtr left = ParseOperand();
  for (int strength = StrengthOf(next.kind); strength > weakest; strength = StrengthOf(next.kind)) {
    const Token sign = std::exchange(next, scanner.Next());
    const ExpressionPtr right = ParseExpression(strength);
    const int height = std::max(left->height, right->height) + 1;  // a long sum is as deep as many brackets
    CheckDepth(height);
    left = std::make_shared<Expression>(
        Expression{.kind = sign.kind, .location = sign.location, .parts = {left, right}, .height = height});
  }
  return left;
}

ExpressionPtr ScriptingParser::ParseOperand() {
  Expression operand{.kind = next.kind, .location = next.location};
  switch (next.kind) {
    case NUMBER: operand.value = ParseNumber(); break;
    case STRING: operand.value = Expect(STRING, "").text; break;
    case BOOL: operand.value = Expect(BOOL, "").text == "true"; break;
    case NULL_VALUE: Accept(NULL_VALUE); break;
    case OP_NOT:
    case OP_MINUS:
      if (next.kind == OP_MINUS) operand.kind = OP_NEG;
      Accept(next.kind);
      operand.parts.push_back(ParseExpression(StrongestOperator));
      break;
    case LPAREN: {
      Accept(LPAREN);
      const ExpressionPtr inner = ParseExpression();
      Expect(RPAREN, ")");
      return inner;
    }
    case CALL: Accept(CALL); [[fallthrough]];
    case IDENTIFIER:
      operand.name = ParsePath();
      operand.kind = next.kind == LPAREN ? CALL : IDENTIFIER;
      if (operand.kind == CALL) operand.parts = ParseArguments();
      break;
    default: Fail("here should stand a value");
  }
  for (const ExpressionPtr& part : operand.parts) operand.height = std::max(operand.height, part->height + 1);
  CheckDepth(operand.height);
  return std::make_shared<Expression>(std::move(operand));
}

double ScriptingParser::ParseNumber() {
  double number = 0;
  const char* const textEnd = next.text.data() + next.text.size();
  const auto [end, error] = std::from_chars(next.text.data(), textEnd, number);
  if (error != std::errc() || end != textEnd) Fail("here should stand a number");
  Accept(NUMBER);
  return number;
}

std::vector<ExpressionPtr> ScriptingParser::ParseArguments() {
  std::vector<ExpressionPtr> arguments;
  Expect(LPAREN, "(");
  while (!Accept(RPAREN)) {
    arguments.push_back(ParseExpression());
    if (next.kind != RPAREN) Expect(COMMA, ", or )");
  }
  return arguments;
}

}  // namespace scripting
