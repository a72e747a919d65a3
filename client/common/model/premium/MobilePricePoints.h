#pragma once

#include <QHash>

#include "client/common/Names.h"

namespace der2::common::model::premium {

// The price of one payment by phone bill, from the social network's record.
class MobilePricePointVO : public platform::Object {
 public:
  explicit MobilePricePointVO(const Value& record = {});

  const QString id;
  const double payerAmount;
  const double payerBaseAmount;
  const QString currency;
  const QString country;
};

// A package that is paid by phone bill, from the lobby server's record.
class MobilePremiumPackageVO : public platform::Object {
 public:
  explicit MobilePremiumPackageVO(const Value& record = {});

  const QString id;
  const QString title;
  const QString description;
  const double price;
  const int chips;
  const int coins;
  const QString productUrl;
  const QString imageUrl;
  const QString pricepointId;
  const QString hash;
};

// A country in which the player can pay by phone bill.
struct MobileProviderCountry {
  // Loads the names of all countries.
  static void parse();
  QString label() const;

  QString data;  // the code
};

// The price points of all countries, and those of the chosen country that are on offer.
class MobilePricePoints {
 public:
  using Point = Ref<MobilePricePointVO>;

  // Forgets all but the chosen country.
  void clear();
  // Adds price points. If the chosen country is not among them, chooses the last one found.
  void read(const Value& pricePoints);
  // Selects the nearest price point for each amount, none of them below the first amount. `rate`
  // converts the price points' currency to dollars.
  void select(const QList<double>& dollars, double rate);

  Point byId(const QString& id) const { return byId_.value(id); }
  const QList<Point>& selected() const { return selected_; }
  const QList<MobileProviderCountry>& countries() const { return countries_; }

  QString country;

 private:
  QHash<QString, Point> byId_;
  QHash<QString, QList<Point>> byCountry_;
  QList<MobileProviderCountry> countries_;
  QList<Point> selected_;
};

}  // namespace der2::common::model::premium
