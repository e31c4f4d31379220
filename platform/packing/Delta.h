#pragma once

#include "platform/storage/File.h"

// Patches that turn a file into its next version. A patch is text and bytes mixed; its numbers have the digits
// 0-9 A-Z _ a-z ~, the highest first:
//
//   SIZE<line end>     of the new version
//   COUNT@OFFSET,      takes bytes of the old version
//   COUNT:BYTES        brings new ones
//   CHECKSUM;          the new version's 32-bit words, highest byte first, added up
namespace platform {

// Needs only a small part of the old version in memory at a time. Throws a base::FormatException when the patch is
// broken or made for another version; `target` may have got a part by then.
void ApplyDelta(const File& source, std::span<const std::byte> delta, OutputStream& target);

std::vector<std::byte> MakeDelta(std::span<const std::byte> source, std::span<const std::byte> target);

}  // namespace platform
