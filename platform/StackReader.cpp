#include "platform/StackReader.h"

#include <cstdio>
#include <exception>
#include <optional>
#include <system_error>

#include "base/CallStack.h"
#include "base/Exception.h"
#include "platform/Console.h"
#include "platform/frame/FrameLoop.h"

namespace platform {
namespace {

thread_local StackReader* ofThisThread = nullptr;

}  // namespace

void ReportWithStack(base::Callback<void()> report, std::string_view meanwhile) {
  if (!ofThisThread || !ofThisThread->MustWait()) return report();
  if (!meanwhile.empty()) std::fprintf(stderr, "E %.*s\n", int(meanwhile.size()), meanwhile.data());
  ofThisThread->PutOff(std::move(report));
}

StackReader::StackReader() {
  ofThisThread = this;
  Frames().EarlyUpdate += {this, &StackReader::OnFrame};
}

StackReader::~StackReader() {
  Frames().EarlyUpdate -= {this, &StackReader::OnFrame};
  if (reading.joinable()) reading.join();
  RunWaiting();
  ofThisThread = nullptr;
}

void StackReader::PutOff(base::Callback<void()> report) {
  waiting.push_back(std::move(report));
  if (reading.joinable()) return;
  // Exactly those functions: each file of the program is read when one of its names is first asked for.
  const auto error = std::current_exception() ? std::optional(base::Exception::Current()) : std::nullopt;
  try {
    reading = std::thread([this, error, reporter = base::CallStack::Capture()] {
      reporter.Text();
      if (error) error->StackTrace();
      areNamesRead = true;
    });
  } catch (const std::system_error&) {  // there are too many threads
    RunWaiting();
  }
}

void StackReader::OnFrame() {
  if (areNamesRead && !waiting.empty()) RunWaiting();
}

// What these report themselves runs at once.
void StackReader::RunWaiting() {
  areNamesRead = true;
  for (const auto& report : std::exchange(waiting, {})) Guard(report);
}

}  // namespace platform
