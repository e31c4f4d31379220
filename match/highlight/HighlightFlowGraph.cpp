#include "match/highlight/HighlightFlowGraph.h"

#include "base/Checked.h"
#include "base/Text.h"
#include "match/highlight/HighlightContextBase.h"

namespace match {
namespace {

constexpr float RowHeight = 250;
constexpr float ColumnWidth = 400;

// "Pass Receive" for PassReceiveIntentCommand.
std::string NameOf(const IntentCommand& command) {
  std::string name;
  for (const char letter : base::Replace(command.ClassName(), "IntentCommand", "")) {
    if (letter >= 'A' && letter <= 'Z' && !name.empty()) name += ' ';
    name += letter;
  }
  return name;
}

}  // namespace

HighlightFlowGraph::Node& HighlightFlowGraph::AddNode(Node node) {
  return *nodes.emplace_back(std::make_unique<Node>(std::move(node)));
}

void HighlightFlowGraph::Initialize(const HighlightContextBase& value) {
  context = &value;
  nodes.clear();
  lastIntentStartTime = -1;
  lastIntentXValue = 0;
  for (const PlayerId player : value.GetAllPlayers())
    lastNodes[player] = &AddNode({.name = "Player " + std::to_string(player.id),
                                  .position = {0, RowHeight * float(player.id)},
                                  .playerId = player});
}

void HighlightFlowGraph::OnCommandStarted(const std::shared_ptr<IntentCommand>& command) {
  const float now = base::Deref(context).CurrentTime();
  if (now > lastIntentStartTime) {
    lastIntentXValue += ColumnWidth;
    lastIntentStartTime = now;
  }
  Node*& last = lastNodes[command->PlayerId()];
  Node& node = AddNode({.name = NameOf(*command),
                        .position = {lastIntentXValue, last->position.y},
                        .playerId = command->PlayerId(),
                        .intentCommand = command,
                        .startTime = now});
  last->next = &node;
  last = &node;
}

void HighlightFlowGraph::OnCommandFinished(const std::shared_ptr<IntentCommand>& command) {
  for (const auto& node : nodes)
    if (node->intentCommand == command) {
      node->finishTime = base::Deref(context).CurrentTime();
      return;
    }
}

}  // namespace match
