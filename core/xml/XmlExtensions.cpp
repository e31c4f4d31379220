/*
 * Finds, moves and makes nodes of an XML tree. Positions are indices into a node's full list of
 * children, and the functions that change the tree check index and parent before they touch it, so
 * a refused call leaves it as it was. New elements come from the document of a given node and stay
 * outside the tree until they are inserted.
 */
#include "core/xml/XmlExtensions.h"

#include <algorithm>

#include "base/Exception.h"

namespace core {
namespace {

using Node = platform::XmlNode;

// An index equal to the number of children is allowed: inserting there appends.
void CheckIndex(const Node& parent, int index) {
  if (index < 0 || index > int(parent.Children().size()))
    throw base::IndexOutOfRangeException("For index: " + std::to_string(index));
}

// Callers check first that there is a parent. This one refuses a parent that is no element, such
// as the document above the root.
Node& ParentElement(const Node& child) {
  if (!child.Parent()->IsElement()) throw base::InvalidCastException();
  return *child.Parent();
}

}  // namespace

std::vector<int> XmlExtensions::GetIndexPath(const Node& element) {
  std::vector<int> path;
  // Climbs to the node without a parent, so the positions come last one first and are reversed
  // below. A node without a parent has an empty path.
  for (const Node* node = &element; node->Parent(); node = node->Parent())
    path.push_back(node->Parent()->IndexOf(*node));
  std::reverse(path.begin(), path.end());
  return path;
}

Node* XmlExtensions::GetByIndexPath(const Node& document, const std::vector<int>& indexPath) {
  // Stays null for an empty path, so the document itself is not returned.
  Node* found = nullptr;
  for (const int index : indexPath) {
    const auto& children = (found ? *found : document).Children();
    if (index < 0 || index >= int(children.size())) return nullptr;
    found = children[size_t(index)].get();
  }
  return found;
}

void XmlExtensions::InsertChild(Node& parent, std::shared_ptr<Node> child, int index) {
  CheckIndex(parent, index);
  parent.Insert(index, std::move(child));
}

void XmlExtensions::SetChildIndex(Node& element, int newIndex) {
  // Setting the position an element already has does nothing, even for the root, whose parent
  // would be refused below.
  if (!element.Parent() || newIndex == element.Parent()->IndexOf(element)) return;
  Node& parent = ParentElement(element);
  CheckIndex(parent, newIndex);  // before it is taken out, or a wrong index would lose it
  // The index counts with the element still in its old place: in "abcd", moving "a" to 2 gives
  // "bacd", where it ends at 1.
  parent.Insert(newIndex, element.shared_from_this());
}

void XmlExtensions::RemoveFromParent(Node& elementToRemove) {
  if (!elementToRemove.Parent()) throw base::Exception("Parent is null.");
  ParentElement(elementToRemove).Remove(elementToRemove);
}

Node* XmlExtensions::GetFirstChild(const Node& parent, std::string_view tagName) {
  for (const auto& child : parent.Children())
    if (child->IsElement() && child->Name() == tagName) return child.get();
  return nullptr;
}

std::vector<std::shared_ptr<Node>> XmlExtensions::GetChildElements(const Node& root) {
  std::vector<std::shared_ptr<Node>> elements;
  for (const auto& child : root.Children())
    if (child->IsElement()) elements.push_back(child);
  return elements;
}

std::shared_ptr<Node> XmlExtensions::CreateElement(const Node* possibleParent, std::string_view name,
                                                   std::string_view namespaceUri) {
  // A null node and a node without a document end in the same exception.
  const auto document = possibleParent ? possibleParent->Document() : nullptr;
  if (!document) throw base::ArgumentNullException("possibleParent");
  const Node* root = document->RootElement();
  if (!root) throw base::Exception("XmlDoc of given element is empty!");
  // Only the root is asked for the prefix. If it has none for the namespace, the element gets an
  // empty prefix but keeps the namespace.
  return document->MakeElement(root->PrefixOf(namespaceUri).value_or(""), name, namespaceUri);
}

}  // namespace core
