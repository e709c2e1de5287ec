#include "anim/Animation.h"

#include "loading/cache/CacheText.h"
#include "scene/TransformNode.h"

Animation::~Animation()
{
    // Delete the chain in a loop: for a long chain, recursion could overflow the stack.
    while (m_next)
        m_next = std::move(m_next->m_next);
}

void Animation::Apply(float progress, TransformNode* node)
{
    const ref<TransformNode> alive(node);
    for (Animation* animation = this; animation && alive; animation = animation->GetNext())
        animation->ApplyOne(progress, node);
}

void Animation::Reset(TransformNode* node)
{
    const ref<TransformNode> alive(node);
    for (Animation* animation = this; animation && alive; animation = animation->GetNext())
        animation->ResetOne(node);
}

void Animation::ReleaseTarget(TransformNode* node, bool)
{
    node->RemoveAnimState(this);
}

void Animation::InsertAfter(AnimationPtr<Animation> animation)
{
    animation->m_next = std::move(m_next);
    m_next = std::move(animation);
}

void Animation::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(GetTypeId());
    saver.WriteBool(IsLoop());
    saver.WriteUInt(saver.WriteObjectRef(m_next.get()));
    WriteText(saver, m_targetName);
    saver.WriteInt(m_targetIndex);
    saver.WriteFloat(m_duration);
    saver.WriteInt(m_interpolation);
    SaveCurve(saver);
    saver.WriteObject(m_next.get());
}

// Reads everything that Save has written, except the type id. The caller has already read the id, to create
// an object of the right class.
void Animation::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    SetLoop(loader.ReadBool());
    const int next = loader.ReadInt();
    m_targetName = ReadText(loader);
    m_targetIndex = loader.ReadInt();
    m_duration = loader.ReadFloat();
    m_interpolation = loader.ReadInt();
    LoadCurve(loader);
    m_next.reset(static_cast<Animation*>(owner.CreateAt(loader, next)));
}

namespace {
class AnimEmpty : public Animation
{
public:
    void LoadKey(float, IElementLoad&) override {}
    void EndLoad(bool) override {}
    std::uint32_t GetTypeId() const override { return FourCC("UNKN"); }
    void ApplyOne(float, TransformNode*) override {}
    void ReleaseTarget(TransformNode*, bool) override {}

private:
    void SaveCurve(IFileMapperSaver&) override {}
    void LoadCurve(IFileMapperLoader&) override {}
};
} // namespace

Animation& Animation::Empty()
{
    // Release never deletes this static object, because nobody releases the reference with which it starts.
    static AnimEmpty animation;
    return animation;
}
