/*
 * Sorts payment records into tables by id and by country, and picks from the chosen country the
 * price points nearest to a list of dollar amounts. Reading adds to the tables until they are
 * cleared. The selection is a separate list, so after new records or another country it has to be
 * made again. The country names are one table per run, shared by all countries.
 */
#include "client/common/model/premium/MobilePricePoints.h"

#include <cmath>

#include "platform/PerRun.h"
#include "platform/net/Address.h"

namespace der2::common::model::premium {

namespace {

constexpr double kFarthest = 10000;

QHash<QString, QString>& countryNames() {
  static platform::PerRun<QHash<QString, QString>> names;
  return *names;
}

}  // namespace

MobilePricePointVO::MobilePricePointVO(const Value& record)
    : id(record["pricepoint_id"].toText(QString())),
      payerAmount(record["payer_amount"].toNumber()),
      payerBaseAmount(record["payout_base_amount"].toNumber()),
      currency(record["currency"].toText(QString())),
      country(record["country"].toText(QString())) {}

MobilePremiumPackageVO::MobilePremiumPackageVO(const Value& record)
    : id(record["id"].toText(QString())),
      title(record["title"].toText(QString())),
      description(record["description"].toText(QString())),
      price(record["price"].toNumber()),
      chips(record["chips"].toInt()),
      coins(record["coins"].toInt()),
      productUrl(record["productUrl"].toText(QString())),
      imageUrl(record["imageUrl"].toText(QString())),
      pricepointId(record["pricepointId"].toText(QString())),
      hash(record["hash"].toText(QString())) {}

void MobileProviderCountry::parse() {
  const QString table = platform::readResourceText("countries.txt").value_or(QString());
  // The name is all that follows the first comma, so it may hold commas itself: "XX,Name, The"
  // gives the code XX and the name "Name, The".
  for (const QString& line : table.split(u'\n', Qt::SkipEmptyParts))
    countryNames()[line.section(u',', 0, 0)] = line.section(u',', 1);
}

QString MobileProviderCountry::label() const { return countryNames().value(data); }

void MobilePricePoints::clear() {
  byId_.clear();
  byCountry_.clear();
  countries_.clear();
  selected_.clear();
}

void MobilePricePoints::read(const Value& pricePoints) {
  // The loop overwrites the country with each newly found one, so the choice is kept here and
  // restored at the end.
  const QString chosen = country;
  for (const Value& record : pricePoints.items()) {
    const auto point = make<MobilePricePointVO>(record);
    if (!byCountry_.contains(point->country)) {
      countries_ += MobileProviderCountry{point->country};
      country = point->country;
    }
    byCountry_[point->country] += point;
    byId_[point->id] = point;
  }
  if (!chosen.isEmpty() && byCountry_.contains(chosen)) country = chosen;
}

void MobilePricePoints::select(const QList<double>& dollars, double rate) {
  selected_.clear();
  // A copy: a chosen point is taken out so that no later amount gets it again, but the country's
  // own list must stay whole.
  QList<Point> candidates = byCountry_.value(country);
  for (const double wanted : dollars) {
    if (candidates.isEmpty()) return;
    double nearest = kFarthest;
    qsizetype best = 0;
    for (qsizetype i = 0; i < candidates.size(); ++i) {
      const double price = candidates[i]->payerAmount * rate;
      // Whole dollars only, so the first of several near prices wins: for 5 wanted, 5.90 listed
      // before 5.10 is chosen, as both distances are 0.
      const double distance = std::trunc(std::abs(price - wanted));
      if (price < dollars[0] || !(distance < nearest)) continue;
      nearest = distance;
      best = i;
    }
    // If none fits, the first candidate is dropped.
    const Point point = candidates.takeAt(best);
    if (nearest < kFarthest) selected_ += point;
  }
}

}  // namespace der2::common::model::premium
