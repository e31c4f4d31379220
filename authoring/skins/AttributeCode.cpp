/*
 * Translates the text of a skin's attributes into expressions that build the same values in code.
 * The overload for an attribute settles what a type alone can't tell, namely ids, bindings and
 * item instantiators, and passes the rest to the overload for a type. That one unwraps properties
 * and optionals and is called again for list elements. Plain values go through their parser first,
 * so text that is wrong throws and doesn't turn into code.
 */
#include "authoring/skins/AttributeCode.h"

#include "authoring/skins/LengthUnits.h"
#include "base/Text.h"
#include "ui/lists/ListItemInstantiator.h"
#include "ui/tree/Bindings.h"

namespace authoring {
namespace {

using base::TypeKind;
using ui::AttributeParsers;
using ui::DataInterpolationUtil;

TypeDefinitionExpression Ui(std::string_view name) {
  return ui::TypeDefinition{std::string(ui::XmlDefinition::ControlsNamespace), std::string(name)};
}

ExpressionList Floats(std::string_view text) {
  ExpressionList numbers;
  for (const std::string& number : AttributeParsers::ParseArray(text)) numbers.push_back(Constants::GetFloat(number));
  return numbers;
}

Expression LengthCode(std::string_view text) {
  const ui::UiDimension length = AttributeParsers::ParseDimension(text).value();
  if (!length.IsSet()) return Keywords::Null();
  const LengthUnit& unit = LengthUnit::Of(length.Unit());
  // The number is cut out of the text and not taken from the parsed length, so it appears in the
  // code as it was written.
  std::string_view number = text;
  if (number.ends_with(unit.suffix)) number.remove_suffix(unit.suffix.size());
  number = base::Trim(number);
  // A unit on its own counts as one of it.
  if (number.empty()) number = "1";
  switch (unit.unit) {
    // Pixels are bare numbers, so "-4" gives (-4f), which DimensionCode can put a cast before; the
    // other units are objects.
    case ui::UiUnit::Pixels: return Constants::GetFloat(number, true);
    case ui::UiUnit::Millimeters: return InstantiateExpression(Ui(unit.className), {number});
    case ui::UiUnit::TextSize:
    case ui::UiUnit::AutoSize: return InstantiateExpression(Ui(unit.className));
    default: return InstantiateExpression(Ui(unit.className), {Constants::GetFloat(number)});
  }
}

Expression DimensionCode(std::string_view text) { return ExplicitCastExpression(Ui("UiDimension"), LengthCode(text)); }

Expression OffsetsCode(std::string_view text) {
  ExpressionList sides;
  for (const std::string& side : AttributeParsers::ParseArray(text)) sides.push_back(DimensionCode(side));
  return InstantiateExpression(Ui("UiDimensionOffsets"), sides);
}

Expression ColorCode(std::string_view text) {
  ExpressionList parts;
  if (text.starts_with('#')) {
    // Two digits make one part: "#FF8000" gives 0xFF, 0x80, 0x00.
    for (size_t i = 1; i < text.size(); i += 2) parts.push_back("0x" + std::string(text.substr(i, 2)));
  } else if (const size_t open = text.find('('); open != text.npos) {
    // Takes what lies between the parentheses; the closing one has to be the last character. In
    // "rgb(1,2,3)" open is 3, so 10 - 3 - 2 = 5 characters remain: "1,2,3".
    for (const std::string& part : AttributeParsers::ParseArray(text.substr(open + 1, text.size() - open - 2)))
      parts.push_back(part);
  } else {
    return Ui("UiColor") + Expression(".") + text;
  }
  return InstantiateExpression(Ui("UiColor"), parts);
}

// Several names are flags.
Expression EnumCode(const base::Type& type, std::string_view text) {
  // A number has no member name to write, so "3" becomes a cast to the enumeration's type.
  if (text.find_first_of("0123456789") == 0 || text.starts_with('-')) return ExplicitCastExpression(type, text);
  ExpressionList members;
  for (const std::string& name : AttributeParsers::ParseArray(text)) members.push_back(EnumExpression(type, name));
  return Join(members, " | ");
}

Expression ListCode(const base::Type& type, std::string_view text) {
  if (text == ui::XmlDefinition::Null) return Keywords::Null();
  ExpressionList elements;
  // Commas and semicolons both separate, so an element can contain neither. Blank pieces are
  // skipped: "1, 2;" has two elements.
  for (const std::string& piece : base::Split(base::Replace(text, ";", ","), ","))
    if (const auto element = base::Trim(piece); !element.empty())
      elements.push_back(GenerateParseCode(type.element(), element));
  // Text without elements gives an empty list, which differs from the null above.
  if (elements.empty()) return InstantiateExpression(type, {Constants::GetInt(0)});
  return InstantiateExpression(type, {}, elements);
}

Expression InstantiatorCode(const XmlAttributeWrapper& attribute) {
  const auto typeOf = [&](std::string_view name) -> TypeDefinitionExpression {
    return ui::ParseTypeReference(name, attribute.Parent().Raw());
  };
  Expression code;
  for (const std::string& each : base::Split(attribute.Value(), ";")) {
    const std::string_view piece = base::Trim(each);
    if (piece.empty()) continue;
    // The first piece that isn't blank names a single type, later ones are pairs: "Card; Data =>
    // Row" gives ListItemInstantiator.Get<Card>().Map<Data,Row>().
    if (code.IsEmpty()) {
      code = StaticMethodCall(Ui("ListItemInstantiator"), MethodCall("Get", {}, {typeOf(piece)}));
      continue;
    }
    const auto types = base::Split(piece, "=>");
    if (types.size() != 2) throw base::FormatException("\"" + each + "\" is not of the form Data => Row");
    code = DotOperator(code, MethodCall("Map", {}, {typeOf(types[0]), typeOf(types[1])}));
  }
  if (code.IsEmpty()) throw base::FormatException("Parser error for item instantiator: " + attribute.Value());
  return code;
}

}  // namespace

Expression GenerateApplyValueCode(const XmlAttributeWrapper& attribute) {
  return Assignment(attribute.Name(), GenerateParseCode(attribute));
}

Expression GenerateParseCode(const XmlAttributeWrapper& attribute) {
  const std::string value = attribute.Value();
  // Just what stands before a colon is the id: "Title:Label" gives "Title", and without a colon
  // the whole value stays.
  if (attribute.Name() == ui::XmlDefinition::Id) return Constants::GetString(value.substr(0, value.find(':')));
  const bool isBinding = attribute.IsDataBinded() || DataInterpolationUtil::IsConstantBindingString(value);
  if (!isBinding && attribute.MemberType().id == typeid(std::shared_ptr<ui::ListItemInstantiator>))
    return InstantiatorCode(attribute);
  // A bound value counts as a string, because its text is no value of the member's own type.
  return GenerateParseCode(isBinding ? base::TypeOf<std::string>() : attribute.MemberType(), value);
}

Expression GenerateParseCode(const base::Type& type, std::string_view value) {
  // Bindings lose their first and last character; what lies between is written as code, unquoted.
  if (DataInterpolationUtil::IsDataBindingString(value) || DataInterpolationUtil::IsConstantBindingString(value))
    return value.substr(1, value.size() - 2);
  if (AttributeParsers::IsReference(type)) {
    if (!value.starts_with(ui::XmlDefinition::Reference))
      throw base::FormatException("No control: " + std::string(value));
    return value.substr(1);
  }
  if (type.id == typeid(const base::Type*)) return TypeOfCall(value);
  // Item instantiators need the element around them to resolve type names, and only the overload
  // for an attribute has it.
  if (type.id == typeid(std::shared_ptr<ui::ListItemInstantiator>)) throw base::NotSupportedException("Rows of lists");
  if (type.genericDefinition == ui::PropertyDefinition) return GenerateParseCode(type.genericArgument(), value);
  if (type.kind == TypeKind::List) return ListCode(type, value);
  if (type.kind == TypeKind::Optional)
    return value == ui::XmlDefinition::Null ? Keywords::Null() : GenerateParseCode(type.element(), value);

  // The result is dropped and the code made from the text, so "0.1" becomes 0.1f without a round
  // trip through a float.
  AttributeParsers::Parse(type, value);  // throws where it is wrong
  if (type.id == typeid(ui::UiDimension)) return DimensionCode(value);
  if (type.id == typeid(ui::UiDimensionOffsets)) return OffsetsCode(value);
  if (type.id == typeid(ui::UiColor)) return ColorCode(value);
  if (type.id == typeid(ui::UiVector2)) return InstantiateExpression(Ui("UiVector2"), Floats(value));
  if (type.id == typeid(ui::UiVector3)) return InstantiateExpression(Ui("UiVector3"), Floats(value));
  if (type.id == typeid(const ui::ILayout*))
    return StaticMethodCall(Ui("Layouts"), MethodCall("Get", {Constants::GetString(value)}));
  switch (type.kind) {
    case TypeKind::Text: return Constants::GetString(value);
    case TypeKind::Real: return Constants::GetFloat(base::Trim(value));
    case TypeKind::Enumeration: return EnumCode(type, base::Trim(value));
    default: return value;  // as it is written
  }
}

}  // namespace authoring
