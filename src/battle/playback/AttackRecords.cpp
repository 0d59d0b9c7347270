#include "battle/playback/Groups.h"

namespace shanhe {

void addAttackRecords(RecordHandlers&) {}

}  // namespace shanhe
