#pragma once

#include <map>

#include "authoring/code/CodeGenerationSettings.h"
#include "authoring/skins/XmlControlPath.h"

namespace authoring {

// A control that is to be made:
//
//   NewControlInfo card("OfferCard", settings.projectRoot, "shop");
//   card.baseClass = {"Quorvix.PirrelUi.Controls", "ListItem"};
//   card.Create();                       shop/OfferCard.xml, .h and .cpp
class NewControlInfo {
 public:
  NewControlInfo(std::string_view name, const ProjectRootInfo& root, const platform::Path& subfolder);

  const XmlControlPath& ControlPath() const { return controlPath; }
  const std::string& Namespace() const { return nameSpace ? *nameSpace : rootInfo.ProjectNamespace(); }
  const std::string& NamespacePrefix() const { return namespacePrefix ? *namespacePrefix : rootInfo.ProjectPrefix(); }
  ui::TypeDefinition ControlClass() const { return {Namespace(), controlPath.name}; }
  ui::TypeDefinition BaseClass() const;

  std::optional<std::string> nameSpace = {}, namespacePrefix = {};  // else those of the root
  std::optional<ui::TypeDefinition> baseClass = {};                 // else that of the settings
  std::optional<ui::TypeDefinition> dataType = {};
  std::vector<std::shared_ptr<platform::XmlNode>> elementsToAdd = {};  // copies of them are its first controls
  bool overwrite = false;                                              // also a control that is there already

  // What the templates leave open.
  std::map<std::string, std::string> ToMappings() const;

  // Writes the skin and a file for each template of controls, and makes the class known in the folder's Types.cpp.
  // Throws, and writes nothing, where the name isn't free and nothing may be overwritten, the base is no control, or
  // there are no templates.
  std::vector<platform::Path> Create() const;

 private:
  std::string TopFolder() const;  // of the root
  void CheckData() const;
  std::string EmptyControlXmlFile() const;

  ProjectRootInfo rootInfo;
  XmlControlPath controlPath;
};

}  // namespace authoring
