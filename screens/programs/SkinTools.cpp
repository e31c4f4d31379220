// For those who write skins: a new control, the schema for their editor, and what is wrong.

#include <cstdio>

#include "authoring/schema/XsdGenerator.h"
#include "authoring/skins/NewControlInfo.h"
#include "base/Program.h"
#include "platform/storage/Folders.h"
#include "screens/RegisterTypes.h"
#include "screens/packing/CheckedSkins.h"
#include "ui/RegisterTypes.h"

namespace {

using namespace authoring;

constexpr int SomethingWrong = 1;

constexpr const char* Help =
    "skin_tools new NAME FOLDER [BASE]  writes screens/FOLDER/NAME.xml with its class; without BASE, that is a Group\n"
    "             [--overwrite]         also where there is one already, which is lost\n"
    "skin_tools list                    names all controls with a skin and a class, and all looks\n"
    "skin_tools schema                  writes what XML editors need to complete and check skins\n"
    "skin_tools check                   tells of everything that is wrong with the skins\n"
    "\n"
    "It works on the project in the current folder.\n";

const platform::Path& Sources() {
  static const platform::Path here = std::filesystem::current_path();
  return here;
}

std::string ShortPath(const platform::Path& file) { return file.lexically_relative(Sources()).generic_string(); }

void Name(const std::vector<platform::Path>& written) {
  for (const platform::Path& file : written) std::printf("%s\n", ShortPath(file).c_str());
}

void Prepare() {
  ui::RegisterTypes();
  screens::RegisterTypes();
  CodeGenerationSettings settings;
  settings.projectRoot = {"Screens", Sources() / "screens", std::string(CodeGenerationSettings::UtilNamespace), "n"};
  settings.templatesRoot = Sources() / "authoring/templates";
  settings.lineEnding = core::LineEndingStyle::Unix;
  CodeGenerationSettings::Init(settings);
}

int MakeNew(base::Arguments& arguments) {
  const bool overwrite = arguments.Take("--overwrite");
  const std::string name = arguments.Next("NAME"), folder = arguments.Next("FOLDER"),
                    baseClass = arguments.Next("BASE", "");
  arguments.End();
  Prepare();
  NewControlInfo control(name, CodeGenerationSettings::Instance().projectRoot, folder);
  control.overwrite = overwrite;
  if (!baseClass.empty())
    control.baseClass = ui::TypeDefinition{std::string(CodeGenerationSettings::UtilNamespace), baseClass};
  Name(control.Create());
  Name(XsdGenerator::GenerateXsdForEverything());
  return 0;
}

int WriteSchema() {
  Prepare();
  Name(XsdGenerator::GenerateXsdForEverything());
  return 0;
}

int List() {
  Prepare();
  for (const XmlControlPath& control : XmlControlUtil::FindAllControls())
    std::printf("%s\n", ShortPath(control.ToString()).c_str());
  for (const XmlControlPath& part : XmlControlUtil::FindAllSkinsParts(Sources()))
    std::printf("%s\n", ShortPath(part.folder).c_str());
  return 0;
}

int Check() {
  const screens::CheckedSkins skins(Sources(), platform::ShippedFolder() / "Resources");
  for (const std::string& error : skins.Errors()) std::printf("%s\n", error.c_str());
  return skins.Errors().empty() ? 0 : SomethingWrong;
}

int Main(base::Arguments& arguments) {
  const std::string command = arguments.Next("What to do");
  if (command == "new") return MakeNew(arguments);
  arguments.End();
  if (command == "list") return List();
  if (command == "schema") return WriteSchema();
  if (command == "check") return Check();
  throw base::WrongUse("Not understood: " + command);
}

}  // namespace

int main(int count, char** arguments) { return base::RunProgram(Help, Main, count, arguments); }
