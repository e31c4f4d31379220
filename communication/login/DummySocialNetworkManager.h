/*
 * Declares a social network that needs no server: lookups give users made from the ids asked for,
 * and the friend lists come from ids in AppSettings.
 */
#pragma once

#include "communication/login/AbstractSocialNetworkManager.h"

namespace communication {

// A network of made-up users, whom AppSettings names.
class DummySocialNetworkManager : public AbstractSocialNetworkManager {
 public:
  SocialNetworkUserPtr LoggedInUser() override;
  void GetUser(const std::string& id, GotUser callback, Done onError, int32_t fields, int32_t pictureWidth,
               const Parameters& parameters) override;
  void GetMultipleUsers(const Texts& ids, GotUsers callback, Done onError, int32_t fields,
                        int32_t pictureWidth) override;
  void GetPlayingFriendsForUser(GotUsers callback, Done onError) override;
  void GetNonPlayingFriendsForUser(GotUsers callback, Done onError) override;

 private:
  // The id serves as each name too: "7" gives a user whose id, name, firstName and lastName are
  // "7".
  static SocialNetworkUserPtr GenerateDummyUser(const std::string& id);
  static SocialNetworkUsers GenerateDummyUsers(const Texts& ids);
};

}  // namespace communication
