#include "levels/ActTitle.h"

#include "anim/AnimationManager.h"
#include "scene/ShowNode.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr math::vector2 SCREEN = {1280, 720};
constexpr float FADE_TIME = 0.4f;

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
    if (!panel || !AnimationManager::Instance().FindAnimator(panel)) {
        scene.StopEffect(title);
        return false;
    }
    // On a narrow screen, the picture is squeezed to leave room for the bar. While the bar is hidden, centre
    // the picture, like a film.
    TransformNode* picture = scene.GetLevelRoot();
    const math::vector2 scale = picture->GetScale();
    picture->SetPosition({SCREEN.x * (1 - scale.x) / 2, SCREEN.y * (1 - scale.y) / 2});
    return true;
}

void FadeBarIn(krAdventure& scene)
{
    if (TransformNode* picture = scene.GetLevelRoot(); picture->GetPosition().y > 0)
        picture->MoveToIn({}, FADE_TIME);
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
