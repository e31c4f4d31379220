#pragma once

#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "tools/scripting/LexLocation.h"
#include "tools/scripting/Tokens.h"

// What a parsed script consists of.
namespace scripting {

struct ScriptValue : std::variant<std::monostate, double, bool, std::string> {
  using variant::variant;

  std::string ToText() const;  // as commands take it
  bool IsTrue() const;         // neither empty, nor 0, nor false
};

struct Expression;
using ExpressionPtr = std::shared_ptr<const Expression>;

// A value, a variable, an operation on one or two parts, or a call.
struct Expression {
  Tokens kind = Tokens::UNDEFINED;
  LexLocation location;
  ScriptValue value;  // NUMBER, STRING, BOOL, NULL_VALUE
  std::string name;   // IDENTIFIER, CALL
  std::vector<ExpressionPtr> parts;
  int height = 1;  // of all that lies below it
};

struct Statement;
using Block = std::vector<std::shared_ptr<const Statement>>;

struct Statement {
  Tokens kind = Tokens::UNDEFINED;  // what it begins with; ASSIGN, or CALL for an expression alone
  LexLocation location;
  std::string name;                  // the variable, event or function
  std::vector<ExpressionPtr> parts;  // conditions, one for each block; limits; the value
  std::vector<Block> blocks;         // one more than conditions where there is an else
  bool countsDown = false;
  std::vector<std::string> parameters = {};
};

struct Script {
  Block statements;
  std::map<std::string, std::shared_ptr<const Statement>> functions;
};

}  // namespace scripting
