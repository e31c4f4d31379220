/*
 * Hands checked web and mail addresses to an outside program and reports when that fails. The
 * public calls judge the address as it came in; Open then encodes it, notes it down and has Start
 * launch the program without waiting for it. Update collects the programs that have ended, so it
 * must be called regularly. Failed is raised by Open for what goes wrong at once and by Update for
 * what shows later.
 */
#include "platform/device/AddressOpener.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <strings.h>
#include <sys/wait.h>

#include <cstring>

#include "base/Text.h"
#include "platform/Console.h"

extern char** environ;

namespace platform {
namespace {

// Other bytes, a space or a quote for instance, have no place in an address.
std::string Encode(std::string_view address) {
  // The percent sign is let through, so what is already escaped isn't escaped twice. A space
  // becomes "%20", and a letter of two bytes in UTF-8 becomes two such groups.
  constexpr std::string_view Allowed = "-._~:/?#[]@!$&'()*+,;=%";
  constexpr char Digits[] = "0123456789ABCDEF";
  std::string encoded;
  for (const char c : address) {
    const bool isLetterOrDigit = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
    if (isLetterOrDigit || Allowed.find(c) != Allowed.npos)
      encoded += c;
    else
      encoded += {'%', Digits[uint8_t(c) >> 4], Digits[uint8_t(c) & 15]};
  }
  return encoded;
}

bool StartsWith(const std::string& address, const char* scheme) {
  // Schemes count in any mix of capitals. An address shorter than the scheme differs at its
  // closing zero.
  return strncasecmp(address.c_str(), scheme, std::strlen(scheme)) == 0;
}

// A scheme with nothing behind it is refused.
bool IsWebPage(const std::string& address) {
  for (const char* scheme : {"http://", "https://"})
    if (StartsWith(address, scheme)) return address.size() > std::strlen(scheme);
  return false;
}

// Mail programs know further fields, one of which attaches files.
bool IsMail(const std::string& address) {
  if (!StartsWith(address, "mailto:")) return false;
  const size_t question = address.find('?');
  if (question == address.npos) return true;
  // One foreign field refuses the whole address: "subject=Hi&cc=x" fails at "cc=x". An & within a
  // body has to be written as %26, or what follows it is taken for a field.
  for (const std::string& field : base::Split(address.substr(question + 1), "&"))
    if (!StartsWith(field, "subject=") && !StartsWith(field, "body=")) return false;
  return true;
}

}  // namespace

bool AddressOpener::OpenWebPage(const std::string& address) { return Open(address, IsWebPage(address)); }
bool AddressOpener::OpenMail(const std::string& address) { return Open(address, IsMail(address)); }

bool AddressOpener::Open(const std::string& address, bool isAllowed) {
  const std::string encoded = Encode(address);
  if (!isAllowed) {
    WriteToConsole(ConsoleEntry::Error, "Refused to open " + encoded);
    Failed();
    return false;
  }
  // Noted before the start, so the list also holds addresses whose program couldn't be started.
  opened.push_back(encoded);
  if (program.empty() || Start(encoded)) return true;
  Failed();
  return false;
}

void AddressOpener::Update() {
  constexpr auto Patience = std::chrono::seconds(10);  // a browser that the player has used may end as it likes
  bool hasFailed = false;
  std::erase_if(started, [&](int process) {
    int status = 0;
    // WNOHANG keeps the frame from waiting; 0 means that the program still runs. If waitpid fails,
    // status stays 0 and the process is dropped without counting as a failure.
    if (waitpid(process, &status, WNOHANG) == 0) return false;
    hasFailed |= status != 0;
    return true;
  });
  // Time runs from the latest start, whichever program has ended.
  if (!hasFailed || std::chrono::steady_clock::now() - lastStart > Patience) return;
  WriteToConsole(ConsoleEntry::Warning, program + " could show nothing");
  Failed();
}

bool AddressOpener::Start(const std::string& address) {
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);  // it stays when the game goes
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  // The program outlives the game and shouldn't read from or write to its console.
  for (const int stream : {0, 1, 2}) posix_spawn_file_actions_addopen(&files, stream, "/dev/null", O_RDWR, 0);

  char* const arguments[] = {program.data(), const_cast<char*>(address.c_str()), nullptr};
  pid_t process = 0;
  // Looks the program up in PATH, and returns the error itself instead of setting errno.
  const int error = posix_spawnp(&process, program.c_str(), &files, &attributes, arguments, environ);
  posix_spawn_file_actions_destroy(&files);
  posix_spawnattr_destroy(&attributes);
  if (error != 0) {
    WriteToConsole(ConsoleEntry::Error, "Can't start " + program + ": " + std::strerror(error));
    return false;
  }
  // Kept so that Update can wait for it; an ended child that nobody waits for stays in the process
  // table.
  started.push_back(process);
  lastStart = std::chrono::steady_clock::now();
  return true;
}

}  // namespace platform
