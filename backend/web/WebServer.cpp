/*
 * Routes each http request to what answers it: content files, the support desk, browser pages,
 * settings, analytics events or purchases. The listener calls Answer on several threads at once,
 * so the events, the granted purchases and the replaced settings are touched only under the lock.
 * Files are read and the credit callback is run without it, so that neither holds up other
 * requests. Events and purchases that are sent again are told by their ids, and both lists are
 * bounded.
 */
#include "backend/web/WebServer.h"

#include <algorithm>
#include <charconv>

#include "backend/web/Pages.h"
#include "core/json/JsonMapper.h"
#include "wire/Serializer.h"

namespace backend {

namespace {

constexpr std::string_view ContentPath = "/content/";
constexpr size_t EventsKept = 1000, PurchasesKept = 1000;

WebAnswer NotFound() { return {.code = 404, .body = "{}"}; }

std::string Read(const platform::Path& file) {
  return std::filesystem::is_regular_file(file) ? platform::ReadText(file) : "{}";
}

// from_chars leaves the 0 in place when there is no number at the start or it doesn't fit; "12ab"
// gives 12.
int64_t ParseId(const std::string& text) {
  int64_t id = 0;
  std::from_chars(text.data(), text.data() + text.size(), id);
  return id;
}

// What the shop says that it holds.
communication::TokenOffer FindProduct(const std::string& settings, const std::string& id) {
  const core::JsonData all = core::JsonMapper::ToObject(settings);
  if (all.ContainsKey("Payments") && all["Payments"].ContainsKey("PaymentOffers"))
    for (const auto& offer :
         core::JsonMapper::ToObject<std::vector<communication::TokenOffer>>(all["Payments"]["PaymentOffers"].ToJson()))
      if (offer.productId == id) return offer;
  // An unknown product still reaches the credit callback, with its id and otherwise default
  // values.
  return {.productId = id};
}

}  // namespace

WebServer::WebServer(platform::Path contentFolder, uint16_t port, Credit credit)
    : contentFolder(std::move(contentFolder)),
      credit(std::move(credit)),
      listener([this](const WebRequest& request) { return Answer(request); }, port) {}

std::string WebServer::Address(const std::string& path) const {
  return "http://127.0.0.1:" + std::to_string(listener.Port()) + "/" + path;
}

std::vector<std::shared_ptr<Communication::EventV2>> WebServer::TrackedEvents() const {
  const std::lock_guard guard(lock);
  return {events.begin(), events.end()};
}

WebAnswer WebServer::Answer(const WebRequest& request) {
  const std::string& path = request.path;
  if (path.starts_with(ContentPath)) return AnswerContent(path.substr(ContentPath.size()));
  if (path.starts_with("/api/v2/")) return supportDesk.Answer(request);
  if (auto page = AnswerPage(request)) {
    // Atomic, as HasShownPageSince reads it from other threads without the lock.
    lastPage = std::chrono::steady_clock::now();
    return *std::move(page);
  }
  // What stands above answers whatever the method; all that follows is for POST only, so the order
  // of these checks matters.
  if (request.method != "POST") return NotFound();
  if (path == "/settings/" || path == "/settings") return AnswerSettings(request);
  if (path == "/api/v1/client/track-events") return AnswerEvents(request);
  if (path == "/api/quality" || path == "/api/report") return {.body = "{}"};
  if (path == "/payments/validate") return AnswerPurchase(request);
  return NotFound();
}

// The client asks again whenever it doesn't hear the answer, and also when this fails.
WebAnswer WebServer::AnswerPurchase(const WebRequest& request) {
  auto form = request.Form();
  // Looking up a missing field adds an empty text to the form. A map doesn't move its elements
  // when it grows, so this reference stays good through the lookups below.
  const std::string& transaction = form["transactionId"];
  bool isPaid = !transaction.empty() && !form["receipt"].empty();
  // An empty std::function throws when called, hence the check for a callback. A transaction that
  // is sent again gets here again too: the list below only keeps it from being listed twice.
  if (isPaid && credit)
    isPaid = credit({.transactionId = transaction,
                     .loginId = ParseId(form["userId"]),
                     .product = FindProduct(Settings(), form["productId"]),
                     .itemService = form["itemService"],
                     .itemId = form["itemId"]});
  {
    const std::lock_guard guard(lock);
    const bool isKnown =
        std::find(grantedPurchases.begin(), grantedPurchases.end(), transaction) != grantedPurchases.end();
    if (isPaid && !isKnown) grantedPurchases.push_back(transaction);
    // At most one was added by this call, so dropping the oldest one is enough to keep the bound.
    if (grantedPurchases.size() > PurchasesKept) grantedPurchases.erase(grantedPurchases.begin());
  }
  core::JsonData answer;
  answer.Set("success", isPaid);
  answer.Set("transactionId", transaction);
  return {.body = answer.ToJson()};
}

std::vector<std::string> WebServer::GrantedPurchases() const {
  const std::lock_guard guard(lock);
  return grantedPurchases;
}

void WebServer::SetSettings(std::string json) {
  const std::lock_guard guard(lock);
  settings = std::move(json);
}

WebAnswer WebServer::AnswerSettings(const WebRequest& request) const {
  if (request.Form()["action"] == "2") return {.body = Read(contentFolder / "payments.json")};
  return {.body = Settings()};
}

std::string WebServer::Settings() const {
  {
    const std::lock_guard guard(lock);
    // The copy is made before the guard goes; the file below is read after that.
    if (!settings.empty()) return settings;
  }
  return Read(contentFolder / "settings.json");
}

// Nothing outside of the folder.
WebAnswer WebServer::AnswerContent(const std::string& path) const {
  // Normalizing brings any way out to the front: "a/../../b" becomes "../b" and is refused, while
  // "a/../b" becomes "b". The test for an empty path has to come first, as such a path has no
  // first part to look at.
  const platform::Path asked = platform::Path(path).lexically_normal();
  const bool isInside = !path.empty() && asked.is_relative() && *asked.begin() != "..";
  if (!isInside || !std::filesystem::is_regular_file(contentFolder / asked)) return NotFound();
  return {.type = "application/octet-stream", .body = platform::ReadText(contentFolder / asked)};
}

WebAnswer WebServer::AnswerEvents(const WebRequest& request) {
  // Parsed before the lock is taken, so a big batch doesn't keep other threads waiting.
  const auto batch = Communication::AnalyticsSerializer().Deserialize<Communication::BatchEventRequestV2>(
      std::as_bytes(std::span(request.body)));
  const std::lock_guard guard(lock);
  for (const auto& event : batch->events)
    if (knownEvents.insert(event->eventUniqueId).second) events.push_back(event);  // else it was sent again
  // An id is forgotten together with its event, which keeps the set as small as the list. An event
  // that is sent again after 1000 newer ones therefore counts as new.
  for (; events.size() > EventsKept; events.pop_front()) knownEvents.erase(events.front()->eventUniqueId);
  return {.body = "{}"};
}

}  // namespace backend
