/*
 * Parses short XML texts and checks the tree, the text written from it, the places given in
 * errors, and how nodes move within the tree. Nodes are held by shared pointers, so one that is
 * taken out of its parent can still be used.
 */
#include <gtest/gtest.h>

#include "base/Exception.h"
#include "platform/xml/XmlNode.h"

namespace platform {
namespace {

// Written just as ToText writes, with double quotes, a space before "/>" and the line feed as a
// character reference; otherwise the comparison would fail.
constexpr const char* Skin = R"(<?xml version="1.0"?>
<!-- shop -->
<Shop xmlns="Game.Ui" xmlns:c="Game.Controls" Title="a &quot;b&quot; &amp; č&#10;d">
  <c:Button Id="buy">Buy &lt;now&gt;</c:Button>
  <Style><![CDATA[a > b { }]]></Style>
  <Empty />
</Shop>)";

TEST(XmlNode, KeepsAllOfATextAndWritesItBack) {
  const auto document = XmlNode::Parse(Skin);
  EXPECT_EQ(document->ToText(), Skin);
  const XmlNode& shop = *document->RootElement();
  EXPECT_EQ(shop.Attribute("Title"), "a \"b\" & č\nd");
  // White space between elements is a node too, so the elements are children 1, 3 and 5.
  const XmlNode& button = *shop.Children()[1];
  EXPECT_EQ(button.LocalName(), "Button");
  EXPECT_EQ(button.NamespaceUri(), "Game.Controls");
  EXPECT_EQ(button.InnerText(), "Buy <now>");
  EXPECT_EQ(button.Place().line, 4);
  // Lines and columns count from 1, and an element's place is its name: two spaces and "<" come
  // before column 4.
  EXPECT_EQ(button.Place().column, 4);
  EXPECT_EQ(button.Attributes()[0].place.line, 4);
  EXPECT_EQ(button.Attributes()[0].place.column, 13);
  EXPECT_EQ(shop.Children()[5]->NamespaceUri(), "Game.Ui");
}

TEST(XmlNode, IndentsWhatHoldsNoText) {
  const auto document = XmlNode::Parse("<a><b x='1'/><c>t<d/></c><!--e--><f> </f></a>");
  // An element with text stays on one line, as added white space would change it; one with only
  // white space is written as empty.
  EXPECT_EQ(document->ToText(true), "<a>\n  <b x=\"1\" />\n  <c>t<d /></c>\n  <!--e-->\n  <f />\n</a>");
}

TEST(XmlNode, NamesTheLineOfAFault) {
  const std::pair<std::string, const char*> cases[] = {{"<a>\n<b>\n</a>", "XML line 3: "},
                                                       {"<a>\n<p:b/></a>", "XML line 2: prefix 'p' is not declared"},
                                                       {"<a x='1' x='2'/>", "XML line 1: "},
                                                       {"", "XML"},
                                                       {"<a/><b/>", "XML line 1: XML text must have one root element"}};
  for (const auto& [text, message] : cases) {
    try {
      XmlNode::Parse(text);
      ADD_FAILURE() << text;
    } catch (const base::FormatException& error) {
      EXPECT_TRUE(error.Message().starts_with(message)) << error.Message();
    }
  }
  // Nesting this deep must end in an exception, not in an exhausted stack.
  std::string hostile;
  for (int i = 0; i < 100'000; ++i) hostile += "<a>";
  for (int i = 0; i < 100'000; ++i) hostile += "</a>";
  EXPECT_THROW(XmlNode::Parse(hostile), base::FormatException);
  // The entity is not loaded; its reference stays as text.
  EXPECT_EQ(XmlNode::Parse("<!DOCTYPE a [<!ENTITY e SYSTEM '/etc/passwd'>]><a>&e;</a>")->InnerText(), "&e;");
}

TEST(XmlNode, MovesNodesBetweenParents) {
  const auto document = XmlNode::Parse("<a><b/><c/><d/></a>");
  XmlNode& a = *document->RootElement();
  const auto b = a.Children()[0];
  // The index counts before the node is taken from its old place: 2 is in front of "d", so "b"
  // ends up second.
  a.Insert(2, b);
  EXPECT_EQ(a.ToText(), "<a><c /><b /><d /></a>");
  a.Children()[2]->Append(b);
  EXPECT_EQ(a.ToText(), "<a><c /><d><b /></d></a>");
  // "b" lies within "a" here, so this would close a circle.
  EXPECT_THROW(b->Append(a.shared_from_this()), base::ArgumentException);
  b->Parent()->Remove(*b);
  EXPECT_EQ(b->Parent(), nullptr);
  EXPECT_EQ(b->Document(), document);
}

}  // namespace
}  // namespace platform
