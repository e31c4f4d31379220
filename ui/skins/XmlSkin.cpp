#include "ui/skins/XmlSkin.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "core/helpers/ListExtensions.h"

namespace ui {
namespace {

using platform::XmlNode;

// What describes the file or its schema and not the object.
bool IsPlumbing(std::string_view name) { return name.starts_with("xmlns") || name.starts_with("xsi:"); }

bool DescribesFile(std::string_view name) {
  return name == XmlDefinition::BaseType || name == XmlDefinition::DataType || name == XmlDefinition::Namespace ||
         name == "ShouldLocalize" || name == "ContainerWidth" || name == "ContainerHeight" || name == "ContainerLayout";
}

std::string InTheirOrder(std::vector<SkinException>& mistakes) {
  const auto placeOf = [](const SkinException& each) { return std::pair(each.place.line, each.place.column); };
  std::ranges::stable_sort(mistakes, {}, placeOf);
  std::vector<std::string> lines;
  for (const SkinException& each : mistakes) lines.push_back(each.Message());
  return base::Join(lines, "\n");
}

template <class Element>
Element ReadElement(const XmlNode& raw) {
  Element element;
  element.type = {raw.NamespaceUri(), raw.LocalName()};
  element.place = raw.Place();
  for (const auto& [name, value, place] : raw.Attributes()) {
    if (name == XmlDefinition::Id)
      element.id = IdInfo::Parse(value);
    else if (!IsPlumbing(name))
      element.attributes.push_back({name, value, place});
  }
  return element;
}

std::vector<const XmlNode*> ElementsOf(const XmlNode& raw) {
  std::vector<const XmlNode*> elements;
  for (const auto& child : raw.Children())
    if (child->IsElement()) elements.push_back(child.get());
  return elements;
}

XmlSetter ReadSetter(const XmlNode& raw) {
  const auto values = ElementsOf(raw);
  if (values.empty()) throw platform::XmlException(raw.Place(), "A Setter without a value");
  return {raw.Attribute(XmlDefinition::Property).value_or(""), ReadElement<XmlSkinElement>(*values[0]), raw.Place()};
}

XmlControl ReadControl(const XmlNode& raw) {
  XmlControl control = ReadElement<XmlControl>(raw);
  for (const XmlNode* child : ElementsOf(raw)) {
    const std::string name = child->LocalName();
    if (name == XmlDefinition::Setter) {
      control.setters.push_back(ReadSetter(*child));
    } else if (name == XmlDefinition::Style) {
      const auto& content = child->Children();
      control.styles.push_back({child->InnerText(), content.empty() ? child->Place() : content[0]->Place()});
    } else if (name == XmlDefinition::Addons) {
      for (const XmlNode* addon : ElementsOf(*child)) control.addons.push_back(ReadElement<XmlSkinElement>(*addon));
    } else {
      control.children.push_back(ReadControl(*child));
    }
  }
  return control;
}

TypeDefinition ReadType(const XmlSkinAttribute& attribute, const XmlNode& raw) {
  try {
    return ParseTypeReference(attribute.value, raw);
  } catch (const base::FormatException& error) {
    throw platform::XmlException(attribute.place, error.Message());
  }
}

RootXmlControl ReadRoot(const XmlNode& raw) {
  RootXmlControl root;
  static_cast<XmlControl&>(root) = ReadControl(raw);
  root.baseType = {std::string(XmlDefinition::ControlsNamespace), "Control"};
  if (const auto* nameSpace = root.Find(XmlDefinition::Namespace)) root.type.nameSpace = nameSpace->value;
  if (const auto* baseType = root.Find(XmlDefinition::BaseType)) root.baseType = ReadType(*baseType, raw);
  if (const auto* dataType = root.Find(XmlDefinition::DataType)) root.dataType = ReadType(*dataType, raw);
  if (const auto* localizes = root.Find("ShouldLocalize")) root.shouldLocalize = localizes->value == "true";
  std::erase_if(root.attributes, [](const XmlSkinAttribute& attribute) { return DescribesFile(attribute.name); });
  return root;
}

std::string WithFirst(std::string text, std::string (*change)(std::string_view)) {
  if (text.empty()) return text;
  size_t end = 0;
  base::NextCharacter(text, end);
  return change(text.substr(0, end)) + text.substr(end);
}

}  // namespace

SkinException::SkinException(std::vector<SkinException> mistakes)
    : Exception("SkinException", InTheirOrder(mistakes), {}), place(mistakes.at(0).place) {}

const base::Type* TypeDefinition::Find() const {
  if (const base::Type* type = base::FindType(name)) return type;
  const size_t separator = name.find('_');
  if (separator == name.npos) return nullptr;
  const base::Type* argument = TypeDefinition{nameSpace, name.substr(separator + 1)}.Find();
  const auto isInstance = [&](const base::Type* type) {
    return type->genericDefinition == std::string_view(name).substr(0, separator) &&
           &type->genericArgument() == argument;
  };
  return core::Find(base::AllTypes(), isInstance);
}

IdInfo IdInfo::Parse(std::string_view text) {
  IdInfo id;
  const size_t colon = text.find(':');
  if (colon != text.npos) id.accessor = text.substr(colon + 1, text.find(':', colon + 1) - colon - 1);
  text = text.substr(0, colon);
  id.isReference = text.starts_with(XmlDefinition::Reference);
  if (id.isReference) text.remove_prefix(1);
  id.rawValue = base::Trim(text);
  return id;
}

std::string IdInfo::PropertyName() const {
  return WithFirst(rawValue, [](std::string_view letter) { return base::ToUpper(letter); });
}

std::string IdInfo::FieldName() const {
  return WithFirst(rawValue, [](std::string_view letter) { return base::ToLower(letter); });
}

std::string IdInfo::ToText() const {
  if (rawValue.empty()) return "";
  return (isReference ? std::string(1, XmlDefinition::Reference) : "") + rawValue +
         (accessor.empty() ? "" : ":" + accessor);
}

const XmlSkinAttribute* XmlSkinElement::Find(std::string_view name) const {
  for (const XmlSkinAttribute& attribute : attributes)
    if (attribute.name == name) return &attribute;
  return nullptr;
}

XmlPlace XmlStyle::PlaceOf(size_t at) const {
  XmlPlace found = place;
  for (const char letter : std::string_view(text).substr(0, at))
    found = letter == '\n' ? XmlPlace{found.line + 1, 1} : XmlPlace{found.line, found.column + 1};
  return found;
}

RootXmlControl XmlParser::ParseUnsafe(std::string_view xmlContent, std::string filePath) {
  try {
    RootXmlControl root = ReadRoot(*XmlNode::Parse(xmlContent)->RootElement());
    root.filePath = std::move(filePath);
    return root;
  } catch (const platform::XmlException& error) {
    throw SkinException(filePath, error.place, error.reason);
  }
}

TypeDefinition ParseTypeReference(std::string_view rawValue, const XmlNode& element) {
  const auto parts = base::Split(rawValue, ":");
  if (parts.size() > 2) throw base::FormatException("Bad type definition: " + std::string(rawValue));
  if (parts.size() == 2)
    return {element.NamespaceOf(base::Trim(parts[0])).value_or(""), std::string(base::Trim(parts[1]))};

  const std::string_view name = base::Trim(rawValue);
  if (const size_t dot = name.rfind('.'); dot != name.npos)
    return {std::string(name.substr(0, dot)), std::string(name.substr(dot + 1))};
  return {element.NamespaceOf("").value_or(""), std::string(name)};
}

}  // namespace ui
