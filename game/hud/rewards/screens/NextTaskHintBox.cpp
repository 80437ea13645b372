#include "game/hud/rewards/screens/NextTaskHintBox.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(NextTaskHintBox);

namespace {

constexpr float kStepSeconds = 0.25f;
constexpr float kStaySeconds = 1;
constexpr float kLeaveSeconds = 0.12f;

}  // namespace

void NextTaskHintBox::Describe(Description<NextTaskHintBox>& type) {
  using Self = NextTaskHintBox;
  type.Inject(&Self::_PopupManager)
      .Field("mainObject", &Self::mainObject)
      .Field("m_taskImage", &Self::m_taskImage)
      .Field("m_taskText", &Self::m_taskText)
      .Call("OpenTaskPopup", &Self::OpenTaskPopup);
}

void NextTaskHintBox::Initialize(const std::optional<HintedQuest>& quest, Vec3 end, Callback<> onComplete) {
  if (!quest) return DebugClass::DebugErrorMessage("QuestDataNull");
  if (!quest->fetchIcon) return DebugClass::DebugErrorMessage("m_taskIconProvider");
  quest->fetchIcon({this, [this](const SpritePtr& icon) {
                      if (icon && m_taskImage) m_taskImage->SetSprite(icon);
                    }});
  m_taskText->SetTerm(quest->name);

  mainObject->SetLocalScale(0);
  motion = Tween::Sequence(this);
  motion.Append(Tween::Scale(mainObject, 1, kStepSeconds).SetEase(Ease::OutBack))
      .Interval(kStaySeconds)
      .Append(Tween::Scale(mainObject, 0, kStepSeconds).SetEase(Ease::OutBack))
      .Join(Tween::Move(mainObject, end, kStepSeconds).SetEase(Ease::InOutQuad))
      .SetUnscaled()
      .OnComplete([this, onComplete] {
        onComplete();
        Object().Destroy();
      });
}

void NextTaskHintBox::Leave() {
  motion.Kill();
  Tween::Scale(mainObject, 0, kLeaveSeconds).SetUnscaled().OnComplete(this, [this] { Object().Destroy(); });
}

void NextTaskHintBox::OpenTaskPopup() { _PopupManager->Show("TasksPopup"); }
