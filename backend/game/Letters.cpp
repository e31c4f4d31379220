/*
 * Collects what the user gained without fetching it himself and turns it into popup letters.
 * TellGifts adds a milestone's gifts to the season notes of the account, as text keys or finished
 * names. TakeLetters later empties those notes, along with late money and tokens, and builds at
 * most two letters: one for the amounts, one for the gifts. Keys become words only then, so the
 * language set at that moment counts.
 */
#include "backend/game/Letters.h"

#include "backend/game/Texts.h"
#include "base/Text.h"
#include "core/json/MakeJson.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/TrophyRoad.h"

namespace backend {

using namespace Communication;

namespace {

std::string Amount(const char* sprite, int64_t amount) {
  return std::string("<sprite name=") + sprite + ">\u00A0" + std::to_string(amount);
}

// A name, the key of a text, or nothing for what the user finds by himself.
std::string NameOf(const GainedRewardContent& gift) {
  // The first check that fits names the gift: one with both tokens and cash is told by its tokens
  // alone.
  if (gift.type == GainedRewardContent::RewardType::NewFeature)
    return "NewFeature_" + std::to_string(int32_t(gift.newFeature));
  if (gift.player) return gift.player->firstName + " " + gift.player->lastName;
  if (gift.pack) return "PackName_" + base::ToText(gift.pack->packType);
  if (gift.wallet && gift.wallet->hardCurrency > 0) return Amount("token", gift.wallet->hardCurrency);
  if (gift.wallet && gift.wallet->softCurrency > 0) return Amount("cash", gift.wallet->softCurrency);
  return "";
}

core::JsonData Letter(const content::TextTable& words, const std::string& key, const std::string& placeholder,
                      const std::string& list) {
  return core::JsonObject({{"type", "reward"},
                           {"visibility", "popup"},
                           {"title", words.at(key + "Title")},
                           {"message", base::Replace(words.at(key), placeholder, list)},
                           {"buttonLocalization", "AlertPopup_OkButton"}});
}

}  // namespace

void TellGifts(const Turn& turn, const ClaimedTrophyRoadMilestone& milestone) {
  auto& gifts = turn.account.season.gifts;
  // The key runs one behind the level: a stadium of level 3 is noted as "StadiumName_Level2".
  if (const auto& stadium = milestone.milestone->stadium)
    gifts.push_back("StadiumName_Level" + std::to_string(stadium->level - 1));
  for (const auto& gift : milestone.reward->contents)
    if (std::string name = NameOf(*gift); !name.empty()) gifts.push_back(std::move(name));
}

std::vector<core::JsonData> TakeLetters(const Turn& turn) {
  SeasonNotes& notes = turn.account.season;
  // Reading and emptying are one step, so a second call finds zeros and an empty list, and returns
  // no letters.
  const int64_t money = std::exchange(notes.lateMoney, 0);
  const int64_t tokens = std::exchange(notes.lateTokens, 0);
  const auto gifts = std::exchange(notes.gifts, {});
  if (money <= 0 && tokens <= 0 && gifts.empty()) return {};

  const content::TextTable words = TextsFor(turn.account.languageCode);
  std::vector<core::JsonData> letters;
  if (money > 0 || tokens > 0) {
    const std::string space = money > 0 && tokens > 0 ? " " : "";
    letters.push_back(
        Letter(words, "Mail_LateRewards", "{amounts}",
               (money > 0 ? Amount("cash", money) : "") + space + (tokens > 0 ? Amount("token", tokens) : "")));
  }
  std::string list;
  for (const std::string& gift : gifts) {
    // Keys are replaced by their text. What the table doesn't know, such as a player's name, is
    // shown as it was noted.
    const auto text = words.find(gift);
    list += (list.empty() ? "" : ", ") + (text == words.end() ? gift : text->second);
  }
  if (!list.empty()) letters.push_back(Letter(words, "Mail_Growth", "{gifts}", list));
  return letters;
}

}  // namespace backend
