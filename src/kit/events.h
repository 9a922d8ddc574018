#pragma once

#include <QString>
#include <QVariant>
#include <functional>
#include <memory>

namespace kit {

/// News that anyone may listen to by name. `post` calls the listeners before it returns.
void post(const QString& name, const QVariant& about = {});
[[nodiscard]] std::shared_ptr<void> observe(const QString& name, std::function<void(const QVariant&)>);

/// What happens to the program as a whole.
enum class Lifecycle { ResignActive, Background, Foreground, Active, Terminate, MemoryWarning };
void tellLifecycle(Lifecycle);
[[nodiscard]] std::shared_ptr<void> onLifecycle(std::function<void(Lifecycle)>);

}  // namespace kit
