#pragma once

#include "anim/Animation.h"
#include "anim/animCurve.h"

// Creates an animation of the given kind, such as "position" or "sound". Null for an unknown kind. Documents
// contain the name of the kind. Data caches contain its id. If `element` isn't null, settings of this kind,
// such as the interpolation, are read from that element.
AnimationPtr<Animation> CreateAnimationKind(const char* typeName, IElementLoad* element);
AnimationPtr<Animation> CreateAnimationKind(std::uint32_t id);

// An animation whose keys form one curve. Without keys, it doesn't change its node.
template <class T>
class CurveAnimation : public Animation
{
public:
    void EndLoad(bool frames) override
    {
        m_curve.Sort();
        if (frames)
            m_curve.Normalize();
    }
    void ApplyOne(float progress, TransformNode* node) override
    {
        if (!m_curve.IsEmpty())
            SetValue(GetInterpolation() == INTERPOLATION_LINEAR ? m_curve.GetLinear(progress)
                                                                : m_curve.GetStep(progress),
                     node);
    }
    const math::animCurve<T>& GetCurve() const { return m_curve; }

protected:
    virtual void SetValue(T value, TransformNode* node) = 0;
    void SaveCurve(IFileMapperSaver& saver) override;
    void LoadCurve(IFileMapperLoader& loader) override;

    // Adds a key. The element's attribute "s" can name a rotation animation, whose curve then shapes the
    // change from the previous key to this key: 0 stands for the previous key's value, and 1 for this key's
    // value.
    void AddShapedKey(float time, T value, IElementLoad& point);

    math::animCurve<T> m_curve;
};

class AnimPosition : public CurveAnimation<math::vector2>
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("POS_"); }
    void LoadKey(float time, IElementLoad& point) override;

protected:
    void SetValue(math::vector2 value, TransformNode* node) override;
};

// Bends the path of a node that a Mover moves.
class AnimModulatePosition : public CurveAnimation<math::vector2>
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("MDPS"); }
    void LoadKey(float time, IElementLoad& point) override;

protected:
    void SetValue(math::vector2 value, TransformNode* node) override;
};

class AnimRotation : public CurveAnimation<float>
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("ROT_"); }
    void LoadKey(float time, IElementLoad& point) override;

protected:
    void SetValue(float value, TransformNode* node) override;
};

class AnimScale : public CurveAnimation<math::vector2>
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("SCL_"); }
    void LoadKey(float time, IElementLoad& point) override;

protected:
    void SetValue(math::vector2 value, TransformNode* node) override;
};

class AnimColor : public CurveAnimation<std::uint32_t>
{
public:
    // A TransformNode::ColorPart. Any other number means colour and alpha.
    void SetColorType(int part) { m_colorPart = part; }

    std::uint32_t GetTypeId() const override { return FourCC("CLR_"); }
    void LoadKey(float time, IElementLoad& point) override;

protected:
    void SetValue(std::uint32_t value, TransformNode* node) override;
    void SaveCurve(IFileMapperSaver& saver) override;
    void LoadCurve(IFileMapperLoader& loader) override;

private:
    int m_colorPart = -1;
};

class AnimAlpha : public CurveAnimation<std::uint32_t>
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("ALPH"); }
    void LoadKey(float time, IElementLoad& point) override;

protected:
    void SetValue(std::uint32_t value, TransformNode* node) override;
};

// An animation whose keys have integer values.
class IntAnimation : public CurveAnimation<int>
{
public:
    void LoadKey(float time, IElementLoad& point) override;
};

// Jumps from key to key, whatever interpolation the document sets.
class StepAnimation : public IntAnimation
{
public:
    void ApplyOne(float progress, TransformNode* node) override;
};

// Has no effect. A value below 0 would stop the particle emitter in the node's ParticleState, but no code
// sets that emitter.
class AnimParticle : public StepAnimation
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("PART"); }
    void InitTarget(TransformNode* node) override;

protected:
    void SetValue(int value, TransformNode* node) override;
};

class AnimSort : public StepAnimation
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("SORT"); }
    void InitTarget(TransformNode* node) override;

protected:
    void SetValue(int value, TransformNode* node) override;
};

// Makes sprites whose blend is ALPHAREF appear gradually: only their pixels with an alpha up to the animated
// value are drawn.
class AnimAlphaRef : public IntAnimation
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("AREF"); }

protected:
    void SetValue(int value, TransformNode* node) override;
};

// Hides or shows the node: 0 hides it, and 1 shows it if it is hidden. When the node appears, the frame
// animations in it start again. Other values change nothing.
class AnimShow : public IntAnimation
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("SHOW"); }

protected:
    void SetValue(int value, TransformNode* node) override;
};

// Deforms a morph sprite. Each vertex has its own curve, always with linear interpolation.
class AnimMorph : public Animation
{
public:
    void SetVertexCount(int count);
    // Ignores an index out of range.
    void AddVertexKey(int vertex, float time, math::vector2 position);

    std::uint32_t GetTypeId() const override { return FourCC("MRPH"); }
    void LoadKey(float, IElementLoad&) override {}
    void EndLoad(bool) override {}
    void ApplyOne(float progress, TransformNode* node) override;

protected:
    void SaveCurve(IFileMapperSaver& saver) override;
    void LoadCurve(IFileMapperLoader& loader) override;

private:
    std::vector<math::animCurve<math::vector2>> m_vertices;
};

// Passes a number to Sprite::Hook, which no sprite implements. The data cache doesn't store the curve.
class AnimSpecial : public Animation
{
public:
    // Only type 1 has a curve. Other types do nothing.
    void SetSpecialType(int type) { m_specialType = type; }

    std::uint32_t GetTypeId() const override { return FourCC("SPCL"); }
    void LoadKey(float time, IElementLoad& point) override;
    void EndLoad(bool frames) override;
    void ApplyOne(float progress, TransformNode* node) override;

protected:
    void SaveCurve(IFileMapperSaver&) override {}
    void LoadCurve(IFileMapperLoader&) override {}

private:
    int m_specialType = -1;
    math::animCurve<float> m_curve;
};
