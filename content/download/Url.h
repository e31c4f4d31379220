#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/EnumNames.h"

namespace content {

// How a server packs what it sends.
enum class CompressionMethod : int32_t {
  None,
  GZip,
  Zip,  // an archive whose first file is the content
};

enum class CacheStrategy : int32_t { DoCache, DontCache, DontCacheOnWebGL };

// Content on the network, and how it is kept.
//
//   Url("https://example.org/offer.png")    kept under its address
//   Url::CreateVersioned("https://example.org/{0}/texts.zip", 180, "locales/tr_TR", {}, CompressionMethod::Zip)
//
// A blank text makes none, which converts to false.
struct Url {
  std::string absoluteUrl;
  int32_t version = 0;          // a kept file is used again for the same version only
  std::optional<uint32_t> crc;  // of the unpacked content
  CompressionMethod compressionMethod = CompressionMethod::None;
  std::string cacheKey;  // in the file cache; empty: not kept
  bool doCache = false;

  Url() = default;
  Url(const std::string& address);
  Url(const char* address) : Url(std::string(address)) {}

  // "{0}" in the pattern becomes the version. Throws for a blank pattern. Without a key, the address is the key.
  static Url CreateVersioned(std::string pattern, int32_t version, std::string cacheKey = "",
                             std::optional<uint32_t> crc = {},
                             CompressionMethod compressionMethod = CompressionMethod::None,
                             CacheStrategy cacheStrategy = CacheStrategy::DoCache);
  static Url Create(std::string value, std::string cacheKey = "", std::optional<uint32_t> crc = {},
                    CompressionMethod compressionMethod = CompressionMethod::None,
                    CacheStrategy cacheStrategy = CacheStrategy::DoCache);
  static Url CreateIfNotEmpty(std::string value, std::string cacheKey = "", std::optional<uint32_t> crc = {},
                              CompressionMethod compressionMethod = CompressionMethod::None,
                              CacheStrategy cacheStrategy = CacheStrategy::DoCache);

  explicit operator bool() const { return !absoluteUrl.empty(); }
  const std::string& ToString() const { return absoluteUrl; }

  // Downloads of equal addresses are one.
  const std::string& RequestKey() const { return cacheKey.empty() ? absoluteUrl : cacheKey; }
  friend bool operator==(const Url& a, const Url& b) {
    return a.absoluteUrl == b.absoluteUrl && a.version == b.version && a.cacheKey == b.cacheKey;
  }
};

}  // namespace content
