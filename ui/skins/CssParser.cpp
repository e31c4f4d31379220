/*
 * Cuts the text of a style sheet into blocks of raw names and values. Comments are first
 * overwritten in place, then the text is split at each }, each piece at its {, and the rest at ;
 * and the first colon, so the places kept with blocks and properties still count from the start of
 * the source. Until the strings are made, the pieces are only views into the overwritten copy.
 * Parse turns the exceptions of ParseUnsafe into a log entry.
 */
#include "ui/skins/CssParser.h"

#include <algorithm>

#include "base/Exception.h"
#include "base/Text.h"
#include "core/QvLog.h"

namespace ui {
namespace {

// Stands for each character of a comment until the end, so that everything else keeps its place.
constexpr char Dropped = '\0';

std::string MarkComments(std::string_view css) {
  std::string text(css);
  for (size_t begin = 0; (begin = text.find("/*", begin)) != text.npos;) {
    // The search starts two characters on, so that the star of the opening can't also close the
    // comment. One that is never closed reaches to the end of the text.
    const size_t end = text.find("*/", begin + 2);
    const size_t next = end == text.npos ? text.size() : end + 2;
    std::fill(text.begin() + long(begin), text.begin() + long(next), Dropped);
    begin = next;
  }
  return text;
}

std::string WithoutDropped(std::string_view text) {
  std::string rest(text);
  std::erase(rest, Dropped);
  return std::string(base::Trim(rest));
}

// The pieces that say something, with their places.
struct Piece {
  size_t at;
  std::string_view text;
};
// With ; as the separator and start 10, "a; ;b" gives a at 10 and b at 14; the blank piece is left
// out. What follows the last separator counts too, so the last property needs no ; behind it.
std::vector<Piece> SplitAt(std::string_view css, char separator, size_t start) {
  std::vector<Piece> pieces;
  for (size_t at = 0; at < css.size();) {
    const size_t end = std::min(css.find(separator, at), css.size());
    // The length is given because the view would otherwise end before the zero character, and
    // overwritten comments would count as text.
    const size_t begin = css.find_first_not_of(std::string_view(" \t\r\n\0", 5), at);
    if (begin < end) pieces.push_back({start + begin, css.substr(begin, end - begin)});
    at = end + 1;
  }
  return pieces;
}

std::string Unquote(std::string value) {
  if (value.size() > 1 && value.starts_with('"')) value.erase(0, 1);
  if (value.ends_with('"')) value.pop_back();
  return value;
}

RawCssClass ParseClass(const Piece& piece) {
  const size_t open = piece.text.find('{');
  if (open == piece.text.npos) throw base::FormatException("A block without {: " + WithoutDropped(piece.text));

  RawCssClass block{.header = WithoutDropped(piece.text.substr(0, open)), .at = piece.at};
  // In "Button { Color: #DAFA24; }" the { is at 7, so properties count from 8 and Color gets 9.
  for (const auto& [at, text] : SplitAt(piece.text.substr(open + 1), ';', piece.at + open + 1)) {
    const size_t colon = text.find(':');
    const std::string name = WithoutDropped(text.substr(0, colon));
    const std::string value = colon == text.npos ? "" : WithoutDropped(text.substr(colon + 1));
    // Tested before Unquote, so a value written as "" passes and becomes an empty text.
    if (name.empty() || value.empty()) throw base::FormatException("No name and value: " + WithoutDropped(text));
    block.properties.push_back({name, Unquote(value), at});
  }
  return block;
}

}  // namespace

std::string RawCssClass::ToString() const {
  std::string text = header + "\n{\n";
  for (const auto& property : properties) text += property.name + " : " + property.value + "\n";
  return text + "}\n";
}

std::string ToString(const RawCssFile& file) {
  std::string text;
  for (const RawCssClass& block : file) text += block.ToString() + "\n";
  return text;
}

std::string CssParser::RemoveComments(std::string_view cssContent) {
  std::string text = MarkComments(cssContent);
  std::erase(text, Dropped);
  return text;
}

RawCssFile CssParser::ParseUnsafe(std::string_view cssContent) {
  const std::string css = MarkComments(cssContent);
  RawCssFile file;
  for (const Piece& piece : SplitAt(css, '}', 0)) file.push_back(ParseClass(piece));
  return file;
}

RawCssFile CssParser::ParseFileUnsafe(const platform::Path& file) { return ParseUnsafe(platform::ReadText(file)); }

std::optional<RawCssFile> CssParser::Parse(std::string_view cssContent) {
  try {
    return ParseUnsafe(cssContent);
  } catch (const base::Exception& error) {
    core::QvLog::FatalError(error);
    return std::nullopt;
  }
}

std::optional<RawCssFile> CssParser::ParseFile(const platform::Path& file) { return Parse(platform::ReadText(file)); }

}  // namespace ui
