/*
 * Pins down the wire format with messages set beside their bytes in hex. The tests go from what is
 * written and read, through unknown fields, refused input and failed writes, to the keys of types
 * and enumeration values sent alone. Serializer leaves out fields that equal their defaults, while
 * ChatSerializer goes by whether a field was set, so it has a test of its own. The last test looks
 * at type descriptions instead of bytes.
 */
#include "wire/Serializer.h"

#include <gtest/gtest.h>

#include "base/Describe.h"
#include "wire/messages/Accounts.h"
#include "wire/messages/Analytics.h"
#include "wire/messages/Chat.h"
#include "wire/messages/Devices.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/General.h"
#include "wire/messages/Login.h"
#include "wire/messages/MatchRequests.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Payments.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Scenarios.h"
#include "wire/messages/Servers.h"
#include "wire/messages/Settings.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrainingRequests.h"
#include "wire/messages/Tutorials.h"
#include "wire/messages/Users.h"
#include "wire/messages/Wallet.h"

namespace Communication {
namespace {

// A number carries seven bits in each byte, lowest first, and the high bit says that more follow.
// The 64 one bits of -1 fill nine bytes of FF, which hold 63, and leave one bit for the 01.
const std::string MinusOne = "FF FF FF FF FF FF FF FF FF 01";

// Expects two digits and one separator for each byte, hence the steps of three. A blank at the end
// does no harm, and an empty text gives no bytes.
Bytes FromHex(std::string_view text) {
  Bytes bytes;
  for (size_t i = 0; i < text.size(); i += 3)
    bytes.push_back(std::byte(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
  return bytes;
}

std::string ToHex(const Bytes& bytes) {
  std::string text;
  for (std::byte byte : bytes) {
    // Two digits, the blank and the closing zero.
    char digits[4];
    snprintf(digits, sizeof(digits), "%02X ", unsigned(byte));
    text += digits;
  }
  return text.substr(0, text.empty() ? 0 : text.size() - 1);
}

// Checks writing and reading against the same hex. As defaults are missing from the bytes,
// equality after reading also shows that the reader puts them back. Model comes first so that a
// caller names it alone and Message is deduced.
template <class Model, class Message>
void ExpectBothWays(const Message& message, const std::string& hex) {
  EXPECT_EQ(ToHex(Model().Serialize(message)), hex);
  EXPECT_EQ(*Model().template Deserialize<Message>(FromHex(hex)), message) << hex;
}

// A field starts with its number times 8 plus the kind of its value: 08 is field 1 with a number,
// 12 is field 2 with a length and that many bytes, 25 is field 4 with four fixed bytes.
TEST(Serializer, WritesTheAgreedBytes) {
  const auto expect = [](const auto& message, std::string hex) { ExpectBothWays<Serializer>(message, hex); };

  // Defaults are left out, whatever they are.
  expect(Wallet(), "");
  expect(SimpleResponse{.status = SimpleStatus::Failed}, "");
  expect(SimpleResponse{.status = SimpleStatus::Success}, "08 01");
  // Success is number 0 here but not the default, so the zero has to be written; leaving out zeros
  // instead of defaults would lose it.
  expect(CleanLoginResponse{.status = CleanLoginResponse::LoginStatus::LoginSuccess}, "08 00");
  expect(Reason{.type = ReasonType::RegistrationFinished, .item = "a"}, "12 01 61");
  expect(Price(), "");
  expect(Price{.currency = CurrencyType::UndefinedCurrency}, "08 00");
  expect(TrainingXp{.type = TrainingXp::TrainingXpType::Goalkeeper, .amount = TrainingXp::TrainingXpAmount::Xp100}, "");
  expect(TrainingXp{.amount = TrainingXp::TrainingXpAmount::Xp50}, "10 32");
  expect(RandomTrainingXpReward{.type = TrainingXp::TrainingXpType::Wildcard}, "");
  expect(RandomTrainingXpReward{.type = TrainingXp::TrainingXpType::Goalkeeper}, "08 00");
  expect(AddSpecificTxpRequest{.amount = 1}, "");
  // The default is 1, so it is the 0 that takes up bytes.
  expect(AddSpecificTxpRequest{.amount = 0}, "10 00");
  expect(PackData{.state = PackState::Empty}, "");
  expect(RiggedPlayer{.featuredPlayerType = FeaturedPlayerType::None}, "");
  expect(GoalAction{.formation = SquadFormation::F442}, "");
  expect(LineupData{.formation = SquadFormation::F433}, "");
  expect(StartLeagueMatchResponse{.expectedOutcome = MatchOutcome::HomeWin}, "");
  // Negative zero equals zero, so the comparison with the default goes by value and not by bits.
  expect(DivisionInfo{.bonusMultiplier = -0.0f}, "");
  // 1.5 is 3F C0 00 00, sent with the lowest byte first.
  expect(DivisionInfo{.bonusMultiplier = 1.5f}, "25 00 00 C0 3F");

  // What is there but empty is written: messages and bytes, not texts.
  expect(PaymentRewards{.dealItemId = "a", .wallet = New<Wallet>()}, "0A 01 61 1A 00");
  expect(GWLoginRequest{.customPayload = Bytes()}, "42 00");
  // Every entry of a list has its own field start, and an empty or zero entry is written as well,
  // since the list would otherwise come back shorter.
  expect(LinkSNRequest{.friendSnIds = {"", "b"}}, "1A 00 1A 01 62");
  expect(TutorialsProgress{.nonCompletedSteps = {3, 0, 7}}, "08 03 08 00 08 07");

  // Negative numbers take ten bytes, high field numbers two.
  expect(PlatformInfo{.type = PlatformType::PLATFORM_UNKNOWN}, "08 " + MinusOne);
  expect(PlatformInfo{.type = PlatformType::PLATFORM_FACEBOOK}, "");
  expect(UserData{.UserId = -1}, "08 " + MinusOne);
  // The highest of 64 bits stands alone in the tenth byte; the nine before it carry zeros and the
  // mark that more follow.
  expect(FriendsHashChanged{.login_id = uint64_t(1) << 63}, "08 80 80 80 80 80 80 80 80 80 01");
  // The field start is itself such a number: A0 06 is 32 + 6 * 128 = 800, so field 100.
  expect(SocialNetworkLoginInfo{.syncAction = SyncAction::DELETE}, "A0 06 02");
  expect(PlayerAttributes{.prediction = 5}, "C8 06 05");
  // AC 02 is 44 + 2 * 128 = 300.
  expect(ServerInfo{.port = 300, .acceptsRegistrations = true}, "18 AC 02 38 01");
}

// Reads only, because these bytes are not the ones that Serializer would write for the same
// messages.
TEST(Serializer, ReadsWhatOthersMayWrite) {
  const auto expect = [](std::string_view hex, const auto& message) {
    using Message = std::remove_cvref_t<decltype(message)>;
    EXPECT_EQ(*Serializer().Deserialize<Message>(FromHex(hex)), message) << hex;
  };

  // A number that no member has reads as the first member, which need not be the default.
  expect("08 07", CleanLoginResponse{.status = CleanLoginResponse::LoginStatus::LoginSuccess});
  expect("08 07", LinkSNResponse{.status = LinkStatus::OK});
  expect("08 00", SimpleResponse{.status = SimpleStatus::Success});
  expect("08 07", PlatformInfo{.type = PlatformType::PLATFORM_UNKNOWN});
  // 3 has no member although 8 below has one, so checking a number against the highest member
  // would not be enough.
  expect("08 03 12 01 61", SocialNetworkInfo{.snType = SocialNetworkType::UNDEFINED_SN_TYPE, .snId = "a"});
  expect("08 08", SocialNetworkInfo{.snType = SocialNetworkType::USER_PASS});
  expect("08 06", Price{.currency = CurrencyType::UndefinedCurrency});
  // 7B is 123, which no member has. It gives Xp50, the first member, whereas a missing field would
  // give the default Xp100.
  expect("10 7B", TrainingXp{.amount = TrainingXp::TrainingXpAmount::Xp50});
  expect("08 09", RandomTrainingXpReward{.type = TrainingXp::TrainingXpType::Goalkeeper});
  expect("18 00", PackInfo{.packState = PackState::Empty});

  // What is offered and what is gained count their kinds apart.
  expect("08 08", RewardContent{.type = RewardContent::RewardType::Fans});
  // The same Fans is 8 above and 7 here, so a number must not be carried over from one enumeration
  // to the other.
  expect("08 07", GainedRewardContent{.type = GainedRewardContent::RewardType::Fans});

  // Numbers may come packed, and a list in several runs.
  expect("0A 02 03 07", TutorialsProgress{.nonCompletedSteps = {3, 7}});
  // The two lists arrive mixed: field 2 as single numbers 5 and 7, field 3 as a packed 1 and 2, an
  // empty run and a single 3. Each keeps its own order.
  expect("10 05 1A 02 01 02 10 07 1A 00 18 03", UserDiff{.newUserLoginIds = {5, 7}, .deletedUserLoginIds = {1, 2, 3}});

  // What comes twice: the last value, the joined bytes, the merged message.
  expect("12 01 61 08 02 12 01 62", SocialNetworkInfo{.snType = SocialNetworkType::FACEBOOK, .snId = "b"});
  expect("42 01 01 42 01 02", GWLoginRequest{.customPayload = FromHex("01 02")});
  // The second user info holds only a name, so the id 5 of the first has to survive while the name
  // becomes b.
  expect("32 05 08 05 12 01 61 32 03 12 01 62",
         CleanLoginResponse{.userInfo = New<UserInfo>({.userId = 5, .name = "b"})});
}

TEST(Serializer, SendsUnknownFieldsBackBehindItsOwn) {
  const auto expect = [](const RecordType& type, std::string_view from, std::string_view to) {
    const auto record = Serializer().Deserialize(FromHex(from), type);
    EXPECT_EQ(ToHex(Serializer().Serialize(*record)), to);
  };
  // Field 4 is unknown and came first, yet it goes behind fields 1 and 6, which are written in the
  // order of their numbers.
  expect(CleanLoginRequest::Info, "20 05 32 01 62 0A 01 61", "0A 01 61 32 01 62 20 05");
  expect(UpdateDeviceTokenResponse::Info, "12 01 61 08 01", "12 01 61 08 01");
  // One of every kind, with a group that holds a group.
  expect(EmptyMessage::Info, "0D 01 02 03 04 09 01 02 03 04 05 06 07 08 0B 13 08 01 14 0C F8 FF FF FF 0F 01",
         "0D 01 02 03 04 09 01 02 03 04 05 06 07 08 0B 13 08 01 14 0C F8 FF FF FF 0F 01");
}

TEST(Serializer, RefusesBytesThatAreNoMessage) {
  // Each 0B opens field 1 as a group and none is closed. The reader has to give up with an
  // exception, however deep the groups go.
  std::string nested;  // groups within groups
  for (int i = 0; i < 1000; ++i) nested += "0B ";
  // Some are cut: 08 lacks its value, and 0A 02 61 promises two bytes but has one. Others have
  // impossible starts: 00 is field number 0, and 0E and 0F name kinds that do not exist. 0B 14
  // opens a group as field 1 and closes one of field 2.
  const std::string broken[] = {
      "08",
      "08 80",
      "0A 02 61",
      "0D 01 02 03",           // cut
      "32 04 12 05 61 62 63",  // longer than what contains it
      "0A FF FF FF FF FF FF FF FF FF 01",
      "32 FF FF FF FF 0F",                    // absurdly long
      "08 80 80 80 80 80 80 80 80 80 80 01",  // no number
      "00 01",
      "0F",
      "0E",
      "FF FF FF FF FF 0F 01",  // no field
      "0C",
      "0B 08 01",
      "0B 14",  // ends of other groups, or none
      "0A 01 61",
      "30 01",
      "35 01 02 03 04",
      "A2 03 01 61 98 03",  // another type than the field's
      nested,
  };
  for (const auto& hex : broken)
    EXPECT_THROW(Serializer().Deserialize<CleanLoginResponse>(FromHex(hex)), base::FormatException) << hex;
}

TEST(Serializer, RefusesMessagesThatWouldFillTheMemory) {
  Bytes players;  // a short text that asks for a quarter of a million players
  // 0A 00 is field 1 with length 0, an empty player. Two bytes are enough for one, so 500,000
  // bytes ask for 250,000 objects.
  for (int i = 0; i < 250'000; ++i) players.insert(players.end(), {std::byte(0x0A), std::byte(0)});
  EXPECT_THROW(Serializer().Deserialize<GetSquadFillersResponse>(players), base::FormatException);
}

TEST(Serializer, LeavesNothingOfAFailedWrite) {
  // A null entry in a list and numbers without a member cannot be written. The first record also
  // has a valid population, so not everything in it is wrong.
  const std::shared_ptr<Record> broken[] = {
      New<UserSyncRequest>({.population = 5, .userInfoRequest = {nullptr}}),
      New<SocialNetworkInfo>({.snType = SocialNetworkType(3), .snId = "a"}),
      New<Reward>({.subType = RewardSubType(3)}),
      New<PackInfo>({.packState = PackState(0)}),
      std::make_shared<EnumValue>(MarketplaceItemType(9)),
  };
  const Serializer serializer;
  for (const auto& record : broken) {
    // The buffer starts with bytes of its own, because Serialize appends to it. After a failure
    // these two must remain and nothing else, so clearing the whole buffer would be wrong too.
    Bytes bytes = FromHex("01 02");
    EXPECT_THROW(serializer.Serialize(serializer.GetKeyImpl(*record->recordType), record.get(), bytes), base::Exception)
        << record->recordType->name;
    EXPECT_EQ(ToHex(bytes), "01 02");
  }
}

TEST(Serializer, FindsTypesByKey) {
  const Serializer serializer;
  // A key is the place of a type in Types, so adding or renaming a type can move the keys of
  // others.
  for (size_t key = 0; key < serializer.Types().size(); ++key)
    EXPECT_EQ(serializer.GetKeyImpl(*serializer.Types()[key]), int32_t(key));
  const auto expectNeighbours = [&](const RecordType& first, const RecordType& second) {
    EXPECT_EQ(serializer.GetKeyImpl(first) + 1, serializer.GetKeyImpl(second)) << first.name << ", " << second.name;
  };
  expectNeighbours(AiDifficultyControls::Info, AIDifficultySetting::Info);  // without regard to case
  expectNeighbours(CleanLoginRequest::Analytics::Info, CleanLoginRequest::TimeZoneInfo::Info);
  // Enumerations stand in the same order as messages, not in a list of their own.
  expectNeighbours(InfoOf(TutorialType()), UnlinkSNRequest::Info);
  EXPECT_EQ(serializer.GetKeyImpl(ChatMessage::Info), -1);
  EXPECT_THROW(serializer.Serialize(ChatMessage()), base::Exception);

  const Wallet wallet{.hardCurrency = 1};
  const int32_t walletKey = serializer.GetKeyImpl(Wallet::Info);
  Bytes bytes;
  // Just below and just above the valid keys. Neither call throws: writing adds nothing, as the
  // check after the loop shows, and reading gives null.
  for (int32_t noKey : {-1, int32_t(serializer.Types().size())}) {
    serializer.Serialize(noKey, &wallet, bytes);
    EXPECT_EQ(serializer.Deserialize(noKey, nullptr, FromHex("08 01")), nullptr);
  }
  EXPECT_TRUE(bytes.empty());
  // With a valid key the record does matter: null and a record of another type are both refused,
  // also as the target of reading.
  EXPECT_THROW(serializer.Serialize(walletKey, nullptr, bytes), base::NullReferenceException);
  EXPECT_THROW(serializer.Serialize(serializer.GetKeyImpl(UserInfo::Info), &wallet, bytes), base::InvalidCastException);
  EXPECT_THROW(serializer.Deserialize(walletKey, New<UserInfo>(), {}), base::InvalidCastException);

  // A record handed in is filled and returned itself, not a copy. What it holds stays, so the 7
  // joins the 3 in the list.
  const auto merged = New<TutorialsProgress>({.nonCompletedSteps = {3}});
  EXPECT_EQ(serializer.Deserialize(TutorialsProgress::Info.key, merged, FromHex("08 07")), merged);
  EXPECT_EQ(merged->nonCompletedSteps, (std::vector{3, 7}));
}

TEST(Serializer, SendsValuesOfEnumerationsAlone) {
  const Serializer serializer;
  // The first argument is there for its type, which selects the key and the enumeration that the
  // number is turned back into.
  const auto read = [&](auto type, std::string_view hex) {
    const auto value = serializer.Deserialize(InfoOf(type).key, nullptr, FromHex(hex));
    return decltype(type)(Cast<EnumValue>(value)->value);
  };
  // A value sent alone looks like field 1 of a message, but it is written even when it is 0.
  EXPECT_EQ(ToHex(serializer.Serialize(EnumValue(LinkStatus::OK))), "08 00");
  EXPECT_EQ(ToHex(serializer.Serialize(EnumValue(PlatformType::PLATFORM_UNKNOWN))), "08 " + MinusOne);
  EXPECT_EQ(read(CurrencyType(), "08 03"), CurrencyType::Soft);
  EXPECT_EQ(read(CurrencyType(), "08 09"), CurrencyType::UndefinedCurrency);
  // Reading turns the unknown 9 into the first member, while writing the same 9 is refused in
  // LeavesNothingOfAFailedWrite.
  EXPECT_EQ(read(MarketplaceItemType(), "08 09"), MarketplaceItemType::CurrencyItem);
  EXPECT_EQ(read(SocialNetworkType(), "08 05"), SocialNetworkType::UNDEFINED_SN_TYPE);

  // A value of any enumeration will do, if the key's own has a member of that number.
  Bytes bytes;
  const EnumValue soft(CurrencyType::Soft);
  serializer.Serialize(InfoOf(ReasonType()).key, &soft, bytes);
  EXPECT_EQ(ToHex(bytes), "08 03");
}

TEST(ChatSerializer, SendsWhatWasSetEvenToItsDefault) {
  const auto expect = [](const auto& message, std::string hex) { ExpectBothWays<ChatSerializer>(message, hex); };
  expect(SendMessageRequest(), "");
  // -1 is what an unset originGwId gives as well, but here it was assigned and so is written.
  expect(SendMessageRequest{.originGwId = -1}, "18 " + MinusOne);
  expect(ChatMessage{.msg = "hi", .parameters = {"", "a"}}, "0A 02 68 69 2A 00 2A 01 61");
  expect(ChatMessage{.msg = ""}, "0A 00");

  SendMessageRequest request;
  EXPECT_EQ(request.originGwId, -1);
  // Marks the field as set without changing its value; Clear below takes away both the 5 and the
  // mark, so the request equals a new one.
  request.originGwId.Specify();
  EXPECT_EQ(ToHex(ChatSerializer().Serialize(request)), "18 " + MinusOne);
  request.originGwId = 5;
  request.originGwId.Clear();
  EXPECT_EQ(request, SendMessageRequest());

  // A missing status and an unknown one differ: the first gives the default, the second the first
  // member.
  EXPECT_EQ(Participant().status, PresenceStatus::OFFLINE);
  EXPECT_EQ(ChatSerializer().Deserialize<Participant>(FromHex("10 07"))->status, PresenceStatus::AVAILABLE);
}

TEST(Messages, DescribeWhatBecomesJson) {
  // Goes down by field names, from the scenario to its team and from there to an enumeration, so
  // renaming one of these fields or the names checked here breaks the test.
  const base::Type& scenario = base::TypeOf<ScenarioData>();
  const base::Type& team = scenario.Find("attackingTeamData").member->type().element();
  EXPECT_EQ(team.name, "TeamScenarioData");
  EXPECT_EQ(team.Find("controllerTypes").member->type().element().names.front().name, "VostraneRavikController");
}

}  // namespace
}  // namespace Communication
