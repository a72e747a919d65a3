/*
 * Checks the JSON reader and writer against each other and against bad input. Text goes through
 * json::parse() into a Value and back through json::write(), so one comparison covers key order,
 * types and spelling. Malformed text and a Value that contains itself end in an Error, while
 * broken characters within a string are replaced and reading goes on.
 */
#include <gtest/gtest.h>

#include <QTemporaryFile>

#include "platform/Callback.h"
#include "platform/Error.h"
#include "platform/Json.h"

using namespace platform;

TEST(JsonTest, KeepsKeyOrderAndValueTypes) {
  const QByteArray text =
      R"({"z":1,"a":[true,null,"é\"\\\n",-0.5,1e21],"m":{"z":{},"b":[]},"big":1453379696000})";
  const Value value = json::parse(text);
  EXPECT_EQ(value.keys(), QStringList({"z", "a", "m", "big"}));
  EXPECT_EQ(value["a"].at(2).toText(), QString::fromUtf8("é\"\\\n"));
  EXPECT_EQ(value["big"].toInt64(), 1453379696000);
  EXPECT_EQ(json::write(value), QString::fromUtf8(text).replace("1e21", "1e+21"));
}

TEST(JsonTest, WritesNullForUnsupportedValues) {
  // A Value() is left out of an object but becomes null in a list, where leaving it out would
  // shift the entries after it.
  const Value value = Value::object({{"absent", Value()},
                                     {"none", nullptr},
                                     {"odd", std::nan("")},
                                     {"call", callback([] {})},
                                     {"list", Value::list({Value(), 1})}});
  EXPECT_EQ(json::write(value), R"({"none":null,"odd":null,"call":null,"list":[null,1]})");
  const Value circle = Value::list();
  circle.append(circle);
  EXPECT_THROW(json::write(circle), Error);
  circle.removeAt(0);
}

TEST(JsonTest, InvalidTextThrowsWithFileAndLine) {
  // Among these are an escape cut short, a number beyond the range of a double and brackets nested
  // 100000 deep.
  const QByteArray bad[] = {"",    "{",         "[1,]",  "{\"a\":1}}",
                            "nul", "\"\\ud8\"", "1e999", QByteArray(100000, '[')};
  for (const QByteArray& text : bad)
    EXPECT_THROW(json::parse(text), Error) << text.left(20).constData();
  QTemporaryFile file;
  ASSERT_TRUE(file.open());
  file.write("{\"a\":1,\n\"b\":x}");
  file.close();
  try {
    json::read(file.fileName());
    FAIL();
  } catch (const Error& error) {
    EXPECT_TRUE(error.message().startsWith(file.fileName())) << error.what();
    EXPECT_TRUE(error.message().contains("line 2")) << error.what();
  }
}

TEST(JsonTest, ReplacesBrokenCharacters) {
  const QString lost(QChar(0xfffd));
  // The second case holds a lone second half, a whole pair and an escaped backslash before plain
  // letters. In the last, the closing quote follows an unfinished UTF-8 sequence and must still
  // end the string.
  const std::pair<QByteArray, QString> cases[] = {
      {R"(Kim \ud83d)", "Kim " + lost},
      {R"(\ude00\ud83d\ude00\\ud83d)", lost + QString::fromUtf8("😀\\ud83d")},
      {"Kim \xf0", "Kim " + lost},
  };
  for (const auto& [sent, read] : cases) {
    const Value answer = json::parse("{\"nick\":\"" + sent + "\",\"chips\":7}");
    EXPECT_EQ(answer["nick"].toText(), read);
    EXPECT_EQ(answer["chips"].toInt(), 7);
  }
}
