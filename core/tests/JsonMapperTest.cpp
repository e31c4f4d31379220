#include "core/json/JsonMapper.h"

#include <gtest/gtest.h>

#include <set>
#include <thread>

#include "base/DateTime.h"
#include "base/math/Vector.h"
#include "core/json/JsonException.h"

namespace core {
namespace {

enum class Foot : int32_t { Left, Right };
constexpr auto EnumNames(Foot) {
  return std::to_array<base::EnumName<Foot>>({{Foot::Left, "Left"}, {Foot::Right, "Right"}});
}

struct Address {
  std::string host = "localhost";
  int32_t port = 80;
};
void Describe(base::Description<Address>& type) {
  type.Name("Address").Field<&Address::host>("Host").Field<&Address::port>("Port");
}

class Settings {
 public:
  virtual ~Settings() = default;
  static void Describe(base::Description<Settings>& type) {
    type.Name("Settings");
    type.Field<&Settings::small>("Small").Field<&Settings::ratio>("Ratio").Field<&Settings::foot>("Foot");
    type.Field<&Settings::addresses>("Addresses")
        .Field<&Settings::names>("Names")
        .Field<&Settings::sessions>("Sessions");
    type.Field<&Settings::byFoot>("ByFoot").Field<&Settings::limit>("Limit").Field<&Settings::main>("Main");
    type.Field<&Settings::time>("Time").Field<&Settings::position>("Position").Field<&Settings::any>("Any");
    type.Field<&Settings::cache>("Cache", {base::NonSerialized}).Field<&Settings::secret>("secret", {base::NonPublic});
    type.Property<&Settings::Version, &Settings::SetVersion>("Version").Property<&Settings::Backup>("Backup");
  }

  int32_t Version() const { return version; }
  void SetVersion(int32_t value) { version = value + 100; }
  std::shared_ptr<Address> Backup() const { return backup; }

  uint8_t small = 7;
  float ratio = 0.5f;
  Foot foot = Foot::Right;
  std::vector<Address> addresses = {{"a", 1}, {"b", 2}};
  std::set<std::string> names = {"x"};
  std::map<int32_t, std::shared_ptr<Address>> sessions = {{3, std::make_shared<Address>(Address{"old", 3})}};
  std::map<Foot, int64_t> byFoot = {{Foot::Left, 9}};
  std::optional<uint32_t> limit;
  Address main{"main", 443};
  base::DateTime time = base::DateTime::From(2024, 2, 29, 7, 4, 6);
  base::Vector3 position = {1, 2, 3};
  JsonData any;
  int32_t cache = 1;

 private:
  int32_t version = 5;
  std::shared_ptr<Address> backup = std::make_shared<Address>(Address{"backup", 8});
  int32_t secret = 42;
};

const char* const SettingsText =
    R"({"Version":5,"Backup":{"Host":"backup","Port":8},"Small":7,"Ratio":0.5,"Foot":1,)"
    R"("Addresses":[{"Host":"a","Port":1},{"Host":"b","Port":2}],"Names":["x"],)"
    R"("Sessions":{"3":{"Host":"old","Port":3}},"ByFoot":{"Left":9},"Limit":null,"Main":{"Host":"main","Port":443},)"
    R"("Time":"02/29/2024 07:04:06","Position":{"x":1.0,"y":2.0,"z":3.0},"Any":null})";

TEST(JsonMapper, WritesPropertiesThenFieldsAndReadsThemBack) {
  Settings settings;
  EXPECT_EQ(JsonMapper::ToJson(settings), SettingsText);

  settings.any = JsonMapper::ToObject(R"({"list":[1,2.5,null]})");
  settings.limit = 4'000'000'000;
  settings.names = {"y", "z"};
  settings.time = base::DateTime::From(2030, 1, 2);
  const std::string text = JsonMapper::ToJson(settings);
  const auto copy = JsonMapper::ToObject<Settings>(text);
  EXPECT_EQ(copy.Version(), 105) << "through its setter";
  EXPECT_EQ(copy.limit, 4'000'000'000);
  EXPECT_EQ(copy.names, settings.names);
  EXPECT_EQ(copy.time, settings.time);
  EXPECT_EQ(copy.sessions.at(3)->host, "old");
  EXPECT_EQ(copy.any["list"].ToJson(), "[1,2.5,null]");
}

TEST(JsonMapper, FillsAnExistingObjectInPlace) {
  Settings settings;
  const auto session = settings.sessions[3];
  const auto backup = settings.Backup();
  JsonMapper::ToObject(settings, R"({"Extra":{"deep":[{}]},"Main":{"Port":8443},"Addresses":[{"Port":5}],
      "Sessions":{"3":{"Port":33},"4":{"Port":44}},"Backup":{"Port":9},"Cache":2,"secret":0,"Names":null})");

  EXPECT_EQ(settings.main.host, "main");
  EXPECT_EQ(settings.main.port, 8443);
  ASSERT_EQ(settings.addresses.size(), 1u);
  EXPECT_EQ(settings.addresses[0].host, "localhost") << "a list's elements are new";
  EXPECT_EQ(settings.sessions[3], session);
  EXPECT_EQ(session->host, "old");
  EXPECT_EQ(session->port, 33);
  EXPECT_EQ(settings.sessions[4]->port, 44);
  EXPECT_EQ(backup->port, 9) << "it can't be set, but filled";
  EXPECT_EQ(settings.cache, 2) << "never written, but read";
  EXPECT_TRUE(settings.names.empty());
  EXPECT_EQ(settings.small, 7);

  const std::string before = JsonMapper::ToJson(settings);
  JsonMapper::ToObject(settings, " \n");
  EXPECT_EQ(JsonMapper::ToJson(settings), before);
}

TEST(JsonMapper, MakesNewObjectsForANewOne) {
  const auto settings =
      JsonMapper::ToObject<Settings>(R"({"Main":{"Port":1},"Sessions":{"3":{"Port":2}},"Position":{"y":5}})");
  EXPECT_EQ(settings.main.host, "localhost");
  EXPECT_EQ(settings.sessions.at(3)->host, "localhost");
  EXPECT_EQ(settings.position, (base::Vector3{0, 5, 0}));
  EXPECT_EQ(settings.ratio, 0.5f);
  EXPECT_TRUE(JsonMapper::ToObject<std::vector<Address>>("").empty());
  EXPECT_EQ(JsonMapper::ToObject<std::shared_ptr<Address>>(" "), nullptr);
}

struct Numbers {
  int32_t i = -1;
  uint8_t byte = 0;
  uint64_t large = 0;
  float real = 0;
  bool flag = false;
  std::string text;
  Foot foot = Foot::Left;
};
void Describe(base::Description<Numbers>& type) {
  type.Name("Numbers").Field<&Numbers::i>("i").Field<&Numbers::byte>("byte").Field<&Numbers::large>("large");
  type.Field<&Numbers::real>("real").Field<&Numbers::flag>("flag").Field<&Numbers::text>("text").Field<&Numbers::foot>(
      "foot");
}

TEST(JsonMapper, ConvertsScalarsThatFit) {
  const std::pair<const char*, const char*> good[] = {
      {"{'i':2.5}", "2 0 0 0 0 '' 0"},      {"{'i':3.5}", "4 0 0 0 0 '' 0"},
      {"{'i':' -5'}", "-5 0 0 0 0 '' 0"},   {"{'byte':255}", "-1 255 0 0 0 '' 0"},
      {"{'flag':1}", "-1 0 0 0 1 '' 0"},    {"{'flag':'True'}", "-1 0 0 0 1 '' 0"},
      {"{'real':3}", "-1 0 0 3 0 '' 0"},    {"{'real':'1.5'}", "-1 0 0 1.5 0 '' 0"},
      {"{'text':12}", "-1 0 0 0 0 '12' 0"}, {"{'text':null}", "-1 0 0 0 0 '' 0"},
      {"{'foot':7}", "-1 0 0 0 0 '' 7"},    {"{'large':18446744073709551615}", "-1 0 18446744073709551615 0 0 '' 0"},
  };
  for (const auto& [text, expected] : good) {
    const auto n = JsonMapper::ToObject<Numbers>(text);
    std::ostringstream read;
    read << n.i << ' ' << int(n.byte) << ' ' << n.large << ' ' << n.real << ' ' << n.flag << " '" << n.text << "' "
         << int(n.foot);
    EXPECT_EQ(read.str(), expected) << text;
  }

  const std::pair<const char*, const char*> bad[] = {
      {"{'byte':300}", "Can't assign value '300' (type Int) to type UInt8"},
      {"{'byte':-1}", "Can't assign value '-1' (type Int) to type UInt8"},
      {"{'i':3000000000}", "Can't assign value '3000000000' (type Long) to type Int32"},
      {"{'i':1e30}", "Can't assign value '1e+30' (type Double) to type Int32"},
      {"{'i':'five'}", "Can't assign value 'five' (type String) to type Int32"},
      {"{'i':null}", "Can't assign null to an instance of type Int32"},
      {"{'foot':'Right'}", "Can't assign value 'Right' (type String) to type Foot"},
      {"{'i':[1]}", "Type Int32 can't act as an array"},
      {"{'i':{}}", "Type Int32 can't act as an object"},
  };
  for (const auto& [text, message] : bad) {
    try {
      JsonMapper::ToObject<Numbers>(text);
      ADD_FAILURE() << text;
    } catch (const JsonException& error) {
      EXPECT_TRUE(error.Message().starts_with("Failed parsing on field ")) << error.Message();
      ASSERT_TRUE(error.Inner());
      EXPECT_EQ(error.Inner()->Message(), message);
    }
  }
  EXPECT_THROW((JsonMapper::ToObject<std::map<int, int>>("{'one':1}")), JsonException);
}

struct Chain {
  std::shared_ptr<Chain> next;
};
void Describe(base::Description<Chain>& type) { type.Name("Chain").Field<&Chain::next>("next"); }

TEST(JsonMapper, SurvivesAnyDepth) {
  std::string hostile;
  for (int i = 0; i < 100'000; ++i) hostile += "{\"next\":";
  EXPECT_THROW(JsonMapper::ToObject<Chain>(hostile), JsonException);
  EXPECT_THROW(JsonMapper::ToObject<Numbers>("{'unknown':" + hostile), JsonException);
  EXPECT_THROW(JsonMapper::ToObject(hostile), JsonException);

  Chain chain;
  chain.next = std::make_shared<Chain>();
  chain.next->next = chain.next;
  EXPECT_THROW(JsonMapper::ToJson(chain), JsonException);
  chain.next->next = nullptr;
}

struct Tree {
  std::map<std::string, std::shared_ptr<Tree>> branches;
  std::vector<base::Vector2> leaves;
};
void Describe(base::Description<Tree>& type) {
  type.Name("Tree").Field<&Tree::branches>("branches").Field<&Tree::leaves>("leaves");
}

TEST(JsonMapper, MayMeetATypeOnAllThreadsAtOnce) {
  const std::string text = R"({"branches":{"a":{"branches":{},"leaves":[{"x":1.0,"y":2.0}]}},"leaves":[]})";
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i)
    threads.emplace_back([&] { EXPECT_EQ(JsonMapper::ToJson(JsonMapper::ToObject<Tree>(text)), text); });
  for (std::thread& thread : threads) thread.join();
}

struct PlayerNumber {
  int32_t number = 0;
};

TEST(JsonMapper, UsesRegisteredConversions) {
  JsonMapper::RegisterExporter<PlayerNumber>(
      [](const PlayerNumber& player, JsonWriter& writer) { writer.Write(player.number); });
  JsonMapper::RegisterImporter<std::string_view, PlayerNumber>(
      [](std::string_view text) { return PlayerNumber{int32_t(text.size())}; });
  EXPECT_EQ(JsonMapper::ToJson(std::vector<PlayerNumber>{{4}, {5}}), "[4,5]");
  EXPECT_EQ(JsonMapper::ToObject<std::vector<PlayerNumber>>("['###']").at(0).number, 3);
  EXPECT_THROW(JsonMapper::ToObject<std::vector<PlayerNumber>>("[3]"), JsonException);
}

struct Shape {
  virtual ~Shape() = default;
  int32_t id = 0;
};
void Describe(base::Description<Shape>& type) { type.Name("Shape").Field<&Shape::id>("id"); }
struct Circle : Shape {
  double radius = 1;
};
void Describe(base::Description<Circle>& type) { type.Name("Circle").Base<Shape>().Field<&Circle::radius>("radius"); }
struct Drawing {
  std::shared_ptr<Shape> first, second;
};
void Describe(base::Description<Drawing>& type) {
  type.Name("Drawing")
      .Field<&Drawing::first>("first", {base::TypeHint})
      .Field<&Drawing::second>("second", {base::TypeHint});
}

TEST(QvJsonMapper, BringsBackTheCompleteState) {
  const std::string text = QvJsonMapper::ToJson(Settings());
  EXPECT_TRUE(text.ends_with(R"("Any":null,"secret":42})")) << text;
  EXPECT_EQ(text.find("Version"), std::string::npos);

  base::RegisterTypes<Shape, Circle, Drawing, Address>();
  Drawing drawing;
  drawing.second = std::make_shared<Circle>();
  const std::string hinted = R"({"first":null,"__TypeOf__second":"Circle","second":{"id":0,"radius":1.0}})";
  EXPECT_EQ(QvJsonMapper::ToJson(drawing), hinted);
  EXPECT_TRUE(std::dynamic_pointer_cast<Circle>(QvJsonMapper::ToObject<Drawing>(hinted).second));

  EXPECT_TRUE(QvJsonMapper::ToObject<Drawing>(R"({"first":{"id":3}})").first) << "of the declared type without a hint";
  EXPECT_THROW(QvJsonMapper::ToObject<Drawing>(R"({"__TypeOf__first":"Nobody","first":{}})"), base::Exception);
  EXPECT_THROW(QvJsonMapper::ToObject<Drawing>(R"({"__TypeOf__first":"Address","first":{}})"), JsonException);
}

}  // namespace
}  // namespace core
