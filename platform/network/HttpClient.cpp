/*
 * Starts requests on one worker thread and hands out two views of their shared HttpExchange. A
 * transfer is polled or calls back through the main thread's queue, while a stream blocks its
 * reader on the exchange's condition variable. Both look at the exchange under its lock, and both
 * abort by ending it and waking the worker, which then lets go of the connection.
 */
#include "platform/network/HttpClient.h"

#include "base/Exception.h"
#include "platform/network/HttpWorker.h"

namespace platform {
namespace {

// A line end would begin a header that the caller did not mean.
void CheckHeaders(const HttpRequest& request) {
  for (const auto& [name, value] : request.headers) {
    // A value such as "a\r\nX: b" would be sent as two headers, so it is refused.
    const bool isSound =
        !name.empty() && name.find_first_of(":\r\n") == name.npos && value.find_first_of("\r\n") == value.npos;
    if (!isSound) throw base::ArgumentException("Not a header: " + name);
  }
}

// The check comes first, so a bad header throws to the caller before anything is queued.
std::shared_ptr<HttpExchange> Prepare(HttpRequest request, HttpExchange::Body bodyGoes,
                                      std::shared_ptr<HttpWorker> worker) {
  CheckHeaders(request);
  auto exchange = std::make_shared<HttpExchange>();
  exchange->request = std::move(request);
  exchange->bodyGoes = bodyGoes;
  exchange->worker = std::move(worker);
  return exchange;
}

// Only marks the exchange as ended; the worker finds the mark in LookAtExchanges and removes the
// connection. An exchange that is already done keeps its result and needs no wake.
void EndAsAborted(HttpExchange& exchange) {
  {
    const std::lock_guard guard(exchange.lock);
    if (exchange.isDone) return;
    exchange.End(HttpError::Network, "Aborted");
  }
  exchange.worker->Wake();
}

}  // namespace

HttpTransfer::HttpTransfer(std::shared_ptr<HttpExchange> exchange, Done onDone)
    : exchange(std::move(exchange)), onDone(std::move(onDone)) {}

HttpTransfer::~HttpTransfer() { Abort(); }

void HttpTransfer::Abort() {
  // A call that is already in the main thread's queue finds this empty and does nothing.
  onDone = nullptr;
  EndAsAborted(*exchange);
}

bool HttpTransfer::IsDone() const {
  const std::lock_guard guard(exchange->lock);
  return exchange->isDone;
}

HttpError HttpTransfer::Error() const {
  const std::lock_guard guard(exchange->lock);
  return exchange->error;
}

std::string HttpTransfer::ErrorText() const {
  const std::lock_guard guard(exchange->lock);
  return exchange->errorText;
}

HttpResponse HttpTransfer::Response() const {
  const std::lock_guard guard(exchange->lock);
  // Until the last block of headers is complete, the stored response may be half filled or belong
  // to a redirection, so an empty one is given.
  return exchange->hasResponse ? exchange->response : HttpResponse();
}

const std::string& HttpTransfer::Body() const {
  static const std::string none;
  // The reference is used without the lock. Before the end the worker may still append and move
  // the bytes, hence the empty text.
  return IsDone() ? exchange->body : none;  // nobody changes it from then on
}

int64_t HttpTransfer::BytesReceived() const {
  const std::lock_guard guard(exchange->lock);
  return exchange->received;
}

float HttpTransfer::Progress() const {
  const std::lock_guard guard(exchange->lock);
  if (exchange->isDone && exchange->error == HttpError::None) return 1;
  const double received = double(exchange->received);
  const int64_t length = exchange->response.contentLength;
  // Without a length, 1 MiB received gives 0.5 and 3 MiB give 0.75: it grows but stays below 1
  // until the request ends well.
  return float(length > 0 ? received / double(length) : received / (received + (1 << 20)));
}

HttpStream::HttpStream(std::shared_ptr<HttpExchange> exchange, Timeouts timeouts)
    : exchange(std::move(exchange)), timeouts(timeouts) {}

HttpStream::~HttpStream() { Close(); }

void HttpStream::Close() { EndAsAborted(*exchange); }

// The lock must be held, and is held again on return. Running out of time ends the whole exchange,
// so later calls fail as well.
void HttpStream::Wait(std::unique_lock<std::mutex>& held, std::chrono::milliseconds timeout,
                      base::Callback<bool()> isOver) {
  const auto isOverOrDone = [&] { return exchange->isDone || isOver(); };
  if (timeout.count() == 0) return exchange->changed.wait(held, isOverOrDone);
  if (exchange->changed.wait_for(held, timeout, isOverOrDone)) return;
  exchange->End(HttpError::Network, "Timed out");
  exchange->worker->Wake();
}

HttpResponse HttpStream::WaitForResponse() {
  std::unique_lock held(exchange->lock);
  // Also returns when the exchange ends, so the flag must be looked at again.
  Wait(held, timeouts.response, [this] { return exchange->hasResponse; });
  if (!exchange->hasResponse) throw base::IOException(exchange->errorText);
  return exchange->response;
}

size_t HttpStream::Read(std::span<std::byte> into) {
  WaitForResponse();
  std::unique_lock held(exchange->lock);
  std::string& body = exchange->body;
  size_t& start = exchange->bodyStart;
  Wait(held, timeouts.read, [&] { return start < body.size(); });

  // Nothing is left, so the exchange is done. Bytes that came before a failure are handed out
  // first, and only then does it throw. An answer with a code from 400 up ends like any other,
  // with 0.
  if (start == body.size()) {
    const bool isCut = exchange->error == HttpError::Network;
    if (isCut) throw base::IOException(exchange->errorText);
    return 0;
  }
  const size_t count = body.copy(reinterpret_cast<char*>(into.data()), into.size(), start);
  start += count;
  // Moves the rest only when more than half is read: of 100 bytes, reading 50 moves nothing,
  // reading 60 moves 40. So no more bytes are moved than were read.
  if (start > body.size() / 2) {
    body.erase(0, start);
    start = 0;
  }
  // The worker decides whether there is room enough to go on.
  if (exchange->isPaused) exchange->worker->Wake();
  return count;
}

HttpClient::HttpClient(MainQueue& mainThread) : mainThread(mainThread), worker(std::make_shared<HttpWorker>()) {}

// Joins the thread. Exchanges share the worker, so a transfer that outlives the client can still
// call Wake.
HttpClient::~HttpClient() { worker->Stop(); }

std::shared_ptr<HttpTransfer> HttpClient::Send(HttpRequest request, HttpTransfer::Done onDone) {
  return Start(Prepare(std::move(request), HttpExchange::Body::InMemory, worker), std::move(onDone));
}

std::shared_ptr<HttpTransfer> HttpClient::Download(HttpRequest request, Path file, HttpTransfer::Done onDone) {
  auto exchange = Prepare(std::move(request), HttpExchange::Body::InFile, worker);
  exchange->path = std::move(file);
  return Start(std::move(exchange), std::move(onDone));
}

std::shared_ptr<HttpTransfer> HttpClient::Start(std::shared_ptr<HttpExchange> exchange, HttpTransfer::Done onDone) {
  const auto transfer = std::make_shared<HttpTransfer>(exchange, std::move(onDone));
  // Only the main thread may hold the transfer, so that what its callback holds ends there too.
  exchange->onDone = [&queue = mainThread, weak = std::weak_ptr(transfer)] {
    // A strong pointer here would make a ring, as the transfer holds the exchange that holds this
    // callback. Locked on the main thread, it keeps the transfer alive during the call.
    queue.Post([weak] {
      const auto transfer = weak.lock();
      if (transfer && transfer->onDone) transfer->onDone(*transfer);
    });
  };
  // Last, because the worker reads onDone and the path without the lock once it has the exchange.
  worker->Start(std::move(exchange));
  return transfer;
}

std::shared_ptr<HttpStream> HttpClient::Stream(HttpRequest request, HttpStream::Timeouts timeouts) {
  auto exchange = Prepare(std::move(request), HttpExchange::Body::Streamed, worker);
  // The worker hands this one to libcurl; the other two are kept by Wait.
  exchange->timeout = timeouts.whole;
  worker->Start(exchange);
  return std::make_shared<HttpStream>(std::move(exchange), timeouts);
}

void HttpClient::SetMaxConnectionsPerHost(int count) { worker->maxConnectionsPerHost = count; }

}  // namespace platform
