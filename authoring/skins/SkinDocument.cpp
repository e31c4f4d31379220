/*
 * Gives typed views of the nodes of a skin's XML. A wrapper holds shared pointers to its node and
 * document and reads from them at each call, so two wrappers of one node agree and the document
 * lives as long as either. Names of elements lead through Namespace and Type to a class, and names
 * of attributes through FindMember to its members. XmlParser is the way in: it has the game's own
 * reader check the text before it builds the tree.
 */
#include "authoring/skins/SkinDocument.h"

#include "base/Checked.h"
#include "base/Text.h"
#include "ui/tree/Control.h"

namespace authoring {
namespace {

using ui::XmlDefinition;

// These belong to a control without being controls in it: Children leaves them out, and
// ParentXmlControl climbs past them.
bool IsSpecialChildElement(std::string_view name) {
  return name == XmlDefinition::Setter || name == XmlDefinition::Addons || name == XmlDefinition::Style;
}

// Looks at direct children only and compares local names, so a prefix makes no difference.
// Comments and texts are passed over.
template <class Wrapper, class Condition>
std::vector<Wrapper> ElementsIn(const XmlNode& raw, const Condition& isWanted) {
  std::vector<Wrapper> found;
  for (const auto& child : raw.Children())
    if (child->IsElement() && isWanted(child->LocalName())) found.emplace_back(*child);
  return found;
}

template <class Wrapper>
std::vector<Wrapper> ElementsIn(const XmlNode& raw, std::string_view name) {
  return ElementsIn<Wrapper>(raw, [name](const std::string& each) { return each == name; });
}

base::FoundMember FindMember(const base::Type& type, const std::string& name) {
  if (const base::FoundMember found = type.Find(name)) return found;
  throw base::KeyNotFoundException("Property/Field not found for: " + name);
}

}  // namespace

// The node must be owned by a shared_ptr, or shared_from_this throws. The parent is copied, so a
// wrapper may outlive the one it was made from; the copy shares the node, not its content.
XmlElementWrapper::XmlElementWrapper(const XmlNode& raw, const XmlElementWrapper* parent)
    : document(raw.Document()),
      raw(std::const_pointer_cast<XmlNode>(raw.shared_from_this())),
      parent(parent ? std::make_shared<XmlElementWrapper>(*parent) : nullptr) {}

std::optional<XmlControl> XmlElementWrapper::ParentXmlControl() const {
  const XmlNode* holder = raw->Parent();
  // The remembered parent answers for a node that is out of the document or lies directly in that
  // parent. Otherwise the tree decides: from an object in a Setter of a Panel the climb goes past
  // the Setter to the Panel. The root ends at the document, which is no element, and so has none.
  if (parent && (!holder || holder == parent->raw.get())) return XmlControl(*parent->raw, parent->parent.get());
  while (holder && holder->IsElement() && IsSpecialChildElement(holder->LocalName())) holder = holder->Parent();
  return holder && holder->IsElement() ? std::optional<XmlControl>(*holder) : std::nullopt;
}

RootXmlControl XmlElementWrapper::Root() const { return RootXmlControl(base::Deref(document->RootElement())); }

std::string XmlElementWrapper::Namespace() const {
  const auto override = IsRoot() ? raw->Attribute(XmlDefinition::Namespace) : std::nullopt;
  return override ? *override : raw->NamespaceUri();
}

ui::IdInfo XmlElementWrapper::Id() const { return ui::IdInfo::Parse(raw->Attribute(XmlDefinition::Id).value_or("")); }

std::string XmlElementWrapper::TypeName() const {
  auto parts = base::Split(raw->LocalName(), "_");
  if (parts.size() == 1) return parts[0];
  const std::string definition = parts[0];
  parts.erase(parts.begin());
  // Arguments are looked for in the namespace of the element itself: Map_Key_Item in "N" becomes
  // "Map`2[N.Key,N.Item]".
  for (std::string& argument : parts) argument = ui::TypeDefinition{raw->NamespaceUri(), argument}.FullName();
  return definition + "`" + std::to_string(parts.size()) + "[" + base::Join(parts, ",") + "]";
}

std::string XmlElementWrapper::FullClassName() const { return ui::TypeDefinition{Namespace(), TypeName()}.FullName(); }

const base::Type& XmlElementWrapper::Type() const {
  const base::Type* type = ui::TypeDefinition{Namespace(), raw->LocalName()}.Find();
  // Only the root may fall back to its base type; elsewhere an unknown class is an error.
  if (!type && IsRoot()) type = Root().BaseType().Find();
  if (!type) throw base::Exception("Type not found: " + FullClassName());
  return *type;
}

// What is about the XML or its schema is no attribute of the object, wherever it stands.
bool XmlElementWrapper::CanUse(std::string_view attribute) const {
  if (attribute.starts_with("xmlns") || attribute.starts_with("xsi:")) return false;
  if (IsRoot())
    return attribute != XmlDefinition::BaseType && attribute != XmlDefinition::DataType &&
           attribute != XmlDefinition::Namespace;
  // The Id of an addon is hidden from the attributes, but Id() still reads it from the node.
  const bool isAddon =
      raw->Parent() && raw->Parent()->IsElement() && raw->Parent()->LocalName() == XmlDefinition::Addons;
  return !isAddon || attribute != XmlDefinition::Id;
}

std::vector<XmlAttributeWrapper> XmlElementWrapper::Attributes() const {
  std::vector<XmlAttributeWrapper> found;
  for (const auto& attribute : raw->Attributes())
    if (CanUse(attribute.name)) found.emplace_back(*this, attribute.name);
  return found;
}

std::optional<XmlAttributeWrapper> XmlElementWrapper::GetAttribute(std::string_view key) const {
  if (!CanUse(key) || !raw->Attribute(key)) return std::nullopt;
  return XmlAttributeWrapper(*this, std::string(key));
}

std::optional<std::string> XmlElementWrapper::GetAttributeValue(std::string_view key) const {
  return CanUse(key) ? raw->Attribute(key) : std::nullopt;
}

std::string XmlElementWrapper::ToString() const {
  const std::string id = Id().rawValue;
  return id.empty() ? raw->Name() : raw->Name() + "(" + id + ")";
}

bool XmlAttributeWrapper::IsXmlOnlyAttribute() const {
  return parent.IsRoot() && (name == "ShouldLocalize" || name == "ContainerWidth" || name == "ContainerHeight" ||
                             name == "ContainerLayout");
}

bool XmlAttributeWrapper::IsPrimary() const {
  // On an object that is no control, all attributes count as primary.
  return !parent.Type().Is(base::TypeOf<ui::Control>()) || name == XmlDefinition::Id ||
         name == XmlDefinition::CssClass || name == XmlDefinition::AppSkin;
}

base::FoundMember XmlAttributeWrapper::MemberInfo() const { return FindMember(parent.Type(), name); }

void XmlAttributeWrapper::SetMemberValue(ui::EntityObject& target, const base::Value& value) const {
  const base::FoundMember member = target.GetType().Find(name);
  // The target's member must be the very one that the skin's class has. MemberInfo throws rather
  // than return an empty result, so once the two are equal, the pointer can be followed to its
  // setter.
  if (member.member != MemberInfo().member || !member.member->set) return;
  // Types must match exactly; nothing is converted.
  if (value.GetType().id != member.member->type().id) throw base::InvalidCastException();
  // The cast to void* gives the address of the whole object, whatever base the reference stands
  // for.
  member.Set(dynamic_cast<void*>(&target), value.Address());
}

std::string XmlSetter::Property() const { return Raw().Attribute(XmlDefinition::Property).value_or(""); }

// Without a control around the setter, value() throws std::bad_optional_access.
base::FoundMember XmlSetter::MemberInfo() const { return FindMember(ParentXmlControl().value().Type(), Property()); }

XmlElementWrapper XmlSetter::Value() const {
  // The first element in the setter, even if a comment comes before it. An empty setter makes
  // at(0) throw.
  return ElementsIn<XmlElementWrapper>(Raw(), [](const std::string&) { return true; }).at(0);
}

std::vector<XmlControl> XmlControl::Children() const {
  std::vector<XmlControl> children;
  for (const auto& child : Raw().Children())
    if (child->IsElement() && !IsSpecialChildElement(child->LocalName())) children.emplace_back(*child, this);
  return children;
}

std::vector<XmlAddon> XmlControl::Addons() const {
  std::vector<XmlAddon> addons;
  // A control may have several Addons elements; their contents are joined in order.
  for (const XmlElementWrapper& container : ElementsIn<XmlElementWrapper>(Raw(), XmlDefinition::Addons))
    std::ranges::move(ElementsIn<XmlAddon>(container.Raw(), [](const std::string&) { return true; }),
                      std::back_inserter(addons));
  return addons;
}

std::vector<XmlSetter> XmlControl::Setters() const { return ElementsIn<XmlSetter>(Raw(), XmlDefinition::Setter); }
std::vector<XmlStyle> XmlControl::Styles() const { return ElementsIn<XmlStyle>(Raw(), XmlDefinition::Style); }

ui::TypeDefinition RootXmlControl::TypeDefinition() const { return {Namespace(), Raw().LocalName()}; }

ui::TypeDefinition RootXmlControl::BaseType() const {
  const auto name = Raw().Attribute(XmlDefinition::BaseType);
  if (!name) return {std::string(XmlDefinition::ControlsNamespace), base::TypeOf<ui::Control>().name};
  return ui::ParseTypeReference(*name, Raw());
}

std::optional<ui::TypeDefinition> RootXmlControl::DataType() const {
  const auto name = Raw().Attribute(XmlDefinition::DataType);
  return name ? std::optional(ui::ParseTypeReference(*name, Raw())) : std::nullopt;
}

RootXmlControl XmlParser::ParseUnsafe(std::string_view xmlContent, const std::string& filePath) {
  // The result is dropped: this call is here for its exceptions. The text is then parsed again
  // into the tree that editors change.
  ui::XmlParser::ParseUnsafe(xmlContent, filePath);  // finds what is wrong
  const auto document = XmlNode::Parse(xmlContent);
  document->SetValue(filePath);
  return RootXmlControl(*document->RootElement());
}

std::optional<RootXmlControl> XmlParser::Parse(std::string_view xmlContent, const std::string& filePath) {
  try {
    // A trial run that tells a text that is no XML from a skin that is wrong. The second kind
    // throws from ParseUnsafe, outside the try, and reaches the caller.
    XmlNode::Parse(xmlContent);
  } catch (const platform::XmlException&) {
    return std::nullopt;
  }
  return ParseUnsafe(xmlContent, filePath);
}

std::optional<RootXmlControl> XmlParser::ParseFile(const platform::Path& file) {
  return Parse(platform::ReadText(file), file.string());
}

bool IsSerializable(const base::Member& member) {
  // A member needs a setter and a parser for its type, and must be neither marked as non-public
  // nor as filled by the skin.
  return member.set && !member.HasMark(base::NonPublic) && !member.HasMark(ui::FilledBySkin) &&
         ui::AttributeParsers::HaveParser(member.type());
}

std::vector<base::FoundMember> GetSerializableProps(const base::Type& type) {
  auto members = type.AllMembers();
  std::erase_if(members, [](const base::FoundMember& each) { return !IsSerializable(*each.member); });
  return members;
}

}  // namespace authoring
