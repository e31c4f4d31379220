#include <gtest/gtest.h>

#include "base/Exception.h"
#include "core/json/JsonConversion.h"
#include "core/json/JsonData.h"
#include "core/json/JsonException.h"
#include "core/json/JsonReader.h"
#include "core/json/JsonWriter.h"

namespace core {
namespace {

// All tokens, as "{ a: I1 ]", and the message of the error that ended them.
std::string Tokens(std::string_view text) {
  constexpr std::string_view Marks[] = {"", "{", "", "}", "[", "]", "I", "L", "D", "S", "B", "N"};
  std::string tokens;
  try {
    for (JsonReader reader(text); reader.Read();) {
      if (!tokens.empty()) tokens += ' ';
      tokens += Marks[size_t(reader.Token())];
      if (reader.Value().index() != 0) tokens += ScalarText(reader.Value());
      if (reader.Token() == JsonToken::PropertyName) tokens += ':';
    }
  } catch (const JsonException& error) {
    tokens += "! " + error.Message();
  }
  return tokens;
}

TEST(JsonReader, CutsTextIntoTokens) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"a":1,"b":[true,false,null,"x"],"c":{}} )", "{ a: I1 b: [ BTrue BFalse N Sx ] c: { } }"},
      {"[2147483647,2147483648,-2147483649,18446744073709551615,99999999999999999999,-0]",
       "[ I2147483647 L2147483648 L-2147483649 L18446744073709551615 I0 I0 ]"},
      {"[1.0,1e2,-0.5E-1,1e+9999,-1e+9999,1e-9999]", "[ D1 D100 D-0.05 DInfinity D-Infinity D0 ]"},
      {"/* a */ [ // b \n 1/*c*/, 'it''s' ]", "[ I1 Sit! Invalid token '34' in input string"},
      {R"(['a "b" \'', "it's \" \\ \/ \b\f\n\r\t", "\u00e9\uD83D\uDE00\uD83Dx"])",
       "[ Sa \"b\" ' Sit's \" \\ / \b\f\n\r\t Sé😀\uFFFDx ]"},
      {"['two\nlines']", "[ Stwo\nlines ]"},
      {"[1] {'a':2}", "[ I1 ] { a: I2 }"},
  };
  for (const auto& [text, tokens] : cases) EXPECT_EQ(Tokens(text), tokens) << text;
}

TEST(JsonReader, NamesWhatIsWrong) {
  const std::string incomplete = "Input doesn't evaluate to proper JSON text";
  for (const char* text :
       {"", " /* */", "[", "[1", "[1,", "{\"a", "{\"a\"", "{'a':", "['\\", "['\\u00", "[tru", "[-", "[1.", "[/"})
    EXPECT_TRUE(Tokens(text).ends_with("! " + incomplete)) << text << ": " << Tokens(text);

  const std::pair<const char*, const char*> tokens[] = {
      {"5", "Number"},     {"\"a\"", "34"}, {"true", "True"},    {"{\"a\":1,}", "125"},
      {"[1,]", "93"},      {"[,1]", "44"},  {"[1 2]", "Number"}, {"{1 :2}", "Number"},
      {"{'a' 'b'}", "34"}, {"[1}", "125"},  {"[] ]", "93"}};
  for (const auto& [text, token] : tokens)
    EXPECT_TRUE(Tokens(text).ends_with("! Invalid token '" + std::string(token) + "' in input string")) << text;

  const std::pair<const char*, const char*> characters[] = {
      {"[01]", "1"}, {"[.5]", "."},  {"[1.]", "]"},    {"[1e]", "]"},        {"[-a]", "a"},  {"[NaN]", "N"},
      {"[1é]", "é"}, {"[nul]", "]"}, {"['\\x']", "x"}, {"['\\u00g0']", "g"}, {"[1:2]", ":"}, {"[/1]", "1"}};
  for (const auto& [text, character] : characters)
    EXPECT_TRUE(Tokens(text).ends_with("! Invalid character '" + std::string(character) + "' in input string")) << text;
}

TEST(JsonReader, StopsAtTextThatIsNestedTooDeeply) {
  EXPECT_TRUE(Tokens(std::string(JsonReader::MaxDepth, '[') + std::string(JsonReader::MaxDepth, ']')).ends_with("]"));
  const std::string hostile(1'000'000, '[');
  EXPECT_TRUE(Tokens(hostile).ends_with("nested deeper than 256 levels"));
}

void WriteSample(JsonWriter& writer) {
  writer.WriteObjectStart();
  writer.WritePropertyName("a");
  writer.Write(1);
  writer.WritePropertyName("bb");
  writer.WriteArrayStart();
  writer.Write(uint8_t(1));
  writer.Write(int64_t(-2));
  writer.WriteArrayEnd();
  writer.WriteObjectEnd();
}

TEST(JsonWriter, WritesCompactAndPrettyText) {
  JsonWriter writer;
  WriteSample(writer);
  EXPECT_EQ(writer.ToString(), R"({"a":1,"bb":[1,-2]})");

  writer.Reset();
  writer.SetPrettyPrint(true);
  WriteSample(writer);
  EXPECT_EQ(writer.ToString(), "\n{\n    \"a\" : 1,\n    \"bb\" : [\n        1,\n        -2\n    ]\n}");

  std::string output = "> ";
  JsonWriter appending(output);
  WriteSample(appending);
  EXPECT_EQ(output, R"(> {"a":1,"bb":[1,-2]})");
  EXPECT_EQ(appending.ToString(), "");
}

TEST(JsonWriter, WritesValuesThatReadBack) {
  JsonWriter writer;
  writer.WriteArrayStart();
  for (const double number : {0.5, 2.0, 1e20, 0.1f + 0.0, 1e-5, double(INFINITY), -double(INFINITY)})
    writer.Write(number);
  writer.Write("\"\\\t/é😀\v\x7F");
  writer.Write(nullptr);
  writer.WriteArrayEnd();
  EXPECT_EQ(writer.ToString(), R"([0.5,2.0,1E+20,0.100000001490116,1E-05,1e+9999,-1e+9999,)"
                               R"("\"\\\t/\u00E9\uD83D\uDE00\u000B\u007F",null])");
  EXPECT_TRUE(Tokens(writer.ToString()).ends_with("DInfinity D-Infinity S\"\\\t/é😀\v\x7F N ]"));

  writer.Reset();
  writer.WriteArrayStart();
  EXPECT_THROW(writer.Write(NAN), JsonException);
}

TEST(JsonWriter, RefusesCallsThatDontNest) {
  using Step = void (*)(JsonWriter&);
  const Step object = [](JsonWriter&w) { w.WriteObjectStart(); }, objectEnd = [](JsonWriter&w) { w.WriteObjectEnd(); };
  const Step array = [](JsonWriter&w) { w.WriteArrayStart(); }, arrayEnd = [](JsonWriter&w) { w.WriteArrayEnd(); };
  const Step name = [](JsonWriter&w) { w.WritePropertyName("n"); }, value = [](JsonWriter&w) { w.Write(1); };

  const std::pair<std::vector<Step>, const char*> cases[] = {
      {{value}, "Can't add a value here"},
      {{object, value}, "Can't add a value here"},
      {{object, name, objectEnd}, "Can't close an object here"},
      {{array, objectEnd}, "Can't close an object here"},
      {{object, arrayEnd}, "Can't close an array here"},
      {{object, object}, "Expected a property"},
      {{array, name}, "Can't add a property here"},
      {{object, name, name}, "Can't add a property here"},
      {{array, arrayEnd, array}, "A complete JSON symbol has already been written"},
  };
  for (const auto& [steps, message] : cases) {
    JsonWriter writer;
    for (size_t i = 0; i + 1 < steps.size(); ++i) steps[i](writer);
    try {
      steps.back()(writer);
      ADD_FAILURE() << message;
    } catch (const JsonException& error) {
      EXPECT_EQ(error.Message(), message);
    }
  }

  JsonWriter free;
  free.SetValidate(false);
  for (const Step step : {value, value, objectEnd}) step(free);
  EXPECT_EQ(free.ToString(), "1,1}");
}

TEST(JsonData, KeepsItsMembersInOrder) {
  JsonData data;
  data.Set("b", 1);
  data.Set("a", JsonData());
  data.Set("b", 2.0);
  EXPECT_EQ(data.ToJson(), R"({"b":2.0,"a":null})");

  data.Set("c", "text");
  data["c"];
  EXPECT_TRUE(data.Remove("b"));
  EXPECT_EQ(data["c"].GetString(), "text") << "positions move up";
  EXPECT_EQ(data[1], "text");
  EXPECT_FALSE(data.ContainsKey("b"));
  EXPECT_THROW(data["b"], base::KeyNotFoundException);

  JsonData list;
  list.Add(true);
  list.Insert(0, data);
  data.Set("late", int64_t(5));  // the same object
  EXPECT_EQ(list.ToJson(), R"([{"a":null,"c":"text","late":5},true])");
  EXPECT_EQ(JsonData().ToJson(), "");
  EXPECT_EQ(JsonData("lone").ToJson(), R"("lone")");
}

TEST(JsonData, SaysWhatItIsNot) {
  const std::pair<void (*)(const JsonData&), const char*> cases[] = {
      {[](const JsonData& d) { d.GetInt(); }, "JsonData instance doesn't hold an int"},
      {[](const JsonData& d) { d.ContainsKey("a"); }, "Instance of JsonData is not a dictionary"},
      {[](const JsonData& d) { JsonData(d).Add(1); }, "Instance of JsonData is not a list"},
      {[](const JsonData& d) { d.Count(); }, "The JsonData instance has to be initialized first"},
  };
  for (const auto& [use, message] : cases) {
    try {
      use("text");
      ADD_FAILURE() << message;
    } catch (const base::InvalidOperationException& error) {
      EXPECT_EQ(error.Message(), message);
    }
  }
  EXPECT_EQ(JsonData(3), JsonData(int64_t(3)));
  EXPECT_FALSE(JsonData(3) == JsonData(3.0));
}

}  // namespace
}  // namespace core
