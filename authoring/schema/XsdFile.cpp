/*
 * Turns registered types into XML schema declarations, which pile up in content as Expressions
 * until ToCode renders them. Add is the way in: it reserves the type's name, then declares an
 * enumeration, a nullable or a class. A class first adds its base, and naming the types of its
 * attributes can add enumerations and nullables on the way, so these are declared ahead of it. The
 * names in added keep a type from being declared twice.
 */
#include "authoring/schema/XsdFile.h"

#include <algorithm>

#include "authoring/code/CodeGenerationSettings.h"
#include "authoring/skins/SkinDocument.h"
#include "base/Text.h"
#include "ui/tree/Bindings.h"
#include "ui/tree/Control.h"

namespace authoring {
namespace {

using base::Type;
using base::TypeKind;
using Attributes = std::vector<std::pair<std::string_view, std::string>>;

Expression Line(const Expression& code = {}) { return LineExpression(code, false); }

Expression XmlElement(const std::string& tag, const Attributes& attributes, const ExpressionList& children = {}) {
  std::string begin = "<" + tag;
  for (const auto& [name, value] : attributes) begin += " " + std::string(name) + "=\"" + value + "\"";
  if (children.empty()) return Line(begin + " />");
  return Line(begin + ">") + Expression::Indented(Join(children, "")) + Line("</" + tag + " >");
}

Expression XmlComment(const std::string& text) { return Line("<!-- " + text + " -->"); }

ExpressionList PlainXml(std::string_view text) {
  ExpressionList lines;
  for (const std::string& line : base::Split(text, "\n", false)) lines.push_back(Line(line));
  return lines;
}

// "List_Label"
std::string EscapeTypeName(const TypeDefinitionExpression& type) {
  // XML names allow no angle brackets, so arguments follow after underscores: a dictionary from
  // String to a List of Int32 gives "Dictionary_String_List_Int32". Namespaces are left out, which
  // is why two types can clash.
  std::string name = type.name;
  for (const TypeDefinitionExpression& argument : type.generic) name += "_" + EscapeTypeName(argument);
  return name;
}

// What a template says of a class beyond its attributes, if anything.
ExpressionList SpecialContent(const Type& type) {
  // FullName leaves out type arguments, so the instances of one generic type share a file.
  const auto file = CodeGenerationSettings::Instance().XsdTemplatesRoot() / "SpecialTypes" /
                    (TypeDefinitionExpression(type).FullName() + ".xsd");
  return std::filesystem::exists(file) ? PlainXml(platform::ReadText(file)) : ExpressionList();
}

Expression ClassElements(const std::string& name, const std::string& baseName, bool isAbstract,
                         ExpressionList content) {
  Attributes element = {{"name", name}, {"type", name}};
  Attributes complexType = {{"name", name}};
  if (isAbstract)
    for (Attributes* attributes : {&element, &complexType}) attributes->push_back({"abstract", "true"});
  if (!baseName.empty()) {
    element.push_back({"substitutionGroup", baseName});
    // A derived type has to hold its content inside the extension of its base; a root class keeps
    // it directly in xs:complexType.
    content = {XmlElement("xs:complexContent", {}, {XmlElement("xs:extension", {{"base", baseName}}, content)})};
  }
  return XmlComment(name) + XmlElement("xs:element", element) + Line() +
         XmlElement("xs:complexType", complexType, content);
}

}  // namespace

void XsdFile::Add(const Type& type) {
  if (packedTypes.contains(&type)) return;
  const std::string name = EscapeTypeName(type);
  // A name taken by AddNew holds nullptr, which never equals a type, so adding a registered type
  // after it throws. The other way round, AddNew does nothing.
  if (const auto [known, isNew] = added.emplace(name, &type); !isNew) {
    if (known->second != &type) throw base::Exception("Two types are called " + name);
    return;
  }
  switch (type.kind) {
    case TypeKind::Enumeration: return AddEnumeration(type, name);
    case TypeKind::Optional: return AddNullable(type, name);
    default: return AddClass(type);
  }
}

void XsdFile::AddNew(const std::string& name, const std::string& baseName) {
  if (added.emplace(name, nullptr).second) content.push_back(ClassElements(name, baseName, false, {}));
}

void XsdFile::AddClass(const Type& type) {
  if (type.base) Add(type.base());
  ExpressionList attributes = AttributesOf(type);
  // What the template adds comes before the attributes, since XML Schema wants the content model
  // ahead of them.
  ExpressionList all = SpecialContent(type);
  std::ranges::move(attributes, std::back_inserter(all));
  // Skins may describe and refer to controls that they can't make.
  const bool isAbstract = !type.create && !type.Is(base::TypeOf<ui::Control>());
  const std::string baseName = type.base ? EscapeTypeName(type.base()) : "";
  content.push_back(ClassElements(EscapeTypeName(type), baseName, isAbstract, all));
}

void XsdFile::AddEnumeration(const Type& type, const std::string& name) {
  ExpressionList values;
  for (const Type::Name& each : type.names)
    values.push_back(XmlElement("xs:enumeration", {{"value", std::string(each.name)}}));
  const Expression restriction = XmlElement("xs:restriction", {{"base", "xs:string"}}, values);
  content.push_back(XmlComment(name) + XmlElement("xs:simpleType", {{"name", name}}, {restriction}));
}

void XsdFile::AddNullable(const Type& type, const std::string& name) {
  // A value is either the null word or one of the element type: for a nullable Int32 the members
  // are "s:Null s:Int32".
  const Expression either = XmlElement("xs:union", {{"memberTypes", "s:Null " + NameOf(type.element())}});
  content.push_back(XmlElement("xs:simpleType", {{"name", name}}, {either}));
}

// Those that the bases have are in their types already.
ExpressionList XsdFile::AttributesOf(const Type& type) {
  ExpressionList attributes;
  for (const base::Member& member : type.members) {
    if (!IsSerializable(member) || (type.base && type.base().Find(member.name))) continue;
    const std::string attributeType = NameOf(member.type());
    attributes.push_back(XmlElement("xs:attribute", {{"name", std::string(member.name)}, {"type", attributeType}}));
  }
  return attributes;
}

std::string XsdFile::NameOf(const Type& type) {
  // The special cases come first, since the general rule at the end would name the type itself and
  // not what the attribute's text may hold. A property counts as its value, and a list is one
  // string.
  if (type.genericDefinition == ui::PropertyDefinition) return NameOf(type.genericArgument());
  if (ui::AttributeParsers::IsReference(type)) return "ControlReference";
  if (type.kind == TypeKind::List) return "s:String";
  if (type.id == typeid(const ui::ILayout*)) return "ILayout";
  if (type.id == typeid(const Type*)) return "Type";
  if (type.kind == TypeKind::Enumeration || type.kind == TypeKind::Optional) Add(type);
  const TypeDefinitionExpression name(type);
  // Nullables belong to .NET's System too, but AddNullable declares them in this schema, so they
  // get no prefix.
  const bool isSystem = name.nameSpace == CodeGenerationSettings::SystemNamespace && type.kind != TypeKind::Optional;
  return (isSystem ? "s:" : "") + EscapeTypeName(name);
}

std::string XsdFile::ToCode() const {
  ExpressionBuilder builder;
  builder.LineEndingStyle = CodeGenerationSettings::Instance().lineEnding;
  // The text goes in right behind the template's marker: the first line end closes that line, the
  // second leaves a blank one.
  Expression all = Line() + Line();
  for (const Expression& declaration : content) all += declaration + Line();
  Expression::Indented(all).WriteToBuilder(builder);
  return builder.ToCode(false);
}

}  // namespace authoring
