#pragma once

#include <map>

#include "base/DateTime.h"
#include "model/state/GameModel.h"

namespace model {

// A line of the support chat.
struct HelpshiftChatData {
  std::string messageId;  // of rating lines that of the conversation
  std::string message;
  base::DateTime time;
  bool isReplyMessage = false;   // from the people who support the game
  bool isRatingMessage = false;  // stands for the stars that the user may give
};

// The user's latest conversation with the people who support the game, for a chat screen. ModelUpdated tells when it
// has changed.
class HelpshiftModel : public GameModel<HelpshiftModel> {
 public:
  const std::vector<HelpshiftChatData>& Messages() const { return messages; }
  bool MessagesFetched() const;

  void InitializeAPI();  // when the chat opens; nothing where the game has no support desk
  void Send(const std::string& message);
  void SetRatingForMessage(const std::string& messageId, int32_t rating);  // 1 to 5 stars, sent with the next message

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;
  void Unsubscribe() override;
  void Clear() override;

 private:
  void RefreshMessages();
  void OnActionFailed();
  void CheckForMessages(const std::string& notification);

  std::vector<std::string> tags;
  std::map<std::string, int32_t> messageRatings;
  std::vector<HelpshiftChatData> messages;
  int64_t initializedFor = 0;  // the user
};

}  // namespace model
