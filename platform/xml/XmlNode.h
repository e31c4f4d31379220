#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Exception.h"

namespace platform {

// In a text, both from 1. Columns count bytes; 0 for what was made and not read.
struct XmlPlace {
  int line = 0;
  int column = 0;
};

// What is wrong with a text, and where.
class XmlException : public base::FormatException {
 public:
  XmlException(XmlPlace place, std::string reason)
      : FormatException("XML line " + std::to_string(place.line) + ": " + reason),
        place(place),
        reason(std::move(reason)) {}

  XmlPlace place;
  std::string reason;
};

struct XmlAttribute {
  std::string name;  // with its prefix
  std::string value;
  XmlPlace place = {};
};

// How a text is laid out whose elements stand on lines of their own.
struct XmlLayout {
  std::string indentation = "  ";  // of each level
  std::string lineEnd = "\n";
  std::string rootAttribute = "";  // stands before each attribute of the root; then each has a line of its own
};

// An XML document as a tree that can be changed, with its comments and white space.
//
//   const auto document = XmlNode::Parse(text);
//   for (const auto& child : document->RootElement()->Children())
//     if (child->IsElement()) Show(child->LocalName());
//
// A parent owns its children; a node that was taken out lives as long as somebody holds it. Document types are left out
// and entities that they declare stay as written, so nothing outside the text is ever read.
class XmlNode : public std::enable_shared_from_this<XmlNode> {
 public:
  enum class Kind { Document, Declaration, Element, Text, Data, Comment, Instruction };

  // Throws an XmlException.
  static std::shared_ptr<XmlNode> Parse(std::string_view text);
  static std::shared_ptr<XmlNode> MakeDocument();
  // These belong to this node's document, but have no parent yet.
  std::shared_ptr<XmlNode> MakeElement(std::string_view prefix, std::string_view localName,
                                       std::string_view namespaceUri) const;
  std::shared_ptr<XmlNode> MakeNode(Kind kind, std::string value) const;

  Kind GetKind() const { return kind; }
  bool IsElement() const { return kind == Kind::Element; }
  XmlPlace Place() const { return place; }  // of its name

  // Of elements: "ui:Button" is the name, "Button" the local one. Instructions have a name as well.
  const std::string& Name() const { return name; }
  std::string Prefix() const;
  std::string LocalName() const;
  const std::string& NamespaceUri() const { return namespaceUri; }

  // What texts, data, comments and instructions say.
  const std::string& Value() const { return value; }
  void SetValue(std::string text) { value = std::move(text); }
  std::string InnerText() const;  // of all texts and data below

  XmlNode* Parent() const { return parent; }
  std::shared_ptr<XmlNode> Document() const;
  XmlNode* RootElement() const;  // of a document; null where there is none

  const std::vector<std::shared_ptr<XmlNode>>& Children() const { return children; }
  int IndexOf(const XmlNode& child) const;  // -1 where it is none
  // A child of somebody else moves over. Throws where the index is beyond the end, or the child holds this node.
  void Insert(int index, std::shared_ptr<XmlNode> child);
  void Append(std::shared_ptr<XmlNode> child) { Insert(int(children.size()), std::move(child)); }
  void Remove(XmlNode& child);

  // In their order.
  const std::vector<XmlAttribute>& Attributes() const { return attributes; }
  std::optional<std::string> Attribute(std::string_view name) const;
  void SetAttribute(std::string_view name, std::string value);
  void InsertAttribute(int index, std::string_view name, std::string value);  // throws where there is one already
  bool RemoveAttribute(std::string_view name);

  // As this element and those around it declare them. The empty prefix is that of the default namespace.
  std::optional<std::string> NamespaceOf(std::string_view prefix) const;
  std::optional<std::string> PrefixOf(std::string_view namespaceUri) const;

  // The node with all in it. Indenting puts elements on lines of their own and drops the white space between them.
  std::string ToText(bool isIndented = false) const;
  std::string ToText(const XmlLayout& layout) const;

  ~XmlNode();

 private:
  friend struct XmlReader;
  explicit XmlNode(Kind kind) : kind(kind) {}

  Kind kind;
  std::string name;
  std::string namespaceUri;
  std::string value;
  XmlPlace place;
  XmlNode* parent = nullptr;
  std::weak_ptr<XmlNode> document;
  std::vector<XmlAttribute> attributes;
  std::vector<std::shared_ptr<XmlNode>> children;
};

}  // namespace platform
