#pragma once

#include <map>
#include <optional>
#include <vector>

#include "platform/storage/File.h"
#include "ui/skins/XmlSkin.h"

namespace authoring {

struct ProjectRootInfo;
class RootXmlControl;

enum class XmlControlFileType { Xml, Css, Code, GeneratedCode, Header };
std::string ToExtension(XmlControlFileType type);  // throws for a number that is none of them

// Where the files of a control lie, side by side: Button.xml, Button.h, Button.cpp and whatever else it has. Controls
// may share a folder, or have one of their own with their name.
struct XmlControlPath {
  platform::Path folder;
  std::string name;

  // Any of its files, or a folder that is named after the control.
  explicit XmlControlPath(const platform::Path& path);

  platform::Path GetFilePath(XmlControlFileType type) const;
  platform::Path XmlFile() const { return GetFilePath(XmlControlFileType::Xml); }
  platform::Path CodeFile() const { return GetFilePath(XmlControlFileType::Code); }

  bool IsSet() const { return !folder.empty(); }
  bool Exists() const { return std::filesystem::is_directory(folder); }
  void MakeFolder() const { platform::MakeFolder(folder); }
  XmlControlPath WithNewName(std::string_view newName) const;  // of a control beside this one
  std::string ToString() const { return (folder / name).string(); }

  friend bool operator==(const XmlControlPath&, const XmlControlPath&) = default;
};

// Another look of the framework's controls: a folder Blue.skin with a part for each, ButtonSkin/ButtonSkin.xml.
struct SkinPath {
  static constexpr std::string_view Extension = ".skin";

  platform::Path rootFolder;
  std::string name;  // "Blue"

  explicit SkinPath(const platform::Path& folder);  // throws for one that is no skin's
  platform::Path GeneratedCodePath() const;
  std::vector<XmlControlPath> SkinParts() const;
};

struct SkinPartPath {
  SkinPath skinPath;
  std::string partName;
  platform::Path path;

  SkinPartPath(const SkinPath& skin, std::string_view partName);
  explicit SkinPartPath(const platform::Path& fullPath);  // the part's folder or its skin file

  platform::Path XmlFile() const { return path / (partName + ".xml"); }
  std::string BaseClassName() const;  // "Button"
  operator XmlControlPath() const { return XmlControlPath(path); }
};

// Finds them. Without a folder it looks into all roots of the project. Folders that don't exist have nothing in them.
struct XmlControlUtil {
  static bool IsXmlControl(const XmlControlPath& path);  // it has a skin and a class
  static bool IsXmlControlFolder(const platform::Path& directory);
  static bool IsSkinFolder(const platform::Path& directory);

  static std::vector<XmlControlPath> FindAllControls(const platform::Path& rootFolder);
  static std::vector<XmlControlPath> FindAllControls();
  static std::vector<SkinPath> FindAllSkins(const platform::Path& rootFolder);
  static std::vector<XmlControlPath> FindAllSkinsParts(const platform::Path& rootFolder);

  // None where nobody wrote a skin for the class, or it is no XML.
  static std::optional<XmlControlPath> FindPathForControl(const ui::TypeDefinition& type,
                                                          const platform::Path& searchRoot);
  static std::optional<XmlControlPath> FindPathForControl(const ui::TypeDefinition& type);
  // By names of files alone, and only in roots with a class's namespace: for many at once.
  static std::map<std::string, XmlControlPath> FindPathForControls(const std::vector<ui::TypeDefinition>& types);

  static std::optional<RootXmlControl> GetRoot(const XmlControlPath& path);  // none for what is no XML
  static std::optional<std::string> GetRelativePathToProjectRoot(const platform::Path& path);
};

}  // namespace authoring
