#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "base/Event.h"

namespace platform {

// Shows web pages and drafts of mails in the player's own programs. Addresses come from servers, so only those that
// such a program can't take for anything else are let through, and no shell sees them.
class AddressOpener {
 public:
  // `program` gets the address as its only argument. Without one nothing is started, as tests want it.
  explicit AddressOpener(std::string program = "") : program(std::move(program)) {}

  // Whoever asked for an address gets nothing to see: it was refused, or no program could show it. That may turn out
  // only after the call, in Update.
  base::Event<> Failed;

  // http and https. False when the address is refused or the program can't be started; the console has the reason.
  bool OpenWebPage(const std::string& address);

  // "mailto:" with a recipient, a subject and a body.
  bool OpenMail(const std::string& address);

  // What was let through, the newest last.
  const std::vector<std::string>& Opened() const { return opened; }
  // When a program was last started; the beginning of time if never.
  std::chrono::steady_clock::time_point LastStart() const { return lastStart; }

  // In each frame: hears of programs that have ended.
  void Update();

 private:
  bool Open(const std::string& address, bool isAllowed);
  bool Start(const std::string& address);

  std::string program;
  std::vector<std::string> opened;
  std::chrono::steady_clock::time_point lastStart;
  std::vector<int> started;  // process ids whose end has not been heard of
};

AddressOpener& Addresses();  // of the running game

}  // namespace platform
