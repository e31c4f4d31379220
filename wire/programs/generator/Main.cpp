// Makes the C++ messages from the schema, as protoc describes it:
//
//   generate_messages DESCRIPTOR_SET FOLDER
//
// writes THEME.h and THEME.cpp for each file of the schema, Models.cpp with the serializers' tables of types,
// and Parts.cpp with what messages tell of the user's state.

#include <google/protobuf/descriptor.pb.h>

#include <fstream>
#include <iostream>
#include <sstream>

#include "wire/programs/generator/Generator.h"

namespace {

std::string Contents(const std::string& path) {
  std::ostringstream contents;
  contents << std::ifstream(path, std::ios::binary).rdbuf();
  return contents.str();
}

// An unchanged file keeps its time, so that nothing is built again for it.
void WriteIfChanged(const std::string& path, const std::string& contents) {
  if (Contents(path) == contents) return;
  std::ofstream file(path, std::ios::binary);
  file << contents;
  file.close();
  if (!file) throw std::runtime_error("Can't write " + path);
}

}  // namespace

int main(int argc, char** argv) try {
  if (argc != 3) throw std::runtime_error("usage: generate_messages DESCRIPTOR_SET FOLDER");

  google::protobuf::FileDescriptorSet set;
  if (!set.ParseFromString(Contents(argv[1]))) throw std::runtime_error(std::string("Can't read ") + argv[1]);
  google::protobuf::DescriptorPool pool;
  std::vector<const google::protobuf::FileDescriptor*> schema;
  for (const auto& file : set.file()) {
    const auto* built = pool.BuildFile(file);
    if (!built) throw std::runtime_error("Can't use " + file.name());
    if (file.message_type_size() + file.enum_type_size() > 0 && !file.name().starts_with("google/"))
      schema.push_back(built);
  }

  for (const auto& [name, contents] : generator::Generate(schema))
    WriteIfChanged(std::string(argv[2]) + "/" + name, contents);
  return 0;
} catch (const std::exception& error) {
  std::cerr << "generate_messages: " << error.what() << "\n";
  return 1;
}
