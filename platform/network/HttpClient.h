#pragma once

#include <memory>

#include "base/Callback.h"
#include "platform/frame/MainQueue.h"
#include "platform/network/HttpRequest.h"

namespace platform {

struct HttpExchange;
class HttpWorker;

// A request on its way, for the main thread: poll it every frame, or be called when it is over. Whoever drops it
// aborts it, and is not called any more.
class HttpTransfer {
 public:
  using Done = base::Callback<void(HttpTransfer&)>;

  HttpTransfer(std::shared_ptr<HttpExchange> exchange, Done onDone);
  ~HttpTransfer();
  HttpTransfer(const HttpTransfer&) = delete;
  HttpTransfer& operator=(const HttpTransfer&) = delete;

  // Also after an abort.
  bool IsDone() const;

  HttpError Error() const;  // None until it is done
  std::string ErrorText() const;
  HttpResponse Response() const;

  // What came, unless it went into a file; once it is done. Answers that say no always come here.
  const std::string& Body() const;

  // From 0 to 1. Grows with every byte, even when the server doesn't tell how many there are.
  float Progress() const;
  int64_t BytesReceived() const;

  // The file, if any, is gone when this returns. Does nothing to a request that is done.
  void Abort();

 private:
  friend class HttpClient;
  std::shared_ptr<HttpExchange> exchange;
  Done onDone;
};

// An answer that is read while it comes, for threads that may wait. All waiting calls throw a base::IOException when
// the connection fails, when the answer ends before its announced length, or when it takes too long.
class HttpStream : public InputStream {
 public:
  struct Timeouts {                           // none where 0
    std::chrono::milliseconds response = {};  // until the body begins
    std::chrono::milliseconds read = {};      // for each piece of the body
    std::chrono::milliseconds whole = {};
  };

  HttpStream(std::shared_ptr<HttpExchange> exchange, Timeouts timeouts);
  ~HttpStream() override;

  // Returns when the body begins, whatever the response code is.
  HttpResponse WaitForResponse();

  size_t Read(std::span<std::byte> into) override;

  // Ends waiting calls; from any thread.
  void Close();

 private:
  void Wait(std::unique_lock<std::mutex>& held, std::chrono::milliseconds timeout, base::Callback<bool()> isOver);

  std::shared_ptr<HttpExchange> exchange;
  Timeouts timeouts;
};

// Talks http and https. Certificates are checked, redirections followed, and connections used again.
//
//   transfer = http.Send(HttpRequest::Form(address, {{"action", "1"}}), Callback<...>(this, &Settings::OnAnswer));
//   transfer = http.Download({.address = address}, file);
//   while (!transfer->IsDone()) co_await NextFrame();
//
// When it goes, requests on their way end as aborted.
class HttpClient {
 public:
  // Answers are brought to the main thread by this queue, which must outlive the client.
  explicit HttpClient(MainQueue& mainThread);
  ~HttpClient();

  std::shared_ptr<HttpTransfer> Send(HttpRequest request, HttpTransfer::Done onDone = {});

  // The answer's body goes into the file, which is there only if all went well.
  std::shared_ptr<HttpTransfer> Download(HttpRequest request, Path file, HttpTransfer::Done onDone = {});

  // Returns at once. From any thread.
  std::shared_ptr<HttpStream> Stream(HttpRequest request, HttpStream::Timeouts timeouts = {});

  // Further requests to the same host wait for a free connection. 0 is no limit.
  void SetMaxConnectionsPerHost(int count);

 private:
  std::shared_ptr<HttpTransfer> Start(std::shared_ptr<HttpExchange> exchange, HttpTransfer::Done onDone);

  MainQueue& mainThread;
  std::shared_ptr<HttpWorker> worker;
};

HttpClient& Http();  // of the running game, which needs a host for it

}  // namespace platform
