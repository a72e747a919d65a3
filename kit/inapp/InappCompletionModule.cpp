/*
 * Keeps the journal as one object under a single key of local storage, with an entry for each
 * token. Every change loads the whole object, edits it and writes it back. An entry stays until it
 * is completed or the journal is cleared.
 */
#include "kit/inapp/InappCompletionModule.h"

#include "kit/data/LocalDataManager.h"

namespace kit::inapp {

using platform::Value;

namespace {

const QString kTransactions = QStringLiteral("transactions");

const data::LocalDataManager& store() {
  static const data::LocalDataManager store("com.brislo.inapp");
  return store;
}

Value transactions() { return store().load(kTransactions); }
void save(const Value& transactions) { store().saveOrUpdate(kTransactions, transactions); }

}  // namespace

void InappCompletionModule::saveTransaction(const QString& token, const QString& stage,
                                            const Value& metadata) {
  // The first purchase finds no object in storage, so it starts a new one.
  const Value all = transactions().isObject() ? transactions() : Value::object();
  all.set(token, Value::object({{"stage", stage}, {"token", token}, {"metadata", metadata}}));
  save(all);
}

void InappCompletionModule::updateTransactionData(const QString& token, const Value& metadata) {
  const Value all = transactions();
  // An unknown token changes nothing and writes nothing, so a late update cannot bring back a
  // completed entry.
  if (!all.has(token)) return;
  all[token].set("metadata", metadata);
  save(all);
}

void InappCompletionModule::transactionComplete(const QString& token) {
  const Value all = transactions();
  if (!all.has(token)) return;
  all.remove(token);
  save(all);
}

// Lists what is left whatever its stage, because completed entries have been removed.
QList<TransactionDescriptor> InappCompletionModule::getIncompleteTransactions() {
  QList<TransactionDescriptor> list;
  const Value all = transactions();
  for (const QString& token : all.keys()) {
    list += {token, all[token]["stage"].toText(), all[token]["metadata"]};
  }
  return list;
}

void InappCompletionModule::clear() {
  if (transactions().isObject()) save(Value::object());
}

}  // namespace kit::inapp
