#include "core/device/HTTPRequest.h"

#include <algorithm>

#include "base/Exception.h"

namespace core {
namespace {

platform::HttpFields ToFields(const std::vector<std::string>& keyDataPairs) {
  platform::HttpFields fields;
  for (size_t i = 0; i < keyDataPairs.size(); i += 2)
    fields.emplace_back(keyDataPairs[i], i + 1 < keyDataPairs.size() ? keyDataPairs[i + 1] : "");
  return fields;
}

// "url?key=value&key=value&"; a key without a value has no "&" after it.
std::string WithQuery(const std::string& url, const std::vector<std::string>& keyDataPairs) {
  std::string address = url + "?";
  for (size_t i = 0; i < keyDataPairs.size(); ++i)
    address += platform::UrlEncode(keyDataPairs[i]) + (i % 2 == 0 ? "=" : "&");
  return address;
}

// A line break would begin a header of its own.
void CheckHeaders(const platform::HttpFields& headers) {
  for (const auto& [name, value] : headers)
    if (name.empty() || name.find_first_of("\r\n: ") != name.npos || value.find_first_of("\r\n") != value.npos)
      throw base::ArgumentException("Invalid header '" + name + "'");
}

}  // namespace

void HTTPRequest::SendRequest(const std::string& url, const std::vector<std::string>& keyDataPairs,
                              RequestType requestType, Callback callback) {
  if (requestType == RequestType::Get) return SendGetRequestWithHeaders(url, {}, keyDataPairs, std::move(callback));
  Send(platform::HttpRequest::Form(url, ToFields(keyDataPairs)), std::move(callback));
}

void HTTPRequest::SendGetRequestWithHeaders(const std::string& url, platform::HttpFields headers,
                                            const std::vector<std::string>& keyDataPairs, Callback callback) {
  Send({.address = WithQuery(url, keyDataPairs), .headers = std::move(headers)}, std::move(callback));
}

void HTTPRequest::SendPostJsonRequestWithHeaders(const std::string& url, platform::HttpFields headers,
                                                 const JsonData& data, Callback callback) {
  Send({.address = url,
        .method = platform::HttpRequest::Method::Post,
        .headers = std::move(headers),
        .body = data.ToJson()},
       std::move(callback));
}

void HTTPRequest::Send(platform::HttpRequest request, Callback callback) {
  CheckHeaders(request.headers);
  const auto onDone = [this, callback](platform::HttpTransfer& finished) {
    const auto mine =
        std::find_if(transfers.begin(), transfers.end(), [&](const auto& t) { return t.get() == &finished; });
    std::shared_ptr<platform::HttpTransfer> held;  // until the callback has read it
    if (mine != transfers.end()) {
      held = std::move(*mine);
      transfers.erase(mine);
    }
    if (callback) callback(finished);
  };
  transfers.push_back(platform::Http().Send(std::move(request), onDone));
}

}  // namespace core
