/*
 * Works out where the files of controls and skins lie, and searches folders for them. The path
 * types mostly join and cut names; SkinPath also asks the disk and throws for a folder that is no
 * skin's. The searches share one walk that lists a whole folder tree in sorted order, so the first
 * match doesn't depend on the file system. Those without a folder go through the roots in
 * CodeGenerationSettings, and only some lookups parse the XML they find.
 */
#include "authoring/skins/XmlControlPath.h"

#include <algorithm>

#include "authoring/code/CodeGenerationSettings.h"
#include "authoring/skins/SkinDocument.h"
#include "base/Text.h"

namespace authoring {
namespace {

// The standard leaves the order of directory entries open, hence the sorting. As the list is
// complete before the first visit, the visitor can't disturb the walk. A folder that doesn't exist
// gives no visits.
template <class Visit>
void ForEachBelow(const platform::Path& folder, const Visit& visit) {
  if (!std::filesystem::is_directory(folder)) return;
  std::vector<platform::Path> found;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) found.push_back(entry.path());
  std::ranges::sort(found);
  std::ranges::for_each(found, visit);
}

std::vector<platform::Path> SkinFilesIn(const platform::Path& folder) {
  std::vector<platform::Path> files;
  ForEachBelow(folder, [&files](const platform::Path& path) {
    if (path.extension() == ".xml") files.push_back(path);
  });
  return files;
}

// A path that ends in a separator has an empty file name: "Blue.skin/" becomes "Blue.skin".
platform::Path WithoutSeparator(const platform::Path& path) { return path.has_filename() ? path : path.parent_path(); }

}  // namespace

std::string ToExtension(XmlControlFileType type) {
  // In the order of XmlControlFileType, whose number is the index. A negative number turns into a
  // huge size_t and throws, too.
  constexpr std::string_view Extensions[] = {".xml", ".css", ".cpp", ".Generated.cpp", ".h"};
  if (size_t(type) >= std::size(Extensions)) throw base::ArgumentOutOfRangeException("type");
  return std::string(Extensions[size_t(type)]);
}

// Decides by the extension alone, without asking the disk. "ui/Button.Generated.cpp" gives folder
// ui, and the name ends at the first dot: Button. "ui/Button" stays the folder and gives the name
// as well.
XmlControlPath::XmlControlPath(const platform::Path& path)
    : folder(path.has_extension() ? path.parent_path() : path),
      name(path.filename().string().substr(0, path.filename().string().find('.'))) {}

platform::Path XmlControlPath::GetFilePath(XmlControlFileType type) const {
  return folder / (name + ToExtension(type));
}

// A control with its own folder gets a new one beside it: ui/Button becomes ui/Card. In a shared
// folder the new path is ui/Card.xml, whose extension makes the constructor take ui as the folder.
XmlControlPath XmlControlPath::WithNewName(std::string_view newName) const {
  const bool hasOwnFolder = folder.filename() == name;
  return XmlControlPath(hasOwnFolder ? folder.parent_path() / newName : folder / std::string(newName).append(".xml"));
}

// For "skins/Blue.skin/" the name is "Blue". The folder must exist already, since IsSkinFolder
// asks the disk.
SkinPath::SkinPath(const platform::Path& folder)
    : rootFolder(folder), name(base::Replace(WithoutSeparator(folder).filename().string(), Extension, "")) {
  if (!XmlControlUtil::IsSkinFolder(folder))
    throw base::ArgumentException("Bad input string format for skin name: " + folder.string());
}

platform::Path SkinPath::GeneratedCodePath() const {
  return rootFolder / (name + ToExtension(XmlControlFileType::GeneratedCode));
}

// Takes the direct subfolders as parts, whether or not they hold a skin file, sorted by folder.
std::vector<XmlControlPath> SkinPath::SkinParts() const {
  std::vector<XmlControlPath> parts;
  for (const auto& entry : std::filesystem::directory_iterator(rootFolder))
    if (entry.is_directory()) parts.emplace_back(entry.path());
  std::ranges::sort(parts, {}, &XmlControlPath::folder);
  return parts;
}

// Only joins the paths; the part needn't exist.
SkinPartPath::SkinPartPath(const SkinPath& skin, std::string_view partName)
    : skinPath(skin), partName(partName), path(skin.rootFolder / partName) {}

// Accepts Blue.skin/ButtonSkin/ButtonSkin.xml as well as Blue.skin/ButtonSkin/. Both lead to the
// folder ButtonSkin, whose parent is the skin. With the separator left on, parent_path would give
// ButtonSkin itself, one level too deep. Throws where the parent is no skin folder.
SkinPartPath::SkinPartPath(const platform::Path& fullPath)
    : SkinPartPath(SkinPath(XmlControlPath(WithoutSeparator(fullPath)).folder.parent_path()),
                   XmlControlPath(WithoutSeparator(fullPath)).folder.filename().string()) {}

// Cuts the last four letters of ButtonSkin; a name without that ending is returned whole.
std::string SkinPartPath::BaseClassName() const {
  constexpr std::string_view Ending = "Skin";
  return partName.ends_with(Ending) ? partName.substr(0, partName.size() - Ending.size()) : partName;
}

bool XmlControlUtil::IsXmlControl(const XmlControlPath& path) {
  return std::filesystem::exists(path.XmlFile()) && std::filesystem::exists(path.CodeFile());
}

bool XmlControlUtil::IsXmlControlFolder(const platform::Path& directory) {
  return std::filesystem::is_directory(directory) && IsXmlControl(XmlControlPath(directory));
}

// Looks for the extension anywhere in the path, so a folder inside a skin passes as well.
bool XmlControlUtil::IsSkinFolder(const platform::Path& directory) {
  return std::filesystem::is_directory(directory) && directory.string().find(SkinPath::Extension) != std::string::npos;
}

// Starts from the XML files and keeps those with a code file beside them.
std::vector<XmlControlPath> XmlControlUtil::FindAllControls(const platform::Path& rootFolder) {
  std::vector<XmlControlPath> controls;
  for (const platform::Path& file : SkinFilesIn(rootFolder))
    if (XmlControlPath control(file); IsXmlControl(control)) controls.push_back(std::move(control));
  return controls;
}

std::vector<XmlControlPath> XmlControlUtil::FindAllControls() {
  std::vector<XmlControlPath> controls;
  for (const platform::Path& root : CodeGenerationSettings::Instance().AllRoots())
    std::ranges::move(FindAllControls(root), std::back_inserter(controls));
  return controls;
}

std::vector<SkinPath> XmlControlUtil::FindAllSkins(const platform::Path& rootFolder) {
  std::vector<SkinPath> skins;
  // The check of the extension picks the skin's own folder, as IsSkinFolder is also true for the
  // folders of its parts.
  ForEachBelow(rootFolder, [&skins](const platform::Path& path) {
    if (path.extension() == SkinPath::Extension && IsSkinFolder(path)) skins.emplace_back(path);
  });
  return skins;
}

std::vector<XmlControlPath> XmlControlUtil::FindAllSkinsParts(const platform::Path& rootFolder) {
  std::vector<XmlControlPath> parts;
  for (const SkinPath& skin : FindAllSkins(rootFolder)) std::ranges::move(skin.SkinParts(), std::back_inserter(parts));
  return parts;
}

// The file name is compared first, so that only candidates are parsed. A file of the right name
// whose namespace differs, or that has no root, is passed over and the search goes on.
std::optional<XmlControlPath> XmlControlUtil::FindPathForControl(const ui::TypeDefinition& type,
                                                                 const platform::Path& searchRoot) {
  for (const platform::Path& file : SkinFilesIn(searchRoot)) {
    if (file.stem() != type.name) continue;
    const auto skin = GetRoot(XmlControlPath(file));
    if (skin && skin->Namespace() == type.nameSpace) return XmlControlPath(file);
  }
  return std::nullopt;
}

// The first root with a match wins; later ones aren't searched.
std::optional<XmlControlPath> XmlControlUtil::FindPathForControl(const ui::TypeDefinition& type) {
  for (const platform::Path& root : CodeGenerationSettings::Instance().AllRoots())
    if (auto found = FindPathForControl(type, root)) return found;
  return std::nullopt;
}

// Lists the files once for each root instead of once for each type. A type without a file is
// missing from the result, and emplace keeps the entry of an earlier root.
std::map<std::string, XmlControlPath> XmlControlUtil::FindPathForControls(
    const std::vector<ui::TypeDefinition>& types) {
  std::map<std::string, XmlControlPath> found;
  for (const ProjectRootInfo& root : CodeGenerationSettings::Instance().AllRootsInfos()) {
    const auto files = SkinFilesIn(root.path);
    for (const ui::TypeDefinition& type : types) {
      if (type.nameSpace != root.ProjectNamespace()) continue;
      const auto file =
          std::ranges::find(files, type.name, [](const platform::Path& each) { return each.stem().string(); });
      if (file != files.end()) found.emplace(type.FullName(), *file);
    }
  }
  return found;
}

std::optional<RootXmlControl> XmlControlUtil::GetRoot(const XmlControlPath& path) {
  return XmlParser::ParseFile(path.XmlFile());
}

// lexically_relative compares text only, so both paths are made absolute first. For the root game,
// game/cards/Card.xml gives "cards/Card.xml", with forward slashes on each platform.
std::optional<std::string> XmlControlUtil::GetRelativePathToProjectRoot(const platform::Path& path) {
  const auto root = CodeGenerationSettings::Instance().FindProjectRoot(path);
  if (!root) return std::nullopt;
  return std::filesystem::absolute(path).lexically_relative(std::filesystem::absolute(root->path)).generic_string();
}

}  // namespace authoring
