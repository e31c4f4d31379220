#pragma once

#include <atomic>
#include <chrono>
#include <deque>
#include <set>

#include "backend/game/Purchases.h"
#include "backend/web/HttpListener.h"
#include "backend/web/SupportDesk.h"
#include "platform/storage/File.h"
#include "wire/messages/Analytics.h"

namespace backend {

// What the client reaches by http:
//
//   POST settings/                     the remote settings: settings.json of the content folder ("action" 1), or
//                                      payments.json ("action" 2); {} where there is none
//   GET  content/FILE                  the files of the content folder
//   POST api/v1/client/track-events    takes analytics events
//   POST payments/validate             credits purchases: {"success", "transactionId"}
//   POST api/quality, api/report       {}
//        api/v2/...                    the support desk
//   GET  privacy, terms, ...           pages for the user's browser: Pages.h
class WebServer {
 public:
  // Gives the user what he has paid for; false where he can't have it. Called on several threads at once.
  using Credit = std::function<bool(const PaidPurchase& purchase)>;

  explicit WebServer(platform::Path contentFolder, uint16_t port = 0, Credit credit = {});

  uint16_t Port() const { return listener.Port(); }
  std::string Address(const std::string& path = "") const;  // "http://127.0.0.1:8080/" and the path

  // Takes the place of settings.json; empty: that file. From any thread.
  void SetSettings(std::string json);

  // The latest analytics events, in the order in which they came.
  std::vector<std::shared_ptr<Communication::EventV2>> TrackedEvents() const;

  // Whether one of its pages has been read since then. From any thread.
  bool HasShownPageSince(std::chrono::steady_clock::time_point time) const { return lastPage.load() >= time; }

  // The transactions that were paid for, each once.
  std::vector<std::string> GrantedPurchases() const;

 private:
  WebAnswer Answer(const WebRequest& request);
  WebAnswer AnswerSettings(const WebRequest& request) const;
  WebAnswer AnswerContent(const std::string& path) const;
  WebAnswer AnswerEvents(const WebRequest& request);
  WebAnswer AnswerPurchase(const WebRequest& request);
  std::string Settings() const;

  const platform::Path contentFolder;
  const Credit credit;
  SupportDesk supportDesk;
  std::atomic<std::chrono::steady_clock::time_point> lastPage = {};

  mutable std::mutex lock;  // guards all below
  std::deque<std::shared_ptr<Communication::EventV2>> events;
  std::set<std::string> knownEvents;  // their unique ids
  std::vector<std::string> grantedPurchases;
  std::string settings;

  HttpListener listener;  // last: it calls us from its first moment on
};

}  // namespace backend
