/*
 * Packs an object's type, title, image and description into one query-like text and encodes that
 * for use in an address. The title and description are fetched at each call and escaped before the
 * whole is encoded.
 */
#include "communication/login/OpenGraph.h"

#include <algorithm>

namespace communication {
namespace {

// Signs that have a meaning in addresses stay as they are.
std::string EscapeUri(const std::string& text) {
  constexpr std::string_view Kept = "-_.~!*'();:@&=+$,/?#[]";
  constexpr char Digits[] = "0123456789ABCDEF";
  std::string escaped;
  for (const char sign : text) {
    // As an unsigned byte, a sign beyond ASCII is escaped byte by byte: é in UTF-8 becomes %C3%A9.
    const auto byte = uint8_t(sign);
    if ((byte < 128 && std::isalnum(byte)) || Kept.find(sign) != Kept.npos) {
      escaped += sign;
      continue;
    }
    escaped += '%';
    escaped += Digits[byte >> 4];
    escaped += Digits[byte & 15];
  }
  return escaped;
}

std::string ToBase64ForUrls(const std::string& text) {
  constexpr char Signs[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
  std::string encoded;
  for (size_t at = 0; at < text.size(); at += 3) {
    const size_t count = std::min<size_t>(3, text.size() - at);
    uint32_t bits = 0;
    for (size_t i = 0; i < 3; ++i) bits = bits << 8 | (i < count ? uint8_t(text[at + i]) : 0);
    // A group of count bytes gives count + 1 signs, and = fills up to four: "a" becomes "YQ==".
    for (size_t i = 0; i < 4; ++i) encoded += i <= count ? Signs[bits >> (18 - 6 * i) & 63] : '=';
  }
  return encoded;
}

}  // namespace

std::string OpenGraphObject::ToString() const {
  return ToBase64ForUrls("og:type=" + type + "&og:title=" + EscapeUri(titleLocalizationMethod()) +
                         "&og:image=" + image + "&og:description=" + EscapeUri(descriptionLocalizationMethod()));
}

}  // namespace communication
