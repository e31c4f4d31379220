#pragma once

#include <condition_variable>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "platform/network/Socket.h"

namespace backend {

struct WebRequest {
  std::string method;
  std::string path;  // decoded, without the query: "/api/quality"
  std::map<std::string, std::string> query;
  std::string body;

  std::map<std::string, std::string> Form() const;  // of a posted one
};

struct WebAnswer {
  int code = 200;
  std::string type = "application/json";
  std::string body = {};
};

// Takes http requests on this machine. Each has a connection and a thread of its own.
class HttpListener {
 public:
  // Called on several threads at once.
  using Handler = std::function<WebAnswer(const WebRequest&)>;

  explicit HttpListener(Handler handler, uint16_t port = 0);
  ~HttpListener();

  uint16_t Port() const { return listener.Port(); }

 private:
  void Accept();
  void Serve(const std::shared_ptr<platform::Socket>& connection);

  const Handler handler;
  platform::Listener listener;

  std::mutex lock;  // guards the connections
  std::condition_variable changed;
  std::vector<std::shared_ptr<platform::Socket>> connections;
  std::thread accepting;
};

}  // namespace backend
