/*
 * Writes a time or a day with the pattern of the current language. The language is asked for anew
 * at each call, through the current vocabulary of QvLocalization, and nothing is kept here.
 */
#include "content/text/DateTimeLocalizationExtensions.h"

#include "base/Checked.h"
#include "content/text/LanguageInfo.h"
#include "content/text/QvLocalization.h"

namespace content {
namespace {

const LanguageInfo& CurrentLanguage() {
  return base::Deref(base::Deref(QvLocalization::CurrentLanguage()).LanguageInfo());
}

}  // namespace

std::string ToLocalizedTimeString(base::DateTime dateTime) {
  return core::FormatDate(dateTime, CurrentLanguage().timeFormat);
}

std::string ToLocalizedDateString(base::DateTime dateTime) {
  return core::FormatDate(dateTime, CurrentLanguage().dateFormat);
}

}  // namespace content
