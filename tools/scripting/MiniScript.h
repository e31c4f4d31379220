#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/commands/Commands.h"
#include "core/commands/ScriptableEvents.h"
#include "platform/scene/Component.h"
#include "tools/scripting/ScriptNodes.h"

namespace scripting {

// Runs a script of developers' commands in the scene. ScriptingParser.h shows the language. Names with parentheses are
// functions of the script, else commands; Log(text) writes into the log. It ends, and events behave as usual again,
// with its node.
class MiniScript final : public platform::Behaviour {
 public:
  explicit MiniScript(const std::string& text);  // throws for what can't be understood

  // Makes a node for the script of a file.
  static void Run(const std::string& file);

  bool IsRunning() const { return run.IsRunning(); }

 protected:
  void OnStart() override;
  void OnDestroyed() override;

 private:
  enum class Flow { Next, Stop, Return };  // how a block ended

  // What a function has of its own.
  struct Frame {
    std::map<std::string, ScriptValue> variables;
    Flow flow = Flow::Next;
    ScriptValue result;
    int calls = 0;  // of functions, one in the other
  };

  base::Routine RunAll();
  base::Routine RunEvent(const Statement& handler);
  base::Routine Do(const Block& block, Frame& frame);
  base::Routine Do(const Statement& statement, Frame& frame);
  base::Routine DoIf(const Statement& statement, Frame& frame);
  base::Routine DoFor(const Statement& statement, Frame& frame);
  base::Routine DoLoop(const Statement& statement, Frame& frame);
  base::Routine Compute(const Expression& expression, Frame& frame, ScriptValue& result);  // functions may take time
  void ReplaceEvent(const Statement& handler);

  ScriptValue Evaluate(const Expression& expression, const Frame& frame) const;
  ScriptValue Call(const Expression& call, const Frame& frame) const;
  const core::Command& CommandOf(const Expression& call) const;
  const ScriptValue& Variable(const Expression& name, const Frame& frame) const;

  const Script script;
  Frame globals;
  base::Routine run;
  mutable std::map<const Expression*, core::Command> commands;                     // that were called already
  std::vector<std::pair<core::ScriptableEvent*, core::ScriptableEvent>> replaced;  // with what happened before
};

}  // namespace scripting
