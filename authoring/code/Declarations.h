#pragma once

#include "authoring/code/Expressions.h"
#include "platform/storage/File.h"

// Whole files of such code. Each declaration stands wherever an expression may:
//
//   MethodDefinition run = {.returnType = TypeDefinitionExpression::VoidType(), .methodName = "Run"};
//   run.body = {LineExpression(Assignment("rows", "null"))};
//   FileDefinition file;
//   file.Add(NamespaceDefinition{"Shop", {ClassDefinition{.className = "Buyer", .content = {run}}}});
//   file.SaveToFile("Buyer.Generated.cs", true);
namespace authoring {

enum class AccessModifier { Public, Private, Protected, Internal };
Expression ToExpression(AccessModifier modifier);
AccessModifier ParseAccessModifier(std::string_view text);  // throws for another word

// [Type] or [Type(a, b)]
Expression AttributeExpression(const TypeDefinitionExpression& type);
Expression AttributeExpression(const TypeDefinitionExpression& type, const ExpressionList& arguments);

struct FieldDefinition {
  TypeDefinitionExpression fieldType;
  std::string fieldName;
  AccessModifier accessModifier = AccessModifier::Private;
  bool isStatic = false;
  bool isReadonly = false;
  Expression initializationValue = {};

  operator Expression() const;
};

struct PropertyDefinition {
  TypeDefinitionExpression propertyType;
  std::string propertyName;
  AccessModifier accessModifier = AccessModifier::Public;
  ExpressionList attributes = {};
  std::string backingField = {};  // without one the property keeps its value itself

  static PropertyDefinition Of(const FieldDefinition& field);
  operator Expression() const;
};

struct MethodDefinition {
  TypeDefinitionExpression returnType;
  std::string methodName = {};  // none for constructors
  std::vector<ParameterDefinition> parameters = {};
  GenericTypeParameters genericsList = {};
  AccessModifier accessModifier = AccessModifier::Private;
  bool isStatic = false;
  bool isPartial = false;
  bool isOverride = false;
  bool writeEmptyOverrideToo = false;
  ExpressionList body = {};  // its lines

  // Calls what the method overrides, with the parameters as they are now, and returns what that returns.
  void AddBaseCall();
  operator Expression() const;
};
MethodDefinition ContructorDefinition(const TypeDefinitionExpression& type,
                                      const std::vector<ParameterDefinition>& parameters = {});
Expression MethodCall(const MethodDefinition& method);  // with its parameters as arguments

struct ClassDefinition {
  std::string className;
  AccessModifier accessModifier = AccessModifier::Public;
  bool isStatic = false;
  bool isPartial = false;
  std::vector<TypeDefinitionExpression> baseClasses = {};
  ExpressionList content = {};

  operator Expression() const;
};

struct NamespaceDefinition {
  std::string namespaceName;
  ExpressionList content = {};

  operator Expression() const;
};

// Regions of a class, of its fields, and of a file. That of a class is left out when it is empty.
struct ClassContentRegion {
  std::string regionName;
  ExpressionList content = {};
  bool generateEmpty = false;
  bool appendLine = false;  // behind it

  operator Expression() const;
};
Expression FieldDefinitionsRegion(const std::vector<FieldDefinition>& fields);
Expression FileContentRegion(std::string_view name, const ExpressionList& content);

// A file imports what its content names, but never its own namespace, which is the first one that was added.
class FileDefinition {
 public:
  core::LineEndingStyle LineEndingStyle = core::LineEndingStyle::Windows;

  void Add(const Expression& item) { content.push_back(item); }
  void Add(const NamespaceDefinition& item);

  std::string ToCode() const;
  // Throws where the file exists and must not be replaced.
  void SaveToFile(const platform::Path& file, bool shouldOverride) const;

 private:
  std::string namespaceName;
  ExpressionList content;
};

}  // namespace authoring
