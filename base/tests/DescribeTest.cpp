#include "base/Describe.h"

#include <gtest/gtest.h>

namespace base {
namespace {

enum class Foot : int32_t { Left, Right };
constexpr auto EnumNames(Foot) { return std::to_array<EnumName<Foot>>({{Foot::Left, "Left"}, {Foot::Right, "Right"}}); }

struct Person {
  virtual ~Person() = default;
  std::string name;
};
void Describe(Description<Person>& type) { type.Name("Person").Field<&Person::name>("Name"); }

struct Shirt {
  int64_t colour = 0;
};

class Player : public Shirt, public Person {
 public:
  static void Describe(Description<Player>& type) {
    type.Name("Player").Base<Person>();
    type.Field<&Player::foot>("Foot").Field<&Player::marks>("Marks", {"Hidden"});
    type.Property<&Player::Rating, &Player::SetRating>("Rating").Property<&Player::IsGood>("IsGood");
  }
  float Rating() const { return rating; }
  void SetRating(float value) { rating = std::min(value, 100.0f); }
  bool IsGood() const { return rating > 80; }

  Foot foot = Foot::Left;
  std::map<std::string, std::vector<int>> marks;

 private:
  float rating = 0;
};

TEST(Describe, ReachesMembersByName) {
  Player player;
  const Type& type = TypeOf<Player>();

  const std::string name = "Ana";
  type.Find("Name").Set(&player, &name);
  const float rating = 250;
  type.Find("Rating").Set(&player, &rating);
  type.Find("Foot").member->type().fromInteger(type.Find("Foot").Address(&player), 1);

  EXPECT_EQ(player.name, "Ana");
  EXPECT_EQ(player.Rating(), 100);  // through its setter
  EXPECT_EQ(player.foot, Foot::Right);

  bool isGood = false;
  type.Find("IsGood").Get(&player, &isGood);
  EXPECT_TRUE(isGood);
  EXPECT_EQ(type.Find("IsGood").member->set, nullptr);
  EXPECT_TRUE(type.Find("Marks").member->HasMark("Hidden"));
  EXPECT_FALSE(type.Find("Absent"));

  std::vector<std::string_view> order;
  for (const FoundMember& member : type.AllMembers()) order.push_back(member.member->name);
  EXPECT_EQ(order, (std::vector<std::string_view>{"Name", "Foot", "Marks", "Rating", "IsGood"}));
}

TEST(Describe, FillsContainersWithoutKnowingThem) {
  std::map<std::string, std::vector<int>> marks;
  const Type& map = TypeOf<decltype(marks)>();
  const std::string key = "goals";
  void* list = map.insert(&marks, &key);
  map.element().element().fromInteger(map.element().append(list), 9);
  EXPECT_EQ(marks["goals"], std::vector<int>{9});
}

TEST(Describe, TellsWhatAPointerReallyHolds) {
  RegisterTypes<Person, Player>();
  std::shared_ptr<Person> person;
  const Type& pointer = TypeOf<decltype(person)>();
  const Type& made = *FindType("Player");
  pointer.reset(&person, made.create(), made);

  void* object = nullptr;
  EXPECT_EQ(pointer.actual(&person, &object), &TypeOf<Player>());
  EXPECT_EQ(object, dynamic_cast<Player*>(person.get()));
  EXPECT_TRUE(made.Is(TypeOf<Person>()));
}

TEST(EnumNames, HoldsNumbersThatHaveNoName) {
  EXPECT_EQ(ToText(Foot::Right), "Right");
  EXPECT_EQ(ToText(Foot(7)), "7");
  EXPECT_EQ(ParseEnum<Foot>("Left"), Foot::Left);
  EXPECT_EQ(ParseEnum<Foot>("7"), Foot(7));
  EXPECT_EQ(ParseEnum<Foot>("left"), std::nullopt);
  EXPECT_FALSE(IsDefined(Foot(7)));
}

}  // namespace
}  // namespace base
