#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/helpers/StringExtensions.h"
#include "platform/storage/File.h"
#include "ui/skins/XmlSkin.h"

namespace authoring {

// A folder with skins, and how their classes are called in code and XML.
struct ProjectRootInfo {
  std::string name;
  platform::Path path;
  // Those of the default root where a root has none of its own.
  std::optional<std::string> projectNamespace = {};
  std::optional<std::string> projectPrefix = {};

  const std::string& ProjectNamespace() const;
  const std::string& ProjectPrefix() const;
};

// How skins and schemas write a namespace.
struct NamespaceInfo {
  std::string prefix;
  std::set<const base::Type*> packedTypes = {};  // whose declarations the template of its schema has already
};

// What the tools know of the project they work on. A program makes it once, before it uses them:
//
//   CodeGenerationSettings settings;
//   settings.projectRoot = {"Screens", "screens", "Quorvix.PirrelUi.Controls", "n"};
//   settings.templatesRoot = "authoring/templates";
//   CodeGenerationSettings::Init(settings);
struct CodeGenerationSettings {
  // The framework's own classes.
  static constexpr std::string_view UtilNamespace = ui::XmlDefinition::ControlsNamespace;
  static constexpr std::string_view SystemNamespace = "System";

  ProjectRootInfo projectRoot = {"Project", "", "Quorvix.Project.Controls", "proj"};
  std::vector<ProjectRootInfo> additionalRoots = {};
  platform::Path templatesRoot = {};
  ui::TypeDefinition baseClass = {std::string(UtilNamespace), "Group"};  // of new controls
  core::LineEndingStyle lineEnding = core::LineEndingStyle::Windows;
  std::map<std::string, NamespaceInfo, std::less<>> namespaceToPrefix = {};  // Init adds what it lacks

  static void Init(CodeGenerationSettings instance);
  static const CodeGenerationSettings& Instance();  // throws before the first Init

  platform::Path ControlTemplatesRoot() const { return templatesRoot / "ControlTemplates"; }
  platform::Path XsdTemplatesRoot() const { return templatesRoot / "XsdTemplates"; }

  std::vector<ProjectRootInfo> AllRootsInfos() const;
  std::vector<platform::Path> AllRoots() const;  // their folders
  // Letter case aside. The first one throws where there is none, the second then gives the project's own.
  ProjectRootInfo GetRoot(std::string_view rootName) const;
  ProjectRootInfo GetRootSafe(std::string_view rootName) const;
  // The innermost root that the file lies in, if any; the second one throws where there is none.
  std::optional<ProjectRootInfo> FindProjectRoot(const platform::Path& file) const;
  ProjectRootInfo GetProjectRoot(const platform::Path& file) const;
  // The way from a skin to the schema of a namespace, which lies in the skin's root: "../Shop.xsd"
  std::string FindSchemaPath(std::string_view nameSpace, const platform::Path& skin) const;

  // Adds the roots' namespaces where it has no prefix for them. Init does so.
  void UpdateNamespaceMappings();

 private:
  std::optional<ProjectRootInfo> FindRoot(std::string_view rootName) const;
};

}  // namespace authoring
