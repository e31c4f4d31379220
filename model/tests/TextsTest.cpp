/*
 * Checks the small helpers that write names, times, numbers, currencies and countries for the
 * user. The fixture registers a localizator and opens the shipped folder, from which words such as
 * "days" and country names come. The tests are mostly tables of input and expected text, and what
 * they pin down is rounding, limits and spacing.
 */
#include <gtest/gtest.h>

#include "content/tests/ContentWorld.h"
#include "core/registry/IoCContainer.h"
#include "model/languages/LocalizatorClean.h"
#include "model/texts/Capitals.h"
#include "model/texts/CountryInfo.h"
#include "model/texts/Emojis.h"
#include "model/texts/NumbersUtil.h"
#include "model/texts/TimeUtilsKx.h"

namespace model {
namespace {

struct TextsTest : testing::Test {
  TextsTest() {
    core::InjectionMapper::Register<content::ILocalizationStrategy>(
        [] { return std::make_shared<LocalizatorClean>(); });
  }
  // Adds the parts up to seconds: 1 day, 5 hours and 7 minutes are 60 * (7 + 60 * 29) = 104820. A
  // negative number of seconds gives a time that has passed.
  static base::TimeSpan Time(int days, int hours, int minutes, double seconds) {
    return base::TimeSpan::FromSeconds(seconds + 60 * (minutes + 60 * (hours + 24.0 * days)));
  }
  content::ContentWorld world{platform::ShippedFolder()};
};

TEST_F(TextsTest, WriteFootballersAsTheirCountriesDo) {
  EXPECT_EQ(InCapitals("Çiçek Yıldız", 118), "ÇİÇEK YILDIZ");
  EXPECT_EQ(InCapitals("Bassani", 3), "BASSANI");
}

TEST_F(TextsTest, TellHowLongItTakes) {
  using Utils = TimeUtilsKx;
  struct Case {
    std::string (*tell)(base::TimeSpan);
    base::TimeSpan time;
    const char* text;
  };
  // The functions round differently. Remaining time goes up, so 8.2 seconds are 9 and 4:01 is 5
  // minutes, while elapsed time goes down, so 1:59 is 1 minute ago. ToFormattedString leaves out
  // the hours. The space after "3 hours " and the missing one in "3 hours4 minutes" are expected
  // too.
  for (const auto& [tell, time, text] : {
           Case{&Utils::GetRemainingTimeWithSpaces, Time(1, 5, 7, 0), "1 day 5 hours"},
           {&Utils::GetRemainingTimeWithSpaces, Time(0, 3, 0, 9), "3 hours "},
           {&Utils::GetRemainingTimeWithSpaces, Time(0, 0, 0, 8.2), "9 seconds"},
           {&Utils::GetRemainingTime, Time(0, 3, 4, 0), "3 hours4 minutes"},
           {&Utils::GetRemainingTimeWithSpacesOneUnit, Time(0, 3, 4, 0), "3 hours"},
           {&Utils::GetRemainingTimeFull, Time(0, 3, 4, 5), "3 hours 4 minutes 5 seconds"},
           {&Utils::GetSignificantRemainingTime, Time(1, 12, 0, 0), "1.5 days"},
           {&Utils::GetSignificantRemainingTime, Time(0, 0, 4, 1), "5 minutes"},
           {&Utils::GetRemainingTimeInDaysOrColonSeparated, Time(1, 5, 0, 0), "1 day"},
           {&Utils::GetRemainingTimeInDaysOrColonSeparated, Time(2, 0, 0, 0), "2 days"},
           {&Utils::GetRemainingTimeInDaysOrColonSeparated, Time(0, 0, 59, 3), "59:03"},
           {&Utils::GetRemainingTimeInDaysOrColonSeparated, Time(0, 0, 0, -20), "00:00"},
           {&Utils::ToFormattedString, Time(0, 1, 2, 3), "02:03"},
           {&Utils::GetDescriptiveTime, Time(0, 0, 0, -5), "just now"},
           {&Utils::GetDescriptiveTime, Time(0, 0, 1, 59), "1 minute ago"},
           {&Utils::GetDescriptiveTime, Time(1, 23, 0, 0), "a day ago"},
       })
    EXPECT_EQ(tell(time), text);
  // Days are folded into the hours, 24 + 2 = 26, and a time below zero shows as zero.
  EXPECT_EQ(Utils::GetRemainingTimeColonSeparated(Time(1, 2, 4, 5), false), "26:04:05");
  EXPECT_EQ(Utils::GetRemainingTimeColonSeparated(Time(0, 0, 0, -20), true), "00:00:00");
}

TEST_F(TextsTest, ShortenNumbers) {
  // Below ten units one decimal is kept and rounded, so 1050 is 1.1K and 9999 becomes 10K; from
  // ten on there is none. Billions begin at ten of them, so one less than that is still written as
  // 9999M.
  for (const auto& [number, text] : {std::pair<int64_t, const char*>{999, "999"},
                                     {1000, "1K"},
                                     {-2500, "-2.5K"},
                                     {1050, "1.1K"},
                                     {9999, "10K"},
                                     {12345, "12K"},
                                     {25'000'000, "25M"},
                                     {9'999'999'999, "9999M"},
                                     {10'000'000'000, "10B"}})
    EXPECT_EQ(NumbersUtil::ConvertNumberToKMBString(number), text);
  EXPECT_EQ(NumbersUtil::NumberToStringWithSeparators(1234567), "1,234,567");
  EXPECT_EQ(NumbersUtil::NumberToStringWithSeparators(999), "999");
  // The sign survives when the zeros are cut off.
  EXPECT_EQ(NumbersUtil::NumberWithoutTrailingZeros(-100), -1);
  // Every second digit from the right is doubled, less 9 if above 9. The sum here is 70, a
  // multiple of 10; with 2 as the last digit it is 69.
  EXPECT_TRUE(NumbersUtil::LuhnCheck("79927398713"));
  EXPECT_FALSE(NumbersUtil::LuhnCheck("79927398712"));
  EXPECT_FALSE(NumbersUtil::LuhnCheck(""));
}

TEST_F(TextsTest, HoldPicturesOfCurrencies) {
  using Communication::CurrencyType;
  // A no-break space keeps the picture and the amount on one line.
  EXPECT_EQ(Emojis::WithAmount(CurrencyType::Soft, 250, 70), "<size=70%><sprite name=cash></size>\u00A0250");
  EXPECT_EQ(Emojis::GetEmoji(CurrencyType::Goals), "");
}

TEST_F(TextsTest, FindCountriesByTheirNames) {
  EXPECT_EQ(CountryInfo::GetByCountryCode2("rs")->LocalizedName(), "Serbia");
  // Compares addresses: this code gives the one shared International object, not a copy.
  EXPECT_EQ(CountryInfo::GetByCountryCode2("--"), &CountryInfo::International);
  // A code that isn't two letters long is an error of the caller and throws, while an unknown id
  // below gives null.
  EXPECT_THROW(CountryInfo::GetByCountryCode2("SRB"), base::ArgumentException);
  EXPECT_EQ(CountryInfo::Find("Côte d'Ivoire")->id, 64);
  // Both names lead to the same country, and case doesn't matter.
  EXPECT_EQ(CountryInfo::Find("ivory coast")->id, 64);
  EXPECT_EQ(CountryInfo::Find(1000)->name, "United Kingdom");
  EXPECT_EQ(CountryInfo::Find(0), nullptr);
}

}  // namespace
}  // namespace model
