#include "core/commands/Commands.h"
#include "match/clash/CardClashBalanceTest.h"

namespace match {
namespace {

template <size_t... I>
std::vector<core::Command> BalanceTests(std::index_sequence<I...>) {
  const auto scenarios = CardClashBalanceTest::Scenarios();
  return {core::Command(
      std::string(scenarios[I].command),
      +[] { CardClashBalanceTest::Run(CardClashBalanceTest::Scenarios()[I].command); })...};
}

}  // namespace

void RegisterClashTypes() {
  core::RegisterCommands("CardClashBalanceTest", BalanceTests(std::make_index_sequence<10>()));
  core::RegisterCommands("Test", {{"SimulateVodaRarezeda", &CardClashBalanceTest::SimulateVodaRarezeda}});
}

}  // namespace match
