/*
 * Links each record keyword to the member that holds it, so that code that knows only the keyword
 * can read or replace a record through a RecordPtr. The constructor fills the members from
 * typeDict, and OnAfterDeserialize later lets the records parse what was read into them. GetData
 * and SetData both search through WithMember, so they accept the same keywords.
 */
#include "game/core/store/MySaveSystemDataModel.h"

#include <stdexcept>

#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "game/core/records/KovrinDataConstants.h"
#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/records/KovrinRandomLevelsData.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/records/KovrinUnlockData.h"
#include "game/core/records/KovrinUpdateRewardData.h"

namespace {

// Calls `use` with the member for this keyword. Returns false if there is none.
template <class Model, class F>
bool WithMember(Model& model, std::string_view keyword, F use) {
  // The chain of || below ends at the first match, so `use` runs at most once. The members have
  // different types, so `use` must be generic.
  const auto offer = [&](std::string_view name, auto& member) {
    if (name == keyword) use(member);
    return name == keyword;
  };
  return offer("Match3Results", model.Match3Results) || offer("Tutorial", model.Tutorial) ||
         offer("Unlock", model.Unlock) || offer("RandomLevels", model.RandomLevels) || offer("Quests", model.Quests) ||
         offer("TimeEntry", model.TimeEntry);
}

}  // namespace

void MySaveSystemDataModel::Describe(Description<MySaveSystemDataModel>& type) {
  type.Field("Match3Results", &MySaveSystemDataModel::Match3Results)
      .Field("Tutorial", &MySaveSystemDataModel::Tutorial)
      .Field("Unlock", &MySaveSystemDataModel::Unlock)
      .Field("Quests", &MySaveSystemDataModel::Quests)
      .Field("TimeEntry", &MySaveSystemDataModel::TimeEntry);
}

// UpdateReward is created here because WithMember has no keyword for it. The other members come
// from typeDict, and a keyword there that WithMember doesn't know makes the constructor throw.
MySaveSystemDataModel::MySaveSystemDataModel() : UpdateReward(std::make_shared<KovrinUpdateRewardData>()) {
  for (const auto& [keyword, make] : KovrinDataConstants::typeDict) SetData(keyword, make());
}

bool MySaveSystemDataModel::OnAfterDeserialize() {
  bool isWhole = true;
  for (const std::string_view keyword : KovrinDataConstants::dataSyncKeywords) {
    // The loop goes on after a failure, so one unreadable record doesn't keep the later ones from
    // being parsed. A null record is skipped and doesn't count as a failure.
    if (const RecordPtr record = GetData(keyword); record && !record->parse()) isWhole = false;
  }
  return isWhole;
}

RecordPtr MySaveSystemDataModel::GetData(std::string_view keyword) const {
  RecordPtr record;
  // A known keyword whose member is null returns null without an error. Only an unknown keyword is
  // logged and throws.
  if (WithMember(*this, keyword, [&](const auto& member) { record = member; })) return record;
  Log::Error(keyword);
  throw std::out_of_range("keyword");
}

void MySaveSystemDataModel::SetData(std::string_view keyword, const RecordPtr& record) {
  if (!record) throw std::invalid_argument("keyword");
  // T is deduced from the member and selects the class to cast to. The model then shares the
  // record with the caller, so later changes through the caller's pointer show up here too.
  const auto store = [&]<class T>(std::shared_ptr<T>& member) { member = std::dynamic_pointer_cast<T>(record); };
  if (!WithMember(*this, keyword, store)) throw std::out_of_range("keyword");
}

void KovrinDataModel::Describe(Description<KovrinDataModel>& type) {
  type.Field("AppUserId", &KovrinDataModel::AppUserId).Base<MySaveSystemDataModel>();
}
