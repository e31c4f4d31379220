/*
 * Answers the game's requests from locally kept accounts and lets time pass for users who are
 * online. Answer sends codes with a registered handler to AnswerUser, and the others, such as
 * login, linking and mail, to AnswerStranger. Login and Welcome tie a caller to an account by its
 * loginId, by which later requests find it. Requests of a logged-in user, ticks and credited
 * purchases run through DoWhole, which holds back pushes and undoes the account's changes if
 * something throws. SaveOrThrow writes accounts, within the action where success must depend on
 * the disk.
 */
#include "backend/game/GameWorld.h"

#include "backend/game/Identity.h"
#include "backend/game/Letters.h"
#include "backend/game/PassTime.h"
#include "backend/game/Squad.h"
#include "base/DateTime.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/TrophyRoad.h"
#include "communication/session/HandlerCode.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "platform/device/Guid.h"
#include "platform/frame/Clock.h"
#include "wire/messages/Devices.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;
using communication::MessageCode;

namespace {

template <class Request>
std::shared_ptr<Request> Read(const communication::Message& message) {
  return Serializer().Deserialize<Request>(message.payload);
}

Bytes ToBytes(std::string_view text) {
  const auto bytes = std::as_bytes(std::span(text));
  return {bytes.begin(), bytes.end()};
}

// Sessions of one run of the game have the same id up to a dot.
std::string RunOf(const std::string& trackingSession) { return trackingSession.substr(0, trackingSession.find('.')); }

// Keeps what a request tells the user until it has succeeded.
class HeldPushes : public Sessions {
 public:
  explicit HeldPushes(Sessions* sessions) : sessions(sessions) {}

  // To be called once, after success, since it moves the payloads away. They go out in the order
  // in which they were pushed; if the action throws, they vanish with this object.
  void Release() {
    for (auto& [loginId, handlerCode, payload] : pushes) sessions->Push(loginId, handlerCode, std::move(payload));
  }

  // Only pushes are held back. This question and End reach the real sessions at once, and a
  // failure later on doesn't take them back.
  bool IsOnline(int64_t loginId, const Caller& except) override { return sessions->IsOnline(loginId, except); }
  void End(int64_t loginId, const Caller& except) override { sessions->End(loginId, except); }
  void Push(int64_t loginId, int32_t handlerCode, Bytes payload) override {
    pushes.push_back({loginId, handlerCode, std::move(payload)});
  }

 private:
  struct News {
    int64_t loginId;
    int32_t handlerCode;
    Bytes payload;
  };

  Sessions* const sessions;
  std::vector<News> pushes;
};

}  // namespace

// The mailbox starts empty with each run, so it is filled from the unread letters that the
// accounts have stored as JSON. What changes the mailbox therefore has to update unreadLetters
// too.
GameWorld::GameWorld(platform::Path accountFolder) : accounts(std::move(accountFolder)) {
  AddUserRequests(requests);
  AddSquadRequests(requests);
  AddTrainingRequests(requests);
  AddPackRequests(requests);
  AddShopRequests(requests);
  AddSeasonDealRequests(requests);
  AddRewardRequests(requests);
  AddSponsorRequests(requests);
  AddTransferRequests(requests);
  AddContractRequests(requests);
  AddMatchRequests(requests);
  AddQuestRequests(requests);
  AddCompetitionRequests(requests);
  AddPreviousSeasonRequests(requests);
  AddLeaderboardRequests(requests);

  for (const auto& [loginId, account] : accounts.All())
    for (const std::string& letter : account.season.unreadLetters)
      mails.SendTo(loginId, core::JsonMapper::ToObject(letter));
}

// No exception gets out of here: it is logged, and the caller receives empty bytes, as he does
// when a request needs an account and nobody is logged in.
Bytes GameWorld::Answer(Caller& caller, const communication::Message& request) {
  const int64_t now = platform::UtcNow().ToUnixMilliseconds();
  try {
    Account* const account = accounts.Find(caller.loginId);
    if (requests.Has(request.handlerCode)) {
      if (account) return AnswerUser(*account, request, now);
      core::QvLog::Error("Nobody is logged in for HC=" + std::to_string(request.handlerCode), "GameWorld");
      return {};
    }
    ThrowDice();
    Bytes answer = AnswerStranger(caller, request, now);
    // A failed save doesn't spoil this answer, unlike in AnswerUser, where it makes the whole
    // request fail.
    Save();
    return answer;
  } catch (...) {
    core::QvLog::Error("Can't answer HC=" + std::to_string(request.handlerCode), base::Exception::Current(),
                       "GameWorld");
  }
  return {};
}

// With dice at 0 or more, each throw seeds the generator with the next number, 5 and then 6, so
// the same sequence of requests has the same luck. A negative value leaves the generator alone.
void GameWorld::ThrowDice() {
  if (dice >= 0) random.seed(uint32_t(dice++));
}

// Does an action as a whole or not at all. Remember has to come before the action, as Undo goes
// back to that point, and pushes leave only when the action has returned. The exception is passed
// on, so callers decide whether to log it. What an action changes outside the account isn't
// undone.
void GameWorld::DoWhole(Account& account, int64_t now, const std::function<void(Turn&)>& action) {
  const AccountOwner owner(account);
  AccountStore::Remember(account);
  HeldPushes pushes(sessions);
  Turn turn = {account, now, sessions ? &pushes : nullptr, random};
  try {
    action(turn);
    pushes.Release();
  } catch (...) {
    AccountStore::Undo(account);
    throw;
  }
}

Bytes GameWorld::AnswerUser(Account& account, const communication::Message& request, int64_t now) {
  Bytes answer;
  DoWhole(account, now, [&](Turn& turn) {
    // Time passes first, so that the request meets an account that is up to date, with finished
    // rounds and cooldowns judged by the same moment.
    PassTime(turn);
    ThrowDice();  // now: how much luck that took depends on the time
    const std::string language = account.languageCode;
    answer = requests.Answer(turn, request.handlerCode, request.payload);
    if (account.languageCode != language) TellOffers(turn, contentAddress);  // the client shows them anew right then
    turn.TellChanges();
    account.isChanged = true;
    // Within DoWhole on purpose: if the disk refuses, the account goes back to what it was and the
    // held pushes aren't sent.
    SaveOrThrow();
  });
  return answer;
}

// Runs outside DoWhole, so nothing here is undone after an exception; only the part of Welcome
// that lets time pass has that protection. Cases therefore check their input before they change an
// account. Answer saves afterwards.
Bytes GameWorld::AnswerStranger(Caller& caller, const communication::Message& request, int64_t now) {
  const Serializer serializer;
  switch (request.handlerCode) {
    case MessageCode::GAMEWORLD_LOGIN_OR_REGISTER:
      return serializer.Serialize(*Login(caller, *Read<GWLoginRequest>(request), now));
    case MessageCode::GET_SERVER_TIME: return serializer.Serialize(GetServerTimeResponse({.serverTime = now}));
    case MessageCode::GET_USER_IDS: {
      GetUserIdsResponse response;
      // Networks without an account are left out, so the answer may be shorter than the question.
      for (const auto& network : Read<GetUserIdsRequest>(request)->snInfo)
        if (const Account* account = accounts.Find(network->snType, network->snId))
          response.userIdSnInfo.push_back(New<SNInfoUserIdPair>({.userId = account->loginId, .sn = network}));
      return serializer.Serialize(response);
    }
    case MessageCode::LINK_REQUEST: {
      const auto login = Read<LinkSNRequest>(request)->loginInfo;
      Account* const account = accounts.Find(caller.loginId);
      if (!account || !login) return serializer.Serialize(LinkSNResponse({.status = LinkStatus::ERROR}));
      const Account* const owner = accounts.Find(login->snType, login->snId);
      // An identity belongs to one account. If it is already the user's own, linking succeeds
      // without adding it a second time.
      if (owner && owner != account)
        return serializer.Serialize(LinkSNResponse({.status = LinkStatus::ACCOUNT_IN_USE}));
      if (!owner)
        AccountStore::AddIdentity(*account, login->snType, login->snId, login->validationData.value_or(Bytes()));
      return serializer.Serialize(LinkSNResponse({.status = LinkStatus::OK}));
    }
    case MessageCode::UNLINK_REQUEST: {
      Account* const account = accounts.Find(caller.loginId);
      const auto network = Read<UnlinkSNRequest>(request)->snType;
      // The login id can't be unlinked, as it is the identity that Welcome gives to each account.
      if (!account || network == SocialNetworkType::QUORVIX_LOGIN_ID)
        return serializer.Serialize(UnlinkSNResponse({.status = LinkStatus::ERROR}));
      std::erase_if(account->identities->socialNetworks,
                    [&](const auto& identity) { return identity->snType == network; });
      account->isChanged = true;
      return serializer.Serialize(UnlinkSNResponse({.status = LinkStatus::OK}));
    }
    case MessageCode::MAIL_PERFORM_ACTION: {
      const auto action = Read<PostmanForwardUserActionRequest>(request);
      mails.Act(caller.loginId, action->messageId, action->action);
      if (Account* const account = accounts.Find(caller.loginId)) {
        // Stored with the account, so that a letter already dealt with doesn't return when the
        // constructor fills the mailbox.
        account->season.unreadLetters = mails.UnreadLettersTo(caller.loginId);
        account->isChanged = true;
      }
      return {};
    }
    default: return {};  // device tokens and payments need no content
  }
}

// Finds the account or creates one, and refuses before changing any account. An unknown identity
// registers only if it isn't a login id and gameworldLoginInfo is there; otherwise the answer is
// NOT_REGISTERED, as it is for an empty id.
std::shared_ptr<GWLoginResponse> GameWorld::Login(Caller& caller, const GWLoginRequest& request, int64_t now) {
  using enum GWLoginStatus;
  const auto refuse = [](GWLoginStatus status) { return New<GWLoginResponse>({.status = status}); };
  if (admission != LOGIN_SUCCESS) return refuse(admission);
  const auto& login = request.loginInfo;
  if (!login || login->snId.empty()) return refuse(login ? NOT_REGISTERED : LOGIN_FAILED);

  if (request.deviceInfo) caller.deviceId = request.deviceInfo->deviceId;
  // Kept for telling later whether the same run is back: "a.1" and "a.2" both give "a", and an id
  // without a dot stays whole.
  if (request.trackingInfo) caller.gameRun = RunOf(request.trackingInfo->clientSessionId);
  const Bytes proof = login->validationData.value_or(Bytes());
  Account* account = accounts.Find(login->snType, login->snId);
  const bool isById = login->snType == SocialNetworkType::QUORVIX_LOGIN_ID;
  if (account) {
    // Comes before the question of other sessions, so that a wrong proof can't end one, even with
    // forceLogin.
    if (!AccountStore::IsProven(*account, login->snType, proof))
      return refuse(isById ? QUORVIX_LOGIN_ID_VALIDATION_FAILED : LOGIN_FAILED);
    if (sessions && sessions->IsOnline(account->loginId, caller) && !request.forceLogin)
      return refuse(PREVIOUS_SESSION_ACTIVE);
    if (sessions) sessions->End(account->loginId, caller);
    // Taking the career also clears it, so it serves a single login. An existing account begins
    // anew with it, and a new one prefers it to firstCareer.
    if (const auto career = nextCareer.exchange(std::nullopt)) AccountStore::Begin(*account, *career, now);
    // Only a login by id brings a proof that may be handed back. With the empty one Welcome
    // creates a new proof.
    return Welcome(caller, *account, LOGIN_SUCCESS, isById ? proof : Bytes(), now);
  }

  if (isById || !request.gameworldLoginInfo) return refuse(NOT_REGISTERED);
  if (accounts.TakeLoss()) Report(Trouble::LostAccount);
  account = &accounts.Create(now, nextCareer.exchange(std::nullopt).value_or(firstCareer));
  account->languageCode = request.languageCode;
  AccountStore::AddIdentity(*account, login->snType, login->snId, proof);
  return Welcome(caller, *account, REGISTRATION_SUCCESS, {}, now);
}

// Whoever has no login id yet gets one, with a proof that only he knows from then on.
std::shared_ptr<GWLoginResponse> GameWorld::Welcome(Caller& caller, Account& account, GWLoginStatus status, Bytes proof,
                                                    int64_t now) {
  caller.loginId = account.loginId;
  // The exchange clears the flag, so the trouble is reported once and not at each login.
  if (std::exchange(account.isOlder, false)) Report(Trouble::OlderAccount);
  // The client that logs in now may know nothing of earlier news, so mails and offers count as
  // untold.
  mails.ForgetWhatWasTold(account.loginId);
  account.toldOffers.clear();
  const std::string id = std::to_string(account.loginId);
  if (proof.empty()) {
    proof = ToBytes(platform::NewGuid());
    AccountStore::AddIdentity(account, SocialNetworkType::QUORVIX_LOGIN_ID, id, proof);
  }

  DoWhole(account, now, [&](Turn& turn) {
    // Setting it to null keeps the steps below from pushing. What they change reaches the client
    // in customPayload, which is serialized after them and holds the entire state.
    turn.sessions = nullptr;  // he isn't told: the answer says how it stands
    for (const auto& player : turn.Squad().allPlayers) Appraise(account, *player);  // by today's rules
    PassTimeAway(turn, caller);
    turn.RememberAll();
    account.isChanged = true;
  });
  // If the stored date can't be read, the moment of this login stands in for it.
  const auto registered = base::DateTime::ParseRoundTrip(account.state->userData->RegistrationDate);
  return New<GWLoginResponse>({
      .status = status,
      .loginId = account.loginId,
      .paymentId = "local-" + id,
      .trackingId = "local-" + id,
      .loginInfoList = {New<SocialNetworkLoginInfo>(
          {.snType = SocialNetworkType::QUORVIX_LOGIN_ID, .snId = id, .validationData = std::move(proof)})},
      .registrationTime = registered ? registered->ToUnixMilliseconds() : now,
      .languageCode = account.languageCode,
      .customPayload = Serializer().Serialize(*account.state),
  });
}

void GameWorld::OnLogout(const Caller& caller) {
  if (Account* account = accounts.Find(caller.loginId)) account->isChanged = true;
}

// Users who are offline are skipped; their time is made up by PassTimeAway when they log in. An
// exception undoes the turn of one user and the loop goes on with the next.
void GameWorld::Tick(int64_t now) {
  for (auto& [loginId, account] : accounts.All()) {
    if (!sessions || !sessions->IsOnline(loginId, {})) continue;
    try {
      DoWhole(account, now, [this](const Turn& turn) { GoOn(turn); });
    } catch (...) {
      const base::Exception error = base::Exception::Current();  // the next time it's the same again
      // Ticks repeat, so an error with the same text is logged only the first time, whichever user
      // it concerns.
      if (tickErrors.insert(error.Text()).second)
        core::QvLog::Error("Time stands still for user " + std::to_string(loginId), error, "GameWorld");
    }
  }
}

void GameWorld::GoOn(const Turn& turn) {
  PassTime(turn);
  TellOffers(turn, contentAddress);
  // Taken out of the account before they are sent, so a failure up to here brings them back
  // through Undo, and none has reached the mailbox yet.
  const auto letters = TakeLetters(turn);
  // Last, as the mailbox undoes nothing.
  const int64_t loginId = turn.account.loginId;
  for (const auto& letter : letters) mails.SendTo(loginId, letter);
  if (const auto news = mails.TakeNews(loginId)) {
    turn.account.season.unreadLetters = mails.UnreadLettersTo(loginId);
    turn.Push(MessageCode::MAILS_BROADCAST, StringMessage({.message = *news}));
  }
}

// True only when the purchase is both credited and saved. An unknown user or a refused purchase
// gives false, while a failed save undoes the credit and throws to the caller.
bool GameWorld::Credit(const PaidPurchase& purchase) {
  Account* const account = accounts.Find(purchase.loginId);
  if (!account) return false;
  bool isCredited = false;
  DoWhole(*account, platform::UtcNow().ToUnixMilliseconds(), [&](const Turn& turn) {
    // The namespace is needed, as the method's own name hides the function.
    isCredited = backend::Credit(turn, purchase);
    if (!isCredited) return;
    turn.TellChanges();
    SaveOrThrow();  // before the user and the store hear of it, which hears that it may forget the payment
  });
  return isCredited;
}

void GameWorld::Save() {
  try {
    SaveOrThrow();
  } catch (...) {
    // It was reported, and each change tries again.
  }
}

void GameWorld::SaveOrThrow() {
  try {
    accounts.SaveChanges();
    cantSave = false;
  } catch (...) {
    // The exchange returns the former value, so a series of failures is logged and reported once.
    // After a save that works, the next failure is news again.
    if (!std::exchange(cantSave, true)) {
      core::QvLog::Error("Can't save accounts", base::Exception::Current(), "GameWorld");
      Report(Trouble::DiskIsFull);
    }
    throw;
  }
}

void GameWorld::Report(Trouble trouble) const {
  if (onTrouble) onTrouble(trouble);
}

// Turns failure into false instead of an exception, so the caller has to look at the result.
bool GameWorld::Sync(const Files& files) {
  try {
    platform::SyncFiles({files.begin(), files.end()});
    return true;
  } catch (...) {
    core::QvLog::Error("The disk doesn't take accounts", base::Exception::Current(), "GameWorld");
    return false;
  }
}

}  // namespace backend
