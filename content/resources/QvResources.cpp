/*
 * Keeps the chain of resolvers in the order in which they were added, and serves a path from the
 * first that has it.
 */
#include "content/resources/QvResources.h"

#include "base/Text.h"

namespace content {
namespace {

std::vector<std::shared_ptr<AssetResolver>>& Chain() {
  // The vector is never deleted, so it can still be used while other static objects are destroyed
  // at exit.
  static auto& chain = *new std::vector<std::shared_ptr<AssetResolver>>;
  return chain;
}

}  // namespace

std::string WithoutExtension(const std::string& path) {
  // Slashes are searched too, so a dot in a folder's name doesn't count: "UI.v2/coin" stays whole,
  // while "teams.json.sum" loses only ".sum".
  const size_t dot = path.find_last_of("./\\");
  return dot == path.npos || path[dot] != '.' ? path : path.substr(0, dot);
}

const std::vector<QvResources::Resolver>& QvResources::Resolvers() { return Chain(); }
void QvResources::ClearResolvers() { Chain().clear(); }
void QvResources::AddResolver(std::shared_ptr<AssetResolver> resolver) { Chain().push_back(std::move(resolver)); }

// Asking costs a look into a map or two, so nothing is remembered that a download could outdate.
QvResources::Resolver QvResources::FindResolver(const std::string& path) {
  for (const Resolver& resolver : Chain())
    if (resolver->IsAvailable(path)) return resolver;
  return nullptr;
}

std::optional<std::vector<std::byte>> QvResources::LoadBytes(const std::string& path) {
  const Resolver resolver = FindResolver(path);
  return resolver ? resolver->LoadBytes(path) : std::nullopt;
}

std::string QvResources::GetRelativePath(const std::string& path) {
  const std::string slashed = base::Replace(path, "\\", "/");
  // The slash in front is needed: "Resources/UI/x.png" stays whole. "/Resources/" is tried first,
  // wherever the other folder stands.
  for (const std::string_view folder : {"/Resources/", "/AssetBundles/"})
    if (const size_t at = slashed.find(folder); at != slashed.npos) return slashed.substr(at + folder.size());
  return slashed;
}

}  // namespace content
