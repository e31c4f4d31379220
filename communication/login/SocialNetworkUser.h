#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace communication {

enum class Gender : int32_t { Female, Male, Unknown };

// A user as a social network knows him.
class SocialNetworkUser {
 public:
  // How much of a user has been loaded.
  enum Fields : int32_t { Basic = 1, Extended = 2 };

  virtual ~SocialNetworkUser() = default;

  virtual std::string Name() const { return name; }
  void SetBirthday(const std::string& text);  // "MM/DD/YYYY"; the end may be missing

  int32_t fieldsLoaded = 0;
  std::string id;
  std::string validationData;  // proves to the game's servers who he is; a secret
  std::string username;
  std::string firstName;
  std::string lastName;
  std::string name;
  Gender gender = Gender::Female;
  std::string email;
  int32_t birthdayMonth = 0;
  int32_t birthdayDay = 0;
  int32_t birthdayYear = 0;
  std::string pictureUri;
  std::string locale;
  std::vector<std::shared_ptr<SocialNetworkUser>> friends;

  // Of requests that others sent him and that he has not seen yet.
  std::vector<std::string> userIdsThatSentRequests;
  std::vector<std::map<std::string, std::string>> customAppRequestParams;
};

using SocialNetworkUserPtr = std::shared_ptr<SocialNetworkUser>;
using SocialNetworkUsers = std::vector<SocialNetworkUserPtr>;

// Stands for a user who could not be loaded.
class UnavailableUser : public SocialNetworkUser {
 public:
  explicit UnavailableUser(std::string userId) { id = std::move(userId); }
  std::string Name() const override { return "Unknown user"; }
};

}  // namespace communication
