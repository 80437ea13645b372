#pragma once

#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/services/analytics/playdata/PlayData.h"

NAMED_ENUM(TestDocDataWriteType, LevelDataWrite = 0, RewardDataWrite = 1, AdsDataWrite = 3, AreaDataWrite = 4);

namespace FirebaseEventsDocWrite {

// Does nothing, because play data doesn't leave the device. Callers delete the data afterwards to make room for more.
inline void WriteOtherStringsDBToFirebaseDB(std::string_view /*UserID*/, const PlayDataBatch& /*Data*/,
                                            TestDocDataWriteType /*WriteDocType*/) {}

}  // namespace FirebaseEventsDocWrite

// Passes the collected play data to FirebaseEventsDocWrite, and then deletes it.
class FirebaseTestEventController final : public Component {
 public:
  static inline Ref<FirebaseTestEventController> Instance;

  // Whether the player has a unique id, and there is a network.
  static bool IsServerWriteAvailable();
  static void WriteOnFirebaseServer(const PlayDataBatch& Data, TestDocDataWriteType DataType);

  // Call these three after a won level, in this order.
  void WriteLevelData();
  void WriteGameWatchAdsData();
  void WriteEventRewardData();
  // Call this when the player has finished an area.
  void WriteAreaData(int areaNo);

  void OnCreated() override;
};
