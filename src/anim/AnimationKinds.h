#pragma once

#include "anim/Animation.h"
#include "anim/animCurve.h"

// Makes an animation of a kind, by the word that documents use or by the number in data caches; null for an
// unknown one. With an element, the kind reads its own settings from it.
AnimationPtr<Animation> CreateAnimationKind(const char* typeName, IElementLoad* element);
AnimationPtr<Animation> CreateAnimationKind(std::uint32_t id);

// An animation whose keys form one curve; without keys it leaves its node alone.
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

    // Adds a key; the way to it follows the shape that the element names, if any.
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

// Bends the way of a node that a Mover moves.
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
    // As TransformNode::SetColor takes it.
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

// Whole numbers.
class IntAnimation : public CurveAnimation<int>
{
public:
    void LoadKey(float time, IElementLoad& point) override;
};

// Whole numbers that jump, whatever the document says.
class StepAnimation : public IntAnimation
{
public:
    void ApplyOne(float progress, TransformNode* node) override;
};

// Below zero it stops the emitter that its state on the node holds.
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

// How much of a picture with the blend ALPHAREF is drawn.
class AnimAlphaRef : public IntAnimation
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("AREF"); }

protected:
    void SetValue(int value, TransformNode* node) override;
};

// 0 hides the node, 1 shows it and starts its frame animations anew.
class AnimShow : public IntAnimation
{
public:
    std::uint32_t GetTypeId() const override { return FourCC("SHOW"); }

protected:
    void SetValue(int value, TransformNode* node) override;
};

// Bends a morph sprite: one curve for each of its vertices, always linear.
class AnimMorph : public Animation
{
public:
    void SetVertexCount(int count);
    // An index outside is ignored.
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

// Hands a number to the sprites of the node. The data cache doesn't carry its curve.
class AnimSpecial : public Animation
{
public:
    // Only type 1 has a curve.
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
