#include <gtest/gtest.h>

#include <thread>

#include "core/registry/GenericSingleton.h"
#include "core/registry/IoCContainer.h"
#include "core/registry/LookupFactory.h"

namespace core {
namespace {

struct Clock {
  virtual ~Clock() = default;
  virtual std::string Name() const { return "clock"; }
};
struct SessionClock : Clock {
  explicit SessionClock(std::string session, int offset) : name(session + std::to_string(offset)) {}
  std::string Name() const override { return name; }
  std::string name;
};

template <class Call>
std::string ErrorOf(Call call) {
  try {
    call();
    return "none";
  } catch (const base::Exception& error) {
    return error.Message();
  }
}

TEST(IoCContainer, KeepsItsThreeAnswersApart) {
  IoCContainer container;
  EXPECT_EQ(ErrorOf([&] { container.Resolve<Clock>(); }), "Mapping not added for type :Clock");

  container.RegisterType<Clock, SessionClock>();
  EXPECT_EQ(&container.ResolveType<Clock>(), &base::TypeOf<SessionClock>());
  EXPECT_TRUE(ErrorOf([&] {
                container.Resolve<Clock>();
              }).starts_with("Instantiator not registered for type Clockand constructor "));
  EXPECT_EQ(ErrorOf([&] { container.ResolveInstance<Clock>(); }), "Instance not registered for type:Clock");

  const auto instance = std::make_shared<Clock>();
  container.RegisterInstance<Clock>(instance);
  EXPECT_EQ(container.ResolveInstance<Clock>(), instance);
  EXPECT_FALSE(container.Has<Clock>());

  IoCContainer copy = container;
  copy.RegisterInstance<Clock>(nullptr);
  EXPECT_FALSE(copy.HasInstance<Clock>());
  EXPECT_TRUE(container.HasInstance<Clock>());
  EXPECT_EQ(ErrorOf([&] { copy.ResolveType<SessionClock>(); }),
            "Substitution type not registered for type:SessionClock");
}

TEST(IoCContainer, FindsFactoriesByTheirArguments) {
  IoCContainer container;
  container.Register<Clock, std::string, int>([](std::string session, int offset) -> std::shared_ptr<Clock> {
    return std::make_shared<SessionClock>(session, offset);
  });
  EXPECT_EQ((container.Resolve<Clock, std::string, int>("world", 3)->Name()), "world3");
  EXPECT_FALSE((container.Has<Clock, std::string>()));
  EXPECT_FALSE(container.Has<Clock>());

  container.Register<Clock>();
  EXPECT_NE(container.Resolve<Clock>(), container.Resolve<Clock>());
  container.Register<Clock>([]() -> std::shared_ptr<Clock> { return std::make_shared<SessionClock>("later", 1); });
  EXPECT_EQ(container.Resolve<Clock>()->Name(), "later1");
}

class SingletonTest : public testing::Test {
 protected:
  ~SingletonTest() override {
    Singletons::Clear();
    InjectionMapper::Clear();
  }
};

struct Slow : GenericSingleton<Slow> {
  static inline std::atomic<int> made = 0;
  Slow() {
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    ++made;
  }
};

TEST_F(SingletonTest, IsMadeOnceForAllThreads) {
  Slow::made = 0;
  std::atomic<Slow*> first = nullptr;
  std::vector<std::thread> threads;
  for (int i = 0; i < 8; ++i)
    threads.emplace_back([&] {
      Slow* expected = nullptr;
      Slow* mine = &Slow::Instance();
      EXPECT_TRUE(first.compare_exchange_strong(expected, mine) || expected == mine);
    });
  for (std::thread& thread : threads) thread.join();
  EXPECT_EQ(Slow::made, 1);

  Singletons::Clear();
  Slow::Instance();
  EXPECT_EQ(Slow::made, 2);
}

struct Settings : GenericSingleton<Settings> {
  virtual ~Settings() = default;
  int limit = 1;
};
struct GameSettings : Settings {
  GameSettings() { limit = 2; }
};

TEST_F(SingletonTest, ComesFromTheRegistryWhereThatKnowsIt) {
  bool fails = true;
  InjectionMapper::Register<Settings>([&]() -> std::shared_ptr<Settings> {
    if (std::exchange(fails, false)) throw base::Exception("not yet");
    return std::make_shared<GameSettings>();
  });
  EXPECT_ANY_THROW(Settings::Instance());
  EXPECT_EQ(Settings::Instance().limit, 2) << "a failure is not kept";

  InjectionMapper::Register<Clock>(
      []() -> std::shared_ptr<Clock> { return std::make_shared<SessionClock>("interface", 0); });
  EXPECT_EQ((GenericSingleton<SessionClock, Clock>::Instance().Name()), "interface0");
}

TEST(LookupFactory, MakesOneObjectForEachKey) {
  LookupFactory<int, Clock> clocks;
  const auto first = clocks[1];
  EXPECT_EQ(clocks[1], first);
  EXPECT_NE(clocks[2], first);

  int asked = 0;
  LookupFactory<int, Clock> none([&]() -> std::shared_ptr<Clock> { return ++asked, nullptr; });
  none[1];
  EXPECT_EQ(none[1], nullptr);
  EXPECT_EQ(asked, 1);
}

}  // namespace
}  // namespace core
