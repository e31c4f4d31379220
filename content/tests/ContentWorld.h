#pragma once

#include <functional>
#include <map>
#include <thread>

#include "content/download/DownloadManager.h"
#include "content/download/FileCache.h"
#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"
#include "platform/tests/TestServer.h"

namespace content {

// A running game with folders of its own and a server whose answers the test decides.
struct ContentWorld {
  explicit ContentWorld(const platform::Path& shipped = "")
      : services(platform::FolderPaths::Under(shipped, folder.path)) {
    platform::MakeFolders(services.folders);
  }
  ~ContentWorld() { DownloadManager::Shutdown(); }

  bool RunUntil(const std::function<bool()>& isOver) {
    for (int i = 0; i < 60000 && !isOver(); ++i, std::this_thread::sleep_for(std::chrono::milliseconds(1)))
      game.Frame();
    return isOver();
  }

  std::shared_ptr<FileCache> MakeCache() {
    auto cache = std::make_shared<FileCache>(services.folders.persistentData.string(), false, 20);
    cache->SetUpdateIntervalSeconds(0);
    return cache;
  }

  size_t FilesIn(const platform::Path& path) const {
    const std::filesystem::directory_iterator files(path);
    return size_t(std::distance(begin(files), end(files)));
  }

  core::TestWorld game;
  platform::TemporaryFolder folder;
  platform::Services services;
};

// Hands out what the test puts into it, and counts how often. Answers to /held... never end by themselves.
class ContentServer {
 public:
  void Set(const std::string& path, const std::string& body, int code = 200, int64_t announcedSize = -1) {
    const std::lock_guard guard(lock);
    const int64_t size = announcedSize < 0 ? int64_t(body.size()) : announcedSize;
    answers[path] = "HTTP/1.1 " + std::to_string(code) + " Answer Text\r\nContent-Length: " + std::to_string(size) +
                    "\r\n\r\n" + body;
  }
  std::string Address(const std::string& path) const { return server.Address(path); }
  int Requests(const std::string& path) const {
    const std::lock_guard guard(lock);
    const auto found = requests.find(path);
    return found == requests.end() ? 0 : found->second;
  }

 private:
  void Answer(const std::string& request, platform::Socket& connection) {
    const std::string path = request.substr(4, request.find(" HTTP") - 4);
    std::unique_lock guard(lock);
    ++requests[path];
    const auto found = answers.find(path);
    const std::string answer =
        found == answers.end() ? "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n" : found->second;
    guard.unlock();
    platform::TestServer::Say(connection, answer);
    std::byte nothing[1];
    if (path.starts_with("/held")) connection.Receive(nothing);  // until the client hangs up
  }

  mutable std::mutex lock;
  std::map<std::string, std::string> answers;
  std::map<std::string, int> requests;
  platform::TestServer server{
      [this](const std::string& request, platform::Socket& connection) { Answer(request, connection); }};
};

inline std::span<const std::byte> BytesOf(std::string_view text) { return std::as_bytes(std::span(text)); }
inline std::string TextOf(const std::vector<std::byte>& bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

}  // namespace content
