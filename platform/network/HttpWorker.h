#pragma once

#include <atomic>
#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

#include "platform/frame/OutsideWork.h"
#include "platform/network/HttpClient.h"

using CURL = void;
using CURLM = void;

namespace platform {

// A request and its answer, shared by the worker, which fills it, and the thread that looks at it or waits.
struct HttpExchange {
  enum class Body { InMemory, InFile, Streamed };

  // Set before it starts.
  HttpRequest request;
  Body bodyGoes = Body::InMemory;
  Path path;
  std::chrono::milliseconds timeout = {};
  std::shared_ptr<HttpWorker> worker;
  base::Callback<void()> onDone;  // called on the worker's thread

  std::mutex lock;  // guards all below
  std::condition_variable changed;
  HttpResponse response;
  bool hasResponse = false;
  int64_t received = 0;
  std::string body;      // of a stream: what nobody has read yet
  size_t bodyStart = 0;  // the bytes before it are read
  std::optional<File> file;
  bool isPaused = false;  // the reader of a stream has not kept up
  bool isDone = false;
  HttpError error = HttpError::None;
  std::string errorText;
  std::optional<OutsideWork> outsideWork{std::in_place};  // until it is done

  // The lock must be held.
  void End(HttpError reason, std::string text);
  void EndWell();
  bool HasRoom() const { return body.size() - bodyStart < (1 << 20); }
};

// The thread that all requests run on.
class HttpWorker {
 public:
  HttpWorker();
  ~HttpWorker();

  void Start(std::shared_ptr<HttpExchange> exchange);
  void Wake();  // to look at exchanges that were aborted or read
  void Stop();  // aborts all

  std::atomic<int> maxConnectionsPerHost = 0;

 private:
  void Run();
  void TakeIn();
  void LookAtExchanges();
  void Finish(CURL* handle, int result);
  void Remove(CURL* handle);

  CURLM* const connections;
  std::mutex lock;  // guards the next two
  std::vector<std::shared_ptr<HttpExchange>> incoming;
  bool isStopped = false;

  struct Running;
  std::map<CURL*, std::unique_ptr<Running>> running;  // on the worker's thread only
  std::thread thread;
};

}  // namespace platform
