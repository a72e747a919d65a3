/*
 * Fixes what the XML reader returns for well-formed text and for absent parts, and which texts it
 * must answer with an Error.
 */
#include <gtest/gtest.h>

#include "platform/Error.h"
#include "platform/Xml.h"

using platform::Error;
using platform::Xml;

TEST(XmlTest, ReadsElementsAndAttributes) {
  const Xml root = Xml::parse(R"(<?xml version="1.0"?><!-- first --><any empty="" n="&lt;1">
    <b>one &amp; <![CDATA[<two>]]></b> <!-- between --> <c/><?do it?> <b n="2"/></any>)");
  EXPECT_EQ(root.name(), "any");
  EXPECT_EQ(root.attribute(u"n"), "<1");
  EXPECT_EQ(root.attribute(u"missing"), "");
  // The elements b, c and b; comments, instructions and white space are no children.
  ASSERT_EQ(root.children().size(), 3);
  EXPECT_EQ(root.children()[1].name(), "c");
  EXPECT_EQ(root.childrenNamed(u"b").last().attribute(u"n"), "2");
  // A missing child is an element without a name, which can itself be asked for children.
  EXPECT_EQ(root.child(u"none").child(u"at all").name(), "");
}

TEST(XmlTest, BadXmlThrows) {
  // The last entry nests 100,000 open elements: depth must end in an Error too, not in a full call
  // stack.
  const QByteArray bad[] = {"", "text", "<a>", "<a></b>", "<a/><b/>", "<a b=1/>",
                            "<a>&unknown;</a>",
                            // Entities, which could grow to any size.
                            R"(<!DOCTYPE a [<!ENTITY b "bb"><!ENTITY c "&b;&b;">]><a>&c;</a>)",
                            QByteArray("<a>").repeated(100000)};
  for (const QByteArray& text : bad)
    EXPECT_THROW(Xml::parse(text), Error) << text.left(60).constData();
}
