/*
 * Answers the http calls of a support desk that is held in memory. Answer takes the lock for the
 * whole call, splits the path and hands the request to the method for contacts, for tickets or for
 * one ticket; these take no lock themselves. Contacts, tickets, messages and ratings draw their
 * ids from one counter, so no two of them share an id.
 */
#include "backend/web/SupportDesk.h"

#include "base/Text.h"
#include "core/json/JsonMapper.h"
#include "core/json/MakeJson.h"
#include "platform/frame/Clock.h"

namespace backend {

using core::JsonArray;
using core::JsonData;
using core::JsonObject;

namespace {

constexpr const char* FirstReply = "Thank you for your message. We read every one.";

WebAnswer Created(int64_t id) { return {.code = 201, .body = JsonObject({{"id", id}}).ToJson()}; }

// What a posted object says; texts and numbers alike.
std::string Field(const JsonData& object, const char* name) {
  // Empty where the post is no object or lacks the name, so callers needn't check for either.
  return object.IsObject() && object.ContainsKey(name) ? object[name].ToString() : "";
}

// Text that doesn't begin with a number gives 0, which no contact has, as the counter is raised
// before its first use.
int64_t ToNumber(const std::string& text) { return std::strtoll(text.c_str(), nullptr, 10); }

}  // namespace

WebAnswer SupportDesk::Answer(const WebRequest& request) {
  const std::lock_guard guard(lock);
  // The empty piece before the first slash is left out: "/api/v2/tickets/5/notes" gives five
  // parts, with "5" in parts[3] and "notes" in parts[4].
  const auto parts = base::Split(request.path, "/", false);  // api, v2, contacts or tickets, an id, what of it
  if (parts.size() == 3 && parts[2] == "contacts") return AnswerContacts(request);
  if (parts.size() == 3 && parts[2] == "tickets") return AnswerTickets(request);
  // Ids are compared as text, so "05" doesn't find ticket 5; an unknown id falls through to the
  // 404.
  if (parts.size() == 5 && parts[2] == "tickets")
    for (Ticket& ticket : tickets)
      if (std::to_string(ticket.id) == parts[3]) return AnswerTicket(request, ticket, parts[4]);
  return {.code = 404, .body = "{}"};
}

WebAnswer SupportDesk::AnswerContacts(const WebRequest& request) {
  if (request.method == "POST") {
    const std::string externalId = Field(core::JsonMapper::ToObject(request.body), "external_id");
    // The map puts a 0 for an external id that it hasn't seen, which marks it as still without a
    // number. Posting the same one again gives the first id.
    int64_t& id = contacts[externalId];
    if (id == 0) id = ++lastId;
    return Created(id);
  }
  JsonData found = JsonArray();
  const auto asked = request.query.find("external_id");
  // Without external_id in the query the list stays empty; it doesn't turn into a list of all
  // contacts.
  for (const auto& [externalId, id] : contacts)
    if (asked != request.query.end() && externalId == asked->second)
      found.Add(JsonObject({{"id", id}, {"external_id", externalId}}));
  return {.body = found.ToJson()};
}

WebAnswer SupportDesk::AnswerTickets(const WebRequest& request) {
  if (request.method == "POST") {
    const JsonData posted = core::JsonMapper::ToObject(request.body);
    // If the contact took id 1 on a new desk, the ticket gets 2, the description 3 and the reply
    // 4.
    Ticket& ticket = tickets.emplace_back(Ticket{
        .id = ++lastId, .contact = ToNumber(Field(posted, "requester_id")), .subject = Field(posted, "subject")});
    AddMessage(ticket, Field(posted, "description"), true);
    AddMessage(ticket, FirstReply, false);
    return Created(ticket.id);
  }
  JsonData found = JsonArray();
  const auto requester = request.query.find("requester_id");
  // New tickets are added at the end, so walking backwards gives the latest first.
  for (auto ticket = tickets.rbegin(); ticket != tickets.rend(); ++ticket)
    if (requester != request.query.end() && ticket->contact == ToNumber(requester->second))
      found.Add(JsonObject(
          {{"id", ticket->id}, {"subject", ticket->subject}, {"is_closed", false}, {"is_rated", ticket->isRated}}));
  return {.body = found.ToJson()};
}

WebAnswer SupportDesk::AnswerTicket(const WebRequest& request, Ticket& ticket, const std::string& subject) {
  if (subject == "notes" && request.method == "POST") {
    AddMessage(ticket, Field(core::JsonMapper::ToObject(request.body), "body"), true);
    return Created(ticket.messages.back().id);
  }
  if (subject == "satisfaction_ratings" && request.method == "POST") {
    ticket.isRated = true;
    return Created(++lastId);
  }
  if (subject != "conversations") return {.code = 404, .body = "{}"};
  JsonData messages = JsonArray();
  for (const Message& message : ticket.messages)
    messages.Add(JsonObject({{"id", message.id},
                             {"body", message.body},
                             {"incoming", message.isIncoming},
                             {"created_at", base::DateTime::FromUnixMilliseconds(message.time).ToRoundTripText()}}));
  return {.body = messages.ToJson()};
}

void SupportDesk::AddMessage(Ticket& ticket, std::string body, bool isIncoming) {
  ticket.messages.push_back({.id = ++lastId,
                             .body = std::move(body),
                             .isIncoming = isIncoming,
                             .time = platform::UtcNow().ToUnixMilliseconds()});
}

}  // namespace backend
