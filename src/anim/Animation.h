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

// An animation from a document. Most kinds change one property of a node along a curve. Animations that play
// together form a group, which is stored as a chain (see GetNext). AnimationManager registers the first
// animation of the chain under the group's name.
class Animation : public IAnimation, public IFileMapperObject
{
public:
    // Starts with one reference, which belongs to the creator.
    Animation() { AddRef(); }
    ~Animation() override;

    // --- Loading ---

    // Adds the key that a <Point> element describes.
    virtual void LoadKey(float time, IElementLoad& point) = 0;
    // Called after the last key. `frames` is true if the keys' times are frame numbers.
    virtual void EndLoad(bool frames) = 0;
    virtual std::uint32_t GetTypeId() const = 0;

    // --- Playing ---

    // Both functions affect this animation and all later ones of its chain, all on the same node.
    void Apply(float progress, TransformNode* node) final;
    void Reset(TransformNode* node) final;

    // These functions affect only this animation, not the rest of its chain. An Animator calls them instead
    // of Apply and Reset, because the animations of a chain can change different nodes. InitTarget is called
    // before the animation plays on a node, and ReleaseTarget afterwards. `cut` is false if the animation has
    // reached its end.
    virtual void InitTarget(TransformNode*) {}
    virtual void ApplyOne(float progress, TransformNode* node) = 0;
    virtual void ResetOne(TransformNode* node) { ApplyOne(0.0f, node); }
    virtual void ReleaseTarget(TransformNode* node, bool cut);

    // --- Settings ---

    const std::string& GetName() const { return m_name; }
    void SetName(const std::string& name) { m_name = name; }
    // Returns the name and, if known, the document, for the log.
    std::string GetWhere() const { return m_source.empty() ? m_name : m_name + " in " + m_source; }
    void SetSource(const std::string& path) { m_source = path; }
    // The name or pattern of the node that this animation changes: the node on which the group is played, or
    // a node below it. An empty name means the node on which the group is played.
    const std::string& GetTargetName() const { return m_targetName; }
    void SetTargetName(const std::string& name) { m_targetName = name; }
    // An index for the target's name: animations of a group have the same index if they have the same target
    // name. Stored in data caches, but not used.
    void SetTargetIndex(int index) { m_targetIndex = index; }
    // Seconds.
    float GetDuration() const { return m_duration; }
    void SetDuration(float duration) { m_duration = duration; }
    int GetInterpolation() const { return m_interpolation; }
    void SetInterpolation(int interpolation) { m_interpolation = interpolation; }

    Animation* GetNext() const { return m_next.get(); }
    // Inserts an animation into the chain, right after this one.
    void InsertAfter(AnimationPtr<Animation> animation);

    // --- Data cache ---

    void Save(IFileMapperSaver& saver) final;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) final;

    // Returns an animation that changes nothing, but takes time like any other. It is played in place of
    // missing animations.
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
