#pragma once

#include <functional>
#include <thread>

#include "base/Exception.h"
#include "platform/network/Socket.h"

namespace platform {

// Answers each connection with whatever bytes the test wants, wrong ones too.
class TestServer {
 public:
  // Gets the whole request and the connection; the connection closes when it returns.
  using Answer = std::function<void(const std::string& request, Socket& connection)>;

  explicit TestServer(Answer answer) : answer(std::move(answer)), thread([this] { Run(); }) {}
  ~TestServer() {
    listener.Close();
    thread.join();
  }

  std::string Address(const std::string& path = "/") const {
    return "http://127.0.0.1:" + std::to_string(listener.Port()) + path;
  }

  static void Say(Socket& connection, const std::string& text) { connection.SendAll(std::as_bytes(std::span(text))); }

 private:
  void Run() {
    std::vector<std::thread> connections;
    while (const auto connection = listener.Accept())
      connections.emplace_back([this, connection] {
        try {
          answer(ReadRequest(*connection), *connection);
        } catch (const base::IOException&) {
          // the client has gone, as some tests want
        }
      });
    for (std::thread& connection : connections) connection.join();
  }

  static std::string ReadRequest(Socket& connection) {
    std::string request;
    size_t length = std::string::npos;
    std::byte buffer[4096];
    while (request.size() < length) {
      const size_t count = connection.Receive(buffer);
      if (count == 0) break;
      request.append(reinterpret_cast<const char*>(buffer), count);
      const size_t end = request.find("\r\n\r\n");
      if (end == request.npos) continue;
      const size_t field = request.find("Content-Length: ");
      length = end + 4 + (field == request.npos ? 0 : std::stoul(request.substr(field + 16)));
    }
    return request;
  }

  Answer answer;
  Listener listener;
  std::thread thread;
};

}  // namespace platform
