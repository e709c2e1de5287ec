#pragma once

#include "anim/IAnimation.h"
#include "loading/cache/IFileMapper.h"

#include <string>

class IElementLoad;

enum Interpolation {
    INTERPOLATION_LINEAR = 0,
    INTERPOLATION_STEP = 1,
    INTERPOLATION_BEZIER = 2, // jumps from key to key, as STEP does
};

// An animation out of a document: one property of one node, driven by a curve. All animations of a group
// hang in a chain behind the first one, whose name is the name of the group.
class Animation : public IAnimation, public IFileMapperObject
{
public:
    // Born with one reference, that of its creator.
    Animation() { AddRef(); }
    ~Animation() override;

    // --- Loading ---

    // Takes one key from its element.
    virtual void LoadKey(float time, IElementLoad& point) = 0;
    // After the last key; the times may have been frame numbers.
    virtual void EndLoad(bool frames) = 0;
    virtual std::uint32_t GetTypeId() const = 0;

    // --- Playing ---

    // These two drive the whole chain from here on, all on the one node.
    void Apply(float progress, TransformNode* node) final;
    void Reset(TransformNode* node) final;

    // An Animator gives each animation of the chain a node of its own. InitTarget comes before the first call
    // with a node, ReleaseTarget after the last; cut tells that the animation did not come to its end.
    virtual void InitTarget(TransformNode*) {}
    virtual void ApplyOne(float progress, TransformNode* node) = 0;
    virtual void ResetOne(TransformNode* node) { ApplyOne(0.0f, node); }
    virtual void ReleaseTarget(TransformNode* node, bool cut);

    // --- Settings ---

    const std::string& GetName() const { return m_name; }
    void SetName(const std::string& name) { m_name = name; }
    // For the log: its name and, when it was read from one, its document.
    std::string GetWhere() const { return m_source.empty() ? m_name : m_name + " in " + m_source; }
    void SetSource(const std::string& path) { m_source = path; }
    // The node that it drives, below the one that it is played on; empty: that node itself.
    const std::string& GetTargetName() const { return m_targetName; }
    void SetTargetName(const std::string& name) { m_targetName = name; }
    // The number of the target among those of the group.
    void SetTargetIndex(int index) { m_targetIndex = index; }
    // Seconds.
    float GetDuration() const { return m_duration; }
    void SetDuration(float duration) { m_duration = duration; }
    int GetInterpolation() const { return m_interpolation; }
    void SetInterpolation(int interpolation) { m_interpolation = interpolation; }

    Animation* GetNext() const { return m_next.get(); }
    // The other animation becomes the next one, the old next follows it.
    void InsertAfter(AnimationPtr<Animation> animation);

    // --- Data cache ---

    void Save(IFileMapperSaver& saver) final;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) final;

    // The animation that stands for none: it does nothing, but the clock runs and its end is announced.
    static Animation& Empty();

protected:
    virtual void SaveCurve(IFileMapperSaver& saver) = 0;
    virtual void LoadCurve(IFileMapperLoader& loader) = 0;

private:
    std::string m_name;
    std::string m_source;
    std::string m_targetName;
    int m_targetIndex = 0;
    float m_duration = 1.0f;
    int m_interpolation = INTERPOLATION_LINEAR;
    AnimationPtr<Animation> m_next;
};
