#include "platform/device/Guid.h"

#include <sys/random.h>

#include <cstdio>

#include "base/Exception.h"

namespace platform {

std::string NewGuid() {
  uint8_t b[16];
  if (getrandom(b, sizeof(b), 0) != sizeof(b)) throw base::Exception("No random numbers from the system");
  b[6] = (b[6] & 0x0F) | 0x40;  // says that it is a random one
  b[8] = (b[8] & 0x3F) | 0x80;

  char text[37];
  std::snprintf(text, sizeof(text), "%02x%02x%02x%02x-%02x%02x-%02x%02x-%02x%02x-%02x%02x%02x%02x%02x%02x", b[0], b[1],
                b[2], b[3], b[4], b[5], b[6], b[7], b[8], b[9], b[10], b[11], b[12], b[13], b[14], b[15]);
  return text;
}

}  // namespace platform
