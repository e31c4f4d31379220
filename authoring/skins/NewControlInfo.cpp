/*
 * Makes the files of a new control: its skin, one source for each template, and the line in the
 * folder's Types.cpp that registers the class. Create runs the checks first, because the mappings
 * rely on a base class that can be found. It then gathers all texts in a map from path to text and
 * starts to write when the last one is ready, so that an error while they are composed leaves the
 * disk as it was. The helpers at the top work on plain strings and know nothing of C++ syntax
 * beyond the patterns they search for.
 */
#include "authoring/skins/NewControlInfo.h"

#include <set>

#include "authoring/code/Template.h"
#include "authoring/skins/SkinDocument.h"
#include "base/Text.h"
#include "ui/tree/Control.h"

namespace authoring {
namespace {

using ui::XmlDefinition;

constexpr std::string_view UtilNamespace = CodeGenerationSettings::UtilNamespace;

// Also those that a compiler takes for something else.
bool IsClassName(std::string_view name) {
  static const std::set<std::string_view> keywords = {
      "alignas",  "alignof",   "and",       "asm",      "auto",     "bool",      "break",     "case",      "catch",
      "char",     "class",     "compl",     "concept",  "const",    "consteval", "constexpr", "constinit", "continue",
      "decltype", "default",   "delete",    "do",       "double",   "else",      "enum",      "explicit",  "export",
      "extern",   "false",     "float",     "for",      "friend",   "goto",      "if",        "inline",    "int",
      "long",     "mutable",   "namespace", "new",      "noexcept", "not",       "nullptr",   "operator",  "or",
      "private",  "protected", "public",    "register", "requires", "return",    "short",     "signed",    "sizeof",
      "static",   "struct",    "switch",    "template", "this",     "throw",     "true",      "try",       "typedef",
      "typeid",   "typename",  "union",     "unsigned", "using",    "virtual",   "void",      "volatile",  "while",
      "xor"};
  // The parameter is unsigned because isalnum is undefined for negative values, which a plain char
  // may have. An underscore fails here too; XmlElementWrapper::TypeName would read it as the start
  // of a type argument.
  const auto isFit = [](unsigned char letter) { return std::isalnum(letter); };
  return !name.empty() && !std::isdigit(static_cast<unsigned char>(name[0])) && std::ranges::all_of(name, isFit) &&
         !keywords.contains(name);
}

struct CodeName {
  std::string room;  // whose folder has the same name
  std::string name;
};

// Splits at the first dot: "ui.controls.Label" gives the room "ui" and the name "controls::Label".
// Without a dot, npos + 1 wraps to 0, and both parts are the whole name.
CodeName CodeNameOf(const base::Type& type) {
  const std::string name = base::FullName(type.id);
  const size_t dot = name.find('.');
  return {name.substr(0, dot), base::Replace(name.substr(dot + 1), ".", "::")};
}

// Reads the headers below the room until one contains the text "class Name :". A class is found
// only if it has a base and is written with just these spaces; "class Name final :" doesn't match.
// The result is relative to the sources and has forward slashes, as an #include needs it.
std::string HeaderOf(const CodeName& code, const platform::Path& sources) {
  for (const auto& file : std::filesystem::recursive_directory_iterator(sources / code.room))
    if (file.path().extension() == ".h" &&
        platform::ReadText(file.path()).find("class " + code.name + " :") != std::string::npos)
      return file.path().lexically_relative(sources).generic_string();
  throw base::Exception("No header in " + code.room + " has the class " + code.name);
}

// Puts a line where it belongs among those that begin and end like it and follow each other from a place on.
void InsertInOrder(std::string& text, size_t at, std::string_view begin, std::string_view end,
                   const std::string& line) {
  while (true) {
    // Where no newline is left, npos + 1 wraps to 0, and the count becomes 0 at the start of the
    // text or else reaches to its end. Neither piece ends with a newline, as both callers' endings
    // do, so the loop stops.
    const std::string next = text.substr(at, text.find('\n', at) + 1 - at);
    if (!next.starts_with(begin) || !next.ends_with(end) || next > line) break;
    at += next.size();
  }
  text.insert(at, line);
}

// The source that makes a folder's classes known by name, with one more.
std::string WithClass(std::string source, const std::string& header, const std::string& name) {
  const std::string include = "#include \"" + header + "\"\n";
  if (source.find(include) != source.npos) return source;  // one that is overwritten
  const size_t function = source.find("Types() {");
  if (function == source.npos) throw base::FormatException("No function Register...Types in Types.cpp");
  const size_t body = source.find('{', function) + 1;
  // An empty body "{}" is broken up into "{", a newline and " }", so that body + 1 is the start of
  // a line in either case.
  if (source[body] != '\n') source.insert(body, "\n ");
  // The registration goes in before the include: a line added at the top would shift the text and
  // make body point to the wrong place.
  InsertInOrder(source, body + 1, "  base::RegisterTypes<", ">();\n", "  base::RegisterTypes<" + name + ">();\n");
  InsertInOrder(source, 0, "#include \"", "\"\n", include);
  return source;
}

// A deep copy whose nodes are all made by the document that will hold them. The source stays in
// its own document, unchanged.
std::shared_ptr<XmlNode> Copy(const XmlNode& node, const XmlNode& document) {
  if (!node.IsElement()) return document.MakeNode(node.GetKind(), node.Value());
  const auto copy = document.MakeElement(node.Prefix(), node.LocalName(), node.NamespaceUri());
  for (const auto& attribute : node.Attributes()) copy->SetAttribute(attribute.name, attribute.value);
  for (const auto& child : node.Children()) copy->Append(Copy(*child, document));
  return copy;
}

}  // namespace

NewControlInfo::NewControlInfo(std::string_view name, const ProjectRootInfo& root, const platform::Path& subfolder)
    : rootInfo(root), controlPath(root.path / subfolder / (std::string(name) + ".xml")) {
  // The name has to come back from the path just as it went in, so one that the path reads
  // differently is refused here, before an object exists.
  if (name != controlPath.name || !IsClassName(name))
    throw base::ArgumentException("\"" + std::string(name) + "\" is no name for a class");
}

ui::TypeDefinition NewControlInfo::BaseClass() const {
  return baseClass ? *baseClass : CodeGenerationSettings::Instance().baseClass;
}

std::map<std::string, std::string> NewControlInfo::ToMappings() const {
  const platform::Path sources = rootInfo.path.parent_path();
  const std::string room = rootInfo.path.filename().string();
  // Dereferences the result of Find, so the base class must be known. Create has CheckData make
  // sure of that first.
  const CodeName base = CodeNameOf(*BaseClass().Find());
  return {
      {"__ClassName__", controlPath.name},
      {"__BaseClassName__", BaseClass().name},
      {"__Namespace__", Namespace()},
      {"__BaseClassNamespace__", BaseClass().nameSpace},
      {"__NamespacePrefix__", NamespacePrefix()},
      // For the code.
      {"__Room__", room},
      {"__Folder__", core::UpperFirstLetter(TopFolder())},
      {"__Header__", controlPath.GetFilePath(XmlControlFileType::Header).lexically_relative(sources).generic_string()},
      {"__BaseClassCode__", base.room == room ? base.name : base.room + "::" + base.name},
      {"__BaseClassHeader__", HeaderOf(base, sources)},
  };
}

// The first step from the root to the control: "shop" for the folder shop/offers. For the root
// itself it is ".", and for a folder beside the root "..", which is why CheckData refuses what
// starts with a dot.
std::string NewControlInfo::TopFolder() const {
  return controlPath.folder.lexically_relative(rootInfo.path).begin()->string();
}

void NewControlInfo::CheckData() const {
  const std::string& name = controlPath.name;
  if (TopFolder().starts_with('.')) throw base::ArgumentException("Controls lie in folders of " + rootInfo.name);
  // Overwriting lifts just these two checks. The folder, the base class and the templates are
  // looked at in both cases.
  if (!overwrite) {
    if (base::FindType(name)) throw base::ArgumentException("There is a class " + name + " already");
    if (const auto other = XmlControlUtil::FindPathForControl(ControlClass(), rootInfo.path))
      throw base::ArgumentException("There is a skin already: " + other->XmlFile().string());
  }
  const base::Type* base = BaseClass().Find();
  if (!base || !base->Is(base::TypeOf<ui::Control>()))
    throw base::ArgumentException("There is no control " + BaseClass().name);
  const platform::Path templates = CodeGenerationSettings::Instance().ControlTemplatesRoot();
  if (!std::filesystem::exists(templates)) throw base::IOException("There is no folder " + templates.string());
}

// The root, which names its schemas, and what it is to hold.
std::string NewControlInfo::EmptyControlXmlFile() const {
  const auto& settings = CodeGenerationSettings::Instance();
  const auto file = controlPath.XmlFile();
  const std::string prefix = Namespace() == UtilNamespace ? "" : NamespacePrefix();
  const auto document = XmlNode::MakeDocument();
  // RootXmlControl::FilePath reads the path from here.
  document->SetValue(file.string());
  const auto root = document->MakeElement(prefix, controlPath.name, Namespace());
  document->Append(root);

  const std::string framework(UtilNamespace);
  root->SetAttribute("xmlns:xsi", "http://www.w3.org/2001/XMLSchema-instance");
  root->SetAttribute("xmlns", framework);
  root->SetAttribute("xsi:schemaLocation", framework + " " + settings.FindSchemaPath(framework, file));
  // Comes after xsi:schemaLocation is set, because AddNewNamespace adds a schema for the prefix
  // only if the root names some already.
  if (!prefix.empty()) RootXmlControl(*root).AddNewNamespace("xmlns:" + prefix, Namespace());
  const ui::TypeDefinition base = BaseClass();
  // A base class from the default namespace needs no qualifier; others are written in full.
  root->SetAttribute(XmlDefinition::BaseType, base.nameSpace == framework ? base.name : base.FullName());
  root->SetAttribute(XmlDefinition::Namespace, Namespace());
  if (dataType) root->SetAttribute(XmlDefinition::DataType, dataType->FullName());
  for (const auto& element : elementsToAdd) RootXmlControl(*root).AddControl(XmlControl(*Copy(*element, *document)));
  // As people write skins.
  const std::string end(core::LineEnding(settings.lineEnding));
  return "<?xml version=\"1.0\" encoding=\"UTF-8\"?>" + end +
         base::Replace(document->ToText({.lineEnd = end}), " />", "/>") + end;
}

std::vector<platform::Path> NewControlInfo::Create() const {
  CheckData();
  const auto& settings = CodeGenerationSettings::Instance();
  std::map<platform::Path, std::string> files = {{controlPath.XmlFile(), EmptyControlXmlFile()}};
  const auto mappings = ToMappings();
  for (const auto& entry : std::filesystem::directory_iterator(settings.ControlTemplatesRoot())) {
    Template code = Template::Load(entry.path());
    code.Replace(mappings);
    // Takes off the outer extension and keeps the inner one: Control.h.txt has the stem Control.h,
    // hence ".h", and becomes OfferCard.h for a control of that name.
    const std::string extension = entry.path().stem().extension().string();  // Control.h.txt
    files[controlPath.folder / (controlPath.name + extension)] = code.GetText();
  }
  // Runs before Types.cpp joins the map. That file is usually there already and gets a line more,
  // so its existence must not count as a conflict.
  for (const auto& [file, text] : files)
    if (!overwrite && std::filesystem::exists(file)) throw base::IOException("File already exists: " + file.string());
  const platform::Path types = rootInfo.path / TopFolder() / "Types.cpp";
  const auto known = Template::TryLoad(types);
  Template list = known ? *known : Template::Load(settings.templatesRoot / "Types.cpp.txt");
  list.Replace(mappings);
  files[types] = WithClass(list.GetText(), mappings.at("__Header__"), controlPath.name);

  std::vector<platform::Path> written;
  // Goes through the map in the order of the paths, and the returned list has the same order.
  for (const auto& [file, text] : files) {
    CodeGenerationUtil::OverwriteIfDifferent(file, text);
    written.push_back(file);
  }
  return written;
}

}  // namespace authoring
