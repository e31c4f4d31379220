#pragma once

#include <atomic>
#include <string_view>
#include <thread>
#include <vector>

#include "base/Callback.h"

namespace platform {

// For reports that show a call stack: the first one takes a third of a second, in which the names of all functions are
// read. A game that somebody looks at may not stand still for so long. So another thread reads them, and what the main
// thread reports meanwhile runs in its order when they are there:
//
//   ReportWithStack([error] { Write(error.Text() + error.StackTrace()); }, error.Text());
//
// `meanwhile` is written at once where the report has to wait, as the game may not live to see it. Other threads, games
// without a window and all later reports don't wait.
void ReportWithStack(base::Callback<void()> report, std::string_view meanwhile = {});

// Lets the thread that makes it wait like that. Its end runs what still waits.
class StackReader {
 public:
  StackReader();
  ~StackReader();
  StackReader(const StackReader&) = delete;
  StackReader& operator=(const StackReader&) = delete;

 private:
  friend void ReportWithStack(base::Callback<void()> report, std::string_view meanwhile);

  bool MustWait() const { return !areNamesRead || !waiting.empty(); }
  void PutOff(base::Callback<void()> report);
  void OnFrame();
  void RunWaiting();

  std::vector<base::Callback<void()>> waiting;
  std::atomic<bool> areNamesRead = false;
  std::thread reading;
};

}  // namespace platform
