/*
 * Keeps users' accounts in memory and in one file for each, and brings them back after a restart
 * or a refused request. Pack turns an account into framed sections led by a checksum; Unpack
 * reverses this and fills absent sections from samples. The fields content, isChanged and
 * isWritten tie the three forms together: the bytes last made or read, whether the account may
 * differ from them, and whether the file has them. Write puts paths into unsynced, a caller takes
 * them from there and reports them to OnSynced, and only then may a file become the older copy.
 */
#include "backend/game/AccountStore.h"

#include <openssl/sha.h>

#include "backend/game/Competitions.h"
#include "backend/game/Moments.h"
#include "backend/game/WorldRules.h"
#include "base/Checked.h"
#include "base/DateTime.h"
#include "communication/session/ProtocolParser.h"
#include "core/json/JsonMapper.h"
#include "platform/device/Guid.h"
#include "platform/frame/Clock.h"
#include "wire/Serializer.h"
#include "wire/messages/Contracts.h"
#include "wire/messages/General.h"
#include "wire/messages/MatchRequests.h"
#include "wire/messages/Wallet.h"
#include "world/sample/Account.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;
using communication::Message;
using communication::ProtocolParser;

namespace {

constexpr int64_t FirstLoginId = 1001;
// Has to equal the length of the text from NewGuid: Seal writes the salt without a length, and
// Opens splits the sealed bytes here.
constexpr size_t SaltSize = 36;

// Until the user chooses his own.
UserInfo NewUser(int64_t userId) { return UserInfo({.userId = userId, .name = "You"}); }
ClubInfo NewClub() { return ClubInfo({.Name = "Riverside Rovers", .PrimaryColorId = 9, .EmblemId = 3}); }

// A file is a row of frames, as on the wire. These are their handler codes.
enum Section {
  Identities,
  State,
  League,
  Cup,
  ChampionsLeague,
  Market,
  Negotiation,
  Language,
  Season,
  Economy,
  Checksum,
  LastMatch
};

// SHA-256 over the salt followed directly by the proof. ChecksumOf passes the content as the salt
// and no proof, which gives the plain hash of the content.
Bytes Hash(std::span<const std::byte> salt, std::span<const std::byte> proof) {
  Bytes salted(salt.begin(), salt.end());
  salted.insert(salted.end(), proof.begin(), proof.end());
  Bytes hash(SHA256_DIGEST_LENGTH);
  SHA256(reinterpret_cast<const unsigned char*>(salted.data()), salted.size(),
         reinterpret_cast<unsigned char*>(hash.data()));
  return hash;
}

// The salt, then the hash.
Bytes Seal(std::span<const std::byte> proof) {
  const std::string salt = platform::NewGuid();
  const auto bytes = std::as_bytes(std::span(salt));
  Bytes sealed(bytes.begin(), bytes.end());
  const Bytes hash = Hash(bytes, proof);
  sealed.insert(sealed.end(), hash.begin(), hash.end());
  return sealed;
}

constexpr const char* FileEnding = ".account";
constexpr const char* OlderEnding = ".older";  // behind the other

// What stands before all else.
Bytes ChecksumOf(std::span<const std::byte> content) {
  return ProtocolParser::Pack({.handlerCode = Checksum, .payload = Hash(content, {})});
}

// The checksum frame has the same length for every content, so the frame of nothing tells where it
// ends. Content shorter than that leaves a prefix that can't equal a full frame, and the answer is
// false, for an empty file too.
bool IsWhole(std::span<const std::byte> content) {
  const size_t size = std::min(ChecksumOf({}).size(), content.size());
  return std::ranges::equal(content.first(size), ChecksumOf(content.subspan(size)));
}

// As it was written, whatever has happened to the disk meanwhile.
bool HoldsAnAccount(const platform::Path& file) {
  // Only the checksum is compared; nothing is deserialized. A file that is gone or can't be read
  // counts as holding none.
  try {
    return IsWhole(platform::ReadFile(file));
  } catch (const base::IOException&) {
    return false;
  }
}

bool Opens(std::span<const std::byte> sealed, std::span<const std::byte> proof) {
  // Without this, first and subspan would reach past the end. Exactly 36 bytes get through, but
  // leave an empty hash that equals none.
  if (sealed.size() < SaltSize) return false;
  return std::ranges::equal(sealed.subspan(SaltSize), Hash(sealed.first(SaltSize), proof));
}

// An account from before one of these existed has none of it: it is as new as for a new user.
void AddWhatIsMissing(Account& account) {
  using State = CleanLoginResponse;
  const int64_t now = platform::UtcNow().ToUnixMilliseconds();
  // Fills null sections only, so what the user already has stays as it is. addAll applies this to
  // each listed member of the state; a new section of the login response has to be listed there to
  // reach existing accounts.
  const auto add = [](auto& section, const auto& sample) {
    if (!section) section = sample;
  };
  const auto fresh = SampleAccount(now, Career::BrandNew);
  const auto addAll = [&](auto... sections) { (add(*account.state.*sections, *fresh.*sections), ...); };
  addAll(&State::userInfo, &State::tutorialsProgress, &State::trophyRoadSettings, &State::wallet,
         &State::trophyRoadProgress, &State::trainingData, &State::squadData, &State::packsData, &State::userData,
         &State::allMatchesStats, &State::leagueInformation, &State::stadiumData, &State::shopData,
         &State::cupInformation, &State::championsLeagueInformation, &State::idleTrainingInformation,
         &State::seasonInformation, &State::quests, &State::basicSettings, &State::contractsInfo,
         &State::contractsNegotiationData);
  add(account.league, SampleLeague(now));
  add(account.cup, SampleCup(now));
  add(account.championsLeague, SampleChampionsLeague(now));
  add(account.market, SampleTransfers(now));
}

}  // namespace

AccountStore::AccountStore(platform::Path accountFolder) : folder(std::move(accountFolder)) {
  if (!std::filesystem::is_directory(folder)) return;
  // A set, so that a file and its older one give one name. For "1001.account.older" the stem is
  // "1001.account", which is found even if the newer file is missing. A leftover
  // "1001.account.new" matches neither ending and is ignored.
  std::set<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    const std::string name = entry.path().filename();
    if (name.ends_with(FileEnding)) names.insert(name);
    if (name.ends_with(std::string(FileEnding) + OlderEnding)) names.insert(entry.path().stem());
  }
  for (const std::string& name : names) Read(name);
}

// Tries the file and then the older one, and stops at the first that unpacks. A file that fails is
// set aside under the message of its exception. isOlder becomes true only through such a failure,
// not because the first file is absent.
void AccountStore::Read(const std::string& name) {
  bool isOlder = false;
  for (const platform::Path& file : {folder / name, folder / (name + OlderEnding)}) {
    if (!platform::IsThere(file)) continue;
    try {
      Account account = Unpack(platform::ReadFile(file));
      TakeTodaysRules(account);
      MendRounds(account, platform::UtcNow().ToUnixMilliseconds());
      // The two calls above may have altered the account, so its bytes have to be made again at
      // the next save.
      account.isChanged = true;
      account.isOlder = isOlder;
      accounts[account.loginId] = std::move(account);
      // Lets the next Write turn this file into the older one. After a failure the path stays out,
      // so the older file that was just read isn't replaced by that write.
      if (!isOlder) synced.insert(folder / name);  // since the last run
      return;
    } catch (...) {
      platform::SetAside(file, base::Exception::Current().Message());
      isOlder = true;
    }
  }
  hasLostSomebody = true;
}

Account& AccountStore::Create(int64_t now, Career career) {
  // The map is ordered, so its last key is the highest: after 1001 and 1005 comes 1006. The
  // reference that is returned stays valid when further accounts are added.
  const int64_t loginId = accounts.empty() ? FirstLoginId : accounts.rbegin()->first + 1;
  Account& account = accounts[loginId];
  account.loginId = loginId;
  account.identities->loginId = loginId;
  Begin(account, career, now);
  return account;
}

// Replaces state, market and competitions but keeps identities and language, so the user can still
// log in. Both branches have to leave league, cup and championsLeague set, because Pack
// dereferences them.
void AccountStore::Begin(Account& account, Career career, int64_t now) {
  UserInfo user = NewUser(account.loginId);
  if (career == Career::FullSeason || career == Career::EverythingUnlocked) user.name = "Alex Moore";
  const SampleOwner owner(user, NewClub());
  account.state = SampleAccount(now, career);
  account.market = SampleTransfers(now);
  account.negotiations.clear();
  // Also keeps an old lastMatch out of the file, since Pack writes it only if it finds it among
  // the gains.
  account.gains.clear();
  if (career == Career::FullSeason || career == Career::EverythingUnlocked) {
    account.season = {.number = 1};
    account.league = SampleLeague(now);
    account.cup = SampleCup(now);
    account.championsLeague = SampleChampionsLeague(now);
  } else {
    BeginFirstSeason(account, now);
  }
  if (account.state->myBiddedPlayers.empty()) *account.market = {};  // the first list is one for his squad
  // Each of these auctions needs at least one bid, as the last is read unchecked. Where the user
  // leads with 500, both the balance and the reserved amount grow by 500, so the difference
  // between them stays the same.
  for (const auto& player : account.market->myBiddedPlayers) {
    const AuctionBid& highest = *player->auctionState->bids.back();
    if (highest.bidder->userInfo->userId != account.loginId) continue;
    account.state->wallet->softCurrency += highest.offer->softCurrency;  // he can't have bid what he hasn't got
    account.state->wallet->reservedSoftCurrency += highest.offer->softCurrency;
  }
  // AdvanceAuctions counts the rivals' bids from here, so the time before the account began brings
  // none.
  account.economy.seenAt = now;
  account.isChanged = true;
}

Account* AccountStore::Find(int64_t loginId) {
  const auto found = accounts.find(loginId);
  return found == accounts.end() ? nullptr : &found->second;
}

// Searches all accounts in the order of their login ids and returns the first match, or null.
Account* AccountStore::Find(SocialNetworkType network, const std::string& id) {
  for (auto& [loginId, account] : accounts)
    for (const auto& identity : account.identities->socialNetworks)
      if (identity->snType == network && identity->snId == id) return &account;
  return nullptr;
}

// Seal draws a new salt each time, so equal proofs give different bytes and can only be compared
// through Opens.
void AccountStore::AddIdentity(Account& account, SocialNetworkType network, const std::string& id,
                               std::span<const std::byte> proof) {
  account.identities->socialNetworks.push_back(
      New<SocialNetworkLoginInfo>({.snType = network, .snId = id, .validationData = Seal(proof)}));
  account.isChanged = true;
}

bool AccountStore::IsProven(const Account& account, SocialNetworkType network, std::span<const std::byte> proof) {
  return std::ranges::any_of(account.identities->socialNetworks, [&](const auto& identity) {
    // Missing data becomes empty bytes, which are shorter than a salt and so prove nothing.
    return identity->snType == network && Opens(identity->validationData.value_or(Bytes()), proof);
  });
}

// The same account has to give the same bytes, since SaveChanges and Remember compare them to see
// whether anything needs writing. What has no section here, such as known or watchedAuctions,
// doesn't outlive the program.
Bytes AccountStore::Pack(const Account& account) {
  Bytes content;
  const Serializer serializer;
  const auto add = [&](Section section, const Record& record) {
    const auto frame = ProtocolParser::Pack({.handlerCode = section, .payload = serializer.Serialize(record)});
    content.insert(content.end(), frame.begin(), frame.end());
  };
  add(Identities, *account.identities);
  add(State, *account.state);
  add(League, *account.league);
  add(Cup, *account.cup);
  add(ChampionsLeague, *account.championsLeague);
  add(Market, *account.market);
  add(Language, StringMessage({.message = account.languageCode}));
  add(Season, StringMessage({.message = core::JsonMapper::ToJson(account.season)}));
  add(Economy, StringMessage({.message = core::JsonMapper::ToJson(account.economy)}));
  for (const auto& [player, negotiation] : account.negotiations) add(Negotiation, *negotiation);
  if (const auto last = account.gains.find(account.lastMatch); last != account.gains.end())
    add(LastMatch, FinishStadiumMatchResponse({.matchId = last->first,
                                               .autoClaimedMilestones = last->second.milestones,
                                               .gainedRewards = last->second.reward}));
  // Made last, because it covers all the frames, and put first, because IsWhole looks for it
  // there.
  const Bytes checksum = ChecksumOf(content);
  content.insert(content.begin(), checksum.begin(), checksum.end());
  return content;
}

// Packs only what has changed. After Remember an account can be unchanged but not yet written;
// then its content is written as it stands. If Write throws, the flags and the content are still
// as before, so the next call tries that account again.
void AccountStore::SaveChanges() {
  for (auto& [loginId, account] : accounts) {
    if (!account.isChanged && account.isWritten) continue;
    Bytes content = account.isChanged ? Pack(account) : account.content;
    if (!account.isWritten || content != account.content) {
      Write(folder / (std::to_string(loginId) + FileEnding), content);
      account.content = std::move(content);
    }
    account.isWritten = true;
    account.isChanged = false;
  }
}

// Without waiting for the disk: a program that ends at any moment leaves the old or the new content. What the disk has
// for sure, and has undamaged, becomes the older file.
void AccountStore::Write(const platform::Path& file, std::span<const std::byte> content) {
  platform::MakeFolder(folder);
  const platform::Path neighbour = file.string() + ".new";
  // A run that was stopped midway may have left one, and the next step creates the file anew.
  std::filesystem::remove(neighbour);
  platform::File(neighbour, platform::File::Mode::CreateNew, true).Write(content);
  // The path leaves synced in any case, as the new content isn't on the disk for sure. Say A is
  // synced, then B and C are written with no sync between: B makes A the older file, C merely
  // replaces B, and A remains.
  if (synced.erase(file) && HoldsAnAccount(file)) std::filesystem::rename(file, file.string() + OlderEnding);
  std::filesystem::rename(neighbour, file);
  unsynced.insert(file);
}

void AccountStore::OnSynced(const std::set<platform::Path>& files) {
  // A path that was written again while the sync ran is back in unsynced, and the sync may have
  // missed its newest content. Both inputs have to be sorted, which sets are.
  std::ranges::set_difference(files, unsynced, std::inserter(synced, synced.end()));  // these were written again
}

// Makes the present state the one that Undo returns to, without touching the disk. isWritten
// survives only if the file was up to date and the new bytes are the same; otherwise SaveChanges
// writes them later.
void AccountStore::Remember(Account& account) {
  if (!std::exchange(account.isChanged, false)) return;
  Bytes content = Pack(account);
  account.isWritten = account.isWritten && content == account.content;
  account.content = std::move(content);
}

// What the client knows is forgotten too: whoever was refused is told how things stand.
void AccountStore::Undo(Account& account) {
  // There has to be content from a load, a save or Remember: empty content has no state, and
  // Unpack throws. In that case the account is still untouched.
  Account before = Unpack(account.content);
  before.isWritten = account.isWritten;
  // The file holds the gain of the last match only, so the others would be lost if they weren't
  // carried over.
  before.gains = std::move(account.gains);
  before.watchedAuctions = std::move(account.watchedAuctions);
  account = std::move(before);
}

Account AccountStore::Unpack(Bytes content) {
  const Serializer serializer;
  ProtocolParser parser;
  parser.AppendBytes(content);
  Account account;
  // Codes without a case below are skipped, and sections that are absent keep their defaults or
  // stay null until AddWhatIsMissing.
  while (const auto section = parser.Unpack()) {
    const auto read = [&]<class Content>(std::shared_ptr<Content>& into) {
      into = serializer.Deserialize<Content>(section->payload);
    };
    switch (section->handlerCode) {
      case Identities: read(account.identities); break;
      case State: read(account.state); break;
      case League: read(account.league); break;
      case Cup: read(account.cup); break;
      case ChampionsLeague: read(account.championsLeague); break;
      case Market: read(account.market); break;
      case Language: account.languageCode = serializer.Deserialize<StringMessage>(section->payload)->message; break;
      case Season:
        core::JsonMapper::ToObject(account.season, serializer.Deserialize<StringMessage>(section->payload)->message);
        break;
      case Economy:
        core::JsonMapper::ToObject(account.economy, serializer.Deserialize<StringMessage>(section->payload)->message);
        break;
      case Checksum:
        // Checks the entire content, not this frame's payload. As the frame comes first, damage is
        // found before the other sections are read.
        if (!IsWhole(content)) throw base::FormatException("It isn't as it was written");
        break;
      case LastMatch: {
        const auto last = serializer.Deserialize<FinishStadiumMatchResponse>(section->payload);
        account.lastMatch = last->matchId;
        account.gains[last->matchId] = {last->gainedRewards, last->autoClaimedMilestones};
        break;
      }
      case Negotiation: {
        const auto negotiation = serializer.Deserialize<ContractNegotiation>(section->payload);
        account.negotiations[base::Deref(negotiation->negotiationPlayerInfo).playerId] = negotiation;
        break;
      }
    }
  }
  account.loginId = account.identities->loginId;
  if (!account.state) throw base::FormatException("It ends too early");
  // Reading has made two objects for one player. Pointing both places at the same one lets a later
  // change to the talks show in the state too.
  if (const auto& told = account.state->contractsNegotiationData)  // the login tells how these talks stand
    for (auto& info : told->negotiationPlayerInfo)
      if (const auto talk = account.negotiations.find(info->playerId); talk != account.negotiations.end())
        info = talk->second->negotiationPlayerInfo;
  if (account.loginId <= 0) throw base::FormatException("Nobody can log in to this account");
  // Lives until the return, so it is there while AddWhatIsMissing builds its samples. That call
  // also needs the check of the state above, as it dereferences it.
  const SampleOwner owner(NewUser(account.loginId), NewClub());
  AddWhatIsMissing(account);
  // Moved only now, because the checksum was compared against it.
  account.content = std::move(content);
  return account;
}

}  // namespace backend
