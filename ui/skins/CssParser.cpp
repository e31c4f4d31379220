#include "ui/skins/CssParser.h"

#include <algorithm>

#include "base/Exception.h"
#include "base/Text.h"

namespace ui {
namespace {

std::string Unquote(std::string_view value) {
  if (value.size() > 1 && value.starts_with('"')) value.remove_prefix(1);
  if (value.ends_with('"')) value.remove_suffix(1);
  return std::string(value);
}

RawCssClass ParseClass(std::string_view piece) {
  const size_t open = piece.find('{');
  if (open == piece.npos) throw base::FormatException("A block without {: " + std::string(base::Trim(piece)));

  RawCssClass block{.header = std::string(base::Trim(piece.substr(0, open)))};
  for (const std::string& declaration : base::Split(piece.substr(open + 1), ";")) {
    const std::string_view text = base::Trim(declaration);
    if (text.empty()) continue;
    const size_t colon = text.find(':');
    const std::string_view name = base::Trim(text.substr(0, colon));
    const std::string_view value = colon == text.npos ? "" : base::Trim(text.substr(colon + 1));
    if (name.empty() || value.empty()) throw base::FormatException("No name and value: " + std::string(text));
    block.properties.emplace_back(name, Unquote(value));
  }
  return block;
}

}  // namespace

std::string RawCssClass::ToString() const {
  std::string text = header + "\n{\n";
  for (const auto& [name, value] : properties) text += name + " : " + value + "\n";
  return text + "}\n";
}

std::string CssParser::RemoveComments(std::string_view css) {
  std::string text;
  for (size_t at = 0; at < css.size();) {
    const size_t begin = std::min(css.find("/*", at), css.size());
    text += css.substr(at, begin - at);
    if (begin == css.size()) break;
    const size_t end = css.find("*/", begin + 2);
    const size_t next = end == css.npos ? css.size() : end + 2;
    text.append(size_t(std::count(css.begin() + begin, css.begin() + next, '\n')), '\n');  // lines keep their numbers
    at = next;
  }
  return text;
}

RawCssFile CssParser::ParseUnsafe(std::string_view cssContent) {
  const std::string css = RemoveComments(cssContent);
  RawCssFile file;
  size_t at = 0;
  while (at < css.size()) {
    const size_t end = std::min(css.find('}', at), css.size());
    const std::string_view piece = std::string_view(css).substr(at, end - at);
    if (!base::Trim(piece).empty()) {
      const size_t header = at + piece.find_first_not_of(" \t\r\n");
      file.push_back(ParseClass(piece));
      file.back().line = 1 + int(std::count(css.begin(), css.begin() + long(header), '\n'));
    }
    at = end + 1;
  }
  return file;
}

}  // namespace ui
