/*
 * Declares static helpers for numbers, dynamic values and their text forms. The functions that
 * build lists or texts return new ones and leave their input alone, while clearDictionary changes
 * the map it is given.
 */
#pragma once

#include <QMap>
#include <cmath>
#include <functional>
#include <limits>

#include "platform/DisplayObject.h"
#include "platform/Value.h"

namespace kit::utils {

// Small operations on numbers, texts, lists and maps.
class PrimitivesTools {
 public:
  // Marks a limit as absent. It is NaN, which no real limit equals, so either side can be left
  // open.
  static constexpr double kOpen = std::numeric_limits<double>::quiet_NaN();

  static double constrain(double value, double min = kOpen, double max = kOpen);
  static int dictionarySize(const platform::Value& map);
  // Empties the map. Calls `release` with every value that is set, and ignores its errors.
  static void clearDictionary(const platform::Value& map,
                              const std::function<void(const platform::Value&)>& release = {});
  static QString stringifyDictionary(const platform::Value& map);
  // Reads the format of stringifyDictionary; values come back as texts.
  static platform::Value dictionaryFromString(const QString& text);
  static QString csvFromVector(const QList<int>& numbers);
  static QList<int> csvToVect(const QString& text);
  // Keeps the first of each group of equal values.
  static platform::Value RemoveArrayDuplicants(const platform::Value& list);
  static QStringList RemoveArrayDuplicantsAndEmptyStrings(const platform::Value& list);
  static QString removeWhiteSpaces(const QString& text);
  static QString uintToHex(std::uint32_t number);
  static bool isMouseInside(const platform::DisplayObject& object);
  static void printoutObjectFields(const platform::Value& object,
                                   const std::function<void(const QString&)>& printout);
  // Gives "null" for an object that is not set.
  static QString stringifyObject(const platform::Value& object, int maxValLength = 50,
                                 const QString& paramDelim = ", ");
};

}  // namespace kit::utils
