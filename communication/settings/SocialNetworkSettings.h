/*
 * Holds what the game needs to know about social networks: which it supports, which comes first,
 * and the addresses and ids used with them. Networks are identified by text, for which the
 * constants give the spelling. The two free functions describe the section and the services listed
 * in it.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "communication/settings/HomeServers.h"
#include "core/settings/SettingsKeeper.h"

namespace communication {

struct SocialService {
  std::string name;
  std::string url;
};

struct SocialNetworkSettings : core::QvSettings<SocialNetworkSettings> {
  // These are plain character pointers. Comparing one with a std::string such as primaryNetwork
  // compares the text, but comparing two of them with each other compares addresses.
  static constexpr const char* Facebook = "Facebook";
  static constexpr const char* GooglePlus = "GooglePlus";
  static constexpr const char* GameCenter = "GameCenter";
  static constexpr const char* Ghost = "Ghost";

  int32_t loginVersion = 0;
  std::vector<std::string> supportedNetworks = {Facebook};
  // By default this is the single entry of supportedNetworks. The two are set separately, so
  // changing one leaves the other as it is.
  std::string primaryNetwork = Facebook;
  std::map<std::string, std::string> achievementIds;  // the platform's by the game's
  std::string fbAppPageId;                            // the place of posts that name friends
  bool usePostToWallPopups = false;                   // else posts are not sent
  std::vector<SocialService> socialServicesList;
  // Ends with a slash, so it is a folder to which the name of a page is appended.
  std::string appPages = HomeServers::I().web + "apps/";  // where the network shows the pages of games
  std::string openGraphNamespace = "tellmar";
};

inline void Describe(base::Description<SocialService>& type) {
  // The name is spelt "URL" here, unlike the "Url" in names such as "SettingsUrl".
  type.Name("SocialService").Field<&SocialService::name>("Name").Field<&SocialService::url>("URL");
}

inline void Describe(base::Description<SocialNetworkSettings>& type) {
  type.Name("SocialNetworkSettings");
  type.Field<&SocialNetworkSettings::loginVersion>("LoginVersion");
  type.Field<&SocialNetworkSettings::supportedNetworks>("SupportedNetworks");
  type.Field<&SocialNetworkSettings::primaryNetwork>("PrimaryNetwork");
  type.Field<&SocialNetworkSettings::achievementIds>("AchievementIds");
  type.Field<&SocialNetworkSettings::fbAppPageId>("FbAppPageId");
  type.Field<&SocialNetworkSettings::usePostToWallPopups>("UsePostToWallPopups");
  type.Field<&SocialNetworkSettings::socialServicesList>("SocialServicesList");
  type.Field<&SocialNetworkSettings::appPages>("AppPages");
  type.Field<&SocialNetworkSettings::openGraphNamespace>("OpenGraphNamespace");
}

}  // namespace communication
