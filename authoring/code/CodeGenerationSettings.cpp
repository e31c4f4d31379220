/*
 * Keeps the one set of settings that the tools share, and works out which project root a file
 * belongs to. Init puts the settings in place, and Instance hands them out from then on. Roots
 * without a namespace or prefix of their own look there for the default root's. Paths are compared
 * as text, relative to the working directory, so the files needn't exist and links aren't
 * followed.
 */
#include "authoring/code/CodeGenerationSettings.h"

#include "base/Checked.h"
#include "core/reflection/TypeExtensions.h"

namespace authoring {
namespace {

std::unique_ptr<CodeGenerationSettings> installed;

platform::Path WayTo(const platform::Path& path, const platform::Path& folder) {
  const auto here = std::filesystem::current_path();
  return (here / path).lexically_normal().lexically_relative((here / folder / "").lexically_normal());
}

// "screens" holds "screens/Shop.xml", as the way to it is "Shop.xml", but not "other/Shop.xml",
// whose way begins with "..". A folder holds itself.
bool Holds(const platform::Path& folder, const platform::Path& path) { return *WayTo(path, folder).begin() != ".."; }

}  // namespace

// Falls back on the installed settings, not on those this root is part of. The default root must
// have a value, or value() throws.
const std::string& ProjectRootInfo::ProjectNamespace() const {
  return projectNamespace ? *projectNamespace : CodeGenerationSettings::Instance().projectRoot.projectNamespace.value();
}

const std::string& ProjectRootInfo::ProjectPrefix() const {
  return projectPrefix ? *projectPrefix : CodeGenerationSettings::Instance().projectRoot.projectPrefix.value();
}

void CodeGenerationSettings::Init(CodeGenerationSettings instance) {
  // Must come before the mappings, which ask Instance() for the names that roots lack. A second
  // Init destroys the earlier settings, and references to them with it.
  installed = std::make_unique<CodeGenerationSettings>(std::move(instance));
  installed->UpdateNamespaceMappings();
}

const CodeGenerationSettings& CodeGenerationSettings::Instance() { return base::Deref(installed); }

std::vector<ProjectRootInfo> CodeGenerationSettings::AllRootsInfos() const {
  std::vector<ProjectRootInfo> all = {projectRoot};
  all.insert(all.end(), additionalRoots.begin(), additionalRoots.end());
  return all;
}

std::vector<platform::Path> CodeGenerationSettings::AllRoots() const {
  return core::TypeExtensions::CastEx(AllRootsInfos(), [](const ProjectRootInfo& root) { return root.path; });
}

// The default root is looked at first, so it wins over an additional root of the same name.
std::optional<ProjectRootInfo> CodeGenerationSettings::FindRoot(std::string_view rootName) const {
  for (const ProjectRootInfo& root : AllRootsInfos())
    if (core::EqualsIgnoreCase(root.name, rootName)) return root;
  return std::nullopt;
}

ProjectRootInfo CodeGenerationSettings::GetRoot(std::string_view rootName) const {
  if (const auto root = FindRoot(rootName)) return *root;
  throw base::KeyNotFoundException("There is no project root " + std::string(rootName));
}

ProjectRootInfo CodeGenerationSettings::GetRootSafe(std::string_view rootName) const {
  return FindRoot(rootName).value_or(projectRoot);
}

// A root replaces the one found so far only if it lies within it. For "game/shop/Buy.xml" the root
// "game/shop" wins over "game" in whichever order they are listed.
std::optional<ProjectRootInfo> CodeGenerationSettings::FindProjectRoot(const platform::Path& file) const {
  std::optional<ProjectRootInfo> found;
  for (const ProjectRootInfo& root : AllRootsInfos())
    if (Holds(root.path, file) && (!found || Holds(found->path, root.path))) found = root;
  return found;
}

ProjectRootInfo CodeGenerationSettings::GetProjectRoot(const platform::Path& file) const {
  if (const auto root = FindProjectRoot(file)) return *root;
  throw base::Exception("File does not have a project root: " + file.string());
}

// For the skin "screens/menus/Main.xml" in the root "screens", "Shop" gives "../Shop.xsd". Throws
// if the skin has no root.
std::string CodeGenerationSettings::FindSchemaPath(std::string_view nameSpace, const platform::Path& skin) const {
  const auto schema = GetProjectRoot(skin).path / (std::string(nameSpace) + ".xsd");
  return WayTo(schema, skin.parent_path()).generic_string();
}

// The framework's classes go without a prefix in skins, and "n" stands for that.
void CodeGenerationSettings::UpdateNamespaceMappings() {
  // emplace leaves existing entries alone, so prefixes set before Init stay, and a root that
  // shares a framework namespace doesn't change its prefix.
  namespaceToPrefix.emplace(UtilNamespace, NamespaceInfo{"n"});
  namespaceToPrefix.emplace(SystemNamespace, NamespaceInfo{"s"});
  for (const ProjectRootInfo& root : AllRootsInfos())
    namespaceToPrefix.emplace(root.ProjectNamespace(), NamespaceInfo{root.ProjectPrefix()});
}

}  // namespace authoring
