/*
 * Builds form posts, encodes text for addresses and looks up headers of an answer.
 */
#include "platform/network/HttpRequest.h"

#include <strings.h>

namespace platform {

HttpRequest HttpRequest::Form(std::string address, const HttpFields& fields) {
  std::string body;
  for (const auto& [name, value] : fields) {
    // Empty only before the first pair, since even a pair of empty texts adds "=".
    if (!body.empty()) body += '&';
    body += UrlEncode(name) + "=" + UrlEncode(value);
  }
  return {
      .address = std::move(address),
      .method = Method::Post,
      .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
      .body = std::move(body),
  };
}

std::string UrlEncode(std::string_view text) {
  constexpr std::string_view Plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  constexpr char Digits[] = "0123456789ABCDEF";
  std::string encoded;
  for (const char c : text) {
    if (Plain.find(c) != Plain.npos) {
      encoded += c;
      continue;
    }
    // The cast keeps bytes from 0x80 up from becoming negative indexes. "é" is C3 A9 and becomes
    // "%C3%A9"; a space becomes "%20".
    encoded += {'%', Digits[uint8_t(c) >> 4], Digits[uint8_t(c) & 15]};
  }
  return encoded;
}

std::optional<std::string> HttpResponse::Header(std::string_view name) const {
  // Of headers with the same name, the first is returned.
  for (const auto& [key, value] : headers)
    if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
  return std::nullopt;
}

}  // namespace platform
