/*
 * Sends real HTTP requests to a running web server and compares the status and body, joined into
 * one string such as "200 {}". The fixture's Send() and Post() turn a path into the server's
 * address and run frames until the transfer is done. Tests write the files to be served into a
 * temporary folder first, so they decide what exists. The last two tests start whole LocalServers
 * on that folder instead, to see that a purchase outlives a restart and that two servers can't
 * share it.
 */
#include "backend/web/WebServer.h"

#include <gmock/gmock.h>

#include "backend/LocalServer.h"
#include "backend/tests/TestClient.h"
#include "platform/frame/Clock.h"
#include "platform/network/HttpClient.h"

namespace backend {
namespace {

using platform::HttpRequest;

struct WebServerTest : testing::Test, TestClient {
  // "200 {}"
  std::string Send(HttpRequest request) {
    request.address = web.Address(request.address);
    const auto transfer = http.Send(request);
    WaitFor([&] { return transfer->IsDone(); });
    return std::to_string(transfer->Response().code) + " " + transfer->Body();
  }
  std::string Post(const std::string& path, const std::string& body) {
    return Send({.address = path, .method = HttpRequest::Method::Post, .body = body});
  }

  // The base class makes the folder before this and removes it after. The HTTP client below is
  // destroyed first, while the server is still there.
  WebServer web{folder.path / "content"};
  platform::HttpClient http{platform::Frames().MainThread};
};

// Settings asked for before settings.json is written come as an empty object. Once written, the
// file is served without a restart.
TEST_F(WebServerTest, ServesSettingsAndTheFilesOfItsFolderOnly) {
  EXPECT_EQ(Post("settings/", "action=1"), "200 {}");
  platform::MakeFolder(folder.path / "content/locales");
  platform::WriteFile(folder.path / "content/settings.json", "{\"GuestSettings\":{}}");
  platform::WriteFile(folder.path / "content/locales/a b.zip", "zip");
  platform::WriteFile(folder.path / "secret", "secret");
  EXPECT_EQ(Post("settings/", "action=1&os=Linux"), "200 {\"GuestSettings\":{}}");

  EXPECT_EQ(Send({.address = "content/locales/a%20b.zip"}), "200 zip");
  // %2F is a slash once decoded, so the first two paths would lead to the "secret" file written
  // above, and the third to an absolute path. Folders, missing files and unknown pages get the
  // same 404, which tells nothing about what exists.
  for (const char* path : {"content/..%2Fsecret", "content/locales/..%2F..%2Fsecret", "content/%2Fetc%2Fpasswd",
                           "content/", "content/locales", "content/missing", "nothing"})
    EXPECT_EQ(Send({.address = path}), "404 {}") << path;
}

TEST_F(WebServerTest, ShowsPagesInTheUsersLanguage) {
  // With no language_code, or an unknown one such as xx, the page is in English.
  for (const auto& [path, words] : {std::pair("privacy", "<h1>Privacy policy</h1>"),
                                    {"terms?language_code=it_IT", "<h1>Condizioni d'uso</h1>"},
                                    {"support?language_code=sr_RS", "<h1>Tvoj nalog je suspendovan</h1>"},
                                    {"update?language_code=tr_TR", "<h1>Daha yeni bir sürüm var</h1>"},
                                    {"update?language_code=xx", "<h1>There is a newer version</h1>"}})
    EXPECT_THAT(Send({.address = path}), testing::AllOf(testing::StartsWith("200 "), testing::HasSubstr(words)));
}

TEST_F(WebServerTest, KeepsAnalyticsEventsAndSupportMessages) {
  const Communication::BatchEventRequestV2 batch = {
      .events = {Communication::New<Communication::EventV2>({.eventId = 375, .eventUniqueId = "a"}),
                 Communication::New<Communication::EventV2>({.eventId = 430, .eventUniqueId = "b"})}};
  const auto bytes = Communication::AnalyticsSerializer().Serialize(batch);
  EXPECT_EQ(Post("api/v1/client/track-events", {reinterpret_cast<const char*>(bytes.data()), bytes.size()}), "200 {}");
  // The same batch again, as from a client that missed the first answer: two events are expected
  // below, not four.
  EXPECT_EQ(Post("api/v1/client/track-events", {reinterpret_cast<const char*>(bytes.data()), bytes.size()}), "200 {}");
  EXPECT_EQ(Post("api/v1/client/track-events", "\xFF"), "500 ");
  // Stops the test if the count is wrong, as the next line reads the second element.
  ASSERT_EQ(web.TrackedEvents().size(), 2u);
  EXPECT_EQ(web.TrackedEvents()[1]->eventId, 430);

  EXPECT_EQ(Post("api/v2/contacts", R"({"external_id":"1001"})"), R"(201 {"id":1})");
  EXPECT_EQ(Post("api/v2/tickets", R"({"requester_id":1,"subject":"Help","description":"My ball is gone"})"),
            R"(201 {"id":2})");
  EXPECT_EQ(Post("api/v2/tickets/2/notes", R"({"body":"It is back"})"), R"(201 {"id":5})");
  EXPECT_THAT(Send({.address = "api/v2/tickets/2/conversations"}),
              testing::AllOf(testing::HasSubstr("My ball is gone"), testing::HasSubstr("It is back")));
  // In a form %2B stands for a plus, while a bare plus would become a space. Without a receipt the
  // answer is still 200, and only "success" says no.
  EXPECT_EQ(Post("payments/validate", "transactionId=t%2B1&receipt=r"),
            R"(200 {"success":true,"transactionId":"t+1"})");
  EXPECT_EQ(Post("payments/validate", "transactionId=t2"), R"(200 {"success":false,"transactionId":"t2"})");
}

// Whatever breaks off, and also when everything begins anew in between.
TEST_F(WebServerTest, CreditsAPurchaseOnce) {
  platform::MakeFolder(folder.path / "content");
  platform::WriteFile(folder.path / "content/settings.json",
                      R"({"Payments": {"PaymentOffers": [{"ProductId": "gold", "Items": {"Premium": 80}}]}})");
  int64_t tokens = 0;
  // Other worlds are opened on the same accounts folder from here on, so the fixture's server
  // stops first.
  server.reset();
  {
    GameWorld before(folder.path / "accounts");
    Account& account =
        before.Accounts().Create(platform::UtcNow().ToUnixMilliseconds(), Communication::Career::FullSeason);
    tokens = account.state->wallet->hardCurrency;
    before.Save();
  }
  const auto validate = [this](LocalServer& all, const std::string& transaction, const std::string& product) {
    const auto transfer =
        http.Send({.address = all.web.Address("payments/validate"),
                   .method = HttpRequest::Method::Post,
                   .body = "receipt=r&userId=1001&transactionId=" + transaction + "&productId=" + product});
    WaitFor([&] { return transfer->IsDone(); });
    return std::to_string(transfer->Response().code) + " " + transfer->Body();
  };
  const LocalServer::Options options = {.accounts = folder.path / "accounts", .content = folder.path / "content"};
  // The purchase t1 is sent four times, twice to each of two servers started one after the other.
  // Each time it is told to have succeeded, but the wallet may grow by 80 only once.
  for (int start = 0; start < 2; ++start) {
    LocalServer all(options);
    for (int again = 0; again < 2; ++again)
      EXPECT_EQ(validate(all, "t1", "gold"), R"(200 {"success":true,"transactionId":"t1"})");
    EXPECT_EQ(validate(all, "t2", "silver"), R"(200 {"success":false,"transactionId":"t2"})") << "what was it for?";
  }
  // Loads the accounts anew, so this checks what was saved and not what a server had in memory.
  EXPECT_EQ(GameWorld(folder.path / "accounts").Accounts().Find(1001)->state->wallet->hardCurrency, tokens + 80);
}

TEST_F(WebServerTest, HasItsAccountsForItself) {
  const LocalServer::Options options = {.accounts = folder.path / "accounts", .content = folder.path / "content"};
  const LocalServer open(options);
  EXPECT_THROW(LocalServer{options}, base::IOException);
}

}  // namespace
}  // namespace backend
