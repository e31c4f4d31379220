#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "tools/scripting/lsp/Json.h"

// What an editor and a language server send each other. All records are mapped by core::JsonMapper:
//
//   const auto opened = FromData<DidOpenTextDocumentParams>(JsonMapper::ToObject<Notification>(text).params);
//   text = JsonMapper::ToJson(ResponseMessage{.id = 3, .result = ToData(hover)});
//
// They follow version 3 of the Language Server Protocol. What they don't know of it is skipped.
namespace lsp {

enum class ErrorCodes : int32_t {
  ParseError = -32700,
  InvalidRequest = -32600,
  MethodNotFound = -32601,
  InvalidParams = -32602,
  InternalError = -32603,
  serverErrorStart = -32099,
  serverErrorEnd = -32000,
  ServerNotInitialized = -32002,
  UnknownErrorCode = -32001,
  RequestCancelled = -32800,
};

struct ResponseError {
  ErrorCodes code = {};
  std::string message = {};

  static void Describe(base::Description<ResponseError>& type);
};

struct ResponseMessage {
  std::optional<int32_t> id = {};  // none where the request couldn't be read
  core::JsonData result = {};      // sent only without an error, and then always
  std::optional<ResponseError> error = {};

  std::string jsonrpc() const { return "2.0"; }
  static void Describe(base::Description<ResponseMessage>& type);
};

struct Notification {
  std::string method = {};
  core::JsonData params = {};

  std::string jsonrpc() const { return "2.0"; }
  static void Describe(base::Description<Notification>& type);
};

}  // namespace lsp
