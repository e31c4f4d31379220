/*
 * Appends reports to a text file, each with the time, the user and the facts gathered so far. The
 * setters only store values, and Record writes out what is known at that moment. One lock covers
 * both, so reports from several threads don't mix.
 */
#include "platform/device/CrashReporter.h"

#include <cstdio>

#include "platform/Console.h"
#include "platform/frame/Clock.h"

namespace platform {
namespace {

// Compared before a report is added, so the file may outgrow it by the last one.
constexpr uint64_t MaxFileSize = 1 << 20;

std::string TimeText(base::DateTime time) {
  char text[32];
  // Fixed widths with leading zeros make these texts sort by time.
  std::snprintf(text, sizeof(text), "%04d-%02d-%02dT%02d:%02d:%02dZ", time.Year(), time.Month(), time.Day(),
                time.Hour(), time.Minute(), time.Second());
  return text;
}

}  // namespace

CrashReporter::CrashReporter(Path file) : file(std::move(file)) {}

void CrashReporter::SetUserId(std::string id) {
  const std::lock_guard guard(lock);
  userId = std::move(id);
}

void CrashReporter::SetKey(const std::string& name, std::string value) {
  const std::lock_guard guard(lock);
  keys[name] = std::move(value);
}

void CrashReporter::SetUserMetadata(const std::string& name, std::string value) {
  const std::lock_guard guard(lock);
  metadata[name] = std::move(value);
}

void CrashReporter::Record(const std::string& message, const std::string& stackTrace) {
  // Held until the file is written. The mutex isn't recursive, so nothing called from here may
  // come back to this reporter.
  const std::lock_guard guard(lock);
  std::string report = "== " + TimeText(UtcNow()) + " user " + userId + "\n" + message + "\n";
  // Keys first, then metadata, each sorted by name as std::map keeps them.
  for (const auto* facts : {&keys, &metadata})
    for (const auto& [name, value] : *facts) report += "  " + name + " = " + value + "\n";
  report += stackTrace + "\n";

  Guard([&] {
    // The newest reports matter: the file before stays, those before it go.
    if (std::filesystem::exists(file) && std::filesystem::file_size(file) > MaxFileSize)
      std::filesystem::rename(file, file.string() + ".old");
    File(file, File::Mode::Append).Write(std::as_bytes(std::span(report)));
  });
}

}  // namespace platform
