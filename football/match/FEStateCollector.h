#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <vector>

#include "football/match/StateFields.h"

namespace football {

// One state record as the collection of a match sees it: a living one that its owner keeps, or a detached copy.
class FEObjectState {
 public:
  virtual ~FEObjectState() = default;

  virtual void VisitFields(StateFields& fields) = 0;
  // A fresh record of the same kind that belongs to nobody, to read a stored tick into.
  virtual std::shared_ptr<FEObjectState> EmptyClone() const = 0;
};

template <class Record>
class DetachedState final : public FEObjectState {
 public:
  explicit DetachedState(Record record) : record(std::move(record)) {}

  void VisitFields(StateFields& fields) override { fields.Visit(record); }
  std::shared_ptr<FEObjectState> EmptyClone() const override { return std::make_shared<DetachedState>(Record()); }

  Record record;
};

template <class Record>
class LivingState final : public FEObjectState {
 public:
  explicit LivingState(Record& record) : record(record) {}

  void VisitFields(StateFields& fields) override { fields.Visit(record); }
  std::shared_ptr<FEObjectState> EmptyClone() const override {
    return std::make_shared<DetachedState<Record>>(Record());
  }

 private:
  Record& record;
};

// Gathers the state records of a match while it is set up. Whatever changes during a match and is not worked out anew
// in each tick lives in a record, and its owner registers it:
//
//   collector.BeginSection("PhysicalBall");
//   collector.AddState("PhysicalBall", state);  // a plain struct with VisitFields
//   collector.EndSection();
//
// The order of registration is the order of bytes and hashes, so it is part of the set-up's behaviour. The owner keeps
// the record at its place for as long as the match lives. After Done nothing can be added.
class FEStateCollector {
 public:
  // The records under their titles, as a tree.
  struct Node {
    std::string title;
    int32_t state = -1;          // its place in the list of states; -1 for a section
    std::vector<Node> children;  // a section's, in order

    const Node* Find(std::string_view title) const;  // itself or the first below it, going down before going on
    std::string ToText(int depth = 0) const;         // a line each, indented
  };
  struct CollectedData {
    Node root;
    std::vector<std::shared_ptr<FEObjectState>> states;  // in order of registration
  };

  FEStateCollector();

  template <class Record>
  void AddState(std::string title, Record& record) {
    AddState(std::move(title), std::make_shared<LivingState<Record>>(record));
  }
  void AddState(std::string title, std::shared_ptr<FEObjectState> state);

  void BeginSection(std::string title);
  void EndSection();  // the section takes its place in the one around it now, not where it began

  void Done();
  const CollectedData& GetCollectedData() const;  // throws before Done

 private:
  void ThrowIfFinished() const;

  CollectedData collectedData;
  std::vector<Node> sections;  // the open ones, the innermost last; the first is the root
  bool isFinished = false;
};

}  // namespace football
