#include "authoring/code/CodeGenerationSettings.h"

#include "base/Checked.h"

namespace authoring {
namespace {

std::unique_ptr<CodeGenerationSettings> installed;

platform::Path WayTo(const platform::Path& path, const platform::Path& folder) {
  const auto here = std::filesystem::current_path();
  return (here / path).lexically_normal().lexically_relative((here / folder / "").lexically_normal());
}

bool Holds(const platform::Path& folder, const platform::Path& path) { return *WayTo(path, folder).begin() != ".."; }

}  // namespace

const std::string& ProjectRootInfo::ProjectNamespace() const {
  return projectNamespace ? *projectNamespace : CodeGenerationSettings::Instance().projectRoot.projectNamespace.value();
}

const std::string& ProjectRootInfo::ProjectPrefix() const {
  return projectPrefix ? *projectPrefix : CodeGenerationSettings::Instance().projectRoot.projectPrefix.value();
}

void CodeGenerationSettings::Init(CodeGenerationSettings instance) {
  installed = std::make_unique<CodeGenerationSettings>(std::move(instance));
  installed->UpdateNamespaceMappings();
}

const CodeGenerationSettings& CodeGenerationSettings::Instance() { return base::Deref(installed); }

std::vector<ProjectRootInfo> CodeGenerationSettings::AllRootsInfos() const {
  std::vector<ProjectRootInfo> all = {projectRoot};
  all.insert(all.end(), additionalRoots.begin(), additionalRoots.end());
  return all;
}

ProjectRootInfo CodeGenerationSettings::GetRoot(std::string_view rootName) const {
  for (const ProjectRootInfo& root : AllRootsInfos())
    if (core::EqualsIgnoreCase(root.name, rootName)) return root;
  throw base::KeyNotFoundException("There is no project root " + std::string(rootName));
}

ProjectRootInfo CodeGenerationSettings::GetProjectRoot(const platform::Path& file) const {
  std::optional<ProjectRootInfo> found;
  for (const ProjectRootInfo& root : AllRootsInfos())
    if (Holds(root.path, file) && (!found || Holds(found->path, root.path))) found = root;
  if (!found) throw base::Exception("File does not have a project root: " + file.string());
  return *found;
}

std::string CodeGenerationSettings::FindSchemaPath(std::string_view nameSpace, const platform::Path& skin) const {
  const auto schema = GetProjectRoot(skin).path / (std::string(nameSpace) + ".xsd");
  return WayTo(schema, skin.parent_path()).generic_string();
}

// The framework's classes go without a prefix in skins, and "n" stands for that.
void CodeGenerationSettings::UpdateNamespaceMappings() {
  namespaceToPrefix.emplace(UtilNamespace, "n");
  namespaceToPrefix.emplace(SystemNamespace, "s");
  for (const ProjectRootInfo& root : AllRootsInfos())
    namespaceToPrefix.emplace(root.ProjectNamespace(), root.ProjectPrefix());
}

}  // namespace authoring
