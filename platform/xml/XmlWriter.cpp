#include <algorithm>

#include "base/Text.h"
#include "platform/xml/XmlNode.h"

namespace platform {
namespace {

using Kind = XmlNode::Kind;

std::string Escaped(std::string_view text, bool isAttribute) {
  std::string escaped;
  for (const char c : text) switch (c) {
      case '&': escaped += "&amp;"; break;
      case '<': escaped += "&lt;"; break;
      case '>': escaped += "&gt;"; break;
      case '"': escaped += isAttribute ? "&quot;" : "\""; break;
      case '\n': escaped += isAttribute ? "&#10;" : "\n"; break;
      case '\t': escaped += isAttribute ? "&#9;" : "\t"; break;  // readers make a space of a plain one
      case '\r': escaped += "&#13;"; break;
      default: escaped += c;
    }
  return escaped;
}

// Only these may be added or left out. A hard space, say, is text.
bool IsBlank(const XmlNode& node) {
  return node.GetKind() == Kind::Text && node.Value().find_first_not_of(" \t\r\n") == std::string::npos;
}

// Texts keep the element that holds them on one line, as a line break would add to them.
bool IsOnLines(const XmlNode& node) {
  return std::none_of(node.Children().begin(), node.Children().end(), [](const auto& child) {
    return (child->GetKind() == Kind::Text || child->GetKind() == Kind::Data) && !IsBlank(*child);
  });
}

struct Writer {
  const XmlLayout& layout;
  bool isIndented;
  std::string text = {};

  void Write(const XmlNode& node, int level) {
    switch (node.GetKind()) {
      case Kind::Document: WriteDocument(node); break;
      case Kind::Text: WriteLines(Escaped(node.Value(), false)); break;
      case Kind::Data: WriteLines("<![CDATA[" + node.Value() + "]]>"); break;
      case Kind::Comment: WriteLines("<!--" + node.Value() + "-->"); break;
      case Kind::Instruction: WriteLines("<?" + node.Name() + " " + node.Value() + "?>"); break;
      case Kind::Declaration:
        text += "<?" + node.Name();
        WriteAttributes(node);
        text += "?>";
        break;
      case Kind::Element: WriteElement(node, level); break;
    }
  }

  void WriteLines(const std::string& lines) {
    text += layout.lineEnd == "\n" ? lines : base::Replace(lines, "\n", layout.lineEnd);
  }

  void WriteDocument(const XmlNode& document) {
    for (const auto& child : document.Children()) {
      if (!text.empty()) text += layout.lineEnd;
      Write(*child, 0);
    }
  }

  void WriteElement(const XmlNode& element, int level) {
    text += "<" + element.Name();
    const bool isRoot = element.Parent() && element.Parent()->GetKind() == Kind::Document;
    isRoot && !layout.rootAttribute.empty() ? WriteRootAttributes(element) : WriteAttributes(element);
    const bool onLines = isIndented && IsOnLines(element);
    const auto isWritten = [&](const auto& child) { return !onLines || !IsBlank(*child); };
    if (std::none_of(element.Children().begin(), element.Children().end(), isWritten)) {
      text += " />";
      return;
    }
    text += ">";
    for (const auto& child : element.Children()) {
      if (!isWritten(child)) continue;
      if (onLines) BeginLine(level + 1);
      Write(*child, level + 1);
    }
    if (onLines) BeginLine(level);
    text += "</" + element.Name() + ">";
  }

  void BeginLine(int level) {
    text += layout.lineEnd;
    for (int i = 0; i < level; ++i) text += layout.indentation;
  }

  static std::string TextOf(const XmlAttribute& attribute) {
    return attribute.name + "=\"" + Escaped(attribute.value, true) + "\"";
  }

  void WriteAttributes(const XmlNode& node) {
    for (const XmlAttribute& attribute : node.Attributes()) text += " " + TextOf(attribute);
  }

  void WriteRootAttributes(const XmlNode& root) {
    for (const XmlAttribute& attribute : root.Attributes())
      text += layout.lineEnd + layout.rootAttribute + TextOf(attribute);
    if (!root.Attributes().empty()) text += layout.lineEnd;
  }
};

}  // namespace

std::string XmlNode::ToText(bool isIndented) const {
  const XmlLayout layout;
  Writer writer{layout, isIndented};
  writer.Write(*this, 0);
  return writer.text;
}

std::string XmlNode::ToText(const XmlLayout& layout) const {
  Writer writer{layout, true};
  writer.Write(*this, 0);
  return writer.text;
}

}  // namespace platform
