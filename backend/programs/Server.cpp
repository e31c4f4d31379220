/*
 * Runs the game's server as a program of its own. Run starts from default folders and ports, lets
 * the arguments replace them, starts the LocalServer and then sleeps until SIGINT or SIGTERM
 * comes. Errors of type base::Exception end in main with a message and code 2.
 */
#include <csignal>
#include <cstdio>

#include "backend/LocalServer.h"
#include "base/Exception.h"
#include "communication/session/Handlers.h"
#include "platform/storage/Folders.h"

namespace {

constexpr const char* Help =
    "The game's server, for this machine only\n"
    "  --accounts FOLDER  where users are kept\n"
    "  --content FOLDER   settings.json, and files to hand out\n"
    "  --world PORT       of the game world, 1935 by default\n"
    "  --web PORT         of everything that goes by http, 8080 by default\n";

// atoi gives 0 for text without a number, which the range check refuses. The check is made on an
// int, before the value is narrowed: 65536 would otherwise become 0.
uint16_t ParsePort(const char* text) {
  const int port = std::atoi(text);
  if (port < 1 || port > 65535) throw base::ArgumentException(std::string(text) + " is no port");
  return uint16_t(port);
}

int Run(int count, char** arguments) {
  const auto folders = platform::FolderPaths::OfUser("");
  backend::LocalServer::Options options = {.accounts = folders.persistentData / "accounts",
                                           .content = platform::ShippedFolder() / "Server",
                                           .worldPort = 1935,
                                           .webPort = 8080};
  // Options come in pairs. A last one without a value, such as a lone "--help", prints the help
  // and ends with 0.
  for (int i = 1; i < count; i += 2) {
    const std::string option = arguments[i];
    const char* const value = i + 1 < count ? arguments[i + 1] : nullptr;
    if (!value) return std::fputs(Help, stdout), 0;
    if (option == "--accounts")
      options.accounts = value;
    else if (option == "--content")
      options.content = value;
    else if (option == "--world")
      options.worldPort = ParsePort(value);
    else if (option == "--web")
      options.webPort = ParsePort(value);
    else
      throw base::ArgumentException("Unknown option " + option);
  }

  sigset_t ends;  // before any thread begins, so that all of them leave these signals to us
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);

  communication::Handlers::Register();
  const backend::LocalServer server(options);
  std::printf("World 127.0.0.1:%d\nWeb   %s\n", server.world.Port(), server.web.Address().c_str());
  // Whoever reads this through a pipe needs the ports now, not when the program ends.
  std::fflush(stdout);
  int signal = 0;
  // The server lives until this returns, and its destructor ends it.
  sigwait(&ends, &signal);
  return 0;
}

}  // namespace

int main(int count, char** arguments) {
  try {
    return Run(count, arguments);
  } catch (const base::Exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
  }
}
