#pragma once

// Keys that mean the same in all scenes with time that can be gone back.
namespace football::TimeKeys {

constexpr const char* Help = "1 to 8, + and -  time scale   U I O back by 0.2, 0.5, 1 s";

void ReadTimeScale();
float SecondsToGoBack();  // 0 in most frames

}  // namespace football::TimeKeys
