/*
 * Builds code as lists of small parts and writes them out only at the end. The helpers glue texts,
 * type names and line ends into new Expressions by value, so pieces can be nested and compared
 * before there is any output. WriteToBuilder then walks the parts in order: texts and line ends
 * become output, while the namespaces that came along with type names go to the builder's usings.
 * Registered C++ types enter through Find, which maps them to their .NET names.
 */
#include "authoring/code/Expressions.h"

#include <algorithm>

#include "base/Text.h"

namespace authoring {
namespace {

constexpr std::string_view System = "System", Collections = "System.Collections.Generic";

// Integers are named by their bits: 4 signed bytes give "Int32" and 8 unsigned ones "UInt64". One
// byte doesn't follow that pattern, so it is answered first.
std::string NameOfInteger(const base::Type& type) {
  if (type.size == 1) return type.isUnsigned ? "Byte" : "SByte";
  return (type.isUnsigned ? "UInt" : "Int") + std::to_string(type.size * 8);
}

TypeDefinitionExpression Generic(std::string_view nameSpace, std::string_view name, GenericTypeParameters parameters) {
  TypeDefinitionExpression type(ui::TypeDefinition{std::string(nameSpace), std::string(name)});
  type.generic = std::move(parameters);
  return type;
}

// Arguments in braces convert from base::Type by the constructor that calls this function again,
// so a list of lists of 4-byte integers comes out as List<List<Int32>>.
TypeDefinitionExpression Find(const base::Type& type) {
  constexpr std::string_view Ui = ui::XmlDefinition::ControlsNamespace;
  switch (type.kind) {
    case base::TypeKind::Boolean: return Generic(System, "Boolean", {});
    case base::TypeKind::Integer: return Generic(System, NameOfInteger(type), {});
    case base::TypeKind::Real: return Generic(System, type.size == sizeof(float) ? "Single" : "Double", {});
    case base::TypeKind::Text: return Generic(System, "String", {});
    case base::TypeKind::List: return Generic(Collections, "List", {type.element()});
    case base::TypeKind::Set: return Generic(Collections, "HashSet", {type.element()});
    case base::TypeKind::Map: return Generic(Collections, "Dictionary", {type.key(), type.element()});
    case base::TypeKind::Optional: return Generic(System, "Nullable", {type.element()});
    // A pointer leaves no trace: the code names what it points to.
    case base::TypeKind::Pointer: return type.element();
    default: break;
  }
  if (!type.genericDefinition.empty()) return Generic(Ui, type.genericDefinition, {type.genericArgument()});
  return Generic(Ui, type.name.empty() ? base::ShortName(type.id) : type.name, {});
}

}  // namespace

// Just the exact word counts: "this.x" is plain text. Empty code still makes one part, so IsEmpty
// doesn't hold for it.
Expression::Expression(std::string_view code) {
  const bool isKeyword = code == "this" || code == "base" || code == "null";
  parts.push_back({isKeyword ? Kind::Keyword : Kind::Text, std::string(code)});
}

// The namespace goes in as a part of its own, ahead of the name, so whatever code takes up the
// type also carries the import it needs.
Expression::Expression(const TypeDefinitionExpression& type) {
  parts.push_back({Kind::Namespace, type.nameSpace});
  parts.push_back({Kind::Text, type.name});
  if (type.generic.empty()) return;
  *this += "<" + Join({type.generic.begin(), type.generic.end()}, ",") + ">";
}

Expression Expression::LineEnd() { return Expression(Part{Kind::LineEnd}); }

Expression Expression::Indented(const Expression& lines) {
  return Expression(Part{Kind::Indent}) + lines + Expression(Part{Kind::Outdent});
}

Expression& Expression::operator+=(const Expression& other) {
  parts.reserve(parts.size() + other.parts.size());
  // The count is fixed beforehand, because appending an expression to itself grows the list being
  // read: two parts become four, and the loop still ends.
  for (size_t i = 0, count = other.parts.size(); i < count; ++i) parts.push_back(other.parts[i]);  // it may be this one
  return *this;
}

void Expression::WriteToBuilder(ExpressionBuilder& builder) const {
  for (const auto& [kind, text] : parts) switch (kind) {
      case Kind::Text:
      case Kind::Keyword: builder.Append(text); break;
      case Kind::Namespace: builder.Usings().RegisterNamespace(text); break;
      case Kind::LineEnd: builder.AppendLine(); break;
      case Kind::Indent: builder.Indent(); break;
      case Kind::Outdent: builder.Outdent(); break;
    }
}

Expression Join(const ExpressionList& items, std::string_view separator) {
  Expression all;
  for (size_t i = 0; i < items.size(); ++i) {
    if (i > 0 && !separator.empty()) all += separator;
    all += items[i];
  }
  return all;
}

TypeDefinitionExpression::TypeDefinitionExpression(std::string_view fullName) {
  // "A.B.C" splits into "A.B" and "C"; without a dot all of it is the name and the namespace stays
  // empty.
  const size_t dot = fullName.rfind('.');
  if (dot != fullName.npos) nameSpace = fullName.substr(0, dot);
  name = fullName.substr(dot == fullName.npos ? 0 : dot + 1);
}

TypeDefinitionExpression::TypeDefinitionExpression(const base::Type& type) : TypeDefinitionExpression(Find(type)) {}

Expression Constants::GetString(std::string_view value) {
  // Carriage returns turn into line feeds first, so that both kinds of line end are cut here and
  // joined again as the two characters of an escape; a raw line break would break the literal.
  std::vector<std::string> lines = base::Split(base::Replace(value, "\r", "\n"), "\n", false);
  return "\"" + base::Replace(base::Join(lines, "\\n"), "\"", "\\\"") + "\"";
}

Expression Constants::GetFloat(std::string_view value, bool addParensAroundNegativeValue) {
  std::string text(value);
  if (!text.ends_with('f')) text += 'f';
  // In C#, a cast followed by a bare minus reads as a subtraction, hence the parentheses: "-1.5"
  // becomes (-1.5f).
  return addParensAroundNegativeValue && text.starts_with('-') ? "(" + text + ")" : text;
}

Expression ParametersList(const ExpressionList& arguments) { return "(" + Join(arguments, ", ") + ")"; }

Expression MethodCall(std::string_view name, const ExpressionList& arguments, const GenericTypeParameters& generics) {
  Expression call(name);
  if (!generics.empty()) call += "<" + Join({generics.begin(), generics.end()}, ",") + ">";
  return call + ParametersList(arguments);
}

Expression TypeOfCall(const TypeDefinitionExpression& type) { return MethodCall("typeof", {type}); }

Expression StaticMethodCall(const TypeDefinitionExpression& type, const Expression& methodCall) {
  // The dot is an explicit Expression because operator+ is a friend found only through an
  // Expression argument; a type and a plain literal wouldn't find it.
  return type + Expression(".") + methodCall;
}

Expression InstantiateExpression(const TypeDefinitionExpression& type, const ExpressionList& arguments,
                                 const ExpressionList& initializator) {
  const Expression made = "new " + Expression(type) + ParametersList(arguments);
  if (initializator.empty()) return made;
  ExpressionList lines;
  for (const Expression& element : initializator) lines.push_back(element + "," + Expression::LineEnd());
  return made + Expression::LineEnd() + Block(lines);
}

Expression DictionaryInitializatorLine(const Expression& key, const Expression& value) {
  return "{" + key + ", " + value + "}";
}

Expression BinaryOperator(const Expression& left, const Expression& right, const Expression& sign) {
  return left + " " + sign + " " + right;
}

Expression Assignment(const Expression& left, const Expression& right) {
  return BinaryOperator(left, right, OperatorType::Assignment);
}

Expression DotOperator(const Expression& left, const Expression& right) {
  // Compares the whole expression, so just a bare `this` is dropped: `this` and Width give Width,
  // while a and b give a.b.
  return left == Keywords::This() ? right : left + "." + right;
}

Expression ExplicitCastExpression(const TypeDefinitionExpression& type, const Expression& expression) {
  return "(" + Expression(type) + ") " + expression;
}

Expression EnumExpression(const TypeDefinitionExpression& type, std::string_view value) {
  return Expression(type) + "." + value;
}

Expression LineExpression(const Expression& code, bool terminateLine) {
  // No code means a blank line, without a stray semicolon.
  const bool isTerminated = terminateLine && !code.IsEmpty();
  return (isTerminated ? code + ";" : code) + Expression::LineEnd();
}

Expression LineComment(std::string_view text) { return "// " + Expression(text) + Expression::LineEnd(); }

// Nothing is put between the items, so each has to end its own line; otherwise the next item, or
// the closing brace, lands right behind it.
Expression Block(const ExpressionList& items) {
  return "{" + Expression::LineEnd() + Expression::Indented(Join(items, "")) + "}";
}

Expression CodeBlock(const ExpressionList& lines) { return Block(lines) + Expression::LineEnd(); }

Expression SwitchDefinition(const Expression& condition, const ExpressionList& caseLines) {
  return "switch (" + condition + ")" + Expression::LineEnd() + CodeBlock(caseLines);
}

Expression ExpressionLambdaDefinition(const ExpressionList& parameters, const Expression& result) {
  return ParametersList(parameters) + " => " + result;
}

Expression MultiLineLambdaDefinition(const ExpressionList& parameters, const ExpressionList& lines) {
  return ParametersList(parameters) + " => " + Block(lines);
}

ParameterDefinition::operator Expression() const { return Expression(type) + " " + parameterName; }

Expression BeginRegion(std::string_view name) { return "#region " + Expression(name) + Expression::LineEnd(); }

Expression EndRegion(std::string_view name) {
  return (name.empty() ? Expression("#endregion") : "#endregion " + Expression(name)) + Expression::LineEnd();
}

}  // namespace authoring
