#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "core/ConcurrentList.h"
#include "core/OrderedDictionary.h"
#include "core/OrderedSet.h"
#include "core/Pool.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(OrderedSet, KeepsTheOrderOfItsMembers) {
  OrderedSet<char> set = {'a', 'b', 'a', 'c'};
  EXPECT_FALSE(set.Add('b'));
  EXPECT_TRUE(set.Remove('b') && set.Add('b'));
  EXPECT_THAT(set, ElementsAre('a', 'c', 'b'));

  const struct {
    int from, to;
    std::string result;
  } moves[] = {{0, 3, "bcdae"}, {3, 0, "dabce"}, {2, 2, "abcde"}, {4, 3, "abced"}};
  for (const auto& [from, to, result] : moves) {
    OrderedSet<char> letters = {'a', 'b', 'c', 'd', 'e'};
    letters.MoveElement(from, to);
    EXPECT_EQ(std::string(letters.begin(), letters.end()), result);
    EXPECT_THROW(letters.MoveElement(from, 5), base::ArgumentOutOfRangeException);
  }
}

TEST(OrderedDictionary, KeepsTheOrderOfItsKeys) {
  OrderedDictionary<std::string, int> map;
  map.Add("b", 1);
  map.Add("a", 2);
  map.Add("c", 3);
  EXPECT_TRUE(map.Remove("a"));
  map.Add("a", 4);
  *map.Find("b") = 5;
  EXPECT_THAT(map, ElementsAre(Pair("b", 5), Pair("c", 3), Pair("a", 4)));
  EXPECT_EQ(map.Find("x"), nullptr);
  try {
    map.Add("a", 0);
    FAIL();
  } catch (const base::Exception& error) {
    EXPECT_EQ(error.Message(), "Key already exists: a");
  }
}

TEST(Pool, GivesBackWhatCameLast) {
  int made = 0;
  std::string events;
  Pool<std::unique_ptr<int>> pool([&] { return std::make_unique<int>(++made); }, 3, [&](auto&) { events += "r"; },
                                  [&](auto&) { events += "f"; });
  EXPECT_EQ(pool.Count(), 3);
  auto third = pool.Fetch();
  auto second = pool.Fetch();
  pool.Fetch();
  EXPECT_EQ(*third, 3);
  EXPECT_EQ(*pool.Fetch(), 4);
  pool.Release(std::move(third));
  pool.Release(std::move(second));
  EXPECT_EQ(*pool.Fetch(), 2);
  EXPECT_EQ(events, "ffffrrf");
  EXPECT_THROW(pool.Release(nullptr), base::ArgumentNullException);
}

TEST(Pool, ServesAllThreads) {
  std::vector<std::thread> threads;
  for (int i = 0; i < 8; ++i)
    threads.emplace_back([i] {
      for (int n = 0; n < 200; ++n) {
        auto list = Factory::Fetch<std::vector<int>>();
        EXPECT_TRUE(list->empty());
        list->assign(5, i);
        std::this_thread::yield();
        EXPECT_THAT(*list, testing::Each(i));
        Factory::Release(std::move(list));
      }
    });
  for (auto& thread : threads) thread.join();
}

TEST(ConcurrentList, HandsOutCopiesThatNeverChange) {
  ConcurrentList<int> list;
  const auto empty = list.ReadOnly();
  list.Add(1);
  list.Add(2);
  const auto both = list.ReadOnly();
  EXPECT_EQ(both, list.ReadOnly());
  EXPECT_TRUE(list.Remove(1));
  EXPECT_FALSE(list.Remove(1));
  EXPECT_EQ(list.RemoveAll([](int item) { return item == 2; }), 1);
  EXPECT_THAT(*empty, ElementsAre());
  EXPECT_THAT(*both, ElementsAre(1, 2));
  EXPECT_THAT(*list.ReadOnly(), ElementsAre());
}

}  // namespace
}  // namespace core
