/*
 * Describes the settings for purchases, advertisements, redeem codes and ratings, and picks the
 * Fyber id that is in effect. The sections are nested: PaymentsSettings holds
 * FreePremiumCurrencySettings and Mediation, which in turn hold smaller structures, and each of
 * these has a description of its own. What is described as a field is read and written directly,
 * while the Fyber id passes through its accessors.
 */
#include "communication/settings/PaymentsSettings.h"

namespace communication {

// The descriptions of the nested structures are free functions defined ahead of
// PaymentsSettings::Describe, which has fields of these types. A new nested structure needs one
// too.
void Describe(base::Description<ProvidersSettings>& type) {
  type.Name("ProvidersSettings").Field<&ProvidersSettings::order>("Order");
}

void Describe(base::Description<TabOrderSettings>& type) {
  type.Name("TabOrderSettings").Field<&TabOrderSettings::nonPayerMinimumDays>("NonPayerMinimumDays");
}

void Describe(base::Description<FreePremiumCurrencySettings>& type) {
  type.Name("FreePremiumCurrencySettings");
  type.Field<&FreePremiumCurrencySettings::providers>("Providers");
  type.Field<&FreePremiumCurrencySettings::tabOrder>("TabOrder");
}

void Describe(base::Description<ProviderConfig>& type) {
  type.Name("ProviderConfig").Field<&ProviderConfig::name>("Name").Field<&ProviderConfig::order>("Order");
  type.Field<&ProviderConfig::limit>("Limit").Field<&ProviderConfig::zones>("Zones");
}

void Describe(base::Description<Mediation>& type) {
  type.Name("Mediation").Field<&Mediation::limit>("Limit");
  // The elements are structures, so each is described by the overload for ProviderConfig above;
  // providerSequence below holds plain names.
  type.Field<&Mediation::providerConfigs>("ProviderConfigs");
  type.Field<&Mediation::providerSequence>("ProviderSequence");
}

std::string PaymentsSettings::FyberApplicationId() const {
  // Trimming serves the test alone. A value of nothing but spaces counts as blank and leads to the
  // fallback, while " 12 " is returned with its spaces.
  if (!base::Trim(fyberApplicationId).empty()) return fyberApplicationId;
  // The flag is looked at on each call, so switching useThirdPartyMediation changes the result at
  // once as long as no id of its own was set.
  return useThirdPartyMediation ? fyberAppIdForFyberMediation : fyberAppIdForQuorvixMediation;
}

void PaymentsSettings::Describe(base::Description<PaymentsSettings>& type) {
  using Self = PaymentsSettings;
  type.Name("PaymentsSettings");
  type.Field<&Self::billingVerification>("BillingVerification");
  type.Field<&Self::paymentOffers>("PaymentOffers");
  type.Field<&Self::freePremiumCurrency>("FreePremiumCurrency");
  type.Field<&Self::mediation>("Mediation");
  type.Field<&Self::helpshiftTags>("HelpshiftTags");
  // Reading this property gives the id in effect, with the fallback already applied, and not the
  // stored string. Writing back a fallback that was read this way would fix it as the set id, and
  // useThirdPartyMediation would no longer matter.
  type.Property<&Self::FyberApplicationId, &Self::SetFyberApplicationId>("FyberApplicationId");
  type.Field<&Self::supersonicApplicationId>("SupersonicApplicationId");
  type.Field<&Self::fyberSecurityToken>("FyberSecurityToken");
  type.Field<&Self::tokenAdsApplicationId>("TokenAdsApplicationId");
  type.Field<&Self::adColonyApplicationId>("AdColonyApplicationId");
  type.Field<&Self::tapjoyApplicationSDKKey>("TapjoyApplicationSDKKey");
  type.Field<&Self::flurryApplicationId>("FlurryApplicationId");
  type.Field<&Self::trialPayPremiumCurrencyVcName>("TrialPayPremiumCurrencyVcName");
  type.Field<&Self::trialPayPremiumCurrencyVic>("TrialPayPremiumCurrencyVic");
  type.Field<&Self::hostraAdsGameId>("HostraAdsGameId");
  type.Field<&Self::skipClientReceiptValidation>("SkipClientReceiptValidation");
  type.Field<&Self::returnIfOngoingTransaction>("ReturnIfOngoingTransaction");
  type.Field<&Self::returnPurchaseIfHaveNoOffers>("ReturnPurchaseIfHaveNoOffers");
  type.Field<&Self::editorPaymentsShouldFailOnBuying>("EditorPaymentsShouldFailOnBuying");
  type.Field<&Self::useThirdPartyMediation>("UseThirdPartyMediation");
}

// RedeemSettings and RateThisAppSettings are sections of their own and not parts of
// PaymentsSettings, so their descriptions are also declared in the header, where other files can
// find them.
void Describe(base::Description<RedeemSettings>& type) {
  type.Name("RedeemSettings").Field<&RedeemSettings::enabled>("Enabled");
  type.Field<&RedeemSettings::redeemUrl>("RedeemUrl");
  type.Field<&RedeemSettings::validationMethods>("ValidationMethods");
}

void Describe(base::Description<RateThisAppSettings>& type) {
  using Self = RateThisAppSettings;
  type.Name("RateThisAppSettings").Field<&Self::enabled>("Enabled").Field<&Self::rewardUser>("RewardUser");
  type.Field<&Self::numberOfDaysBeforeRemindingUserArray>("NumberOfDaysBeforeRemindingUserArray");
  type.Field<&Self::numberOfDaysUntilUserCanRateAgain>("NumberOfDaysUntilUserCanRateAgain");
  type.Field<&Self::numberOfDaysBeforeUserCanRate>("NumberOfDaysBeforeUserCanRate");
  type.Field<&Self::firstBucketSize>("FirstBucketSize").Field<&Self::secondBucketSize>("SecondBucketSize");
}

}  // namespace communication
