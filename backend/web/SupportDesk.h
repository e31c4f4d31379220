#pragma once

#include <map>
#include <mutex>

#include "backend/web/HttpListener.h"

namespace backend {

// Keeps what users write to support, in conversations, and answers the first message of each.
//
//   GET  api/v2/contacts?external_id=1001       the contact of that user, in a list
//   POST api/v2/contacts                        {"external_id", "name"}
//   GET  api/v2/tickets?requester_id=1          his conversations, the latest first
//   POST api/v2/tickets                         {"requester_id", "subject", "description", "tags"}
//   GET  api/v2/tickets/5/conversations         {"id", "body", "incoming", "created_at"} for each message
//   POST api/v2/tickets/5/notes                 {"body"}
//   POST api/v2/tickets/5/satisfaction_ratings  {"rating"}
class SupportDesk {
 public:
  WebAnswer Answer(const WebRequest& request);

 private:
  struct Message {
    int64_t id;
    std::string body;
    bool isIncoming;  // from the user
    int64_t time;
  };
  struct Ticket {
    int64_t id;
    int64_t contact;
    std::string subject;
    bool isRated = false;
    std::vector<Message> messages;
  };

  WebAnswer AnswerContacts(const WebRequest& request);
  WebAnswer AnswerTickets(const WebRequest& request);
  WebAnswer AnswerTicket(const WebRequest& request, Ticket& ticket, const std::string& subject);
  void AddMessage(Ticket& ticket, std::string body, bool isIncoming);

  std::mutex lock;  // guards all below
  int64_t lastId = 0;
  std::map<std::string, int64_t> contacts;  // by external id
  std::vector<Ticket> tickets;
};

}  // namespace backend
