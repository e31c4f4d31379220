#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "authoring/code/ExpressionBuilder.h"
#include "ui/skins/XmlSkin.h"

// Code that tools write for skins, put together out of its parts:
//
//   Assignment("Color", InstantiateExpression("Quorvix.PirrelUi.Controls.UiColor", {Constants::GetInt("0xFF")}))
//
// writes `Color = new UiColor(0xFF)`, and lets the file import the namespace. It is no C++: nothing here compiles it.
namespace authoring {

struct TypeDefinitionExpression;

// A piece of such code: texts, line ends, and the names of types with their namespaces.
class Expression {
 public:
  Expression() = default;
  // "this", "base" and "null" are the keywords.
  Expression(std::string_view code);
  Expression(const char* code) : Expression(std::string_view(code)) {}
  Expression(const std::string& code) : Expression(std::string_view(code)) {}
  Expression(const TypeDefinitionExpression& type);

  static Expression LineEnd();
  static Expression Indented(const Expression& lines);

  bool IsEmpty() const { return parts.empty(); }
  void WriteToBuilder(ExpressionBuilder& builder) const;

  Expression& operator+=(const Expression& other);
  friend Expression operator+(Expression left, const Expression& right) { return left += right; }
  friend bool operator==(const Expression&, const Expression&) = default;

 private:
  enum class Kind { Text, Keyword, Namespace, LineEnd, Indent, Outdent };
  struct Part {
    Kind kind;
    std::string text = {};
    friend bool operator==(const Part&, const Part&) = default;
  };
  explicit Expression(Part part) : parts{std::move(part)} {}

  std::vector<Part> parts;
};

using ExpressionList = std::vector<Expression>;
Expression Join(const ExpressionList& items, std::string_view separator);

// Writes the name alone, and registers the namespace.
struct TypeDefinitionExpression {
  std::string nameSpace;
  std::string name;
  std::vector<TypeDefinitionExpression> generic = {};

  TypeDefinitionExpression(const ui::TypeDefinition& type) : nameSpace(type.nameSpace), name(type.name) {}
  TypeDefinitionExpression(std::string_view fullName);  // split at its last dot
  TypeDefinitionExpression(const char* fullName) : TypeDefinitionExpression(std::string_view(fullName)) {}
  TypeDefinitionExpression(const base::Type& type);  // as the language of the code calls it

  static TypeDefinitionExpression VoidType() { return "void"; }
  std::string FullName() const { return nameSpace.empty() ? name : nameSpace + "." + name; }
  friend bool operator==(const TypeDefinitionExpression&, const TypeDefinitionExpression&) = default;
};
using GenericTypeParameters = std::vector<TypeDefinitionExpression>;

struct Keywords {
  static Expression This() { return "this"; }
  static Expression Base() { return "base"; }
  static Expression Null() { return "null"; }
};

// Signs for BinaryOperator.
struct OperatorType {
  static constexpr const char *Assignment = "=", *Add = "+", *Substract = "-",
                              *IncAssign = "+=", *DecAssign = "-=", *Dot = ".", *As = " as ", *NullCoalescing = " ?? ";
};

struct Constants {
  static Expression GetString(std::string_view value);  // on one line
  static Expression GetInterpolationString(std::string_view value) { return "$" + GetString(value); }
  static Expression GetFloat(std::string_view value, bool addParensAroundNegativeValue = false);
  static Expression GetInt(std::string_view value) { return value; }
  static Expression GetInt(int value) { return std::to_string(value); }
};

// Foo<A,B>(a, b)
Expression ParametersList(const ExpressionList& arguments);
Expression MethodCall(std::string_view name, const ExpressionList& arguments = {},
                      const GenericTypeParameters& generics = {});
Expression TypeOfCall(const TypeDefinitionExpression& type);
Expression StaticMethodCall(const TypeDefinitionExpression& type, const Expression& methodCall);

// new T(a, b), and its elements in braces where there are some
Expression InstantiateExpression(const TypeDefinitionExpression& type, const ExpressionList& arguments = {},
                                 const ExpressionList& initializator = {});
Expression DictionaryInitializatorLine(const Expression& key, const Expression& value);  // {key, value}

struct ParameterDefinition {
  TypeDefinitionExpression type;
  std::string parameterName;
  operator Expression() const;
};

Expression BinaryOperator(const Expression& left, const Expression& right, const Expression& sign);
Expression Assignment(const Expression& left, const Expression& right);
Expression DotOperator(const Expression& left, const Expression& right);  // without the keyword `this`
Expression ExplicitCastExpression(const TypeDefinitionExpression& type, const Expression& expression);
Expression EnumExpression(const TypeDefinitionExpression& type, std::string_view value);

Expression LineExpression(const Expression& code = {}, bool terminateLine = true);
Expression LineComment(std::string_view text);
Expression Block(const ExpressionList& items);      // in braces, the last one without a line end
Expression CodeBlock(const ExpressionList& lines);  // and with it
Expression SwitchDefinition(const Expression& condition, const ExpressionList& caseLines);
Expression ExpressionLambdaDefinition(const ExpressionList& parameters, const Expression& result);
Expression MultiLineLambdaDefinition(const ExpressionList& parameters, const ExpressionList& lines);
Expression BeginRegion(std::string_view name);
Expression EndRegion(std::string_view name = {});

}  // namespace authoring
