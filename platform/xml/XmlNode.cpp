/*
 * Builds and changes the tree of an XML document and answers questions about names, text and
 * namespaces. Parents own their children through shared pointers, while the way back is a plain
 * pointer that Insert, Remove and the destructor keep in step. The document is held weakly, so a
 * node does not keep it alive. Namespaces are not stored in a table: lookups walk from a node up
 * through its parents and read the declaring attributes.
 */
#include "platform/xml/XmlNode.h"

#include <algorithm>

#include "base/Exception.h"
#include "base/Text.h"

namespace platform {
namespace {

constexpr std::string_view Declares = "xmlns";

// The prefix that an attribute declares, or nothing for other attributes.
std::optional<std::string_view> DeclaredPrefix(const XmlAttribute& attribute) {
  const std::string_view name = attribute.name;
  if (name == Declares) return "";
  // The name is longer than the word here, since an equal one has returned above, so the index is
  // within it. "xmlns:ui" gives "ui".
  if (name.starts_with(Declares) && name[Declares.size()] == ':') return name.substr(Declares.size() + 1);
  return std::nullopt;
}

}  // namespace

std::shared_ptr<XmlNode> XmlNode::MakeDocument() {
  const std::shared_ptr<XmlNode> made(new XmlNode(Kind::Document));
  // A weak pointer, so the document does not keep itself alive.
  made->document = made;
  return made;
}

std::shared_ptr<XmlNode> XmlNode::MakeElement(std::string_view prefix, std::string_view localName,
                                              std::string_view uri) const {
  const auto made = MakeNode(Kind::Element, "");
  // Both cases end as a view; the joined string lives until the assignment has copied it. No
  // declaring attribute is added for the namespace.
  made->name = prefix.empty() ? localName : std::string(prefix).append(":").append(localName);
  made->namespaceUri = uri;
  return made;
}

std::shared_ptr<XmlNode> XmlNode::MakeNode(Kind newKind, std::string text) const {
  const std::shared_ptr<XmlNode> made(new XmlNode(newKind));
  made->value = std::move(text);
  made->document = document;
  return made;
}

XmlNode::~XmlNode() {
  // Children that somebody else still holds live on and must not point to a parent that is gone.
  for (const auto& child : children) child->parent = nullptr;
}

std::string XmlNode::Prefix() const {
  const size_t colon = name.find(':');
  return colon == name.npos ? "" : name.substr(0, colon);
}

// Without a colon, find gives npos, and adding 1 wraps it to 0, so the whole name is returned.
std::string XmlNode::LocalName() const { return name.substr(name.find(':') + 1); }

std::string XmlNode::InnerText() const {
  if (kind == Kind::Text || kind == Kind::Data) return value;
  std::string text;
  for (const auto& child : children) text += child->InnerText();
  return text;
}

// Null once the document itself is gone.
std::shared_ptr<XmlNode> XmlNode::Document() const { return document.lock(); }

XmlNode* XmlNode::RootElement() const {
  const auto root =
      std::find_if(children.begin(), children.end(), [](const auto& child) { return child->IsElement(); });
  return root == children.end() ? nullptr : root->get();
}

int XmlNode::IndexOf(const XmlNode& child) const {
  const auto found =
      std::find_if(children.begin(), children.end(), [&](const auto& each) { return each.get() == &child; });
  return found == children.end() ? -1 : int(found - children.begin());
}

void XmlNode::Insert(int index, std::shared_ptr<XmlNode> child) {
  if (!child) throw base::ArgumentNullException("child");
  if (index < 0 || index > int(children.size())) throw base::ArgumentOutOfRangeException("index");
  // Goes from this node up to the root, since taking in one of its own holders would close a ring.
  // The checks come before the first change, so a refused child stays where it was.
  for (const XmlNode* holder = this; holder; holder = holder->parent)
    if (holder == child.get()) throw base::ArgumentException("A node can't be put into itself");

  if (XmlNode* before = child->parent) {
    // Taking the child out moves those behind it forward by one. With a, b, c and a put at 3, the
    // index becomes 2, which gives b, c, a.
    if (before == this && IndexOf(*child) < index) --index;
    before->Remove(*child);
  }
  child->parent = this;
  children.insert(children.begin() + index, std::move(child));
}

void XmlNode::Remove(XmlNode& child) {
  const int index = IndexOf(child);
  if (index < 0) throw base::ArgumentException("The node to be removed is not a child of this node.");
  // Has to come before the erase, which may destroy the child if nobody else holds it.
  child.parent = nullptr;
  children.erase(children.begin() + index);
}

std::optional<std::string> XmlNode::Attribute(std::string_view wanted) const {
  for (const XmlAttribute& attribute : attributes)
    if (attribute.name == wanted) return attribute.value;
  return std::nullopt;
}

void XmlNode::SetAttribute(std::string_view wanted, std::string text) {
  for (XmlAttribute& attribute : attributes)
    if (attribute.name == wanted) {
      attribute.value = std::move(text);
      return;
    }
  attributes.push_back({std::string(wanted), std::move(text)});
}

void XmlNode::InsertAttribute(int index, std::string_view newName, std::string text) {
  if (Attribute(newName)) throw base::ArgumentException("There is an attribute " + std::string(newName) + " already");
  if (index < 0 || index > int(attributes.size())) throw base::ArgumentOutOfRangeException("index");
  attributes.insert(attributes.begin() + index, {std::string(newName), std::move(text)});
}

bool XmlNode::RemoveAttribute(std::string_view wanted) {
  return std::erase_if(attributes, [&](const XmlAttribute& attribute) { return attribute.name == wanted; }) > 0;
}

std::optional<std::string> XmlNode::NamespaceOf(std::string_view prefix) const {
  if (prefix == "xml") return "http://www.w3.org/XML/1998/namespace";
  // The nearest declaration wins, because the search starts at the node itself and goes outward.
  for (const XmlNode* node = this; node; node = node->parent)
    for (const XmlAttribute& attribute : node->attributes)
      if (DeclaredPrefix(attribute) == prefix) return attribute.value;
  return std::nullopt;
}

std::optional<std::string> XmlNode::PrefixOf(std::string_view uri) const {
  for (const XmlNode* node = this; node; node = node->parent)
    for (const XmlAttribute& attribute : node->attributes) {
      const auto prefix = DeclaredPrefix(attribute);
      // A prefix found further out may be declared anew closer in for another namespace. Asking
      // NamespaceOf from this node passes over such a hidden one, and the search goes on.
      if (prefix && attribute.value == uri && NamespaceOf(*prefix) == uri) return std::string(*prefix);
    }
  return std::nullopt;
}

}  // namespace platform
