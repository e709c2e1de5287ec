#include "levels/admissions/krAdmissions_MirrorLock.h"

#include "game/GameCreator.h"
#include "scene/ShowNode.h"

namespace {
constexpr char HANDLE_UP[] = "handle close";
constexpr char HANDLE_DOWN[] = "handle open";

const RegisterLevel<krAdmissions_MirrorLock> registration("Mirror_Lock", "Admissions");
} // namespace

krAdmissions_MirrorLock::krAdmissions_MirrorLock()
    : krAdmissions_Dials({.panel = "Admissions_Mirror_Lock",
                          .codeFound = "mirror_lock_code_found",
                          .unlocked = "mirror_lock_unlocked",
                          .firstPosition = 0,
                          .lastPosition = 9,
                          .sound = "Sisters_Bed_Lock_Turn",
                          .hintZone = "zone_lock"})
{
}

void krAdmissions_MirrorLock::Init(const std::string& level, const std::string& chapter,
                                   const std::string& previousLevel, const std::string& previousChapter)
{
    krAdmissions_Dials::Init(level, chapter, previousLevel, previousChapter);
    Show(FindObject(HANDLE_UP), !IsUnlocked());
    Show(FindObject(HANDLE_DOWN), IsUnlocked());
}

void krAdmissions_MirrorLock::ShowOpening()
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

void krAdmissions_MirrorLock::OnOpened()
{
    if (!m_handleMoves)
        krAdmissions_Dials::OnOpened();
}

void krAdmissions_MirrorLock::OnHandleDown()
{
    // The player may have been quicker.
    if (!IsClosed() && !m_closing)
        krAdmissions_Dials::OnOpened();
}
