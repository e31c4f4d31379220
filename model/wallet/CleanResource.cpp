#include "model/wallet/CleanResource.h"

#include "content/text/QvLocalization.h"
#include "model/popups/PopupFor.h"

namespace model {

std::string CleanResource::ResourceKey() const { return "resource_name_" + base::ToText(type); }
std::string CleanResource::ResourceName() const { return content::QvLocalization::Get(ResourceKey()); }

void CleanResource::ShowNotEnoughResourcesPopup(bool) { OpenPopupFor(NotEnoughCurrency{type}); }

}  // namespace model
