#pragma once

#include <map>
#include <set>

#include "backend/game/EconomyNotes.h"
#include "backend/game/SeasonNotes.h"
#include "platform/storage/File.h"
#include "wire/Parts.h"
#include "wire/messages/Accounts.h"
#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Contracts.h"
#include "wire/messages/Cup.h"
#include "wire/messages/League.h"
#include "wire/messages/Login.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Transfers.h"
#include "wire/messages/TrophyRoad.h"
#include "world/sample/Account.h"

namespace backend {

// What something that can be claimed once has given.
struct Gain {
  std::shared_ptr<Communication::GainedRewardInfo> reward;
  std::vector<std::shared_ptr<Communication::ClaimedTrophyRoadMilestone>> milestones;  // that came with it
};

// A user as the server keeps him.
struct Account {
  int64_t loginId = 0;
  std::string languageCode = {};

  // Who may log in as him. The proofs are hashed.
  std::shared_ptr<Communication::GWUser> identities = Communication::New<Communication::GWUser>();

  // What he is told at login, as it stands now.
  std::shared_ptr<Communication::CleanLoginResponse> state;

  std::shared_ptr<Communication::LeagueData> league;
  std::shared_ptr<Communication::CupData> cup;
  std::shared_ptr<Communication::ChampionsLeagueData> championsLeague;
  std::shared_ptr<Communication::GetTransfersResponse> market;
  std::map<std::string, std::shared_ptr<Communication::ContractNegotiation>> negotiations;  // by player

  SeasonNotes season;
  EconomyNotes economy;
  std::map<std::string, Gain> gains = {};  // by what was claimed. When the server ends, only one is kept:
  std::string lastMatch = {};              // its rewards may not have been seen yet
  std::set<int64_t> watchedAuctions = {};  // at which he is looking
  std::string toldOffers = {};             // the last list of special offers, as he got it

  // What his client was told last, so that it hears of every change.
  std::map<Communication::Part, Communication::Bytes> known = {};

  bool isChanged = false;             // since the next was made of it
  Communication::Bytes content = {};  // of its file
  bool isWritten = false;             // and the file has it
  bool isOlder = false;               // the last file was damaged, and the user doesn't know yet
};

// The accounts, each in a file of its own, with an older one beside it that the disk surely has. Of their proofs only
// hashes are kept.
class AccountStore {
 public:
  // Reads what is there. A file that can't be understood is set aside, and the older one holds. Throws where one can't
  // be opened, as for lack of rights: its user is as he was once it can.
  explicit AccountStore(platform::Path folder);

  Account& Create(int64_t now, Communication::Career career);

  // Whatever the user had is gone.
  static void Begin(Account& account, Communication::Career career, int64_t now);

  Account* Find(int64_t loginId);
  Account* Find(Communication::SocialNetworkType network, const std::string& id);
  std::map<int64_t, Account>& All() { return accounts; }

  // Whoever shows the same bytes later is he.
  static void AddIdentity(Account& account, Communication::SocialNetworkType network, const std::string& id,
                          std::span<const std::byte> proof);
  static bool IsProven(const Account& account, Communication::SocialNetworkType network,
                       std::span<const std::byte> proof);

  // A program that ends at any moment loses nothing that was saved; a computer that does, nothing that was synced.
  // Throws where the disk takes no more.
  void SaveChanges();
  std::set<platform::Path> TakeUnsynced() { return std::exchange(unsynced, {}); }
  void OnSynced(const std::set<platform::Path>& files);

  // Whether there was an account of which neither file could be read. Tells once.
  bool TakeLoss() { return std::exchange(hasLostSomebody, false); }

  static void Remember(Account& account);
  static void Undo(Account& account);  // everything since it was saved or remembered

 private:
  void Read(const std::string& name);
  void Write(const platform::Path& file, std::span<const std::byte> content);
  static Communication::Bytes Pack(const Account& account);
  static Account Unpack(Communication::Bytes content);  // throws where it makes no sense

  const platform::Path folder;
  std::map<int64_t, Account> accounts;
  std::set<platform::Path> unsynced, synced;
  bool hasLostSomebody = false;
};

}  // namespace backend
