/*
 * Reads a birthday from fixed positions in its text. A part that can't be read is logged, and the
 * parts before it stay set.
 */
#include "communication/login/SocialNetworkUser.h"

#include <charconv>

#include "base/Exception.h"
#include "core/QvLog.h"

namespace communication {
namespace {

int32_t Number(const std::string& text, size_t start, size_t length) {
  int32_t number = 0;
  const char* const begin = text.data() + start;
  const char* const end = begin + length;
  const bool isLongEnough = text.size() >= start + length;
  // All of the range must be digits: "1/" stops after the 1 and throws.
  if (!isLongEnough || std::from_chars(begin, end, number).ptr != end)
    throw base::FormatException("The birthday " + text + " can't be read");
  return number;
}

}  // namespace

// "12/25" sets month 12 and day 25 and leaves the year alone.
void SocialNetworkUser::SetBirthday(const std::string& text) {
  if (text.size() < 2) return;
  try {
    birthdayMonth = Number(text, 0, 2);
    if (text.size() >= 5) birthdayDay = Number(text, 3, 2);
    if (text.size() > 5) birthdayYear = Number(text, 6, 4);
  } catch (...) {
    core::QvLog::Error("", base::Exception::Current());
  }
}

}  // namespace communication
