#include "tools/scripting/lsp/Messages.h"

namespace lsp {
namespace {

std::optional<core::JsonData> SentResult(const ResponseMessage& message) {
  if (message.error) return std::nullopt;
  return message.result;
}

void SetResult(ResponseMessage& message, const std::optional<core::JsonData>& result) {
  message.result = result.value_or(core::JsonData());
}

}  // namespace

void ResponseError::Describe(base::Description<ResponseError>& type) {
  type.Field<&ResponseError::code>("code");
  type.Field<&ResponseError::message>("message");
}

void ResponseMessage::Describe(base::Description<ResponseMessage>& type) {
  type.Property<&ResponseMessage::jsonrpc>("jsonrpc");
  type.Field<&ResponseMessage::id>("id");
  type.Property<&SentResult, &SetResult>("result", {Optional});
  type.Field<&ResponseMessage::error>("error", {Optional});
}

void Notification::Describe(base::Description<Notification>& type) {
  type.Property<&Notification::jsonrpc>("jsonrpc");
  type.Field<&Notification::method>("method");
  type.Field<&Notification::params>("params", {Optional});
}

}  // namespace lsp
