/*
 * Checks the small pieces of C# that expressions write, and the builder that collects them.
 * Expressions write themselves into an ExpressionBuilder, which indents the lines and remembers
 * the namespaces of the types that were named. The first test compares many expressions with their
 * text, the second drives the builder by hand.
 */
#include "authoring/code/Expressions.h"

#include <gtest/gtest.h>

#include "base/Describe.h"

namespace authoring {
namespace {

// The literals below use "\n", hence the Unix line ends. ToCode(false) leaves out the using lines.
std::string Written(const Expression& code) {
  ExpressionBuilder builder;
  builder.LineEndingStyle = core::LineEndingStyle::Unix;
  code.WriteToBuilder(builder);
  return builder.ToCode(false);
}

TEST(Expressions, WriteTheirForms) {
  const TypeDefinitionExpression type = "Some.Place.Row";
  const Expression a = "a", b = "b";
  // "this" vanishes in front of a dot while "base" stays. GetFloat puts parentheses around a
  // negative number only when asked to, and does not double an "f" that is already there.
  // GetString turns the two line ends in a row into a single escaped \n.
  const std::pair<Expression, const char*> cases[] = {
      {MethodCall("Foo"), "Foo()"},
      {MethodCall("Foo", {a, b}, {type, "B"}), "Foo<Row,B>(a, b)"},
      {StaticMethodCall(type, MethodCall("Get", {a})), "Row.Get(a)"},
      {TypeOfCall(type), "typeof(Row)"},
      {DotOperator("this", b), "b"},
      {DotOperator("base", b), "base.b"},
      {DotOperator(DotOperator(a, b), "c"), "a.b.c"},
      {Assignment(a, b), "a = b"},
      {BinaryOperator(a, type, OperatorType::As), "a  as  Row"},
      {ExplicitCastExpression(type, a), "(Row) a"},
      {EnumExpression(type, "First"), "Row.First"},
      {Constants::GetFloat("2"), "2f"},
      {Constants::GetFloat("-2", true), "(-2f)"},
      {Constants::GetFloat("1.5f", true), "1.5f"},
      {Constants::GetFloat("-1"), "-1f"},
      {Constants::GetInterpolationString("{a}"), "$\"{a}\""},
      {Constants::GetString("say \"a\"\r\n\r\nb"), R"("say \"a\"\nb")"},
      {InstantiateExpression(type, {a}), "new Row(a)"},
      {InstantiateExpression(type, {}, {a, DictionaryInitializatorLine(a, b)}), "new Row()\n{\n\ta,\n\t{a, b},\n}"},
      {ExpressionLambdaDefinition({a}, b), "(a) => b"},
      {MultiLineLambdaDefinition({a}, {LineExpression(b)}), "(a) => {\n\tb;\n}"},
      {SwitchDefinition(a, {LineExpression("default: break")}), "switch (a)\n{\n\tdefault: break;\n}\n"},
      {LineComment("why") + LineExpression() + BeginRegion("Fields") + EndRegion(),
       "// why\n\n#region Fields\n#endregion\n"},
      {ParametersList({ParameterDefinition(base::TypeOf<std::map<std::string, std::vector<int32_t>>>(), "all")}),
       "(Dictionary<String,List<Int32>> all)"},
  };
  for (const auto& [code, text] : cases) EXPECT_EQ(Written(code), text);
}

TEST(ExpressionBuilder, IndentsLinesAndImportsWhatWasNamed) {
  ExpressionBuilder builder;
  builder.AppendLine("{");
  builder.Indent();
  builder.AppendLine();
  builder.Append("a\nb");
  builder.Append("c");
  builder.AppendLine();
  builder.Outdent();
  (Expression(TypeDefinitionExpression("Z.Row")) + TypeDefinitionExpression("B.C.Cell") +
   TypeDefinitionExpression("Z.Cell") + TypeDefinitionExpression("Local"))
      .WriteToBuilder(builder);
  // An empty line gets no tab. A line break inside appended text becomes \r\n without a tab behind
  // it, so "a\nb" followed by "c" gives a tab before a and before c, but none before b.
  EXPECT_EQ(builder.ToCode(false), "{\r\n\r\n\ta\r\nb\tc\r\nRowCellCellLocal");
  // Clear() drops the text and keeps the namespaces, which come out sorted and once each although
  // Z was named twice. ClearAll() forgets them too, and just the separating line end is left.
  builder.Clear();
  builder.Append("x");
  EXPECT_EQ(builder.ToCode(true), "using B.C;\r\nusing Z;\r\n\r\nx");
  builder.ClearAll();
  EXPECT_EQ(builder.ToCode(true), "\r\n");
}

}  // namespace
}  // namespace authoring
