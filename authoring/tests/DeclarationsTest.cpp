/*
 * Checks the C# text that declaration values turn into: first a whole file with a namespace,
 * classes, a field region and a method, then single declarations in short and full forms. Both
 * tests fill in plain structs, have them written with Unix line ends and compare against literal
 * text, so tabs, blank lines and final line ends all count. The first test also saves its file to
 * a temporary folder and reads it back.
 */
#include "authoring/code/Declarations.h"

#include <gtest/gtest.h>

#include "platform/storage/TemporaryFolder.h"

namespace authoring {
namespace {

TEST(FileDefinition, WritesAWholeFile) {
  MethodDefinition run = {.returnType = TypeDefinitionExpression::VoidType(), .methodName = "Run"};
  run.body = {LineExpression(Assignment("f", "null"))};
  const ClassDefinition buyer = {.className = "C",
                                 .isPartial = true,
                                 .baseClasses = {"M.B"},
                                 .content = {FieldDefinitionsRegion({{.fieldType = "M.B", .fieldName = "f"}}), run}};
  FileDefinition file;
  file.LineEndingStyle = core::LineEndingStyle::Unix;
  // M.B comes from another namespace and gives the one "using M;". N.C and N.E lie in the
  // namespace being declared, so they are shortened to C and E without a "using N;".
  file.Add(NamespaceDefinition{"N", {buyer, ClassDefinition{.className = "D", .baseClasses = {"N.C", "N.E"}}}});

  constexpr const char* Text = R"(using M;

namespace N
{
	public partial class C : B
	{
		#region Fields

		private B f;

		#endregion

		private void Run()
		{
			f = null;
		}

	}
	public class D : C, E
	{
	}
}
)";
  EXPECT_EQ(file.ToCode(), Text);

  const platform::TemporaryFolder folder;
  // The last argument decides about a file that already exists: with false the second save throws,
  // with true the third one replaces it.
  file.SaveToFile(folder / "C.cs", false);
  EXPECT_THROW(file.SaveToFile(folder / "C.cs", false), base::Exception);
  file.SaveToFile(folder / "C.cs", true);
  EXPECT_EQ(platform::ReadText(folder / "C.cs"), Text);
}

// AddBaseCall() changes the method in place, so this takes a copy and hands it back for use inside
// the table. The call passes on the method's own parameters by name, and gets a "return" where the
// return type is not void.
MethodDefinition Calling(MethodDefinition method) {
  method.AddBaseCall();
  return method;
}

TEST(Declarations, WriteTheirForms) {
  const TypeDefinitionExpression row = "Some.Row", nothing = TypeDefinitionExpression::VoidType();
  const FieldDefinition count = {.fieldType = row,
                                 .fieldName = "count",
                                 .accessModifier = AccessModifier::Protected,
                                 .isStatic = true,
                                 .isReadonly = true,
                                 .initializationValue = InstantiateExpression(row)};
  // An override without a body writes nothing unless writeEmptyOverrideToo is set, and a region
  // without content needs generateEmpty in the same way. Methods are private by default, but a
  // partial one is written without any access modifier. PropertyDefinition::Of turns the field
  // "count" into a property "Count" that has just a getter.
  const std::pair<Expression, const char*> cases[] = {
      {count, "protected static readonly Row count = new Row();\n"},
      {PropertyDefinition::Of(count), "public Row Count{ get { return count; }}\n"},
      {PropertyDefinition{
           .propertyType = row, .propertyName = "A", .attributes = {AttributeExpression("M.Shown", {"1"})}},
       "[Shown(1)]\npublic Row A{ get; private set; }\n"},
      {MethodDefinition{.returnType = nothing, .methodName = "Run", .isOverride = true}, ""},
      {MethodDefinition{.returnType = nothing,
                        .methodName = "Run",
                        .isStatic = true,
                        .isOverride = true,
                        .writeEmptyOverrideToo = true},
       "private static override void Run()\n{\n}\n\n"},
      {MethodDefinition{.returnType = nothing, .methodName = "Run", .genericsList = {"A", "B"}, .isPartial = true},
       "partial void Run<A,B>()\n{\n}\n\n"},
      {Calling({.returnType = row, .methodName = "Get", .parameters = {{row, "a"}, {row, "b"}}}),
       "private Row Get(Row a, Row b)\n{\n\treturn base.Get(a, b);\n}\n\n"},
      {Calling({.returnType = nothing, .methodName = "Run"}), "private void Run()\n{\n\tbase.Run();\n}\n\n"},
      {ContructorDefinition(row, {{"T", "x"}}), "public Row(T x)\n{\n}\n\n"},
      {ClassContentRegion{.regionName = "Rows"}, ""},
      {ClassContentRegion{.regionName = "Rows", .generateEmpty = true, .appendLine = true},
       "#region Rows\n\n#endregion\n\n"},
      {FileContentRegion("Rows", {LineComment("all")}), "#region Rows\n\n// all\n\n#endregion\n"},
  };
  for (const auto& [code, text] : cases) {
    // A new builder for each case keeps indentation and collected usings from leaking into the
    // next one.
    ExpressionBuilder builder;
    builder.LineEndingStyle = core::LineEndingStyle::Unix;
    code.WriteToBuilder(builder);
    EXPECT_EQ(builder.ToCode(false), text);
  }
  // The C# keyword is matched with its case, so "Public" is refused.
  EXPECT_EQ(ParseAccessModifier("internal"), AccessModifier::Internal);
  EXPECT_THROW(ParseAccessModifier("Public"), base::ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace authoring
