#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/DateTime.h"
#include "core/QvDelegate.h"
#include "platform/network/HttpClient.h"

namespace core {
class JsonData;
}

namespace services {

// The user's conversations with the people who support the game.
//
//   desk.Initialize({.address = ..., .apiKey = ..., .externalUserId = "1001"});
//   if (const auto* messages = desk.GetOrFetchLatestTicketMessages(false)) Show(*messages);
//   else ...                                                           MessagesFetched tells when they are there
class FreshDesk {
 public:
  enum class Rating : int32_t {
    ExtremelyUnhappy = -103,
    VeryUnhappy = -102,
    Unhappy = -101,
    Neutral = 100,
    Happy = 101,
    VeryHappy = 102,
    ExtremelyHappy = 103,
  };
  struct Settings {
    std::string address;  // of the desk, with a slash at its end
    std::string apiKey;   // from the game's settings; a secret
    std::string tpUserId;
    std::string userName;
    std::string ticketTitle;
  };
  struct Message {
    std::string messageId;
    std::string content;
    bool incoming = false;  // from the desk
    base::DateTime time;
  };
  struct Conversation {
    int64_t id = 0;
    bool messagesFetched = false;
    bool isClosed = false;
    bool isRated = false;
    std::vector<Message> messages = {};
  };

  static FreshDesk& I();

  void Initialize(Settings value);  // also for another user
  bool Initialized() const { return settings.has_value(); }
  static bool IsUserCached();  // the desk knows this device's user
  void Reset();                // nobody hears of it any more

  // None while they are on their way. Throws before Initialize.
  const std::vector<Message>* GetOrFetchLatestTicketMessages(bool refresh);
  const std::optional<Conversation>& LatestConversation() const { return latest; }
  bool ShouldPostRating() const { return latest && latest->isClosed && !latest->isRated; }

  // Goes into the latest conversation while that is open, else into a new one.
  void PostMessage(const std::string& content, const std::vector<std::string>& tags);
  void PostRating(int64_t conversationId, Rating rating);

  core::QvDelegate<> MessageSent{"MessageSent"};
  core::QvDelegate<> MessagesFetched{"MessagesFetched"};
  core::QvDelegate<> RatingPosted{"RatingPosted"};
  core::QvDelegate<> ActionFailed{"ActionFailed"};

 private:
  using GotJson = base::Callback<void(const core::JsonData& answer)>;

  void Send(platform::HttpRequest::Method method, const std::string& path, const std::string& body, GotJson onAnswer);
  void WithUser(base::Callback<void(int64_t userId)> next);
  void FetchLatestTicket();
  void FetchMessages(Conversation conversation);
  void FinishFetching(Conversation conversation);

  std::optional<Settings> settings;
  std::optional<Conversation> latest;
  bool isFetching = false;
  bool isOutdated = false;  // a message was sent while the others were on their way
  std::vector<base::Callback<void(int64_t userId)>> waitingForUser;
  std::vector<std::shared_ptr<platform::HttpTransfer>> transfers;
};

}  // namespace services
