#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Describe.h"

namespace content {

// What the content network has for one version of the content. pack_content writes it.
enum class PatchType : int32_t {
  Copy,  // the file did not change
  Uncompressed,
  Compressed,  // with gzip
};

struct PatchDefinition {
  int32_t version = 0;  // that the patch starts from
  PatchType patchType = PatchType::Copy;
};

struct CdnFileData {
  std::string assetName;  // of a bundle, or the path of a raw file
  uint32_t crc = 0;       // of the unpacked file
  std::optional<std::vector<PatchDefinition>> availablePatchVersions;
  std::optional<std::vector<std::string>> dependencies;  // bundles that this one needs
  bool isCompressed = false;                             // on the network, with gzip
};

struct CdnManifest {
  int32_t version = 0;
  std::vector<CdnFileData> bundleData;
  std::vector<CdnFileData> rawData;
  std::map<std::string, std::vector<std::string>> assetBundlePaths;  // bundles by the paths that they hold
};

void Describe(base::Description<PatchDefinition>& type);
void Describe(base::Description<CdnFileData>& type);
void Describe(base::Description<CdnManifest>& type);

}  // namespace content
