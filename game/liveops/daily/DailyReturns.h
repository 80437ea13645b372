#pragma once

#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class IFirebaseDataSave;

// Functions that the screens of this folder share.
namespace DailyReturns {

using Rewards = std::vector<ItemAmountPair>;

void ShowBubble(const Rewards& rewards, const GameObject& anchor);
void WriteToCloud(IFirebaseDataSave& cloudSave);

// These three report to analytics. `index` counts from 0.
void ReportTarget(std::string_view event, int index, const Rewards& rewards);
void ReportStart(std::string_view event);
void ReportComplete(std::string_view event);
// Adds the rewards to the play data. `label` and `number` become the text "PlayTime RewardNo_2_date_.. : ".
void RecordGrant(std::string_view event, std::string_view label, int number, const Rewards& rewards);

}  // namespace DailyReturns
