/*
 * Keeps the countries that a nationality can refer to and finds them by two-letter code, by
 * English name or by number. The searches go through one helper that walks a constant table and
 * hands out a pointer into it, or null where nothing fits. Two further entries, International and
 * Undefined, stand outside the table and so are not part of the list of all countries. The number
 * of a country also leads to its translated name.
 */
#include "model/texts/CountryInfo.h"

#include <algorithm>

#include "base/Exception.h"
#include "base/Text.h"
#include "content/text/QvLocalization.h"

namespace model {
namespace {

// Each row holds the English name, the two-letter code, the three-letter code and the id. The ids
// have gaps, such as 102, 104 and 137, and the rows are not in numerical order, so an id must not
// be used as an index. Searches stop at the first match: a new row that repeats a name, a
// two-letter code or an id from above would never be found by it. An id is also part of a
// translation key, and the one of Turkey is repeated in Capitals.cpp, so ids should not be
// renumbered. England, Scotland and Wales have rows of their own beside the United Kingdom, with
// two-letter codes that are not from ISO 3166.
constexpr CountryInfo Countries[] = {
    {"United Kingdom", "GB", "GBR", 1000},
    {"England", "EN", "ENG", 1},
    {"Scotland", "CT", "SCT", 8},
    {"Wales", "WL", "WLS", 9},
    {"Algeria", "DZ", "DZA", 10},
    {"Rwanda", "RW", "RWA", 100},
    {"Senegal", "SN", "SEN", 101},
    {"Sierra Leone", "SL", "SLE", 103},
    {"Slovakia", "SK", "SVK", 105},
    {"Slovenia", "SI", "SVN", 106},
    {"Somalia", "SO", "SOM", 107},
    {"South Africa", "ZA", "ZAF", 108},
    {"South Korea", "KR", "KOR", 109},
    {"United States", "US", "USA", 11},
    {"Sudan", "SD", "SDN", 110},
    {"Swaziland", "SZ", "SWZ", 111},
    {"Sweden", "SE", "SWE", 112},
    {"Switzerland", "CH", "CHE", 113},
    {"Tajikistan", "TJ", "TJK", 114},
    {"Tanzania", "TZ", "TZA", 115},
    {"Togo", "TG", "TGO", 116},
    {"Tunisia", "TN", "TUN", 117},
    {"Turkey", "TR", "TUR", 118},
    {"Turkmenistan", "TM", "TKM", 119},
    {"Angola", "AO", "AGO", 12},
    {"Uganda", "UG", "UGA", 120},
    {"Ukraine", "UA", "UKR", 121},
    {"Uruguay", "UY", "URY", 122},
    {"Uzbekistan", "UZ", "UZB", 123},
    {"Venezuela", "VE", "VEN", 124},
    {"DR Congo", "CD", "COD", 125},
    {"Zambia", "ZM", "ZMB", 126},
    {"Zimbabwe", "ZW", "ZWE", 127},
    {"Albania", "AL", "ALB", 128},
    {"Vietnam", "VN", "VNM", 129},
    {"Argentina", "AR", "ARG", 13},
    {"Kuwait", "KW", "KWT", 130},
    {"Singapore", "SG", "SGP", 131},
    {"Indonesia", "ID", "IDN", 132},
    {"Hong Kong", "HK", "HKG", 133},
    {"Trinidad and Tobago", "TT", "TTO", 134},
    {"Philippines", "PH", "PHL", 135},
    {"Malaysia", "MY", "MYS", 136},
    {"Thailand", "TH", "THA", 138},
    {"Saudi Arabia", "SA", "SAU", 139},
    {"Armenia", "AM", "ARM", 14},
    {"United Arab Emirates", "AE", "ARE", 140},
    {"Dominican Republic", "DO", "DOM", 141},
    {"Puerto Rico", "PR", "PRI", 142},
    {"Jordan", "JO", "JOR", 143},
    {"Guatemala", "GT", "GTM", 144},
    {"Sri Lanka", "LK", "LKA", 145},
    {"Nepal", "NP", "NPL", 146},
    {"Panama", "PA", "PAN", 147},
    {"Qatar", "QA", "QAT", 148},
    {"Cyprus", "CY", "CYP", 149},
    {"Australia", "AU", "AUS", 15},
    {"Bahrain", "BH", "BHR", 150},
    {"Macau", "MO", "MAC", 151},
    {"Brunei", "BN", "BRN", 152},
    {"Luxembourg", "LU", "LUX", 153},
    {"Afghanistan", "AF", "AFG", 154},
    {"American Samoa", "AS", "ASM", 155},
    {"Andorra", "AD", "AND", 156},
    {"Anguilla", "AI", "AIA", 157},
    {"Antigua & Barbuda", "AG", "ATG", 158},
    {"Aruba", "AW", "ABW", 159},
    {"Austria", "AT", "AUT", 16},
    {"Bahamas", "BS", "BHS", 160},
    {"Bangladesh", "BD", "BGD", 161},
    {"Barbados", "BB", "BRB", 162},
    {"Belize", "BZ", "BLZ", 163},
    {"Bermuda", "BM", "BMU", 164},
    {"Bhutan", "BT", "BTN", 165},
    {"Burkina Faso", "BF", "BFA", 166},
    {"Cambodia", "KH", "KHM", 167},
    {"Cape Verde", "CV", "CPV", 168},
    {"Cayman Islands", "KY", "CYM", 169},
    {"Azerbaijan", "AZ", "AZE", 17},
    {"Central African Republic", "CF", "CAF", 170},
    {"Cook Islands", "CK", "COK", 171},
    {"Cuba", "CU", "CUB", 172},
    {"Dominica", "DM", "DMA", 173},
    {"East Timor", "TL", "TLS", 174},
    {"El Salvador", "SV", "SLV", 175},
    {"Eritrea", "ER", "ERI", 176},
    {"Fiji", "FJ", "FJI", 177},
    {"Grenada", "GD", "GRD", 178},
    {"Guam", "GU", "GUM", 179},
    {"Guinea-Bissau", "GW", "GNB", 180},
    {"Guyana", "GY", "GUY", 181},
    {"Haiti", "HT", "HTI", 182},
    {"Honduras", "HN", "HND", 183},
    {"Iraq", "IQ", "IRQ", 184},
    {"Jamaica", "JM", "JAM", 185},
    {"Laos", "LA", "LAO", 186},
    {"Liechtenstein", "LI", "LIE", 187},
    {"Malawi", "MW", "MWI", 188},
    {"Maldives", "MV", "MDV", 189},
    {"Botswana", "BW", "BWA", 19},
    {"Mali", "ML", "MLI", 190},
    {"Mauritius", "MU", "MUS", 191},
    {"Mongolia", "MN", "MNG", 192},
    {"Montserrat", "MS", "MSR", 193},
    {"Nicaragua", "NI", "NIC", 195},
    {"Niger", "NE", "NER", 196},
    {"North Korea", "KP", "PRK", 197},
    {"Oman", "OM", "OMN", 198},
    {"Papua New Guinea", "PG", "PNG", 199},
    {"Germany", "DE", "DEU", 2},
    {"Belarus", "BY", "BLR", 20},
    {"Samoa", "WS", "WSM", 200},
    {"San Marino", "SM", "SMR", 201},
    {"Sao Tome and Principe", "ST", "STP", 202},
    {"Seychelles", "SC", "SYC", 203},
    {"Solomon Islands", "SB", "SLB", 204},
    {"South Sudan", "SS", "SSD", 205},
    {"Saint Kitts and Nevis", "KN", "KNA", 206},
    {"Saint Lucia", "LC", "LCA", 207},
    {"Suriname", "SR", "SUR", 208},
    {"Syrian Arab Republic", "SY", "SYR", 209},
    {"Belgium", "BE", "BEL", 21},
    {"Tonga", "TO", "TON", 210},
    {"Vanuatu", "VU", "VUT", 211},
    {"Yemen", "YE", "YEM", 212},
    {"New Caledonia", "NC", "NCL", 215},
    {"Myanmar", "MM", "MMR", 216},
    {"Saint Vincent and the Grenadines", "VC", "VCT", 217},
    {"Palestine", "PS", "PSE", 218},
    {"Benin", "BJ", "BEN", 22},
    {"Bolivia", "BO", "BOL", 23},
    {"Bosnia and Herzegovina", "BA", "BIH", 24},
    {"Brazil", "BR", "BRA", 25},
    {"Bulgaria", "BG", "BGR", 26},
    {"Burundi", "BI", "BDI", 28},
    {"Cameroon", "CM", "CMR", 29},
    {"Italy", "IT", "ITA", 3},
    {"Canada", "CA", "CAN", 30},
    {"Chad", "TD", "TCD", 33},
    {"Chile", "CL", "CHL", 34},
    {"China PR", "CN", "CHN", 35},
    {"Colombia", "CO", "COL", 36},
    {"Comoros", "KM", "COM", 37},
    {"Congo", "CG", "COG", 38},
    {"Costa Rica", "CR", "CRI", 39},
    {"Spain", "ES", "ESP", 4},
    {"Croatia", "HR", "HRV", 40},
    {"Czech Republic", "CZ", "CZE", 41},
    {"Denmark", "DK", "DNK", 42},
    {"Djibouti", "DJ", "DJI", 43},
    {"Egypt", "EG", "EGY", 44},
    {"Ecuador", "EC", "ECU", 45},
    {"Equatorial Guinea", "GQ", "GNQ", 46},
    {"Estonia", "EE", "EST", 47},
    {"Ethiopia", "ET", "ETH", 48},
    {"Faroe Islands", "FO", "FRO", 49},
    {"Portugal", "PT", "PRT", 5},
    {"Finland", "FI", "FIN", 51},
    {"Gabon", "GA", "GAB", 52},
    {"Gambia", "GM", "GMB", 53},
    {"Georgia", "GE", "GEO", 54},
    {"Ghana", "GH", "GHA", 55},
    {"Greece", "GR", "GRC", 56},
    {"Guinea", "GN", "GIN", 57},
    {"Hungary", "HU", "HUN", 58},
    {"Iceland", "IS", "ISL", 59},
    {"France", "FR", "FRA", 6},
    {"India", "IN", "IND", 60},
    {"Iran", "IR", "IRN", 61},
    {"Ireland", "IE", "IRL", 62},
    {"Israel", "IL", "ISR", 63},
    {"Ivory Coast", "CI", "CIV", 64},
    {"Japan", "JP", "JPN", 65},
    {"Kazakhstan", "KZ", "KAZ", 66},
    {"Kenya", "KE", "KEN", 67},
    {"Kyrgyzstan", "KG", "KGZ", 68},
    {"Latvia", "LV", "LVA", 69},
    {"Serbia", "RS", "SRB", 7},
    {"Lebanon", "LB", "LBN", 70},
    {"Lesotho", "LS", "LSO", 71},
    {"Liberia", "LR", "LBR", 72},
    {"Libya", "LY", "LBY", 73},
    {"Lithuania", "LT", "LTU", 74},
    {"FYR Macedonia", "MK", "MKD", 75},
    {"Madagascar", "MG", "MDG", 76},
    {"Malta", "MT", "MLT", 79},
    {"Mauritania", "MR", "MRT", 80},
    {"Mexico", "MX", "MEX", 82},
    {"Moldova", "MD", "MDA", 83},
    {"Montenegro", "ME", "MNE", 85},
    {"Morocco", "MA", "MAR", 86},
    {"Mozambique", "MZ", "MOZ", 87},
    {"Namibia", "NA", "NAM", 88},
    {"Netherlands", "NL", "NLD", 89},
    {"New Zealand", "NZ", "NZL", 90},
    {"Nigeria", "NG", "NGA", 91},
    {"Norway", "NO", "NOR", 93},
    {"Pakistan", "PK", "PAK", 94},
    {"Paraguay", "PY", "PRY", 95},
    {"Peru", "PE", "PER", 96},
    {"Poland", "PL", "POL", 97},
    {"Romania", "RO", "ROU", 98},
    {"Russia", "RU", "RUS", 99},
    {"Curaçao", "CW", "CUW", 219},
};

// Other spellings on the left, the name used in the table on the right. The right side has to
// match a row of Countries, or the search ends with null although the spelling was recognised.
constexpr std::pair<std::string_view, std::string_view> NationalityReplacement[] = {
    {"Czech", "Czech Republic"},
    {"Bosnia Herzegovina", "Bosnia and Herzegovina"},
    {"Côte d'Ivoire", "Ivory Coast"},
};

// Compares without regard to case, so "gb" finds the row with "GB". Both sides are lowered again
// for each row that a search looks at.
bool IsSame(std::string_view a, std::string_view b) { return base::ToLower(a) == base::ToLower(b); }

// Walks the table from the top and gives the first row that the condition accepts, or null. The
// pointer leads into the constant table itself: it stays valid for the whole run, must not be
// deleted, and can be compared with other results to see whether two countries are the same.
template <class Matches>
const CountryInfo* FindFirst(Matches matches) {
  const auto* const found = std::find_if(std::begin(Countries), std::end(Countries), matches);
  return found == std::end(Countries) ? nullptr : found;
}

}  // namespace

// Set up at compile time, as constinit demands, so that initializers of other static objects can
// use them in whatever order they run. Being outside Countries, International is found by its code
// "--" alone: Find gives null for its name and for its id 0.
constinit const CountryInfo CountryInfo::International = {"International", "--", "INT", 0};
// None of the searches below returns this one. They report an unknown country as null, and a
// caller who prefers an entry to a null has to put this one in himself.
constinit const CountryInfo CountryInfo::Undefined = {"Undefined", "", "", 1389};

// A view of the table and not a copy. The rows come in the order of the table, which follows
// neither name nor number, so a list for the user has to be sorted by whoever shows it.
std::span<const CountryInfo> CountryInfo::AllCountries() { return Countries; }

// The key is made from the id: Turkey with 118 asks for "country_118". The text is looked up anew
// on each call, so a result that is kept does not follow a later change of language.
std::string CountryInfo::LocalizedName() const { return content::QvLocalization::Get("country_" + std::to_string(id)); }

// Two kinds of bad input end differently: a code of another length throws, while one of two
// characters that no row has gives null. The length is counted in bytes, so "TUR" is refused here
// even though the table knows it as a three-letter code.
const CountryInfo* CountryInfo::GetByCountryCode2(std::string_view code) {
  if (code.size() != 2) throw base::ArgumentException("Must provide country code that is two character long.");
  // Has to be asked separately, because the search below covers the table alone and would answer
  // "--" with null.
  if (code == International.code2) return &International;
  return FindFirst([&](const CountryInfo& country) { return IsSame(country.code2, code); });
}

// Finds a country by its English name in either case, after other spellings have been exchanged
// for the one in the table: "czech" becomes "Czech Republic" and leads to the row with id 41. An
// unknown name gives null.
const CountryInfo* CountryInfo::Find(std::string_view name) {
  // The loop does not stop at a hit, so a replaced name is still compared with the later pairs. At
  // present no right side is also a left side, so one exchange at most takes place; a pair that
  // breaks this would make the order of the pairs matter. The new name points to constant text and
  // outlives the call.
  for (const auto& [other, known] : NationalityReplacement)
    if (IsSame(other, name)) name = known;
  return FindFirst([&](const CountryInfo& country) { return IsSame(country.name, name); });
}

// An id in one of the gaps gives null just as an id beyond the table does: 118 is Turkey, 102 is
// nobody.
const CountryInfo* CountryInfo::Find(int32_t id) {
  return FindFirst([&](const CountryInfo& country) { return country.id == id; });
}

}  // namespace model
