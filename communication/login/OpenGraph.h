#pragma once

#include <map>
#include <string>

#include "base/Callback.h"

namespace communication {

// What a user did, told to his friends.
struct OpenGraphAction {
  std::string actionName;
  std::map<std::string, std::string> parameters;
};

// What he did it with.
struct OpenGraphObject {
  std::string type;
  base::Callback<std::string()> titleLocalizationMethod;
  base::Callback<std::string()> descriptionLocalizationMethod;
  std::string image;

  // Its data for the address of its page, in the language of this moment.
  std::string ToString() const;
};

}  // namespace communication
