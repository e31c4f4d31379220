#include "base/Callback.h"

#include <gtest/gtest.h>

namespace base {
namespace {

struct Counter {
  void Add(int amount) { total += amount; }
  void Subtract(int amount) { total -= amount; }
  int total = 0;
};
struct Named {
  virtual ~Named() = default;
  int name = 0;
};
struct Derived : Named, Counter {};

TEST(Callback, IsEqualWhenItCallsTheSame) {
  using Handler = Callback<void(int)>;
  Counter a, b;
  int seen = 0;
  const Handler lambda = [&seen](int amount) { seen += amount; };
  const Handler copy = lambda;

  EXPECT_EQ(Handler(&a, &Counter::Add), Handler(&a, &Counter::Add));
  EXPECT_NE(Handler(&a, &Counter::Add), Handler(&b, &Counter::Add));
  EXPECT_NE(Handler(&a, &Counter::Add), Handler(&a, &Counter::Subtract));
  EXPECT_EQ(lambda, copy);
  EXPECT_NE(lambda, Handler([&seen](int amount) { seen += amount; }));
  EXPECT_EQ(Handler(), Handler(nullptr));

  const Handler plain = [](int) {};
  EXPECT_EQ(plain, Handler(plain));
  EXPECT_NE(plain, lambda);

  copy(3);
  EXPECT_EQ(seen, 3);
}

TEST(Callback, ReachesTheRightBaseOfAnObject) {
  Derived object;
  const Callback<void(int)> add(&object, &Derived::Add);
  add(5);
  EXPECT_EQ(object.total, 5);
}

TEST(Callback, TakesALambdaThatCapturesNothing) {
  const auto twice = [](const Callback<int(int)>& callback) { return callback(callback(1)); };
  EXPECT_EQ(twice([](int number) { return 3 * number; }), 9);
}

TEST(Callback, MayBeDroppedByWhatItCalls) {
  auto held = std::make_shared<int>(7);
  Callback<int()> callback;
  callback = [&callback, held = std::move(held)] {
    callback = nullptr;
    return *held;
  };
  EXPECT_EQ(callback(), 7);
  EXPECT_FALSE(callback);
}

TEST(Callback, IsSilentOnceItsOwnerIsGone) {
  auto owner = std::make_shared<Counter>();
  int calls = 0;
  const auto callback = WhileAlive<int>(owner, [&calls](int) { ++calls; });
  callback(1);
  owner.reset();
  callback(1);
  EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace base
