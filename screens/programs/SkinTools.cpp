// For those who write skins: a new control, the schema for their editor, and what is wrong.

#include <cstdio>

#include "authoring/schema/XsdGenerator.h"
#include "authoring/skins/NewControlInfo.h"
#include "platform/storage/Folders.h"
#include "screens/RegisterTypes.h"
#include "screens/packing/CheckedSkins.h"
#include "ui/RegisterTypes.h"

namespace {

using namespace authoring;
using Arguments = std::vector<std::string>;

constexpr int SomethingWrong = 1;
constexpr int WrongUse = 2;

constexpr const char* Help =
    "skin_tools new NAME FOLDER [BASE]  writes screens/FOLDER/NAME.xml with its class; without BASE, that is a Group\n"
    "             [--overwrite]         also where there is one already, which is lost\n"
    "skin_tools list                    names all controls with a skin and a class, and all looks\n"
    "skin_tools schema                  writes what XML editors need to complete and check skins\n"
    "skin_tools check                   tells of everything that is wrong with the skins\n"
    "\n"
    "It works on the project in the current folder.\n";

int ShowHelp() {
  std::fputs(Help, stderr);
  return WrongUse;
}

const platform::Path& Sources() {
  static const platform::Path here = std::filesystem::current_path();
  return here;
}

std::string ShortPath(const platform::Path& file) { return file.lexically_relative(Sources()).generic_string(); }

void Prepare() {
  ui::RegisterTypes();
  screens::RegisterTypes();
  CodeGenerationSettings settings;
  settings.projectRoot = {"Screens", Sources() / "screens", std::string(CodeGenerationSettings::UtilNamespace), "n"};
  settings.templatesRoot = Sources() / "authoring/templates";
  settings.lineEnding = core::LineEndingStyle::Unix;
  CodeGenerationSettings::Init(settings);
}

int MakeNew(Arguments arguments) {
  const bool overwrite = std::erase(arguments, "--overwrite") > 0;
  const bool hasUnknownOption = std::ranges::any_of(arguments, [](const auto& word) { return word.starts_with('-'); });
  if (arguments.size() < 2 || arguments.size() > 3 || hasUnknownOption) return ShowHelp();
  Prepare();
  NewControlInfo control(arguments.at(0), CodeGenerationSettings::Instance().projectRoot, arguments.at(1));
  control.overwrite = overwrite;
  if (arguments.size() > 2)
    control.baseClass = ui::TypeDefinition{std::string(CodeGenerationSettings::UtilNamespace), arguments[2]};
  for (const platform::Path& file : control.Create()) std::printf("%s\n", ShortPath(file).c_str());
  XsdGenerator::GenerateXsdForEverything();
  return 0;
}

int WriteSchema(Arguments) {
  Prepare();
  for (const platform::Path& file : XsdGenerator::GenerateXsdForEverything())
    std::printf("%s\n", ShortPath(file).c_str());
  return 0;
}

int List(Arguments) {
  Prepare();
  for (const XmlControlPath& control : XmlControlUtil::FindAllControls())
    std::printf("%s\n", ShortPath(control.ToString()).c_str());
  for (const XmlControlPath& part : XmlControlUtil::FindAllSkinsParts(Sources()))
    std::printf("%s\n", ShortPath(part.folder).c_str());
  return 0;
}

int Check(Arguments) {
  const screens::CheckedSkins skins(Sources(), platform::ShippedFolder() / "Resources");
  for (const std::string& error : skins.Errors()) std::printf("%s\n", error.c_str());
  return skins.Errors().empty() ? 0 : SomethingWrong;
}

struct Command {
  std::string_view name;
  size_t fewest, most;  // arguments
  int (*run)(Arguments arguments);
};
constexpr Command Commands[] = {
    {"new", 2, 4, &MakeNew}, {"list", 0, 0, &List}, {"schema", 0, 0, &WriteSchema}, {"check", 0, 0, &Check}};

}  // namespace

int main(int count, char** values) {
  const Arguments arguments(values + std::min(count, 2), values + count);
  const std::string_view name = count > 1 ? values[1] : "";
  for (const Command& command : Commands) {
    if (command.name != name || arguments.size() < command.fewest || arguments.size() > command.most) continue;
    try {
      return command.run(arguments);
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
      return SomethingWrong;
    }
  }
  return ShowHelp();
}
