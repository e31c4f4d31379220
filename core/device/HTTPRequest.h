#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/json/JsonData.h"
#include "core/registry/GenericMonoSingleton.h"
#include "platform/network/HttpClient.h"

namespace core {

// Simple requests whose answer, good or bad, goes to a callback on the main thread.
//
//   HTTPRequest::Instance().SendGetRequestWithHeaders(url, {{"Authorization", key}}, {"page", "2"}, &ShowTickets);
//
// `keyDataPairs` holds keys and values in turn; a last key may lack its value. Quitting ends requests on their way
// without a call.
class HTTPRequest : public GenericMonoSingleton<HTTPRequest> {
 public:
  enum class RequestType { Get, Post };
  using Callback = platform::HttpTransfer::Done;  // may be absent

  void SendRequest(const std::string& url, const std::vector<std::string>& keyDataPairs, RequestType requestType,
                   Callback callback);
  void SendGetRequestWithHeaders(const std::string& url, platform::HttpFields headers,
                                 const std::vector<std::string>& keyDataPairs, Callback callback);
  void SendPostJsonRequestWithHeaders(const std::string& url, platform::HttpFields headers, const JsonData& data,
                                      Callback callback);

 private:
  void Send(platform::HttpRequest request, Callback callback);

  std::vector<std::shared_ptr<platform::HttpTransfer>> transfers;
};

}  // namespace core
