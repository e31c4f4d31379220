/*
 * Serves HTTP on the loopback address, one request per connection. One thread accepts connections
 * and starts a detached thread for each; that one reads the request with a Reader, calls the
 * handler, sends the answer and closes. The list of open connections, guarded by the lock, stands
 * for the running threads: each removes its connection as its last step, and the destructor waits
 * until the list is empty. The handler is therefore called from several threads at once.
 */
#include "backend/web/HttpListener.h"

#include <charconv>
#include <optional>

#include "base/Exception.h"
#include "base/Text.h"
#include "core/QvLog.h"

namespace backend {
namespace {

constexpr size_t MaxHead = 64 << 10;
constexpr size_t MaxBody = 16 << 20;

// Undoes the encoding of URLs and forms: in "a%20b" the code 0x20 becomes a space and i skips its
// two digits. A percent sign too near the end, or before something like "zz", stays as it is.
std::string Decode(std::string_view text) {
  std::string decoded;
  for (size_t i = 0; i < text.size(); ++i) {
    int byte = 0;
    const bool isCode = text[i] == '%' && i + 2 < text.size() &&
                        std::from_chars(text.data() + i + 1, text.data() + i + 3, byte, 16).ptr == text.data() + i + 3;
    decoded += isCode ? char(byte) : text[i] == '+' ? ' ' : text[i];
    if (isCode) i += 2;
  }
  return decoded;
}

// Splits first and decodes afterwards, so an encoded & or = stays part of its value. A field
// without = gets an empty value, and of equal names the last one wins.
std::map<std::string, std::string> ParseFields(std::string_view text) {
  std::map<std::string, std::string> fields;
  for (const std::string& field : base::Split(text, "&", false)) {
    const size_t equals = std::min(field.find('='), field.size());
    fields[Decode(std::string_view(field).substr(0, equals))] =
        Decode(std::string_view(field).substr(std::min(equals + 1, field.size())));
  }
  return fields;
}

// Their names in small letters.
std::map<std::string, std::string> ParseHeaders(std::string_view head) {
  // Lines without a colon are skipped, which usually includes the request line at the top. A
  // repeated header keeps its last value.
  std::map<std::string, std::string> headers;
  for (const std::string& line : base::Split(head, "\r\n", false))
    if (const size_t colon = line.find(':'); colon != line.npos)
      headers[base::ToLower(line.substr(0, colon))] = base::Trim(std::string_view(line).substr(colon + 1));
  return headers;
}

class Reader {
 public:
  explicit Reader(platform::Socket& connection) : connection(connection) {}

  // None when the client has gone. Throws for what is no request.
  std::optional<WebRequest> Read() {
    size_t end;
    while ((end = received.find("\r\n\r\n")) == received.npos) {
      if (received.size() > MaxHead) throw base::IOException("Endless header");
      if (!ReadMore()) return std::nullopt;
    }
    const std::string head = received.substr(0, end);
    // Drops the head and the empty line. What is left is the beginning of the body, which may have
    // come along in the same packet.
    received.erase(0, end + 4);
    auto headers = ParseHeaders(head);
    // Such a client holds its body back until it is told to go on. A missing header reads as empty
    // here.
    if (headers["expect"] == "100-continue") Say("HTTP/1.1 100 Continue\r\n\r\n");

    const std::string& length = headers["content-length"];
    size_t bodySize = 0;
    // Leaves 0, so no body, when the header is missing or isn't a number.
    std::from_chars(length.data(), length.data() + length.size(), bodySize);
    if (bodySize > MaxBody) throw base::IOException("Too long a body");
    while (received.size() < bodySize)
      if (!ReadMore()) return std::nullopt;

    const auto words = base::Split(head.substr(0, head.find("\r\n")), " ");
    if (words.size() != 3) throw base::IOException("No request");
    // Without a question mark this is the whole length, and the query comes out empty. The split
    // comes before decoding, so %3F doesn't begin a query.
    const size_t query = std::min(words[1].find('?'), words[1].size());
    return WebRequest{.method = words[0],
                      .path = Decode(std::string_view(words[1]).substr(0, query)),
                      .query = ParseFields(std::string_view(words[1]).substr(std::min(query + 1, words[1].size()))),
                      .body = received.substr(0, bodySize)};
  }

  void Say(const std::string& text) { connection.SendAll(std::as_bytes(std::span(text))); }

 private:
  bool ReadMore() {
    std::byte buffer[16 << 10];
    const size_t count = connection.Receive(buffer);
    received.append(reinterpret_cast<const char*>(buffer), count);
    // Nothing received means that the client has closed its side.
    return count > 0;
  }

  platform::Socket& connection;
  std::string received;
};

}  // namespace

std::map<std::string, std::string> WebRequest::Form() const { return ParseFields(body); }

HttpListener::HttpListener(Handler handler, uint16_t port)
    : handler(std::move(handler)), listener(platform::IpAddress::Loopback(), port) {
  // Started last, when all the members that the thread uses are ready.
  accepting = std::thread(&HttpListener::Accept, this);
}

// The order matters. Closing the listener ends Accept(), and after the join no connection can be
// added. The join comes before the lock, which Accept() needs too. Closing the connections then
// wakes threads that wait for their clients.
HttpListener::~HttpListener() {
  listener.Close();
  accepting.join();
  std::unique_lock held(lock);
  for (const auto& connection : connections) connection->Close();
  changed.wait(held, [this] { return connections.empty(); });
}

void HttpListener::Accept() {
  while (const auto connection = listener.Accept()) {
    // Held until the thread is started, so a quick one can't remove its connection before that.
    const std::lock_guard guard(lock);
    connections.push_back(connection);
    try {
      std::thread([this, connection] {
        Serve(connection);
        connection->Close();
        const std::lock_guard guard(lock);
        std::erase(connections, connection);
        changed.notify_all();  // with the lock held, as the listener may be gone after that
      }).detach();
    } catch (const std::system_error& error) {  // there are too many; clients ask again
      core::QvLog::Error("Can't serve another request: " + std::string(error.what()), "WebServer");
      connection->Close();
      // Still the one added above, as the lock was held all the time.
      connections.pop_back();
    }
  }
}

void HttpListener::Serve(const std::shared_ptr<platform::Socket>& connection) {
  try {
    Reader reader(*connection);
    const auto request = reader.Read();
    if (!request) return;
    // Stays like this when the handler throws, so the client gets a 500 without details and the
    // log gets the reason.
    WebAnswer answer = {.code = 500};
    try {
      answer = handler(*request);
    } catch (...) {
      core::QvLog::Error("Can't answer " + request->method + " " + request->path, base::Exception::Current(),
                         "WebServer");
    }
    // HEAD gets the length that the body would have, but not the body.
    reader.Say("HTTP/1.1 " + std::to_string(answer.code) + (answer.code < 400 ? " OK" : " Failed") +
               "\r\nContent-Type: " + answer.type + "\r\nContent-Length: " + std::to_string(answer.body.size()) +
               "\r\nConnection: close\r\n\r\n" + (request->method == "HEAD" ? "" : answer.body));
  } catch (const base::IOException&) {
    // the client has gone, or never spoke http
  }
}

}  // namespace backend
