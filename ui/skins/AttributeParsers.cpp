/*
 * Turns attribute texts into values of a given type, and values back into text. Parse is the way
 * in: it tries constants first, then the parsers for the UI's own types in TypeParsers, then
 * ParseBuiltIn, which goes by the kind of type and calls Parse again for what lists, optionals and
 * properties hold. Most small parsers answer unreadable text with an empty optional, which Parse
 * turns into a FormatException saying what was expected; lookups of classes throw by themselves.
 * ToXml goes the other way and shares the table of units with ParseDimension. The only lasting
 * data are constant tables.
 */
#include "ui/skins/AttributeParsers.h"

#include <charconv>
#include <cmath>
#include <unordered_map>

#include "base/Rounding.h"
#include "base/Text.h"
#include "ui/layout/Layouts.h"
#include "ui/lists/ListItemInstantiator.h"
#include "ui/tree/Bindings.h"
#include "ui/tree/Entity.h"

namespace ui {
namespace {

using base::Type;
using base::TypeKind;
using base::Value;

// The whole text must be the number. from_chars stops at the first character it cannot use, so
// "12a" ends early and is refused, as are an empty text and a number out of range. It does not
// accept a leading plus, which is therefore removed first: "+5" gives 5.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  text = base::Trim(text);
  if (text.starts_with('+')) text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
  if (text.empty() || error != std::errc() || end != text.end()) return std::nullopt;
  return number;
}

// Pieces are trimmed and empty ones dropped, so "1, 2,,3" split at commas gives three pieces and a
// blank text none. After the last separator find_first_of returns npos, which min turns into the
// end of the text, and the step past it ends the loop.
std::vector<std::string> SplitAt(std::string_view text, std::string_view separators) {
  std::vector<std::string> pieces;
  for (size_t at = 0; at < text.size();) {
    const size_t end = std::min(text.find_first_of(separators, at), text.size());
    const std::string_view piece = base::Trim(text.substr(at, end - at));
    if (!piece.empty()) pieces.emplace_back(piece);
    at = end + 1;
  }
  return pieces;
}

// One bad piece fails the whole text. A blank text succeeds with no numbers at all, so callers
// must check the count.
std::optional<std::vector<float>> ParseNumbers(std::string_view text) {
  std::vector<float> numbers;
  for (const std::string& piece : AttributeParsers::ParseArray(text)) {
    const auto number = ParseNumber<float>(piece);
    if (!number) return std::nullopt;
    numbers.push_back(*number);
  }
  return numbers;
}

// Texts may not hold line breaks and tabs as such: XML makes spaces of them.
std::string Unescape(std::string_view text) { return base::Replace(base::Replace(text, "\\n", "\n"), "\\t", "\t"); }

std::optional<UiVector2> ParseVector2(std::string_view text) {
  const auto numbers = ParseNumbers(text);
  if (!numbers || numbers->size() != 2) return std::nullopt;
  return UiVector2{numbers->at(0), numbers->at(1)};
}

// One number stands for all three axes, so "2" gives 2, 2, 2. Two numbers leave z at 0.
std::optional<UiVector3> ParseVector3(std::string_view text) {
  const auto numbers = ParseNumbers(text);
  if (!numbers || numbers->empty() || numbers->size() > 3) return std::nullopt;
  const float x = numbers->at(0);
  if (numbers->size() == 1) return UiVector3{x, x, x};
  return UiVector3{x, numbers->at(1), numbers->size() == 3 ? numbers->at(2) : 0};
}

// Checks the name against the known ones first, so that Layouts::Get is asked only for layouts
// that exist.
std::optional<const ILayout*> ParseLayout(std::string_view text) {
  const auto& names = Layouts::LayoutNames;
  if (std::find(names.begin(), names.end(), text) == names.end()) return std::nullopt;
  return Layouts::Get(text);
}

// By its name alone, whatever stands before that.
const Type& FindNamed(std::string_view name) {
  // Without a dot or colon find_last_of returns npos, and npos + 1 wraps to 0, which keeps the
  // whole name. Of "ui::Label" only "Label" is looked up.
  if (const Type* type = base::FindType(name.substr(name.find_last_of(".:") + 1))) return *type;
  throw base::FormatException("Type not found: " + std::string(name));
}

std::optional<const Type*> ParseType(std::string_view text) { return &FindNamed(text); }

// Lists create their rows themselves, so the class must be one that can be created as well as a
// ListItem.
const Type& FindRow(std::string_view name) {
  const Type& row = FindNamed(name);
  if (!row.create || !row.Is(base::TypeOf<ListItem>())) throw base::FormatException(row.name + " is no row for lists");
  return row;
}

using SharedInstantiator = std::shared_ptr<ListItemInstantiator>;
// The first piece names the default row, and each further one gives a class of data its own row,
// as in "PlainRow; News => NewsRow". A blank text returns nothing and gets its message from Parse,
// while a malformed pair or an unfit class throws here, where the piece at fault is known.
std::optional<SharedInstantiator> ParseInstantiator(std::string_view text) {
  const auto pieces = SplitAt(text, ";");
  if (pieces.empty()) return std::nullopt;
  const auto instantiator = ListItemInstantiator::Get(FindRow(pieces[0]));
  for (size_t i = 1; i < pieces.size(); ++i) {
    const auto types = base::Split(pieces[i], "=>");
    if (types.size() != 2) throw base::FormatException("\"" + pieces[i] + "\" is not of the form Data => Row");
    instantiator->Map(FindNamed(base::Trim(types[0])), FindRow(base::Trim(types[1])));
  }
  return instantiator;
}

// Takes a plain number or names joined by commas, whose values are combined bit by bit: names for
// 1 and 4 give 5. One unknown name fails the whole text. ToXml relies on the numeric form for
// combinations that have no name.
std::optional<int64_t> ParseMember(const Type& type, std::string_view text) {
  if (const auto number = ParseNumber<int64_t>(text)) return number;
  int64_t members = 0;  // several names are flags
  const auto names = SplitAt(text, ",");
  for (const std::string& name : names) {
    const auto found =
        std::find_if(type.names.begin(), type.names.end(), [&](const auto& e) { return e.name == name; });
    if (found == type.names.end()) return std::nullopt;
    members |= found->value;
  }
  return names.empty() ? std::nullopt : std::optional(members);
}

// Of the types that the UI has itself.
using ParseText = std::optional<Value> (*)(std::string_view);
// Wraps parsers with different results into functions of one signature, so that they fit into one
// table. The parser is a template argument, which makes each wrapper a plain function without
// captured state.
template <class T, std::optional<T> (*Parse)(std::string_view)>
std::optional<Value> As(std::string_view text) {
  const auto parsed = Parse(text);
  if (!parsed) return std::nullopt;
  return Value(*parsed);
}

struct TypeParser {
  ParseText parse;
  std::string_view name;  // of such values, for people
};

// Built at first use and shared from then on. Parse looks here before it goes by kind; otherwise
// layouts and classes, which are pointers, would end in the exception for unsupported kinds.
const std::unordered_map<std::type_index, TypeParser>& TypeParsers() {
  static const std::unordered_map<std::type_index, TypeParser> parsers = {
      {typeid(UiDimension), {&As<UiDimension, &AttributeParsers::ParseDimension>, "length"}},
      {typeid(UiDimensionOffsets), {&As<UiDimensionOffsets, &AttributeParsers::ParseOffsets>, "length for sides"}},
      {typeid(UiColor), {&As<UiColor, &AttributeParsers::ParseColor>, "colour"}},
      {typeid(UiVector2), {&As<UiVector2, &ParseVector2>, "vector of two"}},
      {typeid(UiVector3), {&As<UiVector3, &ParseVector3>, "vector of three"}},
      {typeid(const ILayout*), {&As<const ILayout*, &ParseLayout>, "layout"}},
      {typeid(const Type*), {&As<const Type*, &ParseType>, "class"}},
      {typeid(SharedInstantiator), {&As<SharedInstantiator, &ParseInstantiator>, "row for lists"}},
  };
  return parsers;
}

// What a text should have been.
std::string Describe(const Type& type) {
  // The result continues the sentence that Parse begins, as in "12q" is no length.
  const auto own = TypeParsers().find(type.id);
  if (own != TypeParsers().end()) return "no " + std::string(own->second.name);
  switch (type.kind) {
    case TypeKind::Boolean: return "neither true nor false";
    case TypeKind::Integer: return "no whole number";
    case TypeKind::Real: return "no number";
    default: break;
  }
  // So many names would swamp the message, so the name of the type stands for them.
  if (type.names.size() > 20) return "no " + base::ShortName(type.id);
  std::vector<std::string> names;
  for (const Type::Name& each : type.names) names.emplace_back(each.name);
  return "none of " + base::Join(names, ", ");
}

// ToXml takes a Value, but elements of lists and contents of optionals are known only by address.
// This copies them into one.
Value CopyOf(const Type& type, const void* value) {
  return Value::Make(type, [&](void* copy) { type.assign(copy, value); });
}

// Both "null" and a blank text give an empty list. Spaces do not separate elements here, so "1 2,
// 3 4" can be a list of two vectors. Each piece goes through Parse and may thus be a constant, and
// one that cannot be read throws for the whole list.
Value ParseList(const Type& type, std::string_view text) {
  return Value::Make(type, [&](void* list) {
    if (text == "null") return;
    for (const std::string& piece : SplitAt(text, ",;")) {
      const Value element = AttributeParsers::Parse(type.element(), piece);
      type.element().assign(type.append(list), element.Address());
    }
  });
}

bool IsProperty(const Type& type) { return type.genericDefinition == PropertyDefinition; }

// The text is read as the type inside the property. That happens before the property is made, so a
// bad text throws first.
Value ParseProperty(const Type& type, std::string_view text) {
  const Value value = AttributeParsers::Parse(type.genericArgument(), text);
  return Value::Make(type, [&](void* property) { type.Find("Value").Set(property, value.Address()); });
}

Value ParseOptional(const Type& type, std::string_view text) {
  return Value::Make(type, [&](void* optional) {
    if (text != "null")
      type.element().assign(type.emplace(optional), AttributeParsers::Parse(type.element(), text).Address());
  });
}

std::optional<Value> ParseBuiltIn(const Type& type, std::string_view text) {
  // Properties are recognised by their generic definition, so they are handled before the kind is
  // looked at.
  if (IsProperty(type)) return ParseProperty(type, text);
  switch (type.kind) {
    case TypeKind::Boolean:
      // Only these exact spellings count; "True" or " true" is refused.
      if (text != "true" && text != "false") return std::nullopt;
      return Value(text == "true");
    case TypeKind::Text: return Value(Unescape(text));
    case TypeKind::Real:
      // Read as a double whatever the size of the member; fromReal then stores it in the member's
      // own type.
      if (const auto number = ParseNumber<double>(text))
        return Value::Make(type, [&](void* value) { type.fromReal(value, *number); });
      return std::nullopt;
    case TypeKind::Integer:
    case TypeKind::Enumeration:
      if (const auto number = type.kind == TypeKind::Integer ? ParseNumber<int64_t>(text) : ParseMember(type, text)) {
        const Value value = Value::Make(type, [&](void* target) { type.fromInteger(target, *number); });
        // Reads the stored number back to detect overflow: 300 put into a member of one byte comes
        // back as another number, and the text is refused.
        if (type.toInteger(value.Address()) == *number) return value;  // else the member is too small for it
      }
      return std::nullopt;
    case TypeKind::List: return ParseList(type, text);
    case TypeKind::Optional: return ParseOptional(type, text);
    default: throw base::NotSupportedException("Cannot parse attribute of type: " + type.name);
  }
}

// Parts outside 0 to 1 are clamped. Adding 0.5 before truncating rounds to the nearest byte: 0.5 *
// 255 + 0.5 is 128, written as 80.
std::string HexOf(UiColor color) {
  const auto byte = [](float part) { return base::Truncate(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
  char text[16];
  const int alpha = byte(color.a);
  // An opaque colour is written without alpha. The first format then ignores the last argument,
  // which printf functions permit.
  std::snprintf(text, sizeof(text), alpha == 255 ? "#%02X%02X%02X" : "#%02X%02X%02X%02X", byte(color.r), byte(color.g),
                byte(color.b), alpha);
  return text;
}

struct Unit {
  std::string_view suffix;
  UiUnit unit;
  bool hasNumber = true;
};
// ParseDimension takes the first suffix that fits, so "px" must stand before "x". Otherwise "10px"
// would be taken for an aspect ratio of "10p" and refused. Units without a number are written as
// the bare suffix.
constexpr Unit Units[] = {
    {"sp", UiUnit::ScaledPixels}, {"px", UiUnit::Pixels},
    {"%", UiUnit::Percents},      {"*", UiUnit::Relative},
    {"mm", UiUnit::Millimeters},  {"ts", UiUnit::TextSize, false},
    {"x", UiUnit::AspectRatio},   {"auto", UiUnit::AutoSize, false},
};

// A relative length of 1 becomes a bare "*", which ParseDimension reads as 1 again. A length whose
// unit is not in the table becomes "null", the text for an unset length.
std::string ToXml(const UiDimension& length) {
  for (const Unit& unit : Units) {
    if (unit.unit != length.Unit()) continue;
    const bool hasNumber = unit.hasNumber && !(unit.unit == UiUnit::Relative && length.OriginalValue() == 1);
    return (hasNumber ? base::ToText(length.OriginalValue()) : "") + std::string(unit.suffix);
  }
  return "null";
}

// Works on its own copy, in which unset sides become 0. Equal sides are then shortened to the
// forms ParseOffsets accepts: one length for all sides, two for top and bottom, then left and
// right, else four from the top clockwise.
std::string ToXml(UiDimensionOffsets offsets) {
  for (UiDimension* side : {&offsets.top, &offsets.right, &offsets.bottom, &offsets.left})
    if (!side->IsSet()) *side = 0;
  const auto& [top, right, bottom, left] = offsets;
  if (top == bottom && left == right) return top == left ? ToXml(top) : ToXml(top) + " " + ToXml(left);
  return ToXml(top) + " " + ToXml(right) + " " + ToXml(bottom) + " " + ToXml(left);
}

}  // namespace

std::optional<UiDimension> AttributeParsers::ParseDimension(std::string_view text) {
  // An unset length is a valid result, unlike the empty optional, which means unreadable text.
  if (text == "null") return UiDimension();
  for (const auto& [suffix, unit, hasNumber] : Units) {
    if (!text.ends_with(suffix)) continue;
    const std::string_view number = text.substr(0, text.size() - suffix.size());
    // Units without a number are accepted only as the bare suffix. "2ts" falls through to the
    // plain number below and fails there.
    if (!hasNumber && number.empty()) return UiDimension(1, unit);
    if (!hasNumber) continue;
    // A bare suffix counts as 1, so "*" is one relative share.
    const auto parsed = number.empty() ? 1 : ParseNumber<float>(number);
    return parsed ? std::optional(UiDimension(*parsed, unit)) : std::nullopt;
  }
  // A number without a unit is in scaled pixels.
  const auto number = ParseNumber<float>(text);
  return number ? std::optional(UiDimension(*number, UiUnit::ScaledPixels)) : std::nullopt;
}

std::optional<UiDimensionOffsets> AttributeParsers::ParseOffsets(std::string_view text) {
  std::vector<UiDimension> sides;
  for (const std::string& piece : AttributeParsers::ParseArray(text)) {
    const auto side = ParseDimension(piece);
    if (!side) return std::nullopt;
    sides.push_back(*side);
  }
  // Three lengths, or none, have no meaning here and are refused.
  if (sides.size() == 1) return UiDimensionOffsets(sides[0]);
  if (sides.size() == 2) return UiDimensionOffsets(sides[0], sides[1]);
  if (sides.size() == 4) return UiDimensionOffsets(sides[0], sides[1], sides[2], sides[3]);
  return std::nullopt;
}

std::optional<UiColor> AttributeParsers::ParseColor(std::string_view text) {
  if (text.starts_with('#')) {
    const std::string_view digits = text.substr(1);
    uint32_t number = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), number, 16);
    // The count of digits is checked too, so short forms such as "#F00" are refused. Eight digits
    // just fill the 32 bits of the number.
    if (error != std::errc() || end != digits.end() || (digits.size() != 6 && digits.size() != 8)) return std::nullopt;
    // Alpha is in the last two digits: "#FF000080" splits into FF0000 and 80, an alpha of 128.
    // HexOf writes the same order.
    return digits.size() == 6 ? UiColor::FromRgb(number) : UiColor::FromRgb(number >> 8, int(number & 255));
  }
  // The two prefixes cannot be confused, as "rgba(" has an "a" where "rgb(" has its bracket.
  for (const auto& [prefix, count] : {std::pair<std::string_view, size_t>("rgb(", 3), {"rgba(", 4}}) {
    if (!text.starts_with(prefix) || !text.ends_with(')')) continue;
    const auto parts = ParseNumbers(text.substr(prefix.size(), text.size() - prefix.size() - 1));
    if (!parts || parts->size() != count) return std::nullopt;
    // All parts are whole bytes, alpha included, so an alpha of 0.5 is refused rather than taken
    // as half.
    for (const float part : *parts)
      if (part < 0 || part > 255 || part != std::floor(part)) return std::nullopt;
    return UiColor::FromBytes(int((*parts)[0]), int((*parts)[1]), int((*parts)[2]),
                              count == 4 ? int((*parts)[3]) : 255);
  }
  static const std::unordered_map<std::string_view, UiColor> named = {
      {"Red", UiColor::Red},     {"Green", UiColor::Green},   {"Blue", UiColor::Blue}, {"White", UiColor::White},
      {"Black", UiColor::Black}, {"Yellow", UiColor::Yellow}, {"Cyan", UiColor::Cyan}, {"Magenta", UiColor::Magenta},
      {"Gray", UiColor::Gray},   {"Clear", UiColor::Clear}};
  // Names are case-sensitive: "Red" is found, "red" is not.
  const auto found = named.find(text);
  return found == named.end() ? std::nullopt : std::optional(found->second);
}

std::vector<std::string> AttributeParsers::ParseArray(std::string_view text) { return SplitAt(text, " ,;"); }

// True for pointers to an Entity or a class derived from it.
bool AttributeParsers::IsReference(const Type& type) {
  return type.kind == TypeKind::Pointer && type.element().Is(base::TypeOf<Entity>());
}

// Containers and properties are only as readable as what they hold, hence the recursion. The UI's
// own types are asked first, since some are pointers, which the switch below refuses.
bool AttributeParsers::HaveParser(const Type& type) {
  if (TypeParsers().contains(type.id) || IsReference(type)) return true;
  if (IsProperty(type)) return HaveParser(type.genericArgument());
  switch (type.kind) {
    case TypeKind::List:
    case TypeKind::Optional: return HaveParser(type.element());
    case TypeKind::Boolean:
    case TypeKind::Integer:
    case TypeKind::Real:
    case TypeKind::Text:
    case TypeKind::Enumeration: return true;
    default: return false;
  }
}

Value AttributeParsers::Parse(const Type& type, std::string_view text) {
  // Constants come before all parsers, so their notation works for types of any kind, and for
  // single elements of a list too.
  if (DataInterpolationUtil::IsConstantBindingString(text)) {
    const Value constant = DataInterpolationUtil::GetConstantBindingValue(text);
    if (!constant) throw base::FormatException("There is no constant " + std::string(text));
    // The constant must have exactly the wanted type; nothing is converted.
    if (constant.GetType().id != type.id) throw base::FormatException(std::string(text) + " is of another type");
    return constant;
  }
  const auto own = TypeParsers().find(type.id);
  const std::optional<Value> parsed = own == TypeParsers().end() ? ParseBuiltIn(type, text) : own->second.parse(text);
  // Colours get a message of their own instead of the one from Describe.
  if (!parsed && type.id == typeid(UiColor)) throw base::FormatException("Invalid color value " + std::string(text));
  if (!parsed) throw base::FormatException("\"" + std::string(text) + "\" is " + Describe(type));
  return *parsed;
}

std::string AttributeParsers::ToXml(const Value& value) {
  if (!value) return "";
  const Type& type = value.GetType();
  // A property is written as its content alone, just as ParseProperty reads it.
  if (IsProperty(type)) return ToXml(Value::Of(type.Find("Value"), value.Address()));
  // Inside this class a plain ToXml would name the member function. The qualified name reaches the
  // free ones above.
  if (const auto* length = value.TryAs<UiDimension>()) return ui::ToXml(*length);
  if (const auto* offsets = value.TryAs<UiDimensionOffsets>()) return ui::ToXml(*offsets);
  if (const auto* color = value.TryAs<UiColor>()) return HexOf(*color);
  if (const auto* v = value.TryAs<UiVector2>()) return base::ToText(v->x) + " " + base::ToText(v->y);
  if (const auto* v = value.TryAs<UiVector3>())
    return base::ToText(v->x) + " " + base::ToText(v->y) + " " + base::ToText(v->z);
  if (const auto* layout = value.TryAs<const ILayout*>()) return std::string(Layouts::GetName(*layout));
  if (const auto* named = value.TryAs<const Type*>()) return *named ? (*named)->name : "";
  if (const auto* rows = value.TryAs<SharedInstantiator>()) return *rows ? (*rows)->DefaultListItemType().name : "";
  switch (type.kind) {
    case TypeKind::Boolean: return value.As<bool>() ? "true" : "false";
    case TypeKind::Text:
      return base::Replace(base::Replace(base::Replace(value.As<std::string>(), "\r", ""), "\n", "\\n"), "\t", "\\t");
    case TypeKind::Real: {
      const double number = type.toReal(value.Address());
      // A float widened to double shows digits it never had, as 0.1 becomes 0.10000000149.
      // Narrowing it back first avoids them.
      return type.size == sizeof(float) ? base::ToText(float(number)) : base::ToText(number);
    }
    case TypeKind::Integer: return std::to_string(type.toInteger(value.Address()));
    case TypeKind::Enumeration:
      // The first member with that value gives the name. Combined flags without a name of their
      // own are written as a number, which ParseMember reads.
      for (const auto& member : type.names)
        if (member.value == type.toInteger(value.Address())) return std::string(member.name);
      return std::to_string(type.toInteger(value.Address()));
    case TypeKind::List: {
      std::vector<std::string> elements;
      // The functions for lists take a pointer that is not const, though the list is only read
      // here.
      void* const list = const_cast<void*>(value.Address());
      for (size_t i = 0; i < type.count(list); ++i) elements.push_back(ToXml(CopyOf(type.element(), type.at(list, i))));
      return base::Join(elements, ",");
    }
    case TypeKind::Optional: {
      // Null where the optional is empty, which ParseOptional reads back from "null".
      const void* const target = type.target(value.Address());
      return target ? ToXml(CopyOf(type.element(), target)) : "null";
    }
    default: return "";
  }
}

}  // namespace ui
