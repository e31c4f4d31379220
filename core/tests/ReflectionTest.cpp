#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/reflection/ReflectionCache.h"
#include "core/reflection/ReflectionHelper.h"
#include "core/tests/LogRecorder.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Length {
  float pixels = 0;
};
void Describe(base::Description<Length>& type) { type.Name("Length"); }

struct Percent {
  float value = 0;
  operator Length() const { return {value * 10}; }
};
void Describe(base::Description<Percent>& type) { type.Name("Percent").ConvertsTo<Length>(); }

struct Shape {
  virtual ~Shape() = default;
  virtual float Area() const = 0;
  float opacity = 1;
  Length width;
};
void Describe(base::Description<Shape>& type) {
  type.Name("Test.Shape").Mark("Drawn").Property<&Shape::Area>("Area").Method<&Shape::Area>("GetArea");
  type.Field<&Shape::opacity>("opacity", {base::NonPublic}).Field<&Shape::width>("Width");
}

struct Square : Shape {
  float Area() const override { return side * side; }
  void Grow(float by, const std::string& reason) {
    side += by;
    if (reason.empty()) side = 0;
  }
  float side = 2;
};
void Describe(base::Description<Square>& type) {
  type.Name("Test.Square").Base<Shape>().Field<&Square::side>("Side").Method<&Square::Grow>("Grow", {"Command"});
}

struct Frame {
  std::shared_ptr<Shape> content;
};
void Describe(base::Description<Frame>& type) { type.Name("Test.Frame").Field<&Frame::content>("Content"); }

struct ReflectionTest : testing::Test {
  ReflectionTest() { base::RegisterTypes<Shape, Square>(); }
};

TEST_F(ReflectionTest, FindsTypesByNameBaseAndMark) {
  LogRecorder log;
  EXPECT_EQ(ReflectionCache::GetType("Test.Square", true), &base::TypeOf<Square>());
  EXPECT_EQ(ReflectionCache::GetType("Test.square", false), nullptr);
  EXPECT_THAT(log.Take(), IsEmpty());
  EXPECT_EQ(ReflectionCache::GetType("Nobody", true), nullptr);
  EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("Type not found: Nobody")));

  EXPECT_THAT(ReflectionCache::GetTypesDerivedFrom<Shape>(false), ElementsAre(&base::TypeOf<Square>()));
  EXPECT_THAT(ReflectionCache::GetTypesWithAttribute("Drawn", false), ElementsAre(&base::TypeOf<Shape>()));
  EXPECT_EQ(ReflectionCache::GetTypesWithAttribute("Drawn", true).size(), 2u);
}

TEST_F(ReflectionTest, ReachesMembersOfTheRealTypeByName) {
  Square square;
  Shape& shape = square;
  ReflectionHelper::SetFieldValue(shape, "Side", int64_t(3));
  EXPECT_EQ(ReflectionHelper::GetMemberValue(shape, "Area").As<float>(), 9);
  ReflectionHelper::SetMemberValue(shape, "Width", Percent{5});
  EXPECT_EQ(square.width.pixels, 50);

  EXPECT_EQ(ReflectionHelper::GetFieldValue(shape, "opacity").As<float>(), 1);
  EXPECT_THROW(ReflectionHelper::GetFieldValue(shape, "opacity", BindingFlags::Public), MissingFieldException);
  EXPECT_THROW(ReflectionHelper::GetFieldValue(shape, "Area"), MissingFieldException);
  EXPECT_THROW(ReflectionHelper::SetMemberValue(shape, "Area", 1.0f), base::ArgumentException);
  EXPECT_THROW(ReflectionHelper::SetMemberValue(shape, "Side", "wide"), base::InvalidCastException);

  Frame frame;
  const auto held = std::make_shared<Square>();
  ReflectionHelper::SetFieldValue(frame, "Content", held);
  EXPECT_EQ(frame.content, held);
  EXPECT_THROW(ReflectionHelper::SetFieldValue(frame, "Content", std::make_shared<Frame>()),
               base::InvalidCastException);

  const auto fields = ReflectionHelper::GetAllFields(base::TypeOf<Square>(), BindingFlags::Public);
  ASSERT_EQ(fields.size(), 2u);
  EXPECT_EQ(fields[0].member->name, "Side");
  EXPECT_THAT(ReflectionHelper::GetSpecificProperties(base::TypeOf<Square>(), &base::TypeOf<Shape>(), true), IsEmpty());
}

TEST_F(ReflectionTest, ConvertsWhatTypesSayTheyConvertTo) {
  const base::Type& length = base::TypeOf<Length>();
  EXPECT_EQ(ReflectionHelper::ImplicitConversion(Percent{2}, length).As<Length>().pixels, 20);
  EXPECT_THROW(ReflectionHelper::ImplicitConversion(2, length), base::InvalidOperationException);
  EXPECT_EQ(ReflectionHelper::ConvertToIfPossible(uint16_t(7), base::TypeOf<float>()).As<float>(), 7);
  EXPECT_EQ(ReflectionHelper::ConvertToIfPossible(int8_t(7), base::TypeOf<float>()).As<int8_t>(), 7) << "left alone";
}

TEST_F(ReflectionTest, CallsMethodsByNameAndArguments) {
  Square square;
  Shape& shape = square;
  ReflectionHelper::CallMethod(shape, "Grow", {1.0f, "sun"});
  EXPECT_EQ(ReflectionHelper::CallMethod(shape, "GetArea").As<float>(), 9);
  EXPECT_THROW(ReflectionHelper::CallMethod(shape, "Grow", {1.0f}), MissingMethodException);
  EXPECT_THROW(ReflectionHelper::CallMethod(shape, "Grow", {1, "sun"}), MissingMethodException);
  EXPECT_EQ(ReflectionCache::GetMethodsWithAttribute("Command").size(), 1u);
}

struct AnyProperty {
  virtual ~AnyProperty() = default;
  virtual std::string Kind() const = 0;
};
void Describe(base::Description<AnyProperty>& type) { type.Name("Test.AnyProperty"); }
template <class T>
struct Property : AnyProperty {
  std::string Kind() const override { return base::ShortName(typeid(T)); }
  static void Describe(base::Description<Property>& type) {
    type.Name("Test.Property_" + base::ShortName(typeid(T))).template Base<AnyProperty>();
    type.template InstanceOf<T>("Test.Property");
  }
};

TEST_F(ReflectionTest, FindsTheInstanceOfATemplate) {
  base::RegisterTypes<AnyProperty, Property<int>, Property<float>>();
  const base::Type& argument = base::TypeOf<float>();
  EXPECT_EQ(ReflectionHelper::InstantiateGeneric<AnyProperty>("Test.Property", argument)->Kind(), "float");
  EXPECT_THROW(ReflectionHelper::InstantiateGeneric<AnyProperty>("Test.Property", base::TypeOf<bool>()),
               base::ArgumentException);
  EXPECT_EQ(ReflectionCache::GetTypesDerivedFromGeneric("Test.Property", false).size(), 2u);
}

TEST(TypeDefinition, SplitsAtTheLastPoint) {
  EXPECT_EQ(TypeDefinition("A.B.C"), TypeDefinition("C", "A.B"));
  EXPECT_EQ(TypeDefinition("C").FullName(), "C");
  EXPECT_TRUE(TypeDefinition("").IsNull());
}

}  // namespace
}  // namespace core
