#include "campaign/MissionScene.h"

// The guided tutorial on the campaign's map.

namespace shanhe {

void MissionScene::onTutEventHandler(const ink::Value&) {}
void MissionScene::onTutMsgHandler(const ink::Value&) {}

}  // namespace shanhe
