/*
 * Describes the fields and text conversions that reward types such as the car race take over with
 * `Base`.
 */
#include "game/liveops/eventdata/tuning/BaseRewardDataSO.h"

void BaseRewardDataSO::Describe(Description<BaseRewardDataSO>& type) {
  using Self = BaseRewardDataSO;
  type.Field("myEvent", &Self::myEvent)
      .Field("JsonData", &Self::JsonData)
      .Call("SetDataToJson", &Self::SetDataToJson)
      .Call("LoadDataFromStrig", &Self::LoadDataFromStrig);
}
