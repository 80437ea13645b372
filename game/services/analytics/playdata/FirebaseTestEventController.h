#pragma once

#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/services/analytics/playdata/PlayData.h"

NAMED_ENUM(TestDocDataWriteType, LevelDataWrite = 0, RewardDataWrite = 1, AdsDataWrite = 3, AreaDataWrite = 4);

namespace FirebaseEventsDocWrite {

// Play data does not leave the device: handing it over only makes room for more.
inline void WriteOtherStringsDBToFirebaseDB(std::string_view /*UserID*/, const PlayDataBatch& /*Data*/,
                                            TestDocDataWriteType /*WriteDocType*/) {}

}  // namespace FirebaseEventsDocWrite

// Hands the collected play data to the cloud writer, and then forgets it.
class FirebaseTestEventController final : public Component {
 public:
  static inline Ref<FirebaseTestEventController> Instance;

  // Whether there is a unique id, and a network.
  static bool IsServerWriteAvailable();
  static void WriteOnFirebaseServer(const PlayDataBatch& Data, TestDocDataWriteType DataType);

  // After a won level, in this order.
  void WriteLevelData();
  void WriteGameWatchAdsData();
  void WriteEventRewardData();
  // At an area's end.
  void WriteAreaData(int areaNo);

  void OnCreated() override;
};
