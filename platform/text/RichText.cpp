/*
 * Takes a text apart into characters that refer to a list of styles by index. A tag that is opened
 * or closed appends a changed copy of the last style, which the characters after it use, while
 * earlier characters keep theirs. The open tags are kept with the style before each, so that
 * closing can bring values back. A tag that is refused does not move the position, and its '<' is
 * then read as an ordinary character.
 */
#include "platform/text/RichText.h"

#include <charconv>
#include <cstring>

#include "base/EnumNames.h"
#include "base/Rounding.h"
#include "base/Text.h"

namespace platform {
namespace {

constexpr char32_t ObjectReplacement = U'\uFFFC';  // stands for a picture

struct NamedColor {
  std::string_view name;
  Color32 color;
};
constexpr NamedColor NamedColors[] = {
    {"black", {0, 0, 0, 255}},       {"blue", {0, 0, 255, 255}},      {"green", {0, 128, 0, 255}},
    {"orange", {255, 128, 0, 255}},  {"purple", {160, 32, 240, 255}}, {"red", {255, 0, 0, 255}},
    {"white", {255, 255, 255, 255}}, {"yellow", {255, 235, 4, 255}},
};

std::string_view WithoutQuotes(std::string_view value) {
  value = base::Trim(value);
  // Removes one pair, and only if both ends have the same kind; a single quote mark on its own
  // stays.
  if (value.size() >= 2 && (value.front() == '"' || value.front() == '\'') && value.back() == value.front())
    value = value.substr(1, value.size() - 2);
  return value;
}

template <class Number>
std::optional<Number> ParseNumber(std::string_view text, int base = 10) {
  Number number{};
  std::from_chars_result read;
  if constexpr (std::integral<Number>)
    read = std::from_chars(text.data(), text.data() + text.size(), number, base);
  else
    read = std::from_chars(text.data(), text.data() + text.size(), number);
  // The number must take up the whole text: "12px" and an empty text give nothing.
  if (read.ec != std::errc() || read.ptr != text.data() + text.size()) return std::nullopt;
  return number;
}

// #RGB, #RRGGBB or #RRGGBBAA; a colour without alpha keeps that of the text.
std::optional<Color32> ParseColor(std::string_view text, uint8_t alpha) {
  // Names must match exactly, and the alpha in the table is not used.
  for (const NamedColor& named : NamedColors)
    if (named.name == text) return Color32{named.color.r, named.color.g, named.color.b, alpha};
  if (!text.starts_with('#')) return std::nullopt;

  const auto digits = ParseNumber<uint32_t>(text.substr(1), 16);
  if (!digits) return std::nullopt;
  const auto byte = [&](int shift) { return uint8_t(*digits >> shift); };
  // Repeats a digit to fill a byte: #F80 gives 0xF * 0x11 = 255, 0x8 * 0x11 = 136 and 0.
  const auto digit = [&](int shift) { return uint8_t((*digits >> shift & 0xF) * 0x11); };
  // The sizes include the '#'. Other lengths are refused even if all their digits can be read.
  if (text.size() == 4) return Color32{digit(8), digit(4), digit(0), alpha};
  if (text.size() == 7) return Color32{byte(16), byte(8), byte(0), alpha};
  if (text.size() == 9) return Color32{byte(24), byte(16), byte(8), byte(0)};
  return std::nullopt;
}

class Parser {
 public:
  Parser(std::string_view text, const TextStyle& start, StyledText& styled)
      : text(text), start(start), styled(styled) {}

  void Parse(bool hasMarkup) {
    styled.characters.clear();
    // There is at least one style from here on, so the last one can be read without a test.
    styled.styles.assign(1, start);
    for (size_t at = 0; at < text.size();) {
      if (hasMarkup && text[at] == '<' && ReadTag(at)) continue;
      // Kept before NextCharacter moves the position on.
      const auto index = int32_t(at);
      const char32_t character = base::NextCharacter(text, at);
      // Dropped, so that "\r\n" makes one line break. The text indexes still count it.
      if (character == U'\r') continue;
      styled.characters.push_back({character, index, int32_t(styled.styles.size()) - 1});
    }
  }

 private:
  enum class Tag { Bold, Italic, Superscript, Subscript, Size, Color };
  struct Open {
    Tag tag;
    TextStyle before;  // what its closing tag brings back
  };

  // Moves behind the tag. False where there is none.
  bool ReadTag(size_t& at) {
    constexpr size_t LongestTag = 128;
    const size_t end = text.find('>', at);
    // A '>' too far away does not make a tag, so a lone '<' in a long text stays text.
    if (end == text.npos || end - at > LongestTag) return false;
    const std::string_view tag = text.substr(at + 1, end - at - 1);
    if (!(tag.starts_with('/')        ? Close(tag.substr(1))
          : tag.starts_with("sprite") ? AddSprite(tag.substr(6), int32_t(at))
                                      : OpenTag(tag)))
      return false;
    at = end + 1;
    return true;
  }

  static std::optional<Tag> TagOf(std::string_view name) {
    constexpr std::pair<std::string_view, Tag> Names[] = {{"b", Tag::Bold},          {"i", Tag::Italic},
                                                          {"sup", Tag::Superscript}, {"sub", Tag::Subscript},
                                                          {"size", Tag::Size},       {"color", Tag::Color}};
    for (const auto& [known, tag] : Names)
      if (known == name) return tag;
    return std::nullopt;
  }

  bool OpenTag(std::string_view content) {
    // Without a '=' the whole content is the name, as in <b>.
    const size_t equals = content.find('=');
    const auto tag = TagOf(content.substr(0, equals));
    if (!tag) return false;
    // Changed as a copy, so a value that is refused leaves no trace in the styles.
    TextStyle style = styled.styles.back();
    if (!Change(style, *tag, equals == content.npos ? "" : WithoutQuotes(content.substr(equals + 1)))) return false;
    open.push_back({*tag, styled.styles.back()});
    styled.styles.push_back(style);
    return true;
  }

  bool Change(TextStyle& style, Tag tag, std::string_view value) const {
    constexpr float ScriptSize = 0.6f, Superscript = 0.34f, Subscript = -0.12f;
    switch (tag) {
      case Tag::Bold: style.isBold = true; return true;
      case Tag::Italic: style.isItalic = true; return true;
      // The raise uses the size before it shrinks below. One <sup> raises by 0.34 at size 0.6; a
      // second inside it adds 0.34 * 0.6 and comes to 0.544 at size 0.36.
      case Tag::Superscript: style.raised += Superscript * style.relativeSize; break;
      case Tag::Subscript: style.raised += Subscript * style.relativeSize; break;
      case Tag::Size: return ChangeSize(style, value);
      case Tag::Color: {
        // A colour without alpha takes that of the whole text, not that of a colour tag around it.
        const auto color = ParseColor(value, start.color.a);
        if (color) style.color = *color;
        return color.has_value();
      }
    }
    // Only superscript and subscript come here. One of the two sizes is in use, and shrinking an
    // absolute size of 0 leaves it unset.
    style.relativeSize *= ScriptSize;
    style.absoluteSize *= ScriptSize;
    return true;
  }

  static bool ChangeSize(TextStyle& style, std::string_view value) {
    const bool isShare = value.ends_with('%');
    const auto number = ParseNumber<float>(isShare ? value.substr(0, value.size() - 1) : value);
    if (!number || *number <= 0) return false;
    // A share is one of the text's size, whatever size tags stand around it: 70% sets 0.7 and no
    // absolute size, 48 sets 1 and 48.
    style.relativeSize = isShare ? *number / 100 : 1;
    style.absoluteSize = isShare ? 0 : *number;
    return true;
  }

  // Closes the last tag of this name; what other tags changed since then stays.
  bool Close(std::string_view name) {
    const auto tag = TagOf(name);
    if (!tag) return false;
    const auto found = std::find_if(open.rbegin(), open.rend(), [&](const Open& entry) { return entry.tag == *tag; });
    if (found == open.rend()) return true;  // closes nothing, and is no text either

    TextStyle style = styled.styles.back();
    const TextStyle& before = found->before;
    // Only what this tag governs is brought back: after <b><i></b> the text is still italic.
    if (*tag == Tag::Bold) style.isBold = before.isBold;
    if (*tag == Tag::Italic) style.isItalic = before.isItalic;
    if (*tag == Tag::Color) style.color = before.color;
    // These three tags write the same fields, so they are restored together.
    if (*tag == Tag::Size || *tag == Tag::Superscript || *tag == Tag::Subscript) {
      style.relativeSize = before.relativeSize;
      style.absoluteSize = before.absoluteSize;
      style.raised = before.raised;
    }
    // A reverse iterator's base lies one behind its element, so it is the next one's base that
    // points to the entry itself.
    open.erase(std::next(found).base());
    styled.styles.push_back(style);
    return true;
  }

  // "=2", " name=cash", "=\"flags\" name=flags_12". A picture that is missing shows a replacement character.
  bool AddSprite(std::string_view attributes, int32_t textIndex) {
    std::string_view sheetName, spriteName;
    std::optional<int32_t> index;
    // Each round takes one name and its value off the front. An attribute without a '=' refuses
    // the whole tag.
    while (!(attributes = base::Trim(attributes)).empty()) {
      const size_t equals = attributes.find('=');
      if (equals == attributes.npos) return false;
      const size_t from = equals + 1;
      const bool isQuoted = from < attributes.size() && attributes[from] == '"';
      // A quoted value may contain spaces; another ends at the first one. If the end is not found,
      // the rest of the tag is the value.
      const size_t end = isQuoted ? attributes.find('"', from + 1) : attributes.find(' ', from);
      const std::string_view name = base::Trim(attributes.substr(0, equals));
      // The closing quote is included here, so that WithoutQuotes finds a pair.
      const std::string_view value =
          WithoutQuotes(attributes.substr(from, end == attributes.npos ? end : end + isQuoted - from));
      if (name == "name") spriteName = value;
      if (name == "index" || name.empty()) index = ParseNumber<int32_t>(value);
      // A value without a name is an index if it is a whole number, and otherwise names the sheet.
      if (name.empty() && !index) sheetName = value;
      attributes.remove_prefix(end == attributes.npos ? attributes.size() : end + isQuoted);
    }

    StyledCharacter picture{ObjectReplacement, textIndex, int32_t(styled.styles.size()) - 1,
                            FindSpriteSheet(sheetName)};
    if (picture.sheet) {
      const auto& sprites = picture.sheet->sprites;
      const auto named = std::ranges::find(sprites, spriteName, &SpriteSheet::Sprite::name);
      // A name goes before an index, and with neither it is the first sprite. A name that is not
      // found gives the number of sprites, which the next test turns away like any other index out
      // of range.
      picture.sprite = !spriteName.empty() ? int32_t(named - sprites.begin()) : index.value_or(0);
      if (picture.sprite < 0 || picture.sprite >= int32_t(sprites.size())) picture.sheet = nullptr;
    }
    // Without a sheet the entry is shaped and drawn as an ordinary character.
    if (!picture.sheet) picture.character = base::ReplacementCharacter;
    styled.characters.push_back(std::move(picture));
    return true;
  }

  std::string_view text;
  const TextStyle& start;
  StyledText& styled;
  std::vector<Open> open;
};

}  // namespace

void ParseText(std::string_view text, bool hasMarkup, const TextStyle& start, StyledText& styled) {
  Parser(text, start, styled).Parse(hasMarkup);
}

}  // namespace platform
