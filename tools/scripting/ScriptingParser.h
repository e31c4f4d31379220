#pragma once

#include "tools/scripting/Scanner.h"
#include "tools/scripting/ScriptNodes.h"

namespace scripting {

// Understands scripts of developers' commands:
//
//   # Ten packs, one after the other, as soon as there is money for them.
//   function open(kind) {
//     ShopModel.BuyPack(kind);
//     wait 0.5;
//   }
//   WalletModel.AddCurrency("Hard", 10 * 60);
//   for i in 1 to 10 { open("Gold"); }
//   if i > 9 { Log("done"); } else { stop; }
//   on CommandScriptingExample.ExampleEvent { Log("instead of what usually happens"); }
//
// Also `repeat 3 { }`, `while x < 3 { }`, `pause;` for one frame, `stop;` to leave a loop, and `return`.
class ScriptingParser {
 public:
  explicit ScriptingParser(Scanner scanner);

  // Throws a FormatException that names line and column.
  Script Parse();

 private:
  [[noreturn]] void Fail(const std::string& expected) const;
  void CheckDepth(int levels) const;  // or a hostile script would fill the stack
  bool Accept(Tokens kind);
  Token Expect(Tokens kind, const char* what);

  std::shared_ptr<const Statement> ParseStatement();
  void ParseIf(Statement& statement);
  void ParseFor(Statement& statement);
  void ParseFunction(Statement& statement);
  void ParseSimple(Statement& statement);  // an assignment, or a call
  Block ParseBlock();
  std::string ParsePath();

  ExpressionPtr ParseExpression(int weakest = 0);
  ExpressionPtr ParseOperand();
  double ParseNumber();
  std::vector<ExpressionPtr> ParseArguments();

  Scanner scanner;
  Token next;
  Script script;
  int depth = 0;
};

}  // namespace scripting
