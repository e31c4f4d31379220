/*
 * Changes a skin's XML tree in place: wrappers point at raw nodes, and the edits insert, move or
 * remove these. Namespace prefixes are declared on the root element, so a subtree's prefixes are
 * declared there before it goes in, and those without any use left are dropped once it is out. An
 * element can be wrapped before it hangs in the tree. Setting an attribute then calls Attach,
 * which hangs it in along with its detached parents, while removals call DetachIfEmpty, which
 * takes out references that say nothing more. The Create methods make detached nodes; the Add and
 * Insert methods put them into the document.
 */
#include <algorithm>
#include <deque>

#include "authoring/code/CodeGenerationSettings.h"
#include "authoring/code/Template.h"
#include "authoring/skins/PirrelXmlWriter.h"
#include "authoring/skins/SkinDocument.h"
#include "base/Text.h"
#include "core/helpers/ListExtensions.h"
#include "core/reflection/TypeExtensions.h"
#include "core/xml/XmlExtensions.h"
#include "ui/skins/Skins.h"
#include "ui/tree/Control.h"

namespace authoring {
namespace {

using core::XmlExtensions;
using ui::XmlDefinition;

constexpr std::string_view SchemaLocation = "xsi:schemaLocation";

std::string Declaration(const std::string& prefix) { return "xmlns:" + prefix; }

// Visits the node itself first, then what is below it. Text nodes are walked through but not
// handed to the action.
template <class Action>
void ForEachElement(const XmlNode& node, const Action& action) {
  if (node.IsElement()) action(node);
  for (const auto& child : node.Children()) ForEachElement(*child, action);
}

// Values name classes by prefixes, too: BaseType="shop:Popup".
bool Mentions(std::string_view value, const std::string& prefix) {
  // The character before the prefix must not be a letter or digit. For "shop", the value "myshop:A
  // shop:B" is rejected at 2 because of the "y", but the search goes on and finds the one at 9.
  for (size_t at = 0; (at = value.find(prefix + ":", at)) != value.npos; ++at)
    if (at == 0 || !base::IsLetterOrDigit(char32_t(value[at - 1]))) return true;
  return false;
}

// Searches the whole tree below root. The declaration xmlns:shop is no use by its name, which
// begins with xmlns: and not with shop:. The schema location is left out, as it lists namespaces
// and files and names no class.
bool IsUsed(const XmlNode& root, const std::string& prefix) {
  bool isUsed = false;
  ForEachElement(root, [&](const XmlNode& element) {
    isUsed = isUsed || element.Prefix() == prefix;
    for (const auto& [name, value, place] : element.Attributes())
      isUsed = isUsed || (name != SchemaLocation && (name.starts_with(prefix + ":") || Mentions(value, prefix)));
  });
  return isUsed;
}

// Needs a wrapper that knows its root although its node may not hang there yet. A prefix that
// occurs many times in the subtree is added once, since the next check finds the attribute. One
// that is already declared is left as it is.
void DeclarePrefixes(const XmlElementWrapper& element) {
  ForEachElement(element.Raw(), [root = element.Root()](const XmlNode& each) {
    const std::string prefix = each.Prefix();
    if (!prefix.empty() && !root.Raw().Attribute(Declaration(prefix)))
      root.AddNewNamespace(Declaration(prefix), each.NamespaceUri());
  });
}

// Of what is out of the document by now.
void DropPrefixes(const XmlElementWrapper& element) {
  XmlNode& root = element.Root().Raw();
  ForEachElement(element.Raw(), [&root](const XmlNode& each) {
    const std::string prefix = each.Prefix();
    // The search covers what is left under the root, so the element must be removed first, or it
    // would count as a use of its own prefix.
    if (prefix.empty() || IsUsed(root, prefix)) return;
    root.RemoveAttribute(Declaration(prefix));
    // The attribute is a flat list of pairs, namespace then schema file. "A a.xsd B b.xsd" splits
    // into four entries, and dropping B erases those at 2 and 3.
    auto pairs = base::Split(root.Attribute(SchemaLocation).value_or(""), " ", false);
    for (size_t i = 0; i + 1 < pairs.size(); i += 2)
      if (pairs[i] == each.NamespaceUri()) pairs.erase(pairs.begin() + int(i), pairs.begin() + int(i) + 2);
    // Written back only where it exists, so a root without schema locations doesn't get an empty
    // one.
    if (root.Attribute(SchemaLocation)) root.SetAttribute(SchemaLocation, base::Join(pairs, " "));
  });
}

// True for a reference with one attribute and nothing but blank text inside. Another attribute, a
// child element or real text keeps it in the document. No children at all counts as blank.
bool IsEmptyReference(const XmlElementWrapper& element) {
  const auto isBlank = [](const auto& child) {
    return child->GetKind() == XmlNode::Kind::Text && base::Trim(child->Value()).empty();
  };
  return element.Id().isReference && element.Raw().Attributes().size() == 1 &&
         std::ranges::all_of(element.Raw().Children(), isBlank);
}

// Where an element belongs that goes behind those of these names at the beginning.
int IndexBehind(const XmlNode& parent, std::initializer_list<std::string_view> names) {
  // The result counts all children, text included, though only elements are compared. With text,
  // Style, text, Setter, text, Button it is 2 for Style alone and 4 for Style and Setter. It is 0
  // where the first element has none of the names.
  int index = 0;
  for (const auto& child : XmlExtensions::GetChildElements(parent)) {
    if (std::ranges::find(names, child->LocalName()) == names.end()) break;
    index = parent.IndexOf(*child) + 1;
  }
  return index;
}

// Prefers the prefix that the root already has for the namespace, then the one from the settings,
// and throws where neither knows it. The new prefix isn't declared here; that waits for
// DeclarePrefixes when the element is added.
std::shared_ptr<XmlNode> Make(const XmlElementWrapper& near, std::string_view name, std::string_view nameSpace) {
  const XmlNode& root = near.Root().Raw();
  if (root.PrefixOf(nameSpace)) return XmlExtensions::CreateElement(&root, name, nameSpace);
  const auto& prefixes = CodeGenerationSettings::Instance().namespaceToPrefix;
  const auto prefix = prefixes.find(nameSpace);
  if (prefix == prefixes.end()) throw base::Exception("Prefix not found for namespace: " + std::string(nameSpace));
  return root.MakeElement(prefix->second.prefix, name, nameSpace);
}

std::shared_ptr<XmlNode> MakeSpecial(const XmlElementWrapper& near, std::string_view name) {
  return Make(near, name, XmlDefinition::ControlsNamespace);
}

// A part that a skin may refer to: the name becomes the id of the reference, and the type, which
// isn't owned, gives its element name.
struct ExposedControl {
  std::string name;
  const base::Type* type;
};

// What the class makes by code. Those that live only in a game can't be asked.
void AddCodeParts(const base::Type& type, std::vector<ExposedControl>& exposed) {
  if (!ui::ClassParts().Get(type) || !type.create) return;
  // The parts come as weak references, so the sample has to live until the loop is done. What was
  // collected before an exception stays in the list.
  try {
    const auto sample = std::dynamic_pointer_cast<ui::Control>(ui::Create(type));
    for (const auto& part : sample->XmlChildren())
      if (const auto control = part.lock(); control && !control->Id().empty())
        exposed.push_back({control->Id(), &control->GetType()});
  } catch (const base::Exception&) {}
}

// Goes from the class up through its bases and stops before ui::Control, so parts of derived
// classes come first. A name can turn up twice, as a member and as a part made by code;
// ExpandedChildren sorts that out.
std::vector<ExposedControl> ExposedControls(const base::Type& type) {
  std::vector<ExposedControl> exposed;
  for (const base::Type* each = &type; each->id != typeid(ui::Control) && each->base; each = &each->base()) {
    for (const base::Member& member : each->members)
      if (member.HasMark(ui::FilledBySkin)) exposed.push_back({std::string(member.name), &member.type().element()});
    AddCodeParts(*each, exposed);
  }
  return exposed;
}

}  // namespace

// Climbs until it meets a node that hangs in the tree. If both a child and its parent are
// detached, the child goes into the parent first, then the parent into the grandparent, each at
// the end. For an attached element nothing happens.
void XmlElementWrapper::Attach() const {
  for (const XmlElementWrapper* each = this; !each->raw->Parent() && each->parent; each = each->parent.get()) {
    DeclarePrefixes(*each);
    each->parent->raw->Append(each->raw);
  }
}

// Removing an element can leave its parent an empty reference too, so the loop carries on upwards
// and stops at the first one that still says something.
void XmlElementWrapper::DetachIfEmpty() const {
  for (const XmlElementWrapper* each = this; each->parent && IsEmptyReference(*each); each = each->parent.get()) {
    // The wrapper's parent may not hold the node, as with a child that was never attached. Then
    // there is nothing to take out.
    if (each->raw->Parent() != each->parent->raw.get()) return;
    XmlExtensions::RemoveFromParent(*each->raw);
    DropPrefixes(*each);
  }
}

// A child that ExpandedChildren made up enters the document here, with its first real attribute,
// and not when it is listed.
void XmlElementWrapper::SetAttribute(std::string_view name, std::string value) const {
  raw->SetAttribute(name, std::move(value));
  Attach();
}

void XmlElementWrapper::RemoveAttribute(std::string_view name) const {
  raw->RemoveAttribute(name);
  DetachIfEmpty();
}

// An existing attribute moves: the index counts those left after its removal, so putting a at 1 in
// a, b, c gives b, a, c. It works on the raw node because the wrapper's RemoveAttribute could
// detach the element in between.
void XmlElementWrapper::InsertAttribute(std::string_view name, std::string value, int index) const {
  raw->RemoveAttribute(name);
  raw->InsertAttribute(index, name, std::move(value));
  Attach();
}

// Doesn't attach, unlike SetAttribute: ExpandedChildren gives ids to elements that must stay out
// of the document. An id without text removes the attribute.
void XmlElementWrapper::ChangeId(const ui::IdInfo& id) const {
  if (const std::string text = id.ToText(); !text.empty())
    raw->SetAttribute(XmlDefinition::Id, text);
  else
    raw->RemoveAttribute(XmlDefinition::Id);
}

// Replaces the child elements, so that a setter has one value. No prefixes are declared here;
// AddSetter does that for the setter with all that is in it.
void XmlSetter::SetValue(const XmlElementWrapper& value) const {
  for (const auto& old : XmlExtensions::GetChildElements(Raw())) Raw().Remove(*old);
  Raw().Append(value.Raw().shared_from_this());
}

// The real children, followed by a detached reference for each exposed part that has none yet.
// Listing them leaves the document unchanged.
std::vector<XmlControl> XmlControl::ExpandedChildren() const {
  std::vector<XmlControl> children = Children();
  const base::Type& type = Type();
  // In this case the root's own members are passed over, and the parts are taken from its base
  // class upwards.
  const bool makesPartsItself = IsRoot() && type.name == Raw().LocalName() && !ui::ClassParts().Get(type);
  for (const auto& [name, partType] : ExposedControls(makesPartsItself ? type.base() : type)) {
    const ui::IdInfo id{.rawValue = name, .accessor = "", .isReference = true};
    // Compares with references added in earlier rounds as well, so a part that is exposed twice
    // appears once.
    const auto isSame = [&](const XmlControl& child) { return child.Id().PropertyName() == id.PropertyName(); };
    if (std::ranges::any_of(children, isSame)) continue;
    children.push_back(CreateControl(partType->name));
    children.back().ChangeId(id);
  }
  return children;
}

// Passes itself as the parent without inserting the child, which lets a later Attach find its
// place.
XmlControl XmlControl::CreateControl(std::string_view className, std::string_view nameSpace) const {
  return XmlControl(*Make(*this, className, nameSpace), this);
}

// No parent is passed on, so setting the property can't hang the setter in; that is left to
// AddSetter.
XmlSetter XmlControl::CreateSetter(std::string_view property, const XmlElementWrapper& value) const {
  const XmlSetter setter(*MakeSpecial(*this, XmlDefinition::Setter));
  setter.SetAttribute(XmlDefinition::Property, std::string(property));
  setter.SetValue(value);
  return setter;
}

XmlAddon XmlControl::CreateAddon(std::string_view className, std::string_view nameSpace) const {
  return XmlAddon(*Make(*this, className, nameSpace));
}

// The index counts the other controls without the child, so moving A to 1 in A, B, C picks C as
// the one to go before. An index past the last puts it behind everything in the element; a
// negative one throws before anything has changed.
void XmlControl::InsertControl(const XmlControl& child, int index) const {
  auto others = Children();
  std::erase(others, child);
  if (index < 0) throw base::ArgumentOutOfRangeException("index");
  DeclarePrefixes(child);
  const bool isLast = index >= int(others.size());
  const int place = isLast ? int(Raw().Children().size()) : Raw().IndexOf(others[size_t(index)].Raw());
  Raw().Insert(place, child.Raw().shared_from_this());
  Attach();
}

// Without this check InsertControl would take in a control from elsewhere as a new child.
void XmlControl::ChangeControlIndex(const XmlControl& child, int newIndex) const {
  if (Raw().IndexOf(child.Raw()) < 0) throw base::Exception("Child not found!");
  InsertControl(child, newIndex);
}

// The order matters: prefixes can be judged only once the child is out, and this control may then
// be an empty reference itself.
void XmlControl::RemoveControl(const XmlControl& child) const {
  Raw().Remove(child.Raw());
  DropPrefixes(child);
  DetachIfEmpty();
}

// Goes right behind the styles and so ahead of earlier setters: Style, A becomes Style, B, A.
void XmlControl::AddSetter(const XmlSetter& setter) const {
  DeclarePrefixes(setter);
  Raw().Insert(IndexBehind(Raw(), {XmlDefinition::Style}), setter.Raw().shared_from_this());
  Attach();
}

void XmlControl::RemoveSetter(const XmlSetter& setter) const {
  Raw().Remove(setter.Raw());
  DropPrefixes(setter);
  DetachIfEmpty();
}

// Addons share one container element. It is made when the first one comes, and belongs behind
// styles and setters.
void XmlControl::AddAddon(const XmlAddon& addon) const {
  DeclarePrefixes(addon);
  const auto elements = XmlExtensions::GetChildElements(Raw());
  const auto found = std::ranges::find(elements, XmlDefinition::Addons, &XmlNode::LocalName);
  const auto container = found == elements.end() ? MakeSpecial(*this, XmlDefinition::Addons) : *found;
  if (found == elements.end())
    Raw().Insert(IndexBehind(Raw(), {XmlDefinition::Style, XmlDefinition::Setter}), container);
  container->Append(addon.Raw().shared_from_this());
  Attach();
}

// The addon's parent is the container, so this control must be its grandparent. Both checks come
// before any change. A container without elements goes as well.
void XmlControl::RemoveAddon(const XmlAddon& addon) const {
  XmlNode* const container = addon.Raw().Parent();
  if (!container) throw base::Exception("Parent is null.");
  if (container->Parent() != &Raw()) throw base::ArgumentException("The addon is none of this control.");
  container->Remove(addon.Raw());
  if (XmlExtensions::GetChildElements(*container).empty()) Raw().Remove(*container);
  DropPrefixes(addon);
  DetachIfEmpty();
}

XmlControl XmlControl::CreateAndAddControl(std::string_view className, std::string_view nameSpace) const {
  XmlControl child = CreateControl(className, nameSpace);
  AddControl(child);
  return child;
}

XmlSetter XmlControl::CreateAndAddSetter(std::string_view property, const XmlElementWrapper& value) const {
  XmlSetter setter = CreateSetter(property, value);
  AddSetter(setter);
  return setter;
}

// With a schema location the root also needs a pair for the new namespace: "A a.xsd" becomes "A
// a.xsd B b.xsd". The declaration is put where the location stood, ahead of it.
void RootXmlControl::AddNewNamespace(std::string_view name, std::string_view typeNamespace) const {
  const auto& attributes = Raw().Attributes();
  const auto location = std::ranges::find(attributes, SchemaLocation, &platform::XmlAttribute::name);
  if (location == attributes.end()) return Raw().SetAttribute(name, std::string(typeNamespace));
  const std::string schema = CodeGenerationSettings::Instance().FindSchemaPath(typeNamespace, FilePath());
  // Taken before SetAttribute, which may change the list that location points into.
  const int index = int(location - attributes.begin());
  Raw().SetAttribute(SchemaLocation,
                     core::JoinNotEmpty({location->value, std::string(typeNamespace) + " " + schema}, " "));
  Raw().InsertAttribute(index, name, std::string(typeNamespace));
}

// Depth first, beginning with the root itself: a control, its addons, then its children. The
// lambda gets itself as an argument because it can't call itself by name.
std::vector<XmlElementWrapper> RootXmlControl::GetObjectsWithId() const {
  std::vector<XmlElementWrapper> found;
  const auto visit = [&found](const auto& self, const XmlControl& control) -> void {
    if (!control.Id().rawValue.empty()) found.push_back(control);
    for (const XmlAddon& addon : control.Addons())
      if (!addon.Id().rawValue.empty()) found.push_back(addon);
    for (const XmlControl& child : control.Children()) self(self, child);
  };
  visit(visit, *this);
  return found;
}

// The name is compared exactly, so it has to be in the form that PropertyName gives. The element
// to ignore may be null.
bool RootXmlControl::IsNameFree(std::string_view name, const XmlElementWrapper* elementToIgnore) const {
  return std::ranges::none_of(GetObjectsWithId(), [&](const XmlElementWrapper& each) {
    return each.Id().PropertyName() == name && !(elementToIgnore && each == *elementToIgnore);
  });
}

std::string RootXmlControl::GetUniqueName(std::string_view originalName, int startCount,
                                          const std::vector<std::string>& reservedNames,
                                          std::string_view nameToIgnore) const {
  std::vector<std::string> existing;
  for (const XmlElementWrapper& each : GetObjectsWithId()) existing.push_back(each.Id().PropertyName());
  // Comes before the reserved names are added, so a reserved name stays taken even if it equals
  // the ignored one.
  core::FindAndRemove(existing, [&](const std::string& name) { return name == core::UpperFirstLetter(nameToIgnore); });
  existing.insert(existing.end(), reservedNames.begin(), reservedNames.end());
  return GetUniqueNameImpl(originalName, existing, startCount);
}

// Names are members of the class, so the case of their first letter doesn't tell them apart.
std::string RootXmlControl::GetUniqueNameImpl(std::string_view originalName,
                                              const std::vector<std::string>& existingNames, int startCount) {
  const auto names = core::TypeExtensions::CastEx(existingNames, &core::UpperFirstLetter);
  // A negative count tries the plain name first. From -1, with Button and Button0 taken, "button"
  // and "button0" fail and "button1" is returned, in the case it was asked for.
  for (int count = startCount;; ++count) {
    const std::string name = std::string(originalName) + (count < 0 ? "" : std::to_string(count));
    if (std::ranges::find(names, core::UpperFirstLetter(name)) == names.end()) return name;
  }
}

// Breadth first from the root's children, so attributes of the root itself and of addons aren't
// among them. Appending to a deque leaves its front in place while its children are added.
std::vector<XmlAttributeWrapper> RootXmlControl::GetDataBindedAttributes() const {
  std::vector<XmlAttributeWrapper> found;
  const auto children = Children();
  for (std::deque<XmlControl> queue(children.begin(), children.end()); !queue.empty(); queue.pop_front()) {
    std::ranges::copy_if(queue.front().Attributes(), std::back_inserter(found), &XmlAttributeWrapper::IsDataBinded);
    std::ranges::copy(queue.front().Children(), std::back_inserter(queue));
  }
  return found;
}

// Goes to the very front, since IndexBehind looks for styles only at the beginning. Empty CSS adds
// no element.
void RootXmlControl::AddStyleNode(std::string_view css) const {
  if (css.empty()) return;
  const auto style = MakeSpecial(*this, XmlDefinition::Style);
  style->Append(Raw().MakeNode(XmlNode::Kind::Text, std::string(css)));
  Raw().Insert(0, style);
}

void RootXmlControl::ClearStyles() const {
  for (const XmlStyle& style : Styles()) XmlExtensions::RemoveFromParent(style.Raw());
}

void RootXmlControl::SaveTo(const platform::Path& file) const {
  const auto lineEnding = CodeGenerationSettings::Instance().lineEnding;
  CodeGenerationUtil::OverwriteIfDifferent(file, PirrelXmlWriter::ToText(*RawDocument(), lineEnding));
}

}  // namespace authoring
