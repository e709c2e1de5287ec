// Fuzzes animations, from a document or from a data cache, and plays them on a few nodes.
#include "UntrustedObject.h"

#include "anim/AnimationManager.h"
#include "audio/SoundManager.h"
#include "core/App.h"
#include "core/Timer.h"
#include "scene/Model.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    // The static makes this run once, before the first input is read. The comma expression ends in
    // true only so that it can initialize a variable.
    static const bool prepared =
        (App::SetGraphics(false), KeepLoaders({"Splines", "Spline", "Point", "Vertex2"}), true);
    if (!prepared)
        return 0;
    AnimationManager& manager = AnimationManager::Instance();
    std::unique_ptr<IFileMapperObject> object = ReadUntrustedObject(data, size, manager);
    if (auto* animation = dynamic_cast<Animation*>(object.get())) {
        // Ownership moves only after the cast succeeds. An object of another type stays with the
        // unique_ptr, which deletes it.
        object.release();
        manager.AddAnimation(AnimationPtr<Animation>(animation));
    }

    auto* node = new Model;
    auto* ball = new Model;
    ball->SetName("ball");
    ball->AttachTo(node);
    const ref<Model> alive(node);
    // With a fixed step, the six updates below advance each animation by 0.6 in total, and the
    // same input plays the same way again.
    Timer::Instance().SetDeltaTime(0.1);
    for (int i = 0; alive && i < manager.GetObjectCount(0); ++i) {
        const Animator* animator = node->PlayAnimationIndex(i, 0.45f);
        for (int frame = 0; animator && frame < 6; ++frame)
            manager.Update();
    }
    node->Release();
    // The loop plays everything the manager holds, so animations left here would be played again
    // with the next input.
    AnimationManager::Destroy();
    return 0;
}
