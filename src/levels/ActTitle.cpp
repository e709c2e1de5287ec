#include "levels/ActTitle.h"

#include "anim/AnimationManager.h"
#include "levels/SceneTools.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

namespace {
void OnBarFadeInDone(TransformNode*)
{
    const krGameManager* manager = krGameManager::Find();
    if (manager && manager->GetGamePlayMenu())
        manager->GetGamePlayMenu()->ResetOpenTimer();
}
} // namespace

bool StartActTitle(krAdventure& scene, const char* title)
{
    Show(scene.GetMenuZoneRoot(), false);
    const PaneObject* panel = scene.StartLockingEffect(title);
    if (panel && AnimationManager::Instance().FindAnimator(panel))
        return true;
    scene.StopEffect(title);
    return false;
}

void FadeBarIn(krAdventure& scene)
{
    TransformNode* bar = scene.GetMenuZoneRoot();
    if (!bar)
        return;
    bar->SetVisible(true);
    const krGamePlayMenu* menu = krGameManager::Instance().GetGamePlayMenu();
    if (menu && menu->IsWidescreen())
        bar->PlayAnimationThen("invertory_wide_fadein", OnBarFadeInDone);
    else
        bar->PlayAnimation("invertory_fadein");
}
