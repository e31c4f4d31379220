/*
 * Defines the data of the payment settings, from purchase validation and offers to the advertising
 * networks, along with the sections for redeem codes and ratings. Nearly everything is a plain
 * field with a default that holds until a value is set. The Fyber id is the exception: it is
 * private and read through a method that falls back on one of two other ids. PaymentsSettings,
 * RedeemSettings and RateThisAppSettings are each a section with its own QvSettings base, while
 * the other structures are parts nested in PaymentsSettings.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "communication/settings/HomeServers.h"
#include "communication/settings/TokenOffer.h"
#include "core/settings/SettingsKeeper.h"

namespace communication {

struct ProvidersSettings {
  std::vector<std::string> order;
};

struct TabOrderSettings {
  int32_t nonPayerMinimumDays = 0;
};

struct FreePremiumCurrencySettings {
  ProvidersSettings providers;
  TabOrderSettings tabOrder;
};

// One of the networks that show advertisements.
struct ProviderConfig {
  std::string name;
  int32_t order = 0;
  int32_t limit = 0;
  // Both sides are text, and a key can occur once; being a map, it is ordered by key and not by
  // the order in which entries were added.
  std::map<std::string, std::string> zones;
};

struct Mediation {
  int32_t limit = 0;
  std::vector<ProviderConfig> providerConfigs;
  // Names may repeat, and their order is kept: the default has six places for four networks, with
  // Tapjoy and AdColony twice each. A set would lose both.
  std::vector<std::string> providerSequence = {"Tapjoy",   "Tapjoy",    "AdColony",
                                               "AdColony", "HostraAds", "SuperSonicBrand"};
};

class PaymentsSettings : public core::QvSettings<PaymentsSettings> {
 public:
  // HomeServers is asked whenever a PaymentsSettings is made, so it has to be usable by then. Its
  // web address must end with a slash, as none is added here.
  std::string billingVerification = HomeServers::I().web + "payments/validate";  // where purchases are validated
  std::vector<TokenOffer> paymentOffers;
  FreePremiumCurrencySettings freePremiumCurrency;
  Mediation mediation;
  std::vector<std::string> helpshiftTags;

  // What the partners for advertisements know the game by.
  std::string supersonicApplicationId;
  std::string fyberSecurityToken;
  std::string tokenAdsApplicationId;
  std::string adColonyApplicationId;
  std::string tapjoyApplicationSDKKey;
  std::string flurryApplicationId;
  std::string trialPayPremiumCurrencyVcName;
  std::string trialPayPremiumCurrencyVic;
  std::string hostraAdsGameId;

  bool skipClientReceiptValidation = false;
  bool returnIfOngoingTransaction = false;
  bool returnPurchaseIfHaveNoOffers = false;
  bool editorPaymentsShouldFailOnBuying = false;
  bool useThirdPartyMediation = false;

  // What was set, or that of the mediation in use where it is blank.
  std::string FyberApplicationId() const;
  // Takes any text, blank included; setting a blank one brings the fallback back.
  void SetFyberApplicationId(std::string value) { fyberApplicationId = std::move(value); }

  static void Describe(base::Description<PaymentsSettings>& type);

 private:
  std::string fyberApplicationId;
  std::string fyberAppIdForFyberMediation;
  std::string fyberAppIdForQuorvixMediation;
};

struct RedeemSettings : core::QvSettings<RedeemSettings> {
  bool enabled = false;
  std::string redeemUrl;
  std::string validationMethods;
};

struct RateThisAppSettings : core::QvSettings<RateThisAppSettings> {
  bool enabled = false;
  bool rewardUser = false;
  std::vector<int32_t> numberOfDaysBeforeRemindingUserArray;
  int32_t numberOfDaysUntilUserCanRateAgain = 0;
  int32_t numberOfDaysBeforeUserCanRate = 0;
  int32_t firstBucketSize = 0;
  int32_t secondBucketSize = 0;
};

// These two are declared here so that code which reads the sections sees the descriptions without
// the file that defines them.
void Describe(base::Description<RedeemSettings>& type);
void Describe(base::Description<RateThisAppSettings>& type);

}  // namespace communication
