#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/storage/File.h"

namespace platform {

using HttpFields = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
  enum class Method { Get, Post };

  std::string address;  // http or https
  Method method = Method::Get;
  HttpFields headers = {};
  std::string body = {};  // of a post

  // A post of form fields, in their order.
  static HttpRequest Form(std::string address, const HttpFields& fields);
};

// Every byte that could mean something in an address becomes %XX.
std::string UrlEncode(std::string_view text);

enum class HttpError {
  None,
  Network,  // no answer, or only a part of it
  Http,     // an answer that says no: a response code from 400 up
  Storage,  // the answer could not be written, as on a full disk
};

// What the server says before the answer's body.
struct HttpResponse {
  int code = 0;
  std::string status;          // the code in words: "Not Found"
  int64_t contentLength = -1;  // as announced; -1 when it is not
  HttpFields headers;

  std::optional<std::string> Header(std::string_view name) const;  // in any case of letters
};

}  // namespace platform
