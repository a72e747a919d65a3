/*
 * Checks address splitting, merging of JSON objects, byte dumps and some arithmetic. These are
 * plain calls on values: there is no fixture, clock or stage, and the tests share no state. The
 * address table joins the seven parts with bars, so a part that is absent shows up as an empty
 * place.
 */
#include <gtest/gtest.h>

#include "devlibs/devlib/math/ExtMath.h"
#include "devlibs/devlib/net/URL.h"
#include "devlibs/devlib/utils/Utils.h"
#include "platform/Json.h"

using devlib::math::ExtMath;
using devlib::net::URL;
using devlib::utils::Utils;

TEST(UrlTest, SplitsAnAddressIntoItsParts) {
  struct Case {
    const char* url;
    const char* parts;  // protocol, user, host, port, path, query, fragment
  };
  // Outer white space is trimmed and the protocol put in lower case; a port that is not given
  // stays empty. Without a protocol, "host:8080" is taken as a path. With one slash after the
  // protocol, as in "rtmp:/app", the host becomes localhost.
  for (const Case& c : std::initializer_list<Case>{
           {"ws://lobby:8800/websocket", "ws||lobby|8800|websocket||"},
           {" HTTP://me:pw@host/a/b.txt?x=1&y=2#top\n", "http|me:pw|host||a/b.txt|x=1&y=2|top"},
           {"host:8080", "||||host:8080||"},
           {"rtmp:/app", "rtmp||localhost||app||"},
           {"", "||||||"}}) {
    const URL url(c.url);
    EXPECT_EQ(QStringList({url.protocol(), url.userInfo(), url.host(), url.port(), url.path(),
                           url.query(), url.fragment()})
                  .join('|'),
              c.parts);
  }
  // A dot in a folder name does not start an extension, and a query does not belong to one.
  EXPECT_EQ(URL("http://h/a/b.c/d").extension(), "");
  EXPECT_EQ(URL("http://h/a/b/c.txt?userid=7").extension(), "txt");
  EXPECT_EQ(URL("http://h/?userid=7&b=2").getParamValue("ID"), "7");
  // Drops the user, the file name and the query, but keeps the port and the closing slash.
  EXPECT_EQ(URL::normalizePathForURL("http://u@h:81/a/b.txt?x", true), "http://h:81/a/");
}

TEST(UtilsTest, MergingChangesNeitherObject) {
  const platform::Value a = platform::json::parse(QByteArray(R"({"a": 1, "b": {"c": 2}})"));
  const platform::Value b = platform::json::parse(QByteArray(R"({"b": 3, "d": 4})"));
  // By default the second object wins, and its value replaces a nested object as a whole.
  EXPECT_EQ(platform::json::write(Utils::mergeObjects(a, b)), R"({"a":1,"b":3,"d":4})");
  const platform::Value kept = Utils::mergeObjects(a, b, false);
  // Writing into the merged result must not reach a, so nested objects have to be copied, not
  // shared.
  kept["b"].set("c", 5);
  EXPECT_EQ(platform::json::write(kept), R"({"a":1,"b":{"c":5},"d":4})");
  EXPECT_EQ(a["b"]["c"].toInt(), 2);
  EXPECT_EQ(Utils::stringifyByteArray(QByteArray("\x05\xff")), "00000101 11111111");
}

TEST(ExtMathTest, AnglesTurnTheShortWayAndLcmHandlesZero) {
  // A turn of 1.5 PI is shorter as -PI / 2. At exactly half a turn both ways are equal, and the
  // negative one is chosen.
  EXPECT_NEAR(ExtMath::angleDifferenceRadians(0, 1.5 * ExtMath::PI), -ExtMath::PI / 2, 1e-12);
  EXPECT_NEAR(ExtMath::angleDifferenceRadians(0, ExtMath::PI), -ExtMath::PI, 1e-12);
  // The result is the target angle moved by whole turns until it is nearest to the start: 10
  // becomes 370, 20 past 350.
  EXPECT_NEAR(ExtMath::getShortAngleDegrees(350, 10), 370, 1e-9);
  // The greatest common divisor of 0 and 0 is 0, so the usual division needs a special case.
  EXPECT_EQ(ExtMath::lcm(0, 0), 0u);
  EXPECT_EQ(ExtMath::lcm(4, 6), 12u);
  EXPECT_EQ(ExtMath::comb(5, 2), 10u);
  EXPECT_EQ(ExtMath::perm(5, 2), 20u);
}
