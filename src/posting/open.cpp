#include "posting/open.h"

#include "screens/open.h"

namespace posting {

void openCompose(const NewPost&) { screens::notBuiltYet(); }
bool isUploadingPic() { return false; }
void addQueueData(const QVariantMap&, bool) { screens::notBuiltYet(); }
void openForward(const Forward&) { screens::notBuiltYet(); }

}  // namespace posting
