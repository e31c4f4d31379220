/*
 * Checks how the user's record gets in and out of UserModel: reading registration dates in many
 * notations, filling the model from a login response, translating the name of an unnamed club, and
 * accepting or refusing new names. The date test needs no world. The others share UserModel's
 * single instance, which each of them fills with a login response of its own first.
 */
#include <gmock/gmock.h>

#include "communication/session/Handlers.h"
#include "content/tests/ContentWorld.h"
#include "content/text/QvLocalization.h"
#include "model/user/UserModel.h"
#include "platform/storage/File.h"
#include "wire/messages/Login.h"
#include "world/sample/Account.h"

namespace model {
namespace {

using Communication::New;
using Response = Communication::CleanLoginResponse;

struct UserTest : testing::Test {
  UserTest() { communication::Handlers::Register(); }
  ~UserTest() override { communication::Session::ClearSessionFactory(); }

  // In the shipped game, as texts and settings are.
  content::ContentWorld world{platform::ShippedFolder()};
  UserModel& user = UserModel::Instance();
};

// Clients of all countries have written these.
TEST(UserDataTest, ReadsDatesHoweverTheyWereWritten) {
  // The 28th cannot be a month, so 03/28 and 28/03 can both be read in one way only.
  const auto expected = base::DateTime::From(2026, 3, 28, 17, 5, 9);
  for (const char* text : {"2026-03-28T17:05:09.0000000Z", "2026-03-28T17:05:09Z", "03/28/2026 17:05:09",
                           "28/03/2026 17:05:09", "28.3.2026 17:05:09", "3/28/2026 5:05:09 PM", "2026-03-28 17:05:09"})
    EXPECT_EQ(UserDataWrapper::ParseRegistrationDate(text), expected) << text;
  // Text that is no date gives the default DateTime and does not throw. The last one has a good
  // form, but February has no 31st.
  for (const char* text : {"", "yesterday", "99/99/9999", "1", "12:30", "2026-02-31 10:00:00"})
    EXPECT_EQ(UserDataWrapper::ParseRegistrationDate(text), base::DateTime()) << text;

  const UserDataWrapper data(Communication::UserData{.RegistrationDate = "28.03.2026 17:05:09"});
  EXPECT_EQ(UserDataWrapper(*data.ToProto()).registrationDate, expected);
}

TEST_F(UserTest, KeepsTheRecordOfAUserWhoseDateNobodyCanRead) {
  Response login = {.userData = New<Communication::UserData>({.UserName = "Ada", .RegistrationDate = "long ago"})};
  user.InitializeWithLoginResponse(login);
  EXPECT_EQ(user.Data()->userName, "Ada");
  // An unreadable date costs the user nothing but the count of days, which is 0.
  EXPECT_EQ(user.Day(), 0);
  // A blank date, unlike an unreadable one, marks the whole record as not filled in: the user gets
  // the default name although the record still says "Ada".
  login.userData->RegistrationDate = " ";
  user.Clear();
  user.InitializeWithLoginResponse(login);
  EXPECT_EQ(user.Data()->userName, "You");
}

TEST_F(UserTest, CallsAClubWithoutANameInTheUsersLanguage) {
  using content::QvLocalization;
  Response login = {.userData = New<Communication::UserData>({.RegistrationDate = " "})};
  user.InitializeWithLoginResponse(login);
  user.Subscribe();
  // The default name in Italian, as if left from another language. The change of language replaces
  // it with the text of the current one.
  user.Data()->clubData.name = "La tua squadra";
  QvLocalization::LanguageChanged().Dispatch({});
  EXPECT_EQ(user.Data()->clubData.name, QvLocalization::Get("Tutorial_Your_Team"));

  // A name that the user has chosen outlives the next change of language.
  EXPECT_TRUE(user.ChangeUserInfo("Ada", "Lakeside").IsSuccess());
  QvLocalization::LanguageChanged().Dispatch({});
  EXPECT_EQ(user.Data()->clubData.name, "Lakeside");
  user.Unsubscribe();
}

TEST_F(UserTest, TakesOnlyGoodNames) {
  user.InitializeWithLoginResponse(*Communication::SampleAccount(1'800'000'000'000));
  const std::string longest(19, 'x');
  // Names of 19 characters pass and those of 20 fail, for user and club alike. " Al " has four
  // characters but fails as "Al" does, so blanks around a name do not count. "yOU" is the default
  // name in other case, and angle brackets are refused in both names.
  const struct {
    std::string name, club;
    bool isGood;
  } cases[] = {{"Ada", "Club", true},   {longest, longest, true},       {" ", "Club", false},
               {"Al", "Club", false},   {longest + "x", "Club", false}, {"yOU", "Club", false},
               {"Ada", "", false},      {"Ada", longest + "x", false},  {"<b>", "Club", false},
               {"Ada", "A > B", false}, {" Al ", "Club", false}};
  for (const auto& [name, club, isGood] : cases) {
    const Result result = user.ChangeUserInfo(name, club);
    EXPECT_EQ(result.IsSuccess(), isGood) << name << ", " << club;
    EXPECT_EQ(result.ErrorType().message.empty(), isGood) << name << ", " << club;
  }
  // The second case was the last good one, so the refused ones after it have changed nothing.
  EXPECT_EQ(user.Data()->userName, longest);
  EXPECT_EQ(user.Data()->clubData.primaryColorId, 9);
  // The colour 0 is a real choice: passing it replaces the 9, whereas the calls without a colour
  // ended with 9.
  EXPECT_TRUE(user.ChangeUserInfo("Ada", "Club", 0).IsSuccess());
  EXPECT_EQ(user.Data()->clubData.primaryColorId, 0);
}

}  // namespace
}  // namespace model
