#pragma once

#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class IFirebaseDataSave;

// What the screens of this folder have in common.
namespace DailyReturns {

using Rewards = std::vector<ItemAmountPair>;

void ShowBubble(const Rewards& rewards, const GameObject& anchor);
void WriteToCloud(IFirebaseDataSave& cloudSave);

// The analytics. `index` counts from 0.
void ReportTarget(std::string_view event, int index, const Rewards& rewards);
void ReportStart(std::string_view event);
void ReportComplete(std::string_view event);
// The play data's entry: `label` and `number` make "PlayTime RewardNo_2_date_.. : ".
void RecordGrant(std::string_view event, std::string_view label, int number, const Rewards& rewards);

}  // namespace DailyReturns
