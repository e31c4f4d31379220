#pragma once

#include <google/protobuf/descriptor.h>

#include <map>
#include <string>
#include <vector>

namespace generator {

// The generated files by name. Throws for a schema that the messages can't express.
std::map<std::string, std::string> Generate(const std::vector<const google::protobuf::FileDescriptor*>& schema);

}  // namespace generator
