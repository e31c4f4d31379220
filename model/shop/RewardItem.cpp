#include "model/shop/RewardItem.h"

namespace model {

void Describe(base::Description<PlayerRewardItem>& type) {
  using Self = PlayerRewardItem;
  type.Name("PlayerRewardItem").Field<&Self::startOvr>("StartOvr").Field<&Self::endOvr>("EndOvr");
  type.Field<&Self::position>("Position").Field<&Self::playerRarity>("PlayerRarity");
  type.Field<&Self::baseOvr>("BaseOvr").Field<&Self::nationalityId>("NationalityId");
  type.Field<&Self::baseOvrAdditionLowerBound>("BaseOvrAdditionLowerBound");
  type.Field<&Self::baseOvrAdditionUpperBound>("BaseOvrAdditionUpperBound");
}

void Describe(base::Description<TxpRewardItem>& type) {
  type.Name("TxpRewardItem").Field<&TxpRewardItem::type>("Type").Field<&TxpRewardItem::amount>("Amount");
}

void Describe(base::Description<CurrencyRewardItem>& type) {
  type.Name("CurrencyRewardItem").Field<&CurrencyRewardItem::type>("Type").Field<&CurrencyRewardItem::amount>("Amount");
}

void Describe(base::Description<UpgradeTeamRewardItem>& type) {
  type.Name("UpgradeTeamRewardItem").Field<&UpgradeTeamRewardItem::value>("Value");
}

void Describe(base::Description<ContractsRewardItem>& type) {
  using Self = ContractsRewardItem;
  type.Name("ContractsRewardItem").Field<&Self::definitionId>("DefinitionId").Field<&Self::amount>("Amount");
  type.Field<&Self::matchesAmount>("MatchesAmount");
}

void Describe(base::Description<RewardItem>& type) {
  using Self = RewardItem;
  type.Name("RewardItem").Field<&Self::player>("Player").Field<&Self::txp>("Txp").Field<&Self::currency>("Currency");
  type.Field<&Self::teamOvr>("TeamOvr").Field<&Self::contracts>("Contracts");
}

}  // namespace model
