/*
 * Turns descriptions of C# declarations into expressions, and these into files. Each struct
 * converts itself by joining its parts, so a method can be content of a class, and a class content
 * of a namespace. Text comes about only in FileDefinition::ToCode, which writes the whole content
 * into a builder. The imports are known only after that, so they are put in front last.
 */
#include "authoring/code/Declarations.h"

#include "base/Exception.h"

namespace authoring {
namespace {

// In the order of AccessModifier, as its values serve as indices here and indices are cast back to
// it.
constexpr std::string_view Modifiers[] = {"public", "private", "protected", "internal"};

Expression Line(const Expression& code = {}) { return LineExpression(code, false); }

Expression If(bool isSo, std::string_view word) { return isSo ? Expression(word) : Expression(); }

// Each item becomes an expression through its own conversion, so this takes parameters, fields and
// types alike.
ExpressionList AllOf(const auto& items) { return {items.begin(), items.end()}; }

}  // namespace

Expression ToExpression(AccessModifier modifier) { return Modifiers[size_t(modifier)]; }

// The match is exact: "public" is found, "Public" throws.
AccessModifier ParseAccessModifier(std::string_view text) {
  const auto found = std::ranges::find(Modifiers, text);
  if (found == std::end(Modifiers)) throw base::ArgumentOutOfRangeException("modifier");
  return AccessModifier(found - std::begin(Modifiers));
}

Expression AttributeExpression(const TypeDefinitionExpression& type) { return Line("[" + Expression(type) + "]"); }

Expression AttributeExpression(const TypeDefinitionExpression& type, const ExpressionList& arguments) {
  return Line("[" + Expression(type) + ParametersList(arguments) + "]");
}

FieldDefinition::operator Expression() const {
  Expression code = ToExpression(accessModifier) + " " + If(isStatic, "static ") + If(isReadonly, "readonly ");
  code += Expression(fieldType) + " " + fieldName;
  if (!initializationValue.IsEmpty()) code += " = " + initializationValue;
  return LineExpression(code);
}

// The property is public whatever access the field has, and can only be read, since it has a
// backing field.
PropertyDefinition PropertyDefinition::Of(const FieldDefinition& field) {
  return {.propertyType = field.fieldType,
          .propertyName = core::UpperFirstLetter(field.fieldName),
          .backingField = field.fieldName};
}

PropertyDefinition::operator Expression() const {
  const std::string access = backingField.empty() ? "{ get; private set; }" : "{ get { return " + backingField + "; }}";
  return Join(attributes, "") + Line(ToExpression(accessModifier) + " " + propertyType + " " + propertyName + access);
}

// Set the name, parameters and return type before this, as they are read at once. Lines that
// should run before the base call must be in the body already; after a "return" none would be
// reached.
void MethodDefinition::AddBaseCall() {
  const Expression call = DotOperator(Keywords::Base(), MethodCall(*this));
  const bool returns = returnType != TypeDefinitionExpression::VoidType();
  body.push_back(LineExpression(returns ? "return " + call : call));
}

MethodDefinition::operator Expression() const {
  // An override without lines vanishes, so a generator can prepare one and fill it only if needed.
  // A base call alone counts as a line and keeps it.
  if (isOverride && body.empty() && !writeEmptyOverrideToo) return {};
  // The access modifier is ignored for partial methods, which begin with "partial" or "static
  // partial".
  Expression code = isPartial ? Expression() : ToExpression(accessModifier) + " ";
  code += If(isStatic, "static ") + If(isPartial, "partial ") + If(isOverride, "override ") + returnType;
  if (!methodName.empty()) code += " " + Expression(methodName);
  if (!genericsList.empty()) code += "<" + Join(AllOf(genericsList), ",") + ">";
  return Line(code + ParametersList(AllOf(parameters))) + CodeBlock(body) + Line();
}

// The type takes the place of the return type and the name stays empty, which gives "public
// Buyer(...)".
MethodDefinition ContructorDefinition(const TypeDefinitionExpression& type,
                                      const std::vector<ParameterDefinition>& parameters) {
  return {.returnType = type, .parameters = parameters, .accessModifier = AccessModifier::Public};
}

Expression MethodCall(const MethodDefinition& method) {
  ExpressionList arguments;
  for (const ParameterDefinition& parameter : method.parameters) arguments.push_back(parameter.parameterName);
  return MethodCall(method.methodName, arguments);
}

ClassDefinition::operator Expression() const {
  Expression code = ToExpression(accessModifier) + " " + If(isStatic, "static ") + If(isPartial, "partial ");
  code += "class " + Expression(className);
  if (!baseClasses.empty()) code += " : " + Join(AllOf(baseClasses), ", ");
  return Line(code) + CodeBlock(content);
}

NamespaceDefinition::operator Expression() const {
  return Line("namespace " + Expression(namespaceName)) + CodeBlock(content);
}

ClassContentRegion::operator Expression() const {
  // Counts the entries, not their text: a list that holds just a left-out override still gives a
  // region.
  if (content.empty() && !generateEmpty) return {};
  const Expression region = BeginRegion(regionName) + Line() + Join(content, "") + EndRegion();
  return appendLine ? region + Line() : region;
}

// Unlike a class region, this one is written even without fields.
Expression FieldDefinitionsRegion(const std::vector<FieldDefinition>& fields) {
  return BeginRegion("Fields") + Line() + Join(AllOf(fields), "") + Line() + EndRegion() + Line();
}

Expression FileContentRegion(std::string_view name, const ExpressionList& content) {
  return BeginRegion(name) + Line() + Join(content, "") + Line() + EndRegion();
}

// Chosen only while the argument is still a NamespaceDefinition. One already turned into an
// Expression goes to the other overload and doesn't set the file's namespace.
void FileDefinition::Add(const NamespaceDefinition& item) {
  if (namespaceName.empty()) namespaceName = item.namespaceName;
  content.push_back(item);
}

std::string FileDefinition::ToCode() const {
  ExpressionBuilder builder;
  builder.LineEndingStyle = LineEndingStyle;
  Join(content, "").WriteToBuilder(builder);
  // Must follow the writing, which gathers the imports, and precede ToCode, which writes them out.
  builder.Usings().Remove(namespaceName);
  return builder.ToCode(true);
}

void FileDefinition::SaveToFile(const platform::Path& file, bool shouldOverride) const {
  if (!shouldOverride && std::filesystem::exists(file)) throw base::Exception("File already exists: " + file.string());
  // The code is complete before the file is touched, so an error while generating leaves the old
  // file as it was.
  platform::ReplaceFile(file, ToCode());
}

}  // namespace authoring
