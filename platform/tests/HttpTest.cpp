/*
 * Sends real requests to small servers inside the test process and checks what the client reports
 * for each way an answer can end. The path of a request selects the canned answer, and a semaphore
 * holds one answer back halfway so that a test can act in between. Transfers finish on their own,
 * while their callbacks wait until the test runs the main queue. Waiting for a transfer and
 * running the queue are therefore separate steps, and some tests rely on that gap.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <openssl/ssl.h>

#include <future>
#include <semaphore>

#include "platform/network/HttpClient.h"
#include "platform/storage/TemporaryFolder.h"
#include "platform/tests/TestServer.h"

namespace platform {
namespace {

using namespace std::chrono_literals;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

// The order of the members matters: the server's answers use the text and the semaphore, and the
// client uses the queue, so those are declared first and destroyed last.
struct Http : testing::Test {
  // Doesn't run the queue, so callbacks stay pending. The ASSERT leaves only this helper, and the
  // test itself goes on after a failure.
  void WaitFor(const HttpTransfer& transfer) {
    for (int i = 0; i < 60000 && !transfer.IsDone(); ++i) std::this_thread::sleep_for(1ms);
    ASSERT_TRUE(transfer.IsDone());
  }

  // Sees the frame loop's work run, for as long as it might take.
  void RunQueueUntil(const std::function<bool()>& isOver) {
    for (int i = 0; i < 60000 && !isOver(); ++i, std::this_thread::sleep_for(1ms)) queue.Run();
  }

  const std::string large = std::string(5 << 20, 'x');
  TemporaryFolder folder;
  // An exception from posted work fails the test.
  MainQueue queue{[](const base::Exception& error) { ADD_FAILURE() << error.Text(); }};
  std::counting_semaphore<> released{0};  // lets a held answer go on
  TestServer server{[this](const std::string& request, Socket& connection) { Answer(request, connection); }};
  HttpClient http{queue};

  // Picks the answer by method and path. A path without a branch, such as /silent, gets no answer
  // at all.
  void Answer(const std::string& request, Socket& connection) {
    const std::string path = request.substr(0, request.find(" HTTP"));
    const auto say = [&](const std::string& text) { TestServer::Say(connection, text); };
    // The redirect has a body of its own, which must not show up in the final one.
    if (path == "GET /moved") say("HTTP/1.1 302 Found\r\nLocation: /large\r\nContent-Length: 3\r\n\r\nno!");
    // 5242880 is 5 << 20, the size of the large text.
    if (path == "GET /large") say("HTTP/1.1 200 OK\r\nX-Kind: big\r\nContent-Length: 5242880\r\n\r\n" + large);
    if (path == "GET /empty") say("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
    // Promises ten bytes and sends four.
    if (path == "GET /cut") say("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf");
    if (path == "GET /missing") say("HTTP/1.1 404 Not Found\r\nContent-Length: 5\r\n\r\nsorry");
    if (path == "GET /file") say("HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n");
    // Sends the whole request back, head included, so a test can check the headers as they were
    // sent.
    if (path == "POST /echo")
      say("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(request.size()) + "\r\n\r\n" + request);
    if (path == "GET /held") {
      say("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\nhalf");
      // The limit keeps the server from waiting forever when a test ends without a release.
      released.try_acquire_for(10s);
      say("full");
    }
  }
};

TEST_F(Http, SendsFormsAndRawBodies) {
  const auto form =
      http.Send(HttpRequest::Form(server.Address("/echo"), {{"name", "J\xC3\xB6rg & Co"}, {"empty", ""}}));
  // The length is given because the body holds a zero byte, where a plain literal would end. The
  // empty header has to be sent as well.
  const auto raw = http.Send({.address = server.Address("/echo"),
                              .method = HttpRequest::Method::Post,
                              .headers = {{"Content-Type", "application/json"}, {"X-Empty", ""}},
                              .body = std::string("{\0}", 3)});
  WaitFor(*form);
  WaitFor(*raw);
  EXPECT_EQ(form->Error(), HttpError::None);
  EXPECT_THAT(form->Body(), HasSubstr("Content-Type: application/x-www-form-urlencoded\r\n"));
  // The two UTF-8 bytes of the umlaut are escaped one by one, a space becomes %20 and not a plus,
  // and an empty field keeps its equals sign.
  EXPECT_THAT(form->Body(), EndsWith("\r\n\r\nname=J%C3%B6rg%20%26%20Co&empty="));
  EXPECT_THAT(raw->Body(), HasSubstr("Content-Type: application/json\r\nX-Empty:\r\n"));
  EXPECT_THAT(raw->Body(), EndsWith(std::string("\r\n\r\n{\0}", 7)));

  // A line break in a value would start another header, so Send throws instead of returning a
  // transfer.
  EXPECT_THROW(http.Send({.address = server.Address(), .headers = {{"A", "b\r\nHost: evil"}}}),
               base::ArgumentException);
}

TEST_F(Http, TellsHowARequestEnded) {
  // An error after the head keeps the code and the bytes that came: /cut ends with 200 and "half".
  // A 404 keeps its body in memory, but a download leaves a file only on success.
  const struct {
    const char* path;
    HttpError error;
    int code;
    std::string body;
    bool hasFile;
  } cases[] = {
      {"/moved", HttpError::None, 200, large, true},    {"/empty", HttpError::None, 200, "", true},
      {"/cut", HttpError::Network, 200, "half", false}, {"/missing", HttpError::Http, 404, "sorry", false},
      {"/file", HttpError::Network, 0, "", false},      {"/silent", HttpError::Network, 0, "", false},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.path);
    const Path file = folder / "download";
    const auto inMemory = http.Send({.address = server.Address(expected.path)});
    const auto inFile = http.Download({.address = server.Address(expected.path)}, file);
    WaitFor(*inMemory);
    WaitFor(*inFile);

    EXPECT_EQ(inMemory->Error(), expected.error) << inMemory->ErrorText();
    EXPECT_EQ(inMemory->ErrorText().empty(), expected.error == HttpError::None);
    EXPECT_EQ(inMemory->Response().code, expected.code);
    // Compared inside EXPECT_TRUE, so a mismatch doesn't print five megabytes.
    EXPECT_TRUE(inMemory->Body() == expected.body);

    EXPECT_EQ(inFile->Error(), expected.error);
    EXPECT_EQ(std::filesystem::exists(file), expected.hasFile);
    if (!expected.hasFile) continue;
    EXPECT_TRUE(ReadText(file) == expected.body);
    EXPECT_EQ(inFile->BytesReceived(), int64_t(expected.body.size()));
    // Holds for the empty answer too, where there is nothing to divide by.
    EXPECT_EQ(inFile->Progress(), 1);
    // The next case uses the same name and must not find this file.
    std::filesystem::remove(file);
  }
}

// Serves one connection over https, with a certificate that nobody vouches for.
struct SelfMadeTlsServer {
  // The certificate names itself as issuer and is signed with its own key, so no chain leads to a
  // known authority. It is valid for an hour from now.
  SelfMadeTlsServer() {
    EVP_PKEY* const key = EVP_EC_gen("P-256");
    X509* const certificate = X509_new();
    X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME* const name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("localhost"), -1, -1, 0);
    X509_set_issuer_name(certificate, name);
    X509_sign(certificate, key, EVP_sha256());
    SSL_CTX_use_certificate(context, certificate);
    SSL_CTX_use_PrivateKey(context, key);
    // The context holds its own references to both, so these can go.
    X509_free(certificate);
    EVP_PKEY_free(key);
    // The first call only binds the port, so that it is known when the constructor returns. The
    // second one, in the thread, waits for the client.
    BIO_do_accept(listener);
    thread = std::thread([this] {
      BIO_do_accept(listener);
      SSL* const connection = SSL_new(context);
      BIO* const peer = BIO_pop(listener);
      // The connection takes over the peer, and SSL_free releases both.
      SSL_set_bio(connection, peer, peer);
      // A client that breaks off the handshake gets no answer. The text is 17 + 19 + 2 = 38 bytes
      // long.
      if (SSL_accept(connection) == 1) SSL_write(connection, "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", 38);
      SSL_free(connection);
    });
  }
  ~SelfMadeTlsServer() {
    // Waits for the one connection, so a test has to make it. The thread uses the listener and the
    // context, which are freed only afterwards.
    thread.join();
    BIO_free(listener);
    SSL_CTX_free(context);
  }

  SSL_CTX* const context = SSL_CTX_new(TLS_server_method());
  // Port 0 lets the system choose a free one.
  BIO* const listener = BIO_new_accept("127.0.0.1:0");
  std::thread thread;
};

TEST_F(Http, RefusesAServerWhoseCertificateNobodyVouchesFor) {
  SelfMadeTlsServer unknown;
  const auto transfer =
      http.Send({.address = std::string("https://localhost:") + BIO_get_accept_port(unknown.listener)});
  WaitFor(*transfer);
  EXPECT_EQ(transfer->Error(), HttpError::Network);
  EXPECT_THAT(transfer->ErrorText(), HasSubstr("certificate"));
}

// The folder for the file doesn't exist, and that counts as Storage although the server answers
// properly.
TEST_F(Http, ReportsAFileThatCannotBeWritten) {
  const auto transfer = http.Download({.address = server.Address("/large")}, folder / "missing/download");
  WaitFor(*transfer);
  EXPECT_EQ(transfer->Error(), HttpError::Storage);
}

TEST_F(Http, ShowsProgressAndRemovesTheFileOfAnAbortedDownload) {
  const Path file = folder / "download";
  // The callback fails the test, since an aborted transfer must not call it.
  auto transfer = http.Download({.address = server.Address("/held")}, file, [](HttpTransfer&) { ADD_FAILURE(); });
  // "half" is 4 of the 8 promised bytes, hence a progress of 0.5.
  RunQueueUntil([&] { return transfer->BytesReceived() == 4; });
  EXPECT_EQ(transfer->Progress(), 0.5f);
  EXPECT_EQ(transfer->Response().contentLength, 8);
  EXPECT_FALSE(transfer->IsDone());
  EXPECT_TRUE(std::filesystem::exists(file));

  transfer->Abort();
  EXPECT_TRUE(transfer->IsDone());
  EXPECT_FALSE(std::filesystem::exists(file));
  // Lets the server send the rest. The pause and the queue run give late data a chance to bring
  // the file back.
  released.release();
  std::this_thread::sleep_for(20ms);
  queue.Run();
  EXPECT_FALSE(std::filesystem::exists(file));
}

TEST_F(Http, CallsOnTheMainThreadAndNeverAfterTheOwnerHasGone) {
  std::vector<std::string> calls;
  std::shared_ptr<HttpTransfer> kept, dropped;
  const auto noteAndDrop = [&](std::string name, std::shared_ptr<HttpTransfer>& owner) {
    return [&calls, &owner, name, thread = std::this_thread::get_id()](HttpTransfer& transfer) {
      EXPECT_EQ(std::this_thread::get_id(), thread);
      // This may drop the last outside reference, yet the next line still reads the body: the
      // transfer has to live until its callback returns.
      owner.reset();  // as an owner does whose work is over
      calls.push_back(name + transfer.Body());
    };
  };
  kept = http.Send({.address = server.Address("/missing")}, noteAndDrop("kept ", kept));
  dropped = http.Send({.address = server.Address("/missing")}, noteAndDrop("dropped ", dropped));
  // The transfer is done, but its callback still waits in the queue when the owner lets go. It
  // must then never run.
  WaitFor(*dropped);
  dropped.reset();
  RunQueueUntil([&] { return !calls.empty(); });
  EXPECT_THAT(calls, testing::ElementsAre("kept sorry"));
}

TEST_F(Http, StreamsAnAnswerWhileItComes) {
  const auto stream = http.Stream({.address = server.Address("/large")});
  // Header names are found whatever their case.
  EXPECT_EQ(stream->WaitForResponse().Header("x-kind"), "big");
  std::this_thread::sleep_for(20ms);  // the answer is larger than what is kept for a slow reader
  const std::vector<std::byte> body = ReadToEnd(*stream);
  EXPECT_EQ(body.size(), large.size());

  const auto missing = http.Stream({.address = server.Address("/missing")});
  // An error status doesn't throw for a stream, and its body can be read as usual.
  EXPECT_EQ(missing->WaitForResponse().code, 404);
  EXPECT_EQ(ReadToEnd(*missing).size(), 5u);

  const auto cut = http.Stream({.address = server.Address("/cut")});
  std::byte buffer[10];
  EXPECT_EQ(cut->Read(buffer), 4u);
  // A missing rest throws, since returning 0 would look like a proper end.
  EXPECT_THROW(cut->Read(buffer), base::IOException);
}

TEST_F(Http, EndsAStreamThatWaits) {
  std::byte buffer[10];
  // The server holds the rest for up to 10 s, so the read limit of 1 s runs out first.
  const auto impatient = http.Stream({.address = server.Address("/held")}, {.read = 1s});
  EXPECT_EQ(impatient->Read(buffer), 4u);
  EXPECT_THROW(impatient->Read(buffer), base::IOException);

  const auto closed = http.Stream({.address = server.Address("/held")});
  EXPECT_EQ(closed->Read(buffer), 4u);
  auto waiting = std::async(std::launch::async, [&] { EXPECT_THROW(closed->Read(buffer), base::IOException); });
  // Gives the other thread time to block in Read, so that Close has to wake it.
  std::this_thread::sleep_for(20ms);
  closed->Close();
  EXPECT_EQ(waiting.wait_for(60s), std::future_status::ready);
  // One for each of the two held answers.
  released.release(2);
}

}  // namespace
}  // namespace platform
