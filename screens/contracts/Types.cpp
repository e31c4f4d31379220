#include "screens/contracts/ContractInfoControl.h"
#include "screens/contracts/ContractInfoControlBig.h"
#include "screens/contracts/ContractNegotiationDrawerPopup.h"
#include "screens/contracts/NegotiationPopup.h"

namespace screens {

void RegisterContractsTypes() {
  base::RegisterTypes<ContractInfoControl>();
  base::RegisterTypes<ContractInfoControlBig>();
  base::RegisterTypes<ContractNegotiationDrawerPopup>();
  base::RegisterTypes<NegotiationButtonsListItem>();
  base::RegisterTypes<NegotiationFillerListItem>();
  base::RegisterTypes<NegotiationMessageListItem>();
  base::RegisterTypes<NegotiationPopup>();
  base::RegisterTypes<NegotiationSkipTimerListItem>();
  base::RegisterTypes<OfferSlider>();
}

}  // namespace screens
