#pragma once

#include <atomic>

#include "backend/game/Mailbox.h"
#include "backend/game/Purchases.h"
#include "backend/game/Requests.h"
#include "communication/session/Message.h"

namespace backend {

// What the player has to know of his device.
enum class Trouble {
  DiskIsFull,    // nothing that he does counts until there is room; tells once until then
  OlderAccount,  // the last minutes of his account were damaged
  LostAccount    // all of it was, and he begins anew
};

// The game behind the server: its users, and what their requests do. Not for several threads at once, except Sync.
class GameWorld {
 public:
  // Users are kept in that folder, so that a restart finds them.
  explicit GameWorld(platform::Path accountFolder);

  void SetSessions(Sessions* value) { sessions = value; }

  // The answer to whoever wants to log in from now on; LOGIN_SUCCESS lets them in. From any thread.
  void SetAdmission(Communication::GWLoginStatus value) { admission = value; }

  // How far new users are when they begin, and how far whoever logs in next is then, even if he has an account. From
  // any thread.
  void SetFirstCareer(Communication::Career value) { firstCareer = value; }
  void SetNextCareer(Communication::Career value) { nextCareer = value; }

  // From now on the same requests in the same order meet the same luck, however long they take. From any thread.
  void SetDice(uint32_t seed) { dice = seed; }

  // Called on the thread on which it happens, which must not wait there.
  void SetTroubleHandler(std::function<void(Trouble)> value) { onTrouble = std::move(value); }

  Mailbox mails;

  // Every request has an answer; one that can't be read or understood gets an empty one, and changes nothing. What
  // others did is saved before anybody hears of it.
  Communication::Bytes Answer(Caller& caller, const communication::Message& request);
  void OnLogout(const Caller& caller);
  void Tick(int64_t now);  // about once a second

  // Gives a user what he has paid for: once for each transaction, however often it comes. False where nobody can have
  // it: the store should give the money back.
  bool Credit(const PaidPurchase& purchase);

  // Where clients find the files of the content folder: "http://127.0.0.1:8080/content/".
  void SetContentAddress(std::string value) { contentAddress = std::move(value); }

  void Save();  // what changed; an answer to a request has been saved already

  // Waits for the disk, so it needs no access to the game.
  using Files = std::set<platform::Path>;
  Files TakeUnsynced() { return accounts.TakeUnsynced(); }
  static bool Sync(const Files& files);  // whether the disk has them now
  void OnSynced(const Files& files) { accounts.OnSynced(files); }

  AccountStore& Accounts() { return accounts; }
  const Requests& Catalogue() const { return requests; }

 private:
  void ThrowDice();
  void SaveOrThrow();
  void Report(Trouble trouble) const;

  // Those that need no login, or are it.
  Communication::Bytes AnswerStranger(Caller& caller, const communication::Message& request, int64_t now);
  std::shared_ptr<Communication::GWLoginResponse> Login(Caller& caller, const Communication::GWLoginRequest& request,
                                                        int64_t now);
  std::shared_ptr<Communication::GWLoginResponse> Welcome(Caller& caller, Account& account,
                                                          Communication::GWLoginStatus status,
                                                          Communication::Bytes proof, int64_t now);
  Communication::Bytes AnswerUser(Account& account, const communication::Message& request, int64_t now);
  void GoOn(const Turn& turn);  // what nobody asks for

  // The action happens as a whole. If it throws, the account is as before and the user hears nothing.
  void DoWhole(Account& account, int64_t now, const std::function<void(Turn&)>& action);

  AccountStore accounts;
  Requests requests;
  Sessions* sessions = nullptr;
  std::string contentAddress;
  std::atomic<Communication::GWLoginStatus> admission = Communication::GWLoginStatus::LOGIN_SUCCESS;
  std::atomic<Communication::Career> firstCareer = Communication::Career::BrandNew;
  std::atomic<std::optional<Communication::Career>> nextCareer{std::nullopt};
  std::function<void(Trouble)> onTrouble;
  bool cantSave = false;
  std::set<std::string> tickErrors;  // each is logged once
  std::mt19937 random{std::random_device()()};
  std::atomic<int64_t> dice = -1;  // the next request's seed, if not negative; ticks may come between any two
};

}  // namespace backend
