/*
 * Registers a level whose two objects are dragged in different ways. Init finds both in the game
 * panel and hands "object1" to the base class, Update starts the drag of "object2" when it is
 * pressed, and OnDrop ends that drag.
 */
#include "audio/SoundManager.h"
#include "game/GameCreator.h"
#include "game/GameLevel.h"
#include "input/Mouse.h"
#include "ui/controls/PanelControl.h"

namespace {
// A minimal level for developers, with one object that the base class drags and one that this class drags
// itself. No exit of the game leads here.
class krLevel : public GameLevel
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        CreateGamePanel(level, chapter, previousLevel, previousChapter);
        const PaneObject* panel = GetGamePanel();
        if (!panel)
            return;
        if (auto* item = panel->FindChild<PanelControl>("object1"))
            AddDragableItem(item);
        m_carried = panel->FindChild<PanelControl>("object2");
    }

    bool Update(float time) override
    {
        if (!GameLevel::Update(time))
            return false;
        const Mouse& mouse = Mouse::Instance();
        // Without "object2" the touch is -1, so no drag starts. WentDown limits the start to the
        // press itself, so a touch that is held doesn't start the sound and the drag again.
        if (const int touch = m_carried ? mouse.GetTouchOnModel(m_carried.Get()) : -1;
            touch >= 0 && mouse.WentDown(touch)) {
            PlaySoundEffect("over");
            StartDrag(m_carried.Get(), touch, false, false);
        }
        return true;
    }

    bool OnDrop(TransformNode* item, Model* target) override
    {
        // Drops of other items, such as "object1", must reach the base class, which manages their
        // drag.
        if (item != m_carried.Get())
            return GameLevel::OnDrop(item, target);
        EndDrag(item, false);
        return true;
    }

private:
    ref<PanelControl> m_carried;
};

const RegisterLevel<krLevel> level("Level1", "Chapter1");
} // namespace
