#pragma once

#include <google/protobuf/dynamic_message.h>

#include <random>

#include "wire/Serializer.h"

namespace Communication {

// The stock runtime with our schema, as a peer that knows nothing of our codec.
class StockPeer {
 public:
  StockPeer();

  // A message with random content, the same ones in every run; lists, nested messages and defaults among it.
  std::unique_ptr<google::protobuf::Message> RandomMessage(const RecordType& type);

  // Takes out the fields that the stock runtime sends and we don't, as they hold their defaults.
  void ClearDefaults(google::protobuf::Message& message);

  // Whole numbers from 0.
  int64_t Random(int64_t below) { return int64_t(random() % uint64_t(below)); }

 private:
  void Fill(google::protobuf::Message& message, int depth);
  void AddValue(google::protobuf::Message& message, const google::protobuf::FieldDescriptor& field, int depth);
  int64_t RandomNumber();

  google::protobuf::DescriptorPool pool;
  google::protobuf::DynamicMessageFactory factory{&pool};
  std::unordered_map<std::string, const google::protobuf::Descriptor*> types;  // by their names without a package
  std::mt19937_64 random;
};

}  // namespace Communication
