#pragma once

#include <cstdint>

#include "wire/messages/General.h"

namespace communication {

// Every message says by its handler code what it is about; a request and its response share one. Start-up defines the
// codes by Handlers::Register; from then on they are only read, from any thread.
struct HandlerCode {
  static constexpr int32_t GAMEWORLD_LOGIN_OR_REGISTER = 1;
  static constexpr int32_t LINK_REQUEST = -32002;
  static constexpr int32_t UNLINK_REQUEST = -32001;
  static constexpr int32_t GET_SERVER_TIME = -1001;
  static constexpr int32_t UPDATE_DEVICE_TOKEN = -1002;
  static constexpr int32_t MAIL_PERFORM_ACTION = -1004;
  static constexpr int32_t MAILS_BROADCAST = -1005;
  static constexpr int32_t GET_USER_IDS = -1006;

  // Whether a received message is acknowledged, and a sent one is sent again until its answer has come. That holds for
  // all codes but those that can be lost.
  static bool RequiresAck(int32_t code) { return !CanBeLost(code); }
  static bool CanBeLost(int32_t code);
  static bool IsDefined(int32_t code);

  static void DefineCode(int32_t code, bool canBeLost);

  // Leaves only the predefined codes.
  static void Init();
};

// The game's own codes.
struct MessageCode : HandlerCode {
  static constexpr int32_t WALLET_BROADCAST = 87;
  static constexpr int32_t CHANGE_LANGUAGE = 40;
  static constexpr int32_t PROCESS_TRANSACTION = 903;
  static constexpr int32_t ERROR = -1;
  static constexpr int32_t TOKENS_CHANGE = -2;
  static constexpr int32_t TIMEOUT = -3;

  // Leaves only the predefined codes and the game's own; all of them can be lost.
  static void Init();
};

struct SimpleStatusUtil {
  static bool IsSuccess(Communication::SimpleStatus status) { return status == Communication::SimpleStatus::Success; }
  static bool IsSuccess(const Communication::SimpleResponse& response) { return IsSuccess(response.status); }
};

}  // namespace communication
