#include "standin/faults.h"

namespace standin {

int Faults::add(const QJsonObject& description) {
  static const QStringList known = {"delay",    "refuse", "cut",    "drop",  "lose",
                                    "nonsense", "text",   "status", "answer"};
  const Fault fault{description["command"].toString("*"), description["do"].toString(),
                    description["seconds"].toDouble(),    description,
                    description["times"].toInt(-1),       description["chance"].toDouble(1)};
  if (!known.contains(fault.what)) return 0;
  const std::lock_guard lock(mutex);
  ++last;
  rules.push_back({fault, last, QRandomGenerator(seed + quint32(last))});
  return last;
}

void Faults::mend(int id) {
  const std::lock_guard lock(mutex);
  rules.remove_if([id](const Rule& rule) { return id == 0 || rule.id == id; });
}

Faults::Fault Faults::strike(const QString& command) {
  const std::lock_guard lock(mutex);
  for (Rule& rule : rules) {
    if ((rule.command != "*" && rule.command != command) || rule.times == 0) continue;
    if (rule.dice.generateDouble() >= rule.chance) continue;
    if (rule.times > 0) --rule.times;
    return rule;
  }
  return {};
}

void Faults::note(const QJsonObject& received) {
  const std::lock_guard lock(mutex);
  if (notes.size() >= 20000) notes.removeFirst();
  notes << received;
}

QJsonArray Faults::received() const {
  const std::lock_guard lock(mutex);
  QJsonArray all;
  for (const QJsonObject& note : notes) all << note;
  return all;
}

void Faults::forget() {
  const std::lock_guard lock(mutex);
  notes.clear();
}

}  // namespace standin
