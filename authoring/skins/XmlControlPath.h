#pragma once

#include <optional>

#include "platform/storage/File.h"
#include "ui/skins/XmlSkin.h"

namespace authoring {

enum class XmlControlFileType { Xml, Css, Code, GeneratedCode, Header };

// Where the files of a control lie, side by side: Button.xml, Button.h, Button.cpp and whatever else it has.
struct XmlControlPath {
  platform::Path folder;
  std::string name;

  // Any of its files, or a folder that is named after the control.
  explicit XmlControlPath(const platform::Path& path);

  platform::Path GetFilePath(XmlControlFileType type) const;
  friend bool operator==(const XmlControlPath&, const XmlControlPath&) = default;
};

// None where nobody wrote a skin for the class, or it is no XML.
std::optional<XmlControlPath> FindPathForControl(const ui::TypeDefinition& type, const platform::Path& searchRoot);

}  // namespace authoring
