#include "authoring/skins/XmlControlPath.h"

#include "authoring/skins/SkinDocument.h"
#include "ui/skins/SkinLibrary.h"

namespace authoring {

XmlControlPath::XmlControlPath(const platform::Path& path)
    : folder(path.has_extension() ? path.parent_path() : path),
      name(path.filename().string().substr(0, path.filename().string().find('.'))) {}

platform::Path XmlControlPath::GetFilePath(XmlControlFileType type) const {
  constexpr std::string_view Extensions[] = {".xml", ".css", ".cpp", ".Generated.cpp", ".h"};
  return folder / (name + std::string(Extensions[size_t(type)]));
}

std::optional<XmlControlPath> FindPathForControl(const ui::TypeDefinition& type, const platform::Path& searchRoot) {
  for (const platform::Path& file : ui::SkinLibrary::FilesIn(searchRoot)) {
    if (file.stem() != type.name) continue;
    const auto skin = XmlParser::ParseFile(file);
    if (skin && skin->Namespace() == type.nameSpace) return XmlControlPath(file);
  }
  return std::nullopt;
}

}  // namespace authoring
