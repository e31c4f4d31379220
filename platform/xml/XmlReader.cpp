#include <algorithm>
#include <pugixml.hpp>

#include "platform/xml/XmlNode.h"

namespace platform {

constexpr int MaxDepth = 1000;

struct XmlReader {
  explicit XmlReader(std::string_view text) : text(text) {
    for (size_t i = 0; i < text.size(); ++i)
      if (text[i] == '\n') lineEnds.push_back(ptrdiff_t(i));
  }

  XmlPlace PlaceAt(ptrdiff_t offset) const {
    const auto line = std::lower_bound(lineEnds.begin(), lineEnds.end(), offset);
    const ptrdiff_t start = line == lineEnds.begin() ? 0 : *(line - 1) + 1;
    return {1 + int(line - lineEnds.begin()), 1 + int(offset - start)};
  }

  [[noreturn]] void Fail(const std::string& message, ptrdiff_t offset) const {
    throw XmlException(PlaceAt(offset), message);
  }

  void ReadChildren(const pugi::xml_node& from, XmlNode& into, int depth) const {
    if (depth > MaxDepth) Fail("nested too deeply", from.offset_debug());
    for (const pugi::xml_node& child : from.children()) ReadNode(child, into, depth);
  }

  void ReadNode(const pugi::xml_node& from, XmlNode& parent, int depth) const {
    const auto node = parent.MakeNode(KindOf(from.type()), from.value());
    node->name = from.name();
    node->place = PlaceAt(from.offset_debug());
    for (const pugi::xml_attribute& attribute : from.attributes()) {
      if (node->Attribute(attribute.name()))
        Fail("attribute '" + std::string(attribute.name()) + "' stands twice", from.offset_debug());
      node->attributes.push_back(
          {attribute.name(), attribute.value(), PlaceAt(attribute.name() - std::as_const(text).data())});
    }
    parent.Append(node);

    if (!node->IsElement()) return;
    const auto uri = node->NamespaceOf(node->Prefix());
    if (!uri && !node->Prefix().empty()) Fail("prefix '" + node->Prefix() + "' is not declared", from.offset_debug());
    node->namespaceUri = uri.value_or("");
    ReadChildren(from, *node, depth + 1);
  }

  static XmlNode::Kind KindOf(pugi::xml_node_type type) {
    switch (type) {
      case pugi::node_element: return XmlNode::Kind::Element;
      case pugi::node_cdata: return XmlNode::Kind::Data;
      case pugi::node_comment: return XmlNode::Kind::Comment;
      case pugi::node_pi: return XmlNode::Kind::Instruction;
      case pugi::node_declaration: return XmlNode::Kind::Declaration;
      default: return XmlNode::Kind::Text;
    }
  }

  std::string text;  // in which the parsed names and values stay
  std::vector<ptrdiff_t> lineEnds;
};

std::shared_ptr<XmlNode> XmlNode::Parse(std::string_view text) {
  constexpr unsigned Everything = pugi::parse_full & ~pugi::parse_doctype;
  XmlReader reader(text);
  pugi::xml_document parsed;
  const auto result = parsed.load_buffer_inplace(reader.text.data(), reader.text.size(),
                                                 Everything | pugi::parse_ws_pcdata, pugi::encoding_utf8);
  if (!result) reader.Fail(result.description(), result.offset);

  const auto document = MakeDocument();
  reader.ReadChildren(parsed, *document, 0);
  const auto isRoot = [](const auto& child) { return child->IsElement(); };
  if (std::count_if(document->children.begin(), document->children.end(), isRoot) != 1)
    throw XmlException({1, 1}, "XML text must have one root element");
  return document;
}

}  // namespace platform
