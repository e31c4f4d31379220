/*
 * Builds the record that tells a download what to fetch, how to unpack it and where to keep it.
 * The constructor, CreateIfNotEmpty and Create each hand on to the next, and CreateVersioned alone
 * fills the fields.
 */
#include "content/download/Url.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "core/helpers/StringExtensions.h"

namespace content {

Url::Url(const std::string& address) { *this = CreateIfNotEmpty(address); }

Url Url::CreateVersioned(std::string pattern, int32_t version, std::string cacheKey, std::optional<uint32_t> crc,
                         CompressionMethod compressionMethod, CacheStrategy cacheStrategy) {
  if (core::IsNullOrWhiteSpace(pattern)) throw base::ArgumentException("Url pattern can't be empty");
  Url url;
  // A pattern without "{0}" stays as it is, so Create can pass a plain address with version 0.
  url.absoluteUrl = base::Replace(pattern, "{0}", std::to_string(version));
  url.version = version;
  url.crc = crc;
  url.compressionMethod = compressionMethod;
  url.doCache = cacheStrategy != CacheStrategy::DontCache;
  // Where nothing is kept, a given key is dropped, and RequestKey falls back to the address.
  if (url.doCache) url.cacheKey = cacheKey.empty() ? url.absoluteUrl : std::move(cacheKey);
  return url;
}

Url Url::Create(std::string value, std::string cacheKey, std::optional<uint32_t> crc,
                CompressionMethod compressionMethod, CacheStrategy cacheStrategy) {
  return CreateVersioned(std::move(value), 0, std::move(cacheKey), crc, compressionMethod, cacheStrategy);
}

Url Url::CreateIfNotEmpty(std::string value, std::string cacheKey, std::optional<uint32_t> crc,
                          CompressionMethod compressionMethod, CacheStrategy cacheStrategy) {
  if (core::IsNullOrWhiteSpace(value)) return {};
  return Create(std::move(value), std::move(cacheKey), crc, compressionMethod, cacheStrategy);
}

}  // namespace content
