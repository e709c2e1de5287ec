#include "game/GameCreator.h"
#include "levels/krDialLock.h"
#include "scene/ShowNode.h"

namespace {
constexpr char HANDLE_UP[] = "handle close";
constexpr char HANDLE_DOWN[] = "handle open";

// The lock behind the mirror. Its dials have ten digits each, and its handle goes down before the close-up
// closes.
class krAdmissions_MirrorLock : public krDialLock
{
public:
    krAdmissions_MirrorLock()
        : krDialLock({.panel = "Admissions_Mirror_Lock",
                      .codeFound = "mirror_lock_code_found",
                      .unlocked = "mirror_lock_unlocked",
                      .firstPosition = 0,
                      .lastPosition = 9,
                      .sound = "Sisters_Bed_Lock_Turn",
                      .hintZone = "zone_lock"})
    {
    }

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krDialLock::Init(level, chapter, previousLevel, previousChapter);
        Show(FindObject(HANDLE_UP), !IsUnlocked());
        Show(FindObject(HANDLE_DOWN), IsUnlocked());
    }

protected:
    void ShowOpening() override
    {
        FadeOut(FindObject(HANDLE_UP));
        Model* handle = FindObject(HANDLE_DOWN);
        Show(handle);
        m_handleMoves = handle && handle->PlayAnimationThen(
                                      "fadein", [lock = ref<krAdmissions_MirrorLock>(this)](TransformNode*) {
                                          if (lock)
                                              lock->OnHandleDown();
                                      });
    }

    void OnOpened() override
    {
        if (!m_handleMoves)
            krDialLock::OnOpened();
    }

private:
    void OnHandleDown()
    {
        // The player may already have closed the close-up.
        if (!IsClosed() && !m_closing)
            krDialLock::OnOpened();
    }

    bool m_handleMoves = false;
};

const RegisterLevel<krAdmissions_MirrorLock> registration("Mirror_Lock", "Admissions");
} // namespace
