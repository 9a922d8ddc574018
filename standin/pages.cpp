#include "standin/server.h"

namespace standin {

void addPages(httplib::Server&, World&) {}

}  // namespace standin
