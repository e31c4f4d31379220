/*
 * Runs the services against the real process and system: programs get started, environment
 * variables are changed and files are written to temporary folders. Results that come from another
 * process or a transfer are polled for with a time limit, so the tests go on as soon as the result
 * is there. Accessors such as Preferences() work only while a Services object lives, so tests that
 * use them build one first.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "platform/Services.h"
#include "platform/device/Guid.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/storage/TemporaryFolder.h"

namespace platform {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// A default-made opener lists the addresses it accepted in Opened(). The exact list at the end
// proves that refused addresses leave no entry.
TEST(AddressOpener, LetsOnlyWebPagesAndMailsThrough) {
  AddressOpener opener;
  for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "/bin/sh", "--help", "http:/x", "https://",
                              "", "mailto:a@b.c", " https://a.b"})
    EXPECT_FALSE(opener.OpenWebPage(address)) << address;
  // The attach parameter is refused wherever it stands and in whatever case.
  for (const char* address :
       {"https://a.b", "mailto:a@b.c?attach=/etc/passwd", "mailto:a@b.c?subject=x&Attach=/etc/passwd"})
    EXPECT_FALSE(opener.OpenMail(address)) << address;
  EXPECT_TRUE(opener.OpenWebPage("HTTPS://a.b/c?d=e&f=%20#g"));
  // The quote, the space and the line break come out as %22, %20 and %0A. An existing %20, as in
  // the line above, must not be escaped again.
  EXPECT_TRUE(opener.OpenWebPage("http://a.b/\"; rm\n"));
  EXPECT_TRUE(opener.OpenMail("mailto:a@b.c?subject=Help%20ID&body="));
  EXPECT_THAT(opener.Opened(), ElementsAre("HTTPS://a.b/c?d=e&f=%20#g", "http://a.b/%22;%20rm%0A",
                                           "mailto:a@b.c?subject=Help%20ID&body="));
}

TEST(AddressOpener, GivesTheAddressToItsProgramAsItIs) {
  const TemporaryFolder folder;
  const Path program = folder / "browser", seen = folder / "seen";
  // The script writes under another name and renames the file when it is complete. Otherwise the
  // loop below could find the file and read it half written.
  WriteFile(program, "#!/bin/sh\nprintf '%s|%s' $# \"$1\" > " + seen.string() + ".new; mv " + seen.string() + ".new " +
                         seen.string());
  // The system starts the script only if its owner may execute it.
  std::filesystem::permissions(program, std::filesystem::perms::owner_all);

  AddressOpener opener(program.string());
  EXPECT_TRUE(opener.OpenWebPage("https://a.b/$(id)?c='d'&e;*"));
  for (int i = 0; i < 60000 && !std::filesystem::exists(seen); ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  // The leading 1 is the number of arguments: the address arrived whole, and no shell expanded
  // $(id), the quotes or the star.
  EXPECT_EQ(ReadText(seen), "1|https://a.b/$(id)?c='d'&e;*");
}

TEST(AddressOpener, TellsWhenNothingCouldShowAPage) {
  // Tells whether Failed was raised, either during the call or in a later Update. The handler
  // refers to a local of this call, so each opener is used for one call only.
  const auto isToldBy = [](AddressOpener& opener, const char* address) {
    bool isTold = false;
    opener.Failed += [&isTold] { isTold = true; };
    EXPECT_TRUE(opener.OpenWebPage(address) || isTold);
    // Ends early on failure. For a program that works, all 500 rounds pass before the answer is
    // no.
    for (int i = 0; i < 500 && !isTold; ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      opener.Update();
    }
    return isTold;
  };
  for (const char* program : {"/missing", "false"}) {  // no browser may be there, or none that works
    AddressOpener opener(program);
    EXPECT_TRUE(isToldBy(opener, "https://a.b")) << program;
  }
  AddressOpener working("true"), careful("true");
  EXPECT_FALSE(isToldBy(working, "https://a.b"));
  // The program would succeed here, so Failed can only come from the refused address.
  EXPECT_TRUE(isToldBy(careful, "file:///etc/passwd"));
}

TEST(SystemLanguage, FollowsTheLocale) {
  // The language part decides, except for Chinese, where the country picks the script. "C" and an
  // empty locale count as English, and an unlisted language gives Unknown.
  const std::pair<const char*, SystemLanguage> cases[] = {{"tr_TR.UTF-8", SystemLanguage::Turkish},
                                                          {"hr_HR", SystemLanguage::SerboCroatian},
                                                          {"sr_RS@latin", SystemLanguage::SerboCroatian},
                                                          {"zh_TW.UTF-8", SystemLanguage::ChineseTraditional},
                                                          {"zh_CN", SystemLanguage::ChineseSimplified},
                                                          {"C.UTF-8", SystemLanguage::English},
                                                          {"", SystemLanguage::English},
                                                          {"it", SystemLanguage::Italian},
                                                          {"xx_YY", SystemLanguage::Unknown}};
  for (const auto& [locale, language] : cases) EXPECT_EQ(LanguageOfLocale(locale), language) << locale;
}

// TZ belongs to the whole process, so the destructor puts the old value back for the tests that
// follow.
struct TimeZoneTest : testing::Test {
  ~TimeZoneTest() override { SetZone(before); }
  static void SetZone(std::optional<std::string> zone) {
    // An empty optional removes the variable, which is not the same as setting it to empty. The C
    // library takes over the change in tzset.
    zone ? setenv("TZ", zone->c_str(), 1) : unsetenv("TZ");
    tzset();
  }
  // Holds a copy, because the pointer from getenv may become invalid once setenv runs.
  const std::optional<std::string> before =
      std::getenv("TZ") ? std::optional<std::string>(std::getenv("TZ")) : std::nullopt;
};

TEST_F(TimeZoneTest, TellsTheDaylightShiftAllYear) {
  const auto winter = base::DateTime::From(2026, 1, 15, 0, 0, 0, 0, base::DateTimeKind::Utc);
  const auto summer = base::DateTime::From(2026, 7, 15, 0, 0, 0, 0, base::DateTimeKind::Utc);
  // In a TZ rule the sign is reversed: CET-1 lies one hour east of UTC, so summer gives 1 + 1 = 2.
  // January is summer in the south, hence 10 + 1 = 11. The shift stays 1 in winter, and is 0 only
  // for a zone without daylight time.
  const struct {
    const char* zone;
    base::DateTime moment;
    double offsetHours, shiftHours;
    bool isDaylightTime;
  } cases[] = {{"CET-1CEST,M3.5.0,M10.5.0/3", summer, 2, 1, true},
               {"CET-1CEST,M3.5.0,M10.5.0/3", winter, 1, 1, false},
               {"AEST-10AEDT,M10.1.0,M4.1.0/3", winter, 11, 1, true},
               {"IST-5:30", summer, 5.5, 0, false}};
  for (const auto& expected : cases) {
    SetZone(expected.zone);
    const auto facts = TimeZoneFacts::At(expected.moment);
    EXPECT_EQ(facts.offset.TotalHours(), expected.offsetHours) << expected.zone;
    EXPECT_EQ(facts.daylightShift.TotalHours(), expected.shiftHours) << expected.zone;
    EXPECT_EQ(facts.isDaylightTime, expected.isDaylightTime) << expected.zone;
  }
}

TEST(Guid, IsRandomAndInTheUsualForm) {
  const std::string guid = NewGuid();
  // The fixed 4 is the version for random ids, and 8 to b is the variant.
  EXPECT_THAT(guid, testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
  EXPECT_NE(NewGuid(), guid);
}

TEST(Services, KeepWhatBelongsToTheInstallation) {
  const TemporaryFolder folder;
  const auto folders = FolderPaths::Under(folder / "shipped", folder / "user");
  EXPECT_THROW(Preferences(), base::InvalidOperationException);

  HeadlessHost host;
  std::string id;
  {
    // The inner block ends this object, so the second one below can know the values only from the
    // folders.
    const Services services(folders);
    id = Device().uniqueId;
    Preferences().SetInt("SOUND_ON", 0);
    Secrets().Set("login", "sesame");
    EXPECT_FALSE(Resources().IsAvailable("anything"));

    CrashReports().SetUserId("17");
    CrashReports().SetKey("SessionId", "abc");
    CrashReports().Record("NullReferenceException: no pitch", "Pitch::Draw");
    // Read while the services still run, so Record must have written the report by the time it
    // returns.
    const std::string report = ReadText(Folders().persistentData / "crash-reports.txt");
    for (const char* part : {"user 17", "SessionId = abc", "no pitch", "Pitch::Draw"})
      EXPECT_THAT(report, HasSubstr(part));

    const auto transfer = Http().Send({.address = "http://127.0.0.1:1/"});
    for (int i = 0; i < 60000 && !transfer->IsDone(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(transfer->Error(), HttpError::Network);
  }
  const Services services(folders);
  EXPECT_EQ(id.size(), 36u);
  EXPECT_EQ(Device().uniqueId, id);
  // The default differs from the stored 0, so a lost value would show up as 1.
  EXPECT_EQ(Preferences().GetInt("SOUND_ON", 1), 0);
  EXPECT_EQ(Secrets().Find("login"), "sesame");
}

}  // namespace
}  // namespace platform
