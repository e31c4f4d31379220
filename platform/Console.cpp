#include "platform/Console.h"

#include <cstdio>
#include <mutex>
#include <thread>

#include "platform/StackReader.h"

namespace platform {
namespace {

const std::thread::id MainThread = std::this_thread::get_id();

struct Entry {
  ConsoleEntry kind;
  std::string text;
  std::string stackTrace;
};

std::mutex lock;
std::vector<Entry> ofOtherThreads;  // guarded by the lock

}  // namespace

void WriteToConsole(ConsoleEntry kind, std::string_view text, std::string_view stackTrace) {
  std::string line;
  line.reserve(text.size() + stackTrace.size() + 4);
  line += "IWEE"[int(kind)];
  line += ' ';
  line += text;
  line += '\n';
  line += stackTrace;
  if (line.back() != '\n') line += '\n';
  std::fwrite(line.data(), 1, line.size(), stderr);  // one call: the stream's own lock keeps it whole

  Entry entry = {kind, std::string(text), std::string(stackTrace)};
  if (std::this_thread::get_id() == MainThread) return ConsoleWritten()(kind, entry.text, entry.stackTrace);
  const std::lock_guard guard(lock);
  ofOtherThreads.push_back(std::move(entry));
}

void WriteToConsole(const base::Exception& error) {
  ReportWithStack([error, text = error.Text()] { WriteToConsole(ConsoleEntry::Exception, text, error.StackTrace()); },
                  error.Text());
}

base::Event<ConsoleEntry, const std::string&, const std::string&>& ConsoleWritten() {
  static base::Event<ConsoleEntry, const std::string&, const std::string&> event;
  return event;
}

void RaiseEntriesOfOtherThreads() {
  std::vector<Entry> entries;
  {
    const std::lock_guard guard(lock);
    entries.swap(ofOtherThreads);
  }
  for (const Entry& entry : entries) ConsoleWritten()(entry.kind, entry.text, entry.stackTrace);
}

}  // namespace platform
