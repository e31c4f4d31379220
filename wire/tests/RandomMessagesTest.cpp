/*
 * Puts random messages of each type through the three serializers. One test compares the answer
 * with what the stock runtime writes, the other damages the bytes first and accepts either a clean
 * refusal or a stable reading.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "wire/tests/StockPeer.h"

namespace Communication {
namespace {

template <class Do>
void ForEachMessageType(Do&& run) {
  for (const TypeModel& model : std::initializer_list<TypeModel>{Serializer(), AnalyticsSerializer(), ChatSerializer()})
    for (const RecordType* type : model.Types())
      if (!type->isEnum) run(model, *type);
}

TEST(RandomMessages, MeanTheSameToTheStockRuntime) {
  StockPeer peer;
  ForEachMessageType([&](const TypeModel& model, const RecordType& type) {
    for (int i = 0; i < 20; ++i) {
      const auto message = peer.RandomMessage(type);
      const std::string sent = message->SerializeAsString();
      const Bytes answered = model.Serialize(*model.Deserialize(std::as_bytes(std::span(sent)), type));

      // The bytes sent were taken before this, so the model still gets the defaults; only the
      // expected bytes go without them.
      peer.ClearDefaults(*message);
      const std::string expected = message->SerializeAsString();
      ASSERT_TRUE(std::ranges::equal(answered, std::as_bytes(std::span(expected)))) << message->DebugString();
    }
  });
}

// Damages a message as a fault or an attacker may.
void Damage(std::string& bytes, StockPeer& peer) {
  // The end itself counts as a place, so an empty text works too and an insertion can append. Only
  // the flipped bit needs a real byte, hence its check.
  const auto somewhere = [&] { return size_t(peer.Random(int64_t(bytes.size()) + 1)); };
  for (int64_t times = 1 + peer.Random(3); times > 0; --times) {
    const size_t at = somewhere();
    switch (peer.Random(5)) {
      case 0: bytes.resize(at); break;
      case 1: bytes.insert(at, size_t(1 + peer.Random(10)), char(peer.Random(2) ? 0xFF : peer.Random(256))); break;
      case 2: bytes.erase(at, size_t(peer.Random(4))); break;
      case 3: bytes.insert(at, bytes.substr(somewhere(), size_t(peer.Random(100)))); break;
      default:
        if (at < bytes.size()) bytes[at] = char(bytes[at] ^ (1 << peer.Random(8)));
    }
  }
}

// For a long hunt, best in a build with sanitizers: FUZZ_ROUNDS=1000000 wire_tests --gtest_filter=RandomMessages.*
TEST(RandomMessages, DamagedInAnyWayAreReadOrRefused) {
  const char* const wanted = std::getenv("FUZZ_ROUNDS");
  StockPeer peer;
  // Text that is no number gives 0, and then no round runs.
  for (int64_t round = wanted ? std::atoll(wanted) : 30; round > 0; --round) {
    ForEachMessageType([&](const TypeModel& model, const RecordType& type) {
      std::string bytes = peer.RandomMessage(type)->SerializeAsString();
      Damage(bytes, peer);
      try {
        const Bytes kept = model.Serialize(*model.Deserialize(std::as_bytes(std::span(bytes)), type));
        // Damaged bytes may be read and yet be written differently, so the comparison is with the
        // first rewriting: reading and writing that again must change nothing.
        ASSERT_EQ(model.Serialize(*model.Deserialize(kept, type)), kept);
      } catch (const base::FormatException&) {}
    });
  }
}

}  // namespace
}  // namespace Communication
