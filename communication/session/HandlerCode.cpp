/*
 * Keeps two process-wide sets of handler codes: those that are defined, and those whose messages
 * can be lost. Either Init replaces both sets and so forgets earlier definitions; DefineCode must
 * come after it. Nothing here locks.
 */
#include "communication/session/HandlerCode.h"

#include <unordered_set>

namespace communication {
namespace {

struct Codes {
  std::unordered_set<int32_t> defined;
  std::unordered_set<int32_t> canBeLost;
};

Codes& All() {
  static Codes& codes = *new Codes;  // threads may send until the process ends
  return codes;
}

}  // namespace

void HandlerCode::Init() {
  All() = {
      .defined = {GAMEWORLD_LOGIN_OR_REGISTER, GET_SERVER_TIME, UPDATE_DEVICE_TOKEN, MAIL_PERFORM_ACTION, GET_USER_IDS},
      .canBeLost = {GAMEWORLD_LOGIN_OR_REGISTER, GET_SERVER_TIME, UPDATE_DEVICE_TOKEN, GET_USER_IDS},
  };
}

void MessageCode::Init() {
  HandlerCode::Init();
  All().defined.insert({WALLET_BROADCAST, CHANGE_LANGUAGE, PROCESS_TRANSACTION});
  All().canBeLost = All().defined;  // mails too
}

bool HandlerCode::CanBeLost(int32_t code) { return All().canBeLost.contains(code); }
bool HandlerCode::IsDefined(int32_t code) { return All().defined.contains(code); }

void HandlerCode::DefineCode(int32_t code, bool canBeLost) {
  All().defined.insert(code);
  // False takes nothing away: a code that Init has already put among those that can be lost stays
  // there.
  if (canBeLost) All().canBeLost.insert(code);
}

}  // namespace communication
