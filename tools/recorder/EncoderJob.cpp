#include "tools/recorder/EncoderJob.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <thread>

#include "base/Exception.h"
#include "core/AppEvents.h"

namespace tools {
namespace {

// Its output and its errors come out of one pipe.
pid_t Start(std::vector<std::string>& words, int output) {
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", 0, 0);
  posix_spawn_file_actions_adddup2(&files, output, STDOUT_FILENO);
  posix_spawn_file_actions_adddup2(&files, output, STDERR_FILENO);
  pid_t process = -1;
  const int error = posix_spawnp(&process, arguments.front(), &files, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&files);
  if (error) throw base::IOException(words.front() + " can't be started: " + std::strerror(error));
  return process;
}

}  // namespace

void RunProgram(std::vector<std::string> words, base::Callback<void(const std::string& line)> onLine,
                base::Callback<void(bool isSuccess)> onEnd) {
  int ends[2];
  if (::pipe2(ends, O_CLOEXEC)) throw base::IOException(std::string("No pipe: ") + std::strerror(errno));
  std::FILE* output = ::fdopen(ends[0], "r");
  pid_t process;
  try {
    process = Start(words, ends[1]);
  } catch (...) {
    ::close(ends[1]);
    std::fclose(output);
    throw;
  }
  ::close(ends[1]);
  std::thread([=] {
    std::string line;
    for (int letter; (letter = std::fgetc(output)) != EOF;) {
      if (letter != '\n' && letter != '\r') {
        line += char(letter);
        continue;
      }
      core::AppEvents::InvokeOnNextUpdate([onLine, line] { onLine(line); });
      line.clear();
    }
    std::fclose(output);
    int status = 0;
    ::waitpid(process, &status, 0);
    core::AppEvents::InvokeOnNextUpdate([onEnd, status] { onEnd(WIFEXITED(status) && WEXITSTATUS(status) == 0); });
  }).detach();
}

}  // namespace tools
