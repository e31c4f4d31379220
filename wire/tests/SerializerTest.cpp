#include "wire/Serializer.h"

#include <gtest/gtest.h>

#include "wire/messages/Analytics.h"
#include "wire/messages/Chat.h"
#include "wire/messages/Wallet.h"

namespace Communication {
namespace {

// "08 01" as bytes.
[[maybe_unused]] Bytes Hex(std::string_view text) {
  Bytes bytes;
  for (size_t i = 0; i + 1 < text.size(); i += 3)
    bytes.push_back(std::byte(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
  return bytes;
}

std::string Hex(const Bytes& bytes) {
  std::string text;
  for (std::byte byte : bytes) {
    char digits[4];
    snprintf(digits, sizeof(digits), "%02X ", unsigned(byte));
    text += digits;
  }
  return text.substr(0, text.empty() ? 0 : text.size() - 1);
}

TEST(Serializer, WritesWhatDiffersFromTheDefaults) {
  const Serializer serializer;
  EXPECT_EQ(Hex(serializer.Serialize(Wallet())), "");
  EXPECT_EQ(Hex(serializer.Serialize(Wallet{.hardCurrency = 300, .reservedSoftCurrency = -1})),
            "08 AC 02 30 FF FF FF FF FF FF FF FF FF 01");
  EXPECT_EQ(Hex(serializer.Serialize(Reason{.type = ReasonType::RegistrationFinished, .item = "a"})), "12 01 61");
  EXPECT_EQ(Hex(serializer.Serialize(UpdateWalletRequest{.wallet = New<Wallet>()})), "0A 00");
}

}  // namespace
}  // namespace Communication
