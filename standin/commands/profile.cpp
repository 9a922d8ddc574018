#include "standin/command.h"

namespace standin {

const Commands profileCommands = {};

}  // namespace standin
