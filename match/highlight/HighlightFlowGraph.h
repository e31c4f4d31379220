#pragma once

#include <memory>
#include <string>
#include <vector>

#include "match/FootballTypes.h"

namespace match {

class HighlightContextBase;
class IntentCommand;

// Which intent commands each player had in a highlight, and when, for developers who want to know why it went as it
// did:
//
//   graph.Initialize(context);
//   EventBus::I().OnCommandStarted += {&graph, &HighlightFlowGraph::OnCommandStarted};
//
// It is a graph of nodes: a row for each player, and a column for each moment at which commands began.
class HighlightFlowGraph {
 public:
  struct Node {
    std::string name;
    Vector2 position;  // in a drawing
    PlayerId playerId;
    std::shared_ptr<IntentCommand> intentCommand;  // none in a player's first node
    float startTime = -1;                          // of the match, as is the next
    float finishTime = -1;
    const Node* next = nullptr;  // the player's next command
  };

  void Initialize(const HighlightContextBase& value);  // which outlives the calls of the next two
  void OnCommandStarted(const std::shared_ptr<IntentCommand>& command);
  void OnCommandFinished(const std::shared_ptr<IntentCommand>& command);

  const std::vector<std::unique_ptr<Node>>& Nodes() const { return nodes; }

 private:
  Node& AddNode(Node node);

  const HighlightContextBase* context = nullptr;
  std::vector<std::unique_ptr<Node>> nodes;  // the players' first
  football::PerPlayer<Node*> lastNodes = {};
  float lastIntentStartTime = -1;
  float lastIntentXValue = 0;
};

}  // namespace match
