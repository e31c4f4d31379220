/*
 * Builds a tree of titles beside a flat list of state records. Open sections form a stack with the
 * root at the bottom: new states go into the innermost one, and closing a section moves it into
 * its parent. Done publishes the root and locks the structure.
 */
#include "football/match/FEStateCollector.h"

#include "base/Exception.h"

namespace football {

const FEStateCollector::Node* FEStateCollector::Node::Find(std::string_view wanted) const {
  if (title == wanted) return this;
  for (const Node& child : children)
    if (const Node* found = child.Find(wanted)) return found;
  return nullptr;
}

std::string FEStateCollector::Node::ToText(int depth) const {
  std::string text = std::string(size_t(2 * depth), ' ') + title + "\n";
  for (const Node& child : children) text += child.ToText(depth + 1);
  return text;
}

FEStateCollector::FEStateCollector() { sections.push_back({.title = "Root"}); }

void FEStateCollector::AddState(std::string title, std::shared_ptr<FEObjectState> state) {
  ThrowIfFinished();
  // The index is the list's size before the push below, so the third record gets 2.
  sections.back().children.push_back({.title = std::move(title), .state = int32_t(collectedData.states.size())});
  collectedData.states.push_back(std::move(state));
}

void FEStateCollector::BeginSection(std::string title) {
  ThrowIfFinished();
  sections.push_back({.title = std::move(title)});
}

void FEStateCollector::EndSection() {
  ThrowIfFinished();
  // The root must stay on the stack, since AddState and Done rely on sections.back().
  if (sections.size() == 1) throw base::Exception("BeginSection/EndSection mismatch");
  // Moved out before the pop destroys it; afterwards back() is the parent.
  Node closed = std::move(sections.back());
  sections.pop_back();
  sections.back().children.push_back(std::move(closed));
}

void FEStateCollector::Done() {
  if (sections.size() > 1) {
    throw base::Exception("There are unmatched BeginSection/EndSection calls. Unmatched root is " +
                          sections.back().title);
  }
  collectedData.root = sections.back();
  isFinished = true;
}

const FEStateCollector::CollectedData& FEStateCollector::GetCollectedData() const {
  if (!isFinished)
    throw base::Exception("FE state data collection was not finished. Can not return collected state data.");
  return collectedData;
}

void FEStateCollector::ThrowIfFinished() const {
  if (isFinished) throw base::Exception("State collection has been finalized, can not change the structure.");
}

}  // namespace football
