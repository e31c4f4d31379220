/*
 * Measures what reaches the wallet during a scope and tells the user later in a single mail.
 * LateRewards notes both balances when it is made and adds the differences to the season's notes
 * when it is destroyed. TakeMailOfLateRewards turns the collected sums into a popup and empties
 * them.
 */
#include "backend/game/LateRewards.h"

#include <utility>

#include "backend/game/Texts.h"
#include "base/Text.h"
#include "core/json/MakeJson.h"
#include "wire/messages/Wallet.h"
#include "world/Calendar.h"

namespace backend {

namespace world = Communication::world;

// Anything spent while it lives would lower the sum, since just the balances before and after are
// compared.
LateRewards::LateRewards(const Turn& turn)
    : turn(turn), money(turn.Wallet().softCurrency), tokens(turn.Wallet().hardCurrency) {}

LateRewards::~LateRewards() {
  turn.account.season.lateMoney += turn.Wallet().softCurrency - money;
  turn.account.season.lateTokens += turn.Wallet().hardCurrency - tokens;
}

std::optional<core::JsonData> TakeMailOfLateRewards(const Turn& turn) {
  SeasonNotes& notes = turn.account.season;
  const int64_t today = turn.now / world::Day;
  // On a day that already had its mail the sums stay in the notes and go on growing until a later
  // day.
  if (notes.lateToldOn == today || (notes.lateMoney <= 0 && notes.lateTokens <= 0)) return std::nullopt;
  notes.lateToldOn = today;
  const int64_t money = std::exchange(notes.lateMoney, 0);
  const int64_t tokens = std::exchange(notes.lateTokens, 0);
  std::string amounts;
  if (money > 0) amounts += " <sprite name=cash>\u00A0" + std::to_string(money);
  if (tokens > 0) amounts += " <sprite name=token>\u00A0" + std::to_string(tokens);
  const content::TextTable words = TextsFor(turn.account.languageCode);
  // One amount at least is positive here, so the text isn't empty and substr(1) takes off its
  // leading space.
  return core::JsonObject({{"type", "reward"},
                           {"visibility", "popup"},
                           {"title", words.at("Mail_LateRewardsTitle")},
                           {"message", base::Replace(words.at("Mail_LateRewards"), "{amounts}", amounts.substr(1))},
                           {"buttonLocalization", "AlertPopup_OkButton"}});
}

}  // namespace backend
