/*
 * Answers questions about a mail from its current fields and opens its address as a web page.
 */
#include "model/mails/MailWrapper.h"

#include <algorithm>

#include "core/helpers/StringExtensions.h"
#include "platform/device/AddressOpener.h"

namespace model {

using core::IsNullOrWhiteSpace;

bool MailWrapper::IsInboxMail() const { return std::ranges::find(Channels(), "inbox") != Channels().end(); }
// Both texts are needed: a caption without an action gives no button.
bool MailWrapper::HasButton() const { return !IsNullOrWhiteSpace(ButtonCaption()) && !IsNullOrWhiteSpace(Action()); }
void MailWrapper::GoToUrl() const { platform::Addresses().OpenWebPage(UrlToOpen()); }

}  // namespace model
