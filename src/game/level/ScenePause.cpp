#include "game/level/ScenePause.h"

#include "anim/AnimationManager.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteVideo.h"

void ScenePause::Apply(TransformNode* root, bool paused)
{
    if (!root)
        return;
    std::vector<TransformNode*> nodes = root->FindChildren("*");
    nodes.push_back(root);
    for (TransformNode* node : nodes) {
        if (Animator* animator = AnimationManager::Instance().FindAnimator(node)) {
            DebugOutput(FormatString("Animator name:%s %d\n", node->GetName().c_str(), animator->IsPaused()));
            animator->SetPaused(Decide(node, ANIMATOR, animator->IsPaused(), paused));
        }
        if (auto* emitter = dynamic_cast<ParticleEmitter*>(node))
            emitter->SetFrozen(paused);
        const Model* model = node->AsModel();
        for (int i = 0; model && i < model->GetSpriteCount(); ++i) {
            if (auto* sprite = dynamic_cast<SpriteAnim*>(model->GetSprite(i)))
                sprite->SetHeld(Decide(node, i, sprite->IsHeld(), paused));
            else if (auto* video = dynamic_cast<SpriteVideo*>(model->GetSprite(i)))
                video->SetHeld(paused);
        }
    }
}

bool ScenePause::Decide(TransformNode* node, int sprite, bool isStopped, bool paused)
{
    if (paused) {
        if (isStopped)
            m_alreadyStopped.push_back({node, sprite});
        return true;
    }
    const auto isIt = [&](const Entry& entry) { return entry.node.Get() == node && entry.sprite == sprite; };
    return std::erase_if(m_alreadyStopped, isIt) > 0 && isStopped;
}
