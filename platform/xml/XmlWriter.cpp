#include <algorithm>

#include "base/Text.h"
#include "platform/xml/XmlNode.h"

namespace platform {
namespace {

using Kind = XmlNode::Kind;

constexpr int IndentationStep = 2;

std::string Escaped(std::string_view text, bool isAttribute) {
  std::string escaped;
  for (const char c : text) switch (c) {
      case '&': escaped += "&amp;"; break;
      case '<': escaped += "&lt;"; break;
      case '>': escaped += "&gt;"; break;
      case '"': escaped += isAttribute ? "&quot;" : "\""; break;
      case '\n': escaped += isAttribute ? "&#10;" : "\n"; break;
      case '\r': escaped += "&#13;"; break;
      default: escaped += c;
    }
  return escaped;
}

bool IsBlank(const XmlNode& node) { return node.GetKind() == Kind::Text && base::Trim(node.Value()).empty(); }

// Texts keep the element that holds them on one line, as a line break would add to them.
bool IsOnLines(const XmlNode& node) {
  return std::none_of(node.Children().begin(), node.Children().end(), [](const auto& child) {
    return (child->GetKind() == Kind::Text || child->GetKind() == Kind::Data) && !IsBlank(*child);
  });
}

struct Writer {
  bool isIndented;
  std::string text;

  void Write(const XmlNode& node, int indentation) {
    switch (node.GetKind()) {
      case Kind::Document: WriteDocument(node); break;
      case Kind::Text: text += Escaped(node.Value(), false); break;
      case Kind::Data: text += "<![CDATA[" + node.Value() + "]]>"; break;
      case Kind::Comment: text += "<!--" + node.Value() + "-->"; break;
      case Kind::Instruction: text += "<?" + node.Name() + " " + node.Value() + "?>"; break;
      case Kind::Declaration:
        text += "<?" + node.Name();
        WriteAttributes(node);
        text += "?>";
        break;
      case Kind::Element: WriteElement(node, indentation); break;
    }
  }

  void WriteDocument(const XmlNode& document) {
    for (const auto& child : document.Children()) {
      if (!text.empty()) text += "\n";
      Write(*child, 0);
    }
  }

  void WriteElement(const XmlNode& element, int indentation) {
    text += "<" + element.Name();
    WriteAttributes(element);
    const bool onLines = isIndented && IsOnLines(element);
    const auto isWritten = [&](const auto& child) { return !onLines || !IsBlank(*child); };
    if (std::none_of(element.Children().begin(), element.Children().end(), isWritten)) {
      text += " />";
      return;
    }
    text += ">";
    if (onLines) text += "\n";
    for (const auto& child : element.Children()) {
      if (!isWritten(child)) continue;
      if (onLines) text.append(size_t(indentation + IndentationStep), ' ');
      Write(*child, indentation + IndentationStep);
      if (onLines) text += "\n";
    }
    if (onLines) text.append(size_t(indentation), ' ');
    text += "</" + element.Name() + ">";
  }

  void WriteAttributes(const XmlNode& node) {
    for (const XmlAttribute& attribute : node.Attributes())
      text += " " + attribute.name + "=\"" + Escaped(attribute.value, true) + "\"";
  }
};

}  // namespace

std::string XmlNode::ToText(bool isIndented) const {
  Writer writer{isIndented, {}};
  writer.Write(*this, 0);
  return writer.text;
}

}  // namespace platform
