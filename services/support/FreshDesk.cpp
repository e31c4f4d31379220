/*
 * Carries a user's messages and ratings to the support desk over HTTP and keeps the latest
 * conversation in memory. A fetch is a chain of answers: WithUser finds the desk's number for the
 * user, FetchLatestTicket takes the first ticket, FetchMessages reads its messages, and
 * FinishFetching stores them and tells MessagesFetched. Requests go through Send, where a failure
 * ends the running fetch and tells ActionFailed. Initialize has to come first. The user's number
 * stays in the preferences, so later runs can skip the lookup.
 */
#include "services/support/FreshDesk.h"

#include <algorithm>

#include "base/Text.h"
#include "core/json/JsonMapper.h"
#include "core/storage/PlayerPrefVariables.h"

namespace services {
namespace {

using Method = platform::HttpRequest::Method;

auto& CachedUser() { return core::PlayerPrefVariables::GetLong("FRESHDESK_USER_ID", true); }
auto& CachedFor() { return core::PlayerPrefVariables::GetString("FRESHDESK_USER_OF", true); }  // his id in the game

// Basic authentication: the key as the name, and any password.
std::string Credentials(const std::string& apiKey) {
  constexpr char Signs[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
  const std::string text = apiKey + ":X";
  std::string encoded;
  for (size_t at = 0; at < text.size(); at += 3) {
    uint32_t bits = 0;
    for (size_t i = 0; i < 3; ++i) bits = bits << 8 | (at + i < text.size() ? uint8_t(text[at + i]) : 0);
    // Three bytes give four signs of six bits, and '=' fills up what a short last group lacks. The
    // key "ab" makes the text "ab:X": the X left over is 0x58, which gives W and A, then two '='.
    for (size_t i = 0; i < 4; ++i) encoded += at + i <= text.size() ? Signs[bits >> (18 - 6 * i) & 63] : '=';
  }
  return encoded;
}

int64_t Id(const core::JsonData& object) {
  const core::JsonData& id = object["id"];
  return id.IsInt() ? id.GetInt() : id.GetLong();
}

core::JsonData Text(const std::string& text) { return core::JsonData(text); }

}  // namespace

FreshDesk& FreshDesk::I() {
  static FreshDesk& desk = *new FreshDesk;  // not destroyed with the process
  return desk;
}

bool FreshDesk::IsUserCached() { return CachedUser().HasValue(); }

void FreshDesk::Initialize(Settings value) {
  // Compared before the next line overwrites it. Another user's number must go, or WithUser would
  // hand it out for this one.
  if (CachedFor().Value() != value.tpUserId) CachedUser().DeleteKey();  // the earlier one may have left days ago
  CachedFor().SetValue(value.tpUserId);
  settings = std::move(value);
  latest.reset();
  isFetching = isOutdated = false;
  waitingForUser.clear();
  transfers.clear();
}

void FreshDesk::Reset() {
  for (auto* event : {&MessageSent, &MessagesFetched, &RatingPosted, &ActionFailed}) event->Clear();
  settings.reset();
  latest.reset();
  isFetching = isOutdated = false;
  waitingForUser.clear();
  transfers.clear();
}

void FreshDesk::Send(Method method, const std::string& path, const std::string& body, GotJson onAnswer) {
  if (!settings) throw base::Exception("Freshdesk should be initialized first");
  transfers.push_back(platform::Http().Send(
      {.address = settings->address + "api/v2/" + path,
       .method = method,
       .headers = {{"Authorization", "Basic " + Credentials(settings->apiKey)}, {"Content-Type", "application/json"}},
       .body = body},
      [this, onAnswer = std::move(onAnswer)](platform::HttpTransfer& transfer) {
        // Not before: one that is done may still have to tell its answer.
        std::erase_if(transfers, [&transfer](const auto& each) { return each.get() == &transfer; });
        if (transfer.Error() == platform::HttpError::None) {
          try {
            // A base::Exception thrown by onAnswer is caught here too, so a step that can't use
            // its answer also ends in ActionFailed.
            return onAnswer(core::JsonMapper::ToObject(transfer.Body()));
          } catch (const base::Exception&) {
            // An answer that can't be read is a failure like any other.
          }
        }
        // Otherwise isFetching would stay set, and later calls would wait for a fetch that has
        // ended.
        isFetching = isOutdated = false;
        waitingForUser.clear();
        ActionFailed.Dispatch();
      }));
}

// The desk knows users by numbers of its own.
void FreshDesk::WithUser(base::Callback<void(int64_t)> next) {
  if (IsUserCached()) return next(CachedUser().Value());
  waitingForUser.push_back(std::move(next));
  // The first caller has asked already. The others wait for the same answer, so that they don't
  // create the contact twice.
  if (waitingForUser.size() > 1) return;
  const auto keep = [this](const core::JsonData& contact) {
    CachedUser().SetValue(Id(contact));
    // The list is taken out before the calls, so a callback that changes waitingForUser doesn't
    // disturb the loop.
    for (const auto& waiting : std::exchange(waitingForUser, {})) waiting(CachedUser().Value());
  };
  Send(Method::Get, "contacts?external_id=" + settings->tpUserId, "", [this, keep](const core::JsonData& contacts) {
    if (contacts.Count() > 0) return keep(contacts[0]);
    core::JsonData contact;
    contact.Set("external_id", Text(settings->tpUserId));
    contact.Set("name", Text(settings->userName));
    Send(Method::Post, "contacts", contact.ToJson(), keep);
  });
}

// The pointer leads into latest, so it holds until a fetch ends, a message has been sent, or
// Initialize or Reset is called. A refresh returns null but leaves the old conversation in latest
// until the new one replaces it.
const std::vector<FreshDesk::Message>* FreshDesk::GetOrFetchLatestTicketMessages(bool refresh) {
  if (!settings) throw base::Exception("Freshdesk should be initialized first");
  if (latest && latest->messagesFetched && !refresh) return &latest->messages;
  if (!std::exchange(isFetching, true)) FetchLatestTicket();
  return nullptr;
}

void FreshDesk::FetchLatestTicket() {
  WithUser([this](int64_t user) {
    Send(Method::Get, "tickets?requester_id=" + std::to_string(user), "", [this](const core::JsonData& tickets) {
      // No ticket gives a conversation with id 0 and an empty list, which callers can tell from
      // the null of a running fetch.
      if (tickets.Count() == 0) return FinishFetching({});
      const core::JsonData& ticket = tickets[0];
      FetchMessages(
          {.id = Id(ticket), .isClosed = ticket["is_closed"].GetBoolean(), .isRated = ticket["is_rated"].GetBoolean()});
    });
  });
}

void FreshDesk::FetchMessages(Conversation conversation) {
  Send(Method::Get, "tickets/" + std::to_string(conversation.id) + "/conversations", "",
       [this, conversation = std::move(conversation)](const core::JsonData& list) mutable {
         // The desk's "incoming" means towards the desk, Message's means from it, hence the
         // negation. A time that can't be read becomes a default DateTime.
         for (const core::JsonData& message : list.Elements())
           conversation.messages.push_back(
               {.messageId = message["id"].ToString(),
                .content = message["body"].GetString(),
                .incoming = !message["incoming"].GetBoolean(),
                .time = base::DateTime::ParseRoundTrip(message["created_at"].GetString()).value_or(base::DateTime())});
         FinishFetching(std::move(conversation));
       });
}

void FreshDesk::FinishFetching(Conversation conversation) {
  // This list may lack the message sent meanwhile, so it is dropped and fetched again. isFetching
  // stays true, and MessagesFetched waits for the second round.
  if (std::exchange(isOutdated, false)) return FetchLatestTicket();
  conversation.messagesFetched = true;
  latest = std::move(conversation);
  isFetching = false;
  MessagesFetched.Dispatch();
}

void FreshDesk::PostMessage(const std::string& content, const std::vector<std::string>& tags) {
  const auto onSent = [this](const core::JsonData&) {
    latest.reset();  // it has one more now
    isOutdated = isFetching;
    MessageSent.Dispatch();
  };
  // A note needs a known, open ticket. Id 0 stands for no ticket, and until a fetch has filled
  // latest the message opens a new one.
  if (latest && latest->id != 0 && !latest->messages.empty() && !latest->isClosed) {
    core::JsonData note;
    note.Set("body", Text(content));
    return Send(Method::Post, "tickets/" + std::to_string(latest->id) + "/notes", note.ToJson(), onSent);
  }
  WithUser([this, content, tags, onSent](int64_t user) {
    core::JsonData ticket, list;
    list.SetJsonType(core::JsonType::Array);
    for (const std::string& tag : tags) list.Add(Text(tag));
    ticket.Set("requester_id", user);
    ticket.Set("subject", Text(settings->ticketTitle));
    ticket.Set("description", Text(content));
    ticket.Set("tags", list);
    Send(Method::Post, "tickets", ticket.ToJson(), onSent);
  });
}

void FreshDesk::PostRating(int64_t conversationId, Rating rating) {
  core::JsonData body;
  body.Set("rating", int32_t(rating));
  Send(Method::Post, "tickets/" + std::to_string(conversationId) + "/satisfaction_ratings", body.ToJson(),
       [this, conversationId](const core::JsonData&) {
         // Another conversation may have become the latest meanwhile. The mark turns
         // ShouldPostRating false without another fetch.
         if (latest && latest->id == conversationId) latest->isRated = true;
         RatingPosted.Dispatch();
       });
}

}  // namespace services
