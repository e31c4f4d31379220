#include <gtest/gtest.h>

#include <set>

#include "core/helpers/ListExtensions.h"
#include "core/helpers/NumberExtensions.h"
#include "core/helpers/Order.h"
#include "core/helpers/QvMath.h"
#include "core/helpers/StringExtensions.h"
#include "core/helpers/StringFormat.h"
#include "core/helpers/VectorExtensions.h"
#include "core/helpers/ZipUtility.h"

namespace core {
namespace {

enum class Foot : int32_t { Left, Right };
constexpr auto EnumNames(Foot) {
  return std::to_array<base::EnumName<Foot>>({{Foot::Left, "Left"}, {Foot::Right, "Right"}});
}

TEST(Substitute, PutsValuesIntoTexts) {
  EXPECT_EQ(Substitute("{0}-{1}, {{{0}}}, {2}{3}{4}", 1, std::string("é"), true, Foot::Right, nullptr),
            "1-é, {1}, TrueRight");
  EXPECT_EQ(Substitute("[{0,4}|{0,-4}|{1,3:F1}|{2}]", "é", 2.25, 'c'), "[   é|é   |2.3|c]");

  const auto time = base::DateTime::From(2024, 2, 9, 17, 4, 6, 78);
  EXPECT_EQ(Substitute("{0:yyyy_MM_dd_HH_mm_ss} {0:d MMM yy, h:m tt} {0:dddd}", time),
            "2024_02_09_17_04_06 9 Feb 24, 5:4 PM Friday");
  EXPECT_EQ(FormatDate(time, "ss.fff 'at' \\d"), "06.078 at d");
  EXPECT_EQ(Substitute("{0:mm':'ss} {0} {1}", base::TimeSpan::FromSeconds(65), base::TimeSpan::FromDays(-2)),
            "01:05 00:01:05 -2.00:00:00");

  for (const char* broken : {"{2}", "{-1}", "{", "}", "{}", "{a}", "{0", "{0;F}", "a}b", "{0,2000000000}"})
    EXPECT_THROW(Substitute(broken, 1, 2), base::FormatException) << broken;
}

TEST(Substitute, WritesNumbersAsTheFormatSays) {
  const std::tuple<double, const char*, const char*> reals[] = {
      {1.005, "F2", "1.01"},
      {2.5, "F0", "3"},
      {-0.004, "F2", "0.00"},
      {99.995, "F2", "100.00"},
      {1e-9, "F3", "0.000"},
      {1e21, "F0", "1000000000000000000000"},
      {1234567.891, "N1", "1,234,567.9"},
      {0.5, "0.00", "0.50"},
      {12.3456, "0.##", "12.35"},
      {12, "0.##", "12"},
      {0.5, "#.##", ".5"},
      {0, "##", ""},
      {7, "00.000", "07.000"},
      {-3, "+#;-#;0", "-3"},
      {3, "+#;-#;0", "+3"},
      {0.2, "+#;-#;0", "0"},
      {-1.5, "0.0", "-1.5"},
      {1234567, "#,##0", "1,234,567"},
      {123, "0-0", "12-3"},
      {5, "0 'goals;'", "5 goals;"},
      {NAN, "F2", "NaN"},
  };
  for (const auto& [number, format, text] : reals)
    EXPECT_EQ(FormatArgument(number).Text(format), text) << number << " " << format;
  EXPECT_EQ(Substitute("{0:F3}", 0.1f), "0.100");
  EXPECT_EQ(Substitute("{0:D3} {1:D2} {2:X} {2:x4} {1:X}", 7, -5, 171), "007 -05 AB 00ab FFFFFFFB");
  EXPECT_THROW(Substitute("{0:D2}", 1.5), base::FormatException);
}

TEST(StringExtensions, CutsAndComparesTexts) {
  EXPECT_TRUE(ContainsIgnoreCase("Žarko", "ŽA"));
  EXPECT_FALSE(EqualsIgnoreCase("abc", "ab"));
  EXPECT_TRUE(ContainsAny("abc", {"x", "bc"}));
  EXPECT_EQ(RemoveAllSpaces(" a b\tć\n"), "abć");
  EXPECT_EQ(CountAll("aaaaa", "aa"), 2);
  EXPECT_EQ(UpperFirstLetter("šut"), "Šut");
  EXPECT_EQ(RemoveSuffix("FileName.xml", ".XML", true), "FileName");
  EXPECT_EQ(RemoveSuffix("FileName.xml", ".XML"), "FileName.xml");
  EXPECT_EQ(FallbackTo(" \t", "x"), "x");
  EXPECT_EQ(ReplaceRange("abcdef", 1, 2, "XY"), "aXYdef");
  EXPECT_THROW(ReplaceRange("abc", 2, 2, ""), base::ArgumentOutOfRangeException);
  EXPECT_EQ(JoinNotEmpty({"", "a", "", "b"}, ","), "a,,b");
  EXPECT_THROW(LineEnding(LineEndingStyle(2)), base::ArgumentOutOfRangeException);

  const std::tuple<const char*, int, std::optional<float>> numbers[] = {
      {"12.5kg", 0, 12.5f}, {"x-3,25", 1, -3.25f}, {"1.2.3", 0, 1.2f}, {"abc", 0, {}},
      {"-", 0, {}},         {"-,", 0, {}},         {"1", 1, {}}};
  for (const auto& [text, start, number] : numbers) EXPECT_EQ(TryParseFloat(text, start), number) << text;
}

TEST(QvMath, TakesAnyInput) {
  EXPECT_EQ(QvMath::Clamp(5.0f, 10, 0), 5);
  EXPECT_EQ(QvMath::Clamp(-1, 10, 0), 0);
  EXPECT_EQ(QvMath::Clamp01(NAN), 0);
  const std::pair<float, int32_t> rounded[] = {{0.5f, 0}, {1.5f, 2},          {-1.5f, -2},        {-1.7f, -2},
                                               {NAN, 0},  {1e20f, INT32_MAX}, {-1e20f, INT32_MIN}};
  for (const auto& [value, integer] : rounded) EXPECT_EQ(QvMath::RoundToInt(value), integer) << value;

  EXPECT_FALSE(AlmostEqualTwosComplement(1, 1, 31));
  EXPECT_TRUE(AlmostEqualTwosComplement(1, std::nextafter(1.0f, 2.0f), 0));
  EXPECT_FALSE(IsZero(-std::numeric_limits<float>::denorm_min()));
  EXPECT_FALSE(Approximately(std::optional<float>(), std::optional<float>(0)));
}

TEST(VectorExtensions, CompareByPartsOfTheNumber) {
  EXPECT_TRUE(Approximately(base::Vector2{512, 0}, base::Vector2{512.0002f, 0}));
  EXPECT_FALSE(Approximately(512.0f, 512.0002f)) << "by steps it differs";
  EXPECT_FALSE(Approximately(base::Vector3{0, 0, 1}, base::Vector3{0, 0, 1.00001f}));

  const auto turn = base::Quaternion::Euler(0, 90, 0);
  EXPECT_TRUE(Approximately(turn, turn));
  EXPECT_TRUE(Approximately(base::Quaternion{0, 0, 0, 1}, base::Quaternion{0, 0, 0, -1})) << "the same rotation";
  EXPECT_FALSE(Approximately(turn, base::Quaternion::Euler(0, 91, 0)));
}

TEST(VectorExtensions, TurnScaleAndPlaceVectors) {
  base::Vector2 size = {4, 6};
  InverseScale(size, {2, 0});
  EXPECT_EQ(size, (base::Vector2{2, 6}));
  EXPECT_EQ(Rotate({1, 0}, 90), (base::Vector2{0, 1}));

  const base::Vector3 right = {1, 0, 0}, up = {0, 1, 0};
  EXPECT_TRUE(IsBetween({1, 1, 0}, right, up));
  EXPECT_TRUE(IsBetween({1, 0, 5}, right, up)) << "on the border";
  EXPECT_FALSE(IsBetween({-1, -1, 0}, right, up));
  EXPECT_FALSE(IsBetween({NAN, 1, 0}, right, up));
}

TEST(ZipUtility, UnpacksOnlyWhatItPacked) {
  for (const std::string text : {"", "Çalhanoğlu scores!"}) EXPECT_EQ(ZipUtility::Unzip(ZipUtility::Zip(text)), text);
  auto packed = ZipUtility::Zip("a text");
  packed.resize(packed.size() / 2);
  EXPECT_ANY_THROW(ZipUtility::Unzip(packed));
  EXPECT_ANY_THROW(ZipUtility::Unzip(std::as_bytes(std::span("plain text"))));
}

TEST(RandomUtil, DrawsEveryNumberOfItsRange) {
  std::set<int32_t> drawn;
  for (int i = 0; i < 500; ++i) drawn.insert(RandomUtil::GetRandomInt(-1, 2));
  EXPECT_EQ(drawn, (std::set<int32_t>{-1, 0, 1}));
  EXPECT_EQ(RandomUtil::GetRandomInt(3, 3), 3);
  EXPECT_THROW(RandomUtil::GetRandomInt(2, 1), base::ArgumentOutOfRangeException);

  Random random(7);
  double sum = 0;
  for (int i = 0; i < 10'000; ++i) sum += random.NextInt(INT32_MIN, INT32_MAX) * 0x1p-31 + random.NextFloat(2, 4);
  EXPECT_NEAR(sum / 10'000, 3, 0.05);
}

TEST(ListExtensions, ShufflesFairlyOrMovesEveryElement) {
  std::set<std::vector<int>> orders, movedOrders;
  for (int i = 0; i < 500; ++i) {
    std::vector<int> all = {0, 1, 2}, moved = all;
    Shuffle(all, true);
    Shuffle(moved, false);
    orders.insert(all);
    movedOrders.insert(moved);
  }
  EXPECT_EQ(orders.size(), 6u);
  EXPECT_EQ(movedOrders, (std::set<std::vector<int>>{{1, 2, 0}, {2, 0, 1}}));

  EXPECT_EQ(GetRandomUnique(std::vector{4, 5}, 2).size(), 2u);
  EXPECT_THROW(GetRandomUnique(std::vector{4, 5}, 3), base::Exception);
}

TEST(ListExtensions, ReadsWhatIsNotThereAsNothing) {
  std::vector<int> list = {7, 8, 8};
  EXPECT_EQ(GetSafe(list, 5, 9), 9);
  EXPECT_TRUE(FindAndRemove(list, [](int i) { return i == 8; }));
  EXPECT_EQ(IndexOf(list, 8), 1);
  EXPECT_EQ(IndexOf(list, 9), -1);
  EXPECT_EQ(ToStringPretty(list), "7, 8");
  EXPECT_EQ(ToStringPretty(list, true), "[0] = 7;\n[1] = 8;\n");
  EXPECT_EQ(RemoveLastSafe(list), 8);
  list.clear();
  EXPECT_EQ(RemoveLastSafe(list) + LastSafe(list) + GetRandom(list), 0);
  EXPECT_EQ(Trim({" x ", "", "  ", "\u00A0\u3000", "\u2003y\t"}), (std::vector<std::string>{"x", "y"}));
  EXPECT_EQ(Pair(std::vector{1, 2, 3, 4}).at(1), std::pair(3, 4));
  EXPECT_THROW(Pair(std::vector{1}), base::Exception);
}

TEST(Order, AsksTheNextKeyWhereTheFirstMakesNoDifference) {
  struct Control {
    int depth, index;
    std::optional<std::string> name;
  };
  std::vector<Control> controls = {{2, 1, "a"}, {1, 5, {}}, {2, 0, "b"}};
  const auto indexes = [&] {
    std::string text;
    for (const Control& control : controls) text += std::to_string(control.index);
    return text;
  };

  const auto byDepth = Order<Control>::By(&Control::depth);
  std::sort(controls.begin(), controls.end(), Less(ThenBy(byDepth, &Control::index)));
  EXPECT_EQ(indexes(), "501");
  std::sort(controls.begin(), controls.end(), Less(ThenByDescending(byDepth, &Control::index)));
  EXPECT_EQ(indexes(), "510");
  std::sort(controls.begin(), controls.end(), Less(Order<Control>::ByDescending(&Control::name)));
  EXPECT_EQ(indexes(), "015") << "nothing sorts last from above";

  int asked = 0;
  const auto counting = ThenBy(Order<Control>::By([&](const Control& c) { return ++asked, c.depth; }), &Control::index);
  EXPECT_EQ(counting(controls[0], controls[0]), 0);
  EXPECT_EQ(asked, 0);
}

}  // namespace
}  // namespace core
