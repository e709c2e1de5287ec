#include "game/achievements/StarRow.h"

#include "game/achievements/Achievement.h"
#include "ui/controls/PanelControl.h"

void AddStarRow(TransformNode* parent, const PanelControl& empty, const PanelControl& full,
                const Achievement& achievement, int count)
{
    const math::vector2 step = full.GetPosition() - empty.GetPosition();
    for (int i = 0; i < count; ++i) {
        const bool reached =
            i < achievement.groupNumber || (i == achievement.groupNumber && achievement.IsUnlocked());
        PanelControl* star = PanelControl::Create(parent, (reached ? full : empty).GetDescription());
        star->Setup();
        star->SetPosition(empty.GetPosition() + step * static_cast<float>(i));
    }
}
