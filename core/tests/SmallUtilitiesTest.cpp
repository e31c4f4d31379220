#include <gmock/gmock.h>

#include "base/Describe.h"
#include "core/S.h"
#include "core/helpers/FStack.h"
#include "core/helpers/ListExtensions.h"
#include "core/helpers/MemUtil.h"
#include "core/reflection/TypeExtensions.h"

namespace core {
namespace {

using ::testing::ElementsAre;

enum class Small : uint16_t { None };
constexpr auto EnumNames(Small) { return std::to_array<base::EnumName<Small>>({{Small::None, "None"}}); }

template <class T>
struct Box {
  T held;
  static void Describe(base::Description<Box>& type) {
    type.Name("Box" + base::TypeOf<T>().name).template InstanceOf<T>("Box");
  }
};
struct BigBox {
  static void Describe(base::Description<BigBox>& type) { type.Name("BigBox"); }
};
struct Crate : Box<BigBox> {
  static void Describe(base::Description<Crate>& type) { type.Name("Crate").Base<Box<BigBox>>(); }
};

TEST(FStack, GrowsByDoublingAndIsReadFromTheBottom) {
  const std::tuple<size_t, size_t, size_t> growth[] = {{8, 9, 16}, {0, 1, 8}, {5, 6, 10}};
  for (const auto& [capacity, pushed, grown] : growth) {
    FStack<int> stack(capacity);
    for (size_t i = 0; i < pushed; ++i) stack.Push(int(i));
    EXPECT_EQ(stack.Capacity(), grown) << capacity;
  }
  FStack<std::string> stack = {"a", "b", "c"};
  EXPECT_THAT(stack, ElementsAre("a", "b", "c"));
  for (const char* top : {"c", "b"}) EXPECT_EQ(stack.Pop(), top);
  EXPECT_EQ(stack.Peek(), "a");
  stack.Clear();
  EXPECT_THROW(stack.Pop(), base::InvalidOperationException);
}

TEST(TypeExtensions, KnowTemplatesAndBases) {
  const base::Type &box = base::TypeOf<Box<BigBox>>(), &crate = base::TypeOf<Crate>();
  const std::tuple<const base::Type&, const char*, bool> cases[] = {
      {crate, "Box", true}, {crate, "Crate", true}, {box, "Box", true}, {box, "Crate", false}};
  for (const auto& [type, generic, isSubclass] : cases)
    EXPECT_EQ(TypeExtensions::IsSubclassOfGenericType(type, generic), isSubclass) << type.name << generic;
  EXPECT_EQ(TypeExtensions::GetFullGenericName(box), "Box_1_BigBox");
  EXPECT_EQ(TypeExtensions::GetFullGenericName(crate), "Crate");

  const std::vector<int> numbers = {1, 2, 3};
  const auto texts = TypeExtensions::CastEx(numbers, [](int number) { return std::to_string(number); });
  const auto isText = [](int number, const std::string& text) { return std::to_string(number) == text; };
  EXPECT_TRUE(TypeExtensions::IsLike(numbers, texts, isText));
  EXPECT_FALSE(TypeExtensions::IsLike(std::vector{1, 2}, texts, isText));
  EXPECT_EQ(Find(numbers, [](int number) { return number > 1; }), 2);
  EXPECT_EQ(Find(numbers, [](int number) { return number > 3; }), 0);
}

TEST(MemUtil, TurnsBytesAroundAndCountsThem) {
  const uint32_t number = 0x01020304;
  uint32_t turned = 0;
  MemUtil::ReverseCopy(&number, &turned, sizeof(number));
  EXPECT_EQ(turned, 0x04030201u);
  MemUtil::Neutralize(&turned, 1);
  EXPECT_EQ(turned, 0x04030200u);
  const auto flag = MemUtil::SizeOf(base::TypeOf<bool>()), small = MemUtil::SizeOf(base::TypeOf<Small>());
  EXPECT_EQ(std::pair(flag.real, flag.marshalled), std::pair(size_t(1), size_t(4)));
  EXPECT_EQ(std::pair(small.real, small.marshalled), std::pair(size_t(2), size_t(2)));
  EXPECT_THROW(MemUtil::SizeOf(base::TypeOf<Box<BigBox>>()), base::InvalidOperationException);
}

}  // namespace
}  // namespace core
