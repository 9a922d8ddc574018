#include "standin/faults.h"

#include <QRandomGenerator>

namespace standin {

int Faults::add(const QJsonObject& description) {
  static const QStringList known = {"delay",    "refuse", "cut",    "drop",  "lose",
                                    "nonsense", "text",   "status", "answer"};
  const Fault fault{description["command"].toString("*"), description["do"].toString(),
                    description["seconds"].toDouble(),    description,
                    description["times"].toInt(-1),       description["chance"].toDouble(1)};
  if (!known.contains(fault.what)) return 0;
  const std::lock_guard lock(mutex);
  faults << std::pair(++last, fault);
  return last;
}

void Faults::mend(int id) {
  const std::lock_guard lock(mutex);
  faults.removeIf([id](const auto& each) { return id == 0 || each.first == id; });
}

Faults::Fault Faults::strike(const QString& command) {
  const std::lock_guard lock(mutex);
  for (auto& [id, fault] : faults) {
    if ((fault.command != "*" && fault.command != command) || fault.times == 0) continue;
    if (QRandomGenerator::global()->generateDouble() >= fault.chance) continue;
    if (fault.times > 0) --fault.times;
    return fault;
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
