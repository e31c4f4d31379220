#pragma once

#include <optional>
#include <string>
#include <vector>

#include "tools/console/GestureUtil.h"
#include "tools/console/Reporter.h"

namespace tools {

// The developers' console over the game: what it said, what it was like then, and a line for commands, which completes
// their names and shows what they take. Two circles drawn on the screen open it, and the key above Tab.
//
//   const LiveConsole console;
//   host.Run();
class LiveConsole {
 public:
  LiveConsole();
  ~LiveConsole();
  LiveConsole(const LiveConsole&) = delete;
  LiveConsole& operator=(const LiveConsole&) = delete;

  void Open(bool value);

 private:
  void OnUpdate();
  void Draw();
  void DrawCommandLine();
  void DrawSuggestions();
  void DrawFilters();
  void DrawLogs();
  void DrawSystem() const;
  void DrawDetails(const Log& log) const;
  void Execute();
  bool IsShown(const Log& log) const;
  std::string SampleText(const Log& log) const;  // what the user wants to see beside each message

  Reporter reporter;
  GestureUtil gesture{2};
  bool isOpen = false;

  std::string line;
  std::string answer;
  bool showsInfo = true, showsWarnings = true, showsErrors = true;
  bool isCollapsed = true;
  bool showsTime = false, showsScene = false, showsMemory = false, showsFps = false;
  std::string searched;
  std::optional<Log> selected;
};

}  // namespace tools
