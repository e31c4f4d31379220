#include "football/match/FEStateCollector.h"

#include "base/Exception.h"

namespace football {

FEStateCollector::FEStateCollector() { sections.push_back({.title = "Root"}); }

void FEStateCollector::AddState(std::string title, std::unique_ptr<FEObjectState> state) {
  ThrowIfFinished();
  sections.back().children.push_back({.title = std::move(title), .state = state.get()});
  collectedData.states.push_back(std::move(state));
}

void FEStateCollector::BeginSection(std::string title) {
  ThrowIfFinished();
  sections.push_back({.title = std::move(title)});
}

void FEStateCollector::EndSection() {
  ThrowIfFinished();
  if (sections.size() == 1) throw base::Exception("BeginSection/EndSection mismatch");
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
