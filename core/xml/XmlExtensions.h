#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/xml/XmlNode.h"

namespace core {

// Addresses, moves and makes elements of a document. Positions count all children: elements, texts, comments and
// whatever else there is.
class XmlExtensions {
 public:
  using Node = platform::XmlNode;

  // The positions from the document down to a node, and back. None where a path leads nowhere.
  static std::vector<int> GetIndexPath(const Node& element);
  static Node* GetByIndexPath(const Node& document, const std::vector<int>& indexPath);

  static void InsertChild(Node& parent, std::shared_ptr<Node> child, int index);
  static int GetChildIndex(const Node& parent, const Node& childToFind) { return parent.IndexOf(childToFind); }
  // To the place before the sibling that has this position now; after the last one, to the end.
  static void SetChildIndex(Node& element, int newIndex);
  static void RemoveFromParent(Node& elementToRemove);

  static Node* GetFirstChild(const Node& parent, std::string_view tagName);  // the name with its prefix
  static std::vector<std::shared_ptr<Node>> GetChildElements(const Node& root);

  // With the prefix that the document's root gives to the namespace. It has no parent yet.
  static std::shared_ptr<Node> CreateElement(const Node* possibleParent, std::string_view name,
                                             std::string_view namespaceUri);
};

}  // namespace core
