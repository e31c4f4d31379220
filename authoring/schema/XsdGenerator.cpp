/*
 * Collects the classes that skins can use, declares them in one XsdFile and pours its text into a
 * template for each of two namespaces. Registered classes go in first and those known only by
 * their skin files after them, since XsdFile throws on the reverse order when names meet. Without
 * a folder, the whole run is repeated for each project root.
 */
#include "authoring/schema/XsdGenerator.h"

#include <set>

#include "authoring/code/CodeGenerationSettings.h"
#include "authoring/code/Template.h"
#include "authoring/schema/XsdFile.h"
#include "authoring/skins/SkinDocument.h"
#include "ui/skins/SkinLibrary.h"

namespace authoring {
namespace {

using base::Type;
using Settings = CodeGenerationSettings;

constexpr std::string_view CodeGenerationMarker = "<!--______ Auto Generated ______-->";

// What members of controls and addons hold and a Setter can make.
std::set<const Type*> ObjectsForSetters(const std::vector<const Type*>& owners) {
  // A member that holds a base class brings in each creatable class derived from it, and the set
  // merges those found through several members.
  std::set<const Type*> objects;
  for (const Type* owner : owners)
    for (const base::Member& member : owner->members)
      if (const Type& type = member.type(); member.set && type.reset && !ui::AttributeParsers::HaveParser(type))
        for (const Type* each : base::AllTypes())
          if (each->create && each->Is(type.element())) objects.insert(each);
  return objects;
}

std::vector<const Type*> ClassesOfSkins() {
  std::vector<const Type*> classes;
  for (const Type* type : base::AllTypes())
    if (type->Is(base::TypeOf<ui::EntityObject>())) classes.push_back(type);
  std::ranges::copy(ObjectsForSetters(classes), std::back_inserter(classes));
  // The set is ordered by address, which may differ from run to run. Sorting by name keeps the
  // schema's text the same, so unchanged files stay untouched.
  std::ranges::sort(classes, {}, &Type::name);
  return classes;
}

// Broken skins are no matter of the schema.
std::optional<RootXmlControl> TryRead(const platform::Path& file) {
  try {
    return XmlParser::ParseFile(file);
  } catch (const ui::SkinException&) {
    return std::nullopt;
  }
}

void AddUnbuilt(XsdFile& schema) {
  for (const ProjectRootInfo& root : Settings::Instance().AllRootsInfos())
    for (const platform::Path& file : ui::SkinLibrary::FilesIn(root.path)) {
      if (base::FindType(file.stem().string())) continue;
      const auto skin = TryRead(file);
      // A skin that can't be read, or whose base isn't registered, is left out: its element would
      // have nothing to stand in for.
      if (const Type* baseType = skin ? skin->BaseType().Find() : nullptr)
        schema.AddNew(file.stem().string(), baseType->name);
    }
}

std::string SchemaFile(std::string_view nameSpace) { return std::string(nameSpace) + ".xsd"; }

}  // namespace

std::vector<platform::Path> XsdGenerator::GenerateXsdForEverything(const platform::Path& outputFolder) {
  XsdFile schema(Settings::Instance().namespaceToPrefix.find(Settings::UtilNamespace)->second.packedTypes);
  for (const Type* type : ClassesOfSkins()) schema.Add(*type);
  AddUnbuilt(schema);

  std::vector<platform::Path> files;
  for (const std::string_view nameSpace : {Settings::UtilNamespace, Settings::SystemNamespace}) {
    Template text = Template::Load(Settings::Instance().XsdTemplatesRoot() / SchemaFile(nameSpace));
    // Replacing does nothing where the marker is absent, so a template without it keeps just its
    // own declarations.
    text.InsertBelowMarker(CodeGenerationMarker, schema.ToCode());
    text.Replace("__Namespace__", nameSpace);
    files.push_back(outputFolder / SchemaFile(nameSpace));
    text.SaveTo(files.back());
  }
  return files;
}

std::vector<platform::Path> XsdGenerator::GenerateXsdForEverything() {
  std::vector<platform::Path> files;
  for (const ProjectRootInfo& root : Settings::Instance().AllRootsInfos())
    std::ranges::copy(GenerateXsdForEverything(root.path), std::back_inserter(files));
  return files;
}

}  // namespace authoring
