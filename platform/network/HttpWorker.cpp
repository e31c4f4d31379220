/*
 * Runs all requests on one thread through a libcurl multi handle. Each round takes in new
 * exchanges, drops the ended ones, resumes paused ones, lets libcurl move data and finishes what
 * is complete, then sleeps until there is traffic or a wake. Libcurl calls OnHeader and OnBody
 * from within that thread, and they fill the exchange under its lock. Other threads hand work over
 * through the incoming list or by changing an exchange, and then call Wake.
 */
#include "platform/network/HttpWorker.h"

#include <curl/curl.h>

#include <csignal>
#include <cstdlib>

#include "base/Exception.h"
#include "base/Text.h"

namespace platform {
namespace {

// One more than this fails the request as a network error.
constexpr long MaxRedirections = 20;

// Also before the answer of a redirection, and before interim answers: the last block of headers counts.
void TakeHeaderLine(HttpExchange& exchange, CURL* handle, std::string_view line) {
  line = base::Trim(line);
  HttpResponse& response = exchange.response;
  if (line.starts_with("HTTP/")) {
    // In "HTTP/1.1 404 Not Found" the spaces are at 8 and 12, which leaves "Not Found". "HTTP/2
    // 200" has no second space and gives an empty status. The assignment also drops the headers of
    // the block before.
    const size_t code = line.find(' ');
    const size_t status = code == line.npos ? line.npos : line.find(' ', code + 1);
    response = {.status = status == line.npos ? "" : std::string(line.substr(status + 1))};
    return;
  }
  if (const size_t colon = line.find(':'); colon != line.npos) {
    response.headers.emplace_back(line.substr(0, colon), base::Trim(line.substr(colon + 1)));
    return;
  }
  // An empty line closes the block, and only now are code and length asked for.
  if (!line.empty()) return;

  long code = 0;
  curl_off_t length = -1;
  curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
  curl_easy_getinfo(handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  response.code = int(code);
  response.contentLength = length;
  // A 100 or a 302 with a Location is followed by another block; a 304 without one is the answer
  // itself.
  const bool isLast = code >= 200 && !(code >= 300 && code < 400 && response.Header("Location"));
  if (!isLast) return;
  exchange.hasResponse = true;
  exchange.changed.notify_all();
}

size_t OnHeader(char* data, size_t, size_t size, void* handle) {
  HttpExchange* exchange = nullptr;
  // The handle is the context here, because TakeHeaderLine needs it too; the exchange comes from
  // its private pointer.
  curl_easy_getinfo(handle, CURLINFO_PRIVATE, &exchange);
  const std::lock_guard guard(exchange->lock);
  TakeHeaderLine(*exchange, handle, {data, size});
  return size;
}

size_t OnBody(char* data, size_t, size_t size, void* context) {
  auto& exchange = *static_cast<HttpExchange*>(context);
  const std::lock_guard guard(exchange.lock);
  // Makes libcurl give up a request that was ended while its data was coming.
  if (exchange.isDone) return CURL_WRITEFUNC_ERROR;
  if (exchange.bodyGoes == HttpExchange::Body::Streamed && !exchange.HasRoom()) {
    // Libcurl keeps this piece and delivers it again after the resume, so it must not be appended
    // or counted now. Room is checked before appending, so the unread part can pass the limit by
    // one piece.
    exchange.isPaused = true;
    return CURL_WRITEFUNC_PAUSE;
  }

  // The body of a refusal goes into memory even for a download, so that the caller can read it and
  // no file is made from it.
  if (exchange.bodyGoes == HttpExchange::Body::InFile && exchange.response.code < 400) {
    try {
      if (!exchange.file) exchange.file.emplace(exchange.path, File::Mode::Write);
      exchange.file->Write(std::as_bytes(std::span(data, size)));
    } catch (const base::Exception& error) {
      exchange.End(HttpError::Storage, error.Message());
      return CURL_WRITEFUNC_ERROR;
    }
  } else {
    exchange.body.append(data, size);
  }
  exchange.received += int64_t(size);
  exchange.changed.notify_all();
  return size;
}

// The local game server must be reached even where the system sends everything to a proxy.
std::string HostsWithoutProxy() {
  // The option replaces what libcurl would read from the environment, so the user's own list is
  // put in front.
  const char* known = std::getenv("no_proxy");
  if (!known) known = std::getenv("NO_PROXY");
  return std::string(known ? known : "") + ",localhost,127.0.0.1,::1";
}

}  // namespace

// Owns what libcurl only points to during a request: the header list, the error buffer and,
// through the exchange, the body of a post. It must stay at its address, hence the unique_ptr in
// the map.
struct HttpWorker::Running {
  explicit Running(std::shared_ptr<HttpExchange> exchange);
  ~Running() {
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
  }

  std::shared_ptr<HttpExchange> exchange;
  CURL* const handle = curl_easy_init();
  curl_slist* headers = nullptr;
  char errorText[CURL_ERROR_SIZE] = {};
};

HttpWorker::Running::Running(std::shared_ptr<HttpExchange> exchangeToRun) : exchange(std::move(exchangeToRun)) {
  const HttpRequest& request = exchange->request;
  // Libcurl leaves out a header given as "Name:"; "Name;" sends it with an empty value.
  for (const auto& [name, value] : request.headers)
    headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
  headers = curl_slist_append(headers, "Expect:");  // long posts needn't ask first

  curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(handle, CURLOPT_MAXREDIRS, MaxRedirections);
  curl_easy_setopt(handle, CURLOPT_NOPROXY, HostsWithoutProxy().c_str());
  // Without it libcurl may use signals for timeouts, which does not go with several threads.
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  // 0 means no limit.
  curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, long(exchange->timeout.count()));
  curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
  curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, errorText);
  curl_easy_setopt(handle, CURLOPT_PRIVATE, exchange.get());
  curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, OnHeader);
  curl_easy_setopt(handle, CURLOPT_HEADERDATA, handle);
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, OnBody);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, exchange.get());
  if (request.method == HttpRequest::Method::Post) {
    curl_easy_setopt(handle, CURLOPT_POST, 1L);
    // With the size given, the body may contain zero bytes. The pointer below is not copied, so
    // the request must stay unchanged until the handle is gone.
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body.data());
  }
}

void HttpExchange::End(HttpError reason, std::string text) {
  // The first end counts: an abort is not overwritten by the result that libcurl reports later.
  if (isDone) return;
  isDone = true;
  error = reason;
  errorText = std::move(text);
  outsideWork.reset();
  // Closed before the removal below, which takes away a partly written file.
  file.reset();
  if (bodyGoes == Body::InFile && error != HttpError::None) {
    std::error_code ignored;  // it may never have been made
    std::filesystem::remove(path, ignored);
  }
  changed.notify_all();
}

void HttpExchange::EndWell() {
  try {
    // OnBody opens the file with the first bytes, so without any there is none yet. If it can't be
    // made, the request ends as a storage error.
    if (bodyGoes == Body::InFile && !file) file.emplace(path, File::Mode::Write);  // an empty answer is a file too
    End(HttpError::None, "");
  } catch (const base::Exception& failure) {
    End(HttpError::Storage, failure.Message());
  }
}

HttpWorker::HttpWorker()
    : connections([] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
      }()) {
  // Started last, when the members that Run uses are ready.
  thread = std::thread([this] { Run(); });
}

// Stop must have joined the thread before.
HttpWorker::~HttpWorker() { curl_multi_cleanup(connections); }

void HttpWorker::Start(std::shared_ptr<HttpExchange> exchange) {
  {
    const std::lock_guard guard(lock);
    // Looked at under the lock that also guards the list. So an exchange is either ended here or
    // in the list before the last TakeIn of Run. The worker's lock is taken before the exchange's;
    // keep this order.
    if (isStopped) {
      const std::lock_guard guardExchange(exchange->lock);
      return exchange->End(HttpError::Network, "The client is gone");
    }
    incoming.push_back(std::move(exchange));
  }
  Wake();
}

// May be called from any thread. A wake that comes before the poll makes the next poll return at
// once, so it is not lost.
void HttpWorker::Wake() { curl_multi_wakeup(connections); }

void HttpWorker::Stop() {
  {
    const std::lock_guard guard(lock);
    isStopped = true;
  }
  Wake();
  thread.join();
}

void HttpWorker::Run() {
  // A peer that has gone is an error of its connection, not a signal that ends the game.
  sigset_t signals;
  sigfillset(&signals);
  pthread_sigmask(SIG_BLOCK, &signals, nullptr);

  for (;;) {
    {
      const std::lock_guard guard(lock);
      if (isStopped) break;
    }
    // Before LookAtExchanges, so that a request aborted while it was queued is removed without
    // being sent.
    TakeIn();
    LookAtExchanges();
    int active = 0;
    curl_multi_perform(connections, &active);
    int waiting = 0;
    // Finish removes the handle, after which the message is no longer valid; its values are
    // therefore passed as copies.
    while (const CURLMsg* message = curl_multi_info_read(connections, &waiting))
      if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
    curl_multi_poll(connections, nullptr, 0, 1000, nullptr);
  }

  // Takes what was queued before the stop, so that nobody waits forever for it. Those that are
  // done already keep their result, and the last look then removes them all.
  TakeIn();
  for (const auto& [handle, item] : running) {
    const std::lock_guard guard(item->exchange->lock);
    item->exchange->End(HttpError::Network, "The client is gone");
  }
  LookAtExchanges();
}

void HttpWorker::TakeIn() {
  // Set here in each round, since the multi handle may not be changed while another thread uses
  // it.
  curl_multi_setopt(connections, CURLMOPT_MAX_HOST_CONNECTIONS, long(maxConnectionsPerHost));
  std::vector<std::shared_ptr<HttpExchange>> taken;
  {
    // Held only for the swap, so Start doesn't wait while requests are set up.
    const std::lock_guard guard(lock);
    taken.swap(incoming);
  }
  for (auto& exchange : taken) {
    auto started = std::make_unique<Running>(std::move(exchange));
    curl_multi_add_handle(connections, started->handle);
    CURL* const handle = started->handle;
    running[handle] = std::move(started);
  }
}

void HttpWorker::LookAtExchanges() {
  // Collected first: Remove would change the map during the loop, and resuming calls OnBody, which
  // takes the lock that is held here.
  std::vector<CURL*> aborted, toResume;
  for (const auto& [handle, item] : running) {
    HttpExchange& exchange = *item->exchange;
    const std::lock_guard guard(exchange.lock);
    if (exchange.isDone) aborted.push_back(handle);
    if (exchange.isDone || !exchange.isPaused || !exchange.HasRoom()) continue;
    exchange.isPaused = false;
    toResume.push_back(handle);
  }
  for (CURL* handle : aborted) Remove(handle);
  for (CURL* handle : toResume) curl_easy_pause(handle, CURLPAUSE_CONT);  // calls OnBody
}

void HttpWorker::Finish(CURL* handle, int result) {
  Running& item = *running.at(handle);
  HttpExchange& exchange = *item.exchange;
  {
    const std::lock_guard guard(exchange.lock);
    const int code = exchange.response.code;
    // A cut or failed connection counts before the code. A complete 404 ends as "404 Not Found"
    // and keeps its body.
    if (result != CURLE_OK) {
      exchange.End(HttpError::Network, item.errorText[0] ? item.errorText : curl_easy_strerror(CURLcode(result)));
    } else if (code >= 400) {
      exchange.End(HttpError::Http, std::to_string(code) + " " + exchange.response.status);
    } else {
      exchange.EndWell();
    }
  }
  // Called without the lock, and before Remove, which destroys the item and may destroy the
  // exchange with it.
  if (exchange.onDone) exchange.onDone();
  Remove(handle);
}

void HttpWorker::Remove(CURL* handle) {
  // Libcurl wants the handle out of the multi handle before it is cleaned up, which erasing does.
  curl_multi_remove_handle(connections, handle);
  running.erase(handle);
}

}  // namespace platform
