/*
 * Checks the helpers on small parsed documents: paths of positions, moving, inserting and removing
 * elements, and making new ones with the right prefix. Failing calls are tested along with what
 * they must leave untouched.
 */
#include "core/xml/XmlExtensions.h"

#include <gtest/gtest.h>

#include "base/Exception.h"

namespace core {
namespace {

using platform::XmlNode;

TEST(XmlExtensions, FindsNodesByTheirPlace) {
  const auto document = XmlNode::Parse("<!--c--><a><b/><p:b xmlns:p='P'/>text<c/></a>");
  XmlNode& root = *document->RootElement();
  // The comment is child 0 of the document, so the root is child 1. Inside the root the text
  // counts as well: its children have positions 0 to 3.
  EXPECT_EQ(XmlExtensions::GetIndexPath(root), std::vector{1});
  for (const auto& child : root.Children())
    EXPECT_EQ(XmlExtensions::GetByIndexPath(*document, XmlExtensions::GetIndexPath(*child)), child.get());
  EXPECT_EQ(XmlExtensions::GetByIndexPath(*document, {}), nullptr);
  // The root has four children, so position 4 is the first that leads nowhere.
  EXPECT_EQ(XmlExtensions::GetByIndexPath(*document, {1, 4}), nullptr);
  EXPECT_EQ(XmlExtensions::GetFirstChild(root, "p:b"), root.Children()[1].get());
  EXPECT_EQ(XmlExtensions::GetChildElements(root).size(), 3u);
}

TEST(XmlExtensions, MovesAnElementBeforeTheOneThatStandsThere) {
  // The element moved is "a". Index 1 means before "b", where it stands already; index 2 means
  // before "c", which gives "bacd"; index 4 is the number of children and means the end.
  const std::pair<int, const char*> moves[] = {{0, "abcd"}, {1, "abcd"}, {2, "bacd"}, {3, "bcad"}, {4, "bcda"}};
  for (const auto& [index, order] : moves) {
    const auto document = XmlNode::Parse("<r><a/><b/><c/><d/></r>");
    XmlNode& root = *document->RootElement();
    XmlExtensions::SetChildIndex(*root.Children()[0], index);
    std::string names;
    for (const auto& child : root.Children()) names += child->Name();
    EXPECT_EQ(names, order) << index;
  }

  const auto document = XmlNode::Parse("<r><a/><b/></r>");
  XmlNode& root = *document->RootElement();
  EXPECT_THROW(XmlExtensions::SetChildIndex(*root.Children()[0], 3), base::IndexOutOfRangeException);
  EXPECT_EQ(root.Children().size(), 2u) << "a wrong place must not lose the element";
  // The parent of the root is the document, which is no element.
  EXPECT_THROW(XmlExtensions::RemoveFromParent(root), base::InvalidCastException);
}

TEST(XmlExtensions, MakesElementsInTheNamespacesOfTheDocument) {
  const auto document = XmlNode::Parse("<r xmlns='Main' xmlns:c='Controls'><a/></r>");
  XmlNode& root = *document->RootElement();
  // The parent given is "a", but the prefix "c" is found on the root. "Main" is the default
  // namespace there, so its elements get no prefix.
  const auto button = XmlExtensions::CreateElement(root.Children()[0].get(), "Button", "Controls");
  EXPECT_EQ(button->Name(), "c:Button");
  EXPECT_EQ(XmlExtensions::CreateElement(&root, "Label", "Main")->Name(), "Label");
  EXPECT_EQ(button->Parent(), nullptr);
  EXPECT_THROW(XmlExtensions::RemoveFromParent(*button), base::Exception);
  // With one child, only 0 and 1 are places to insert at.
  EXPECT_THROW(XmlExtensions::InsertChild(root, button, 2), base::IndexOutOfRangeException);
  XmlExtensions::InsertChild(root, button, 1);
  EXPECT_EQ(root.Children()[1], button);
  EXPECT_THROW(XmlExtensions::CreateElement(nullptr, "a", ""), base::ArgumentNullException);
  // A document without a root has nowhere to look up a prefix.
  EXPECT_THROW(XmlExtensions::CreateElement(XmlNode::MakeDocument().get(), "a", ""), base::Exception);
}

}  // namespace
}  // namespace core
