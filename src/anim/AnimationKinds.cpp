/*
 * Turns the name or id of a kind into an animation, and implements how the kinds read keys, store
 * them and change a node. Both lookups search one table, whose functions also read a kind's
 * settings if there is an element. While a document loads, keys go into curves. During playback,
 * ApplyOne takes a value from a curve and, for most kinds, hands it to SetValue, which calls the
 * node. Data that depends on the node can't be kept in the animation, so InitTarget stores it on
 * the node. Saving and loading have to use the same fields in the same order.
 */
#include "anim/AnimationKinds.h"

#include "anim/AnimEvent.h"
#include "anim/AnimationManager.h"
#include "core/StringUtils.h"
#include "loading/BlendType.h"
#include "loading/IElementLoad.h"
#include "scene/Model.h"
#include "scene/particles/ParticleEmitter.h"

#include <climits>

namespace {
// Upper and lower case are the same here. Any word except the two below means linear.
int ReadInterpolation(IElementLoad& element)
{
    const std::string word = Attribute("ipol", element).GetText();
    if (CompareNoCase(word.c_str(), "step") == 0)
        return INTERPOLATION_STEP;
    return CompareNoCase(word.c_str(), "bezier") == 0 ? INTERPOLATION_BEZIER : INTERPOLATION_LINEAR;
}

// Only the start of the word counts and, unlike in ReadInterpolation, its case matters. Any other
// word selects both parts.
int ReadColorPart(IElementLoad& element)
{
    // The value 3 isn't a ColorPart, but SetColor treats it like ColorAndAlpha. Don't change it, because data
    // caches contain it.
    constexpr int both = TransformNode::OnlyColor | TransformNode::OnlyAlpha;
    const std::string word = Attribute("clrtype", element).GetText();
    return word.starts_with("alpha")   ? TransformNode::OnlyAlpha
           : word.starts_with("color") ? TransformNode::OnlyColor
                                       : both;
}

// Creates an animation of a kind that reads no settings of its own from the element.
template <class Kind>
AnimationPtr<Animation> Create(IElementLoad*)
{
    return AnimationPtr<Animation>(new Kind);
}

// Without an element, the interpolation keeps the default of Animation, which is linear.
template <class Kind>
AnimationPtr<Animation> CreateInterpolated(IElementLoad* element)
{
    AnimationPtr<Animation> animation(new Kind);
    if (element)
        animation->SetInterpolation(ReadInterpolation(*element));
    return animation;
}

AnimationPtr<Animation> CreateColor(IElementLoad* element)
{
    auto* color = new AnimColor;
    // `animation` owns the object. `color` only gives access to SetColorType, which Animation
    // doesn't have.
    AnimationPtr<Animation> animation(color);
    if (element) {
        color->SetInterpolation(ReadInterpolation(*element));
        color->SetColorType(ReadColorPart(*element));
    }
    return animation;
}

// The number of vertices must be set before the first key arrives, because AddVertexKey drops keys
// of vertices that don't exist. Without an element there are no vertices until LoadCurve creates
// them.
AnimationPtr<Animation> CreateMorph(IElementLoad* element)
{
    auto* morph = new AnimMorph;
    AnimationPtr<Animation> animation(morph);
    if (element)
        morph->SetVertexCount(Attribute("num", *element).AsInt());
    return animation;
}

// The type must be set before the keys are loaded, because LoadKey looks at it to decide whether
// to keep a key.
AnimationPtr<Animation> CreateSpecial(IElementLoad* element)
{
    auto* special = new AnimSpecial;
    AnimationPtr<Animation> animation(special);
    if (element)
        special->SetSpecialType(Attribute("animtype", *element).AsInt());
    return animation;
}

// Links the id in data caches and the name in documents to a function that creates the animation.
// Don't change an id that caches contain, because it is the only thing by which
// CreateAnimationKind finds the kind again.
struct Kind {
    std::uint32_t id;
    const char* name;
    // The element is null if the kind was found by its id.
    AnimationPtr<Animation> (*create)(IElementLoad*);
};
constexpr Kind KINDS[] = {
    {FourCC("POS_"), "position", CreateInterpolated<AnimPosition>},
    {FourCC("MDPS"), "mod_position", CreateInterpolated<AnimModulatePosition>},
    {FourCC("ROT_"), "rotation", CreateInterpolated<AnimRotation>},
    {FourCC("SCL_"), "scale", CreateInterpolated<AnimScale>},
    {FourCC("CLR_"), "color", CreateColor},
    {FourCC("ALPH"), "alpha", CreateInterpolated<AnimAlpha>},
    {FourCC("PART"), "particle", Create<AnimParticle>},
    {FourCC("SORT"), "sort", Create<AnimSort>},
    {FourCC("EVNT"), "event", Create<AnimEvent>},
    {FourCC("AREF"), "alpharef", CreateInterpolated<AnimAlphaRef>},
    {FourCC("MRPH"), "morph", CreateMorph},
    {FourCC("SPCL"), "special", CreateSpecial},
    {FourCC("SHOW"), "show", Create<AnimShow>},
    {FourCC("SND_"), "sound", Create<AnimSound>},
};

// --- Keys in the data cache ---

void SaveValue(IFileMapperSaver& saver, math::vector2 value)
{
    saver.WriteVector2(value);
}
void SaveValue(IFileMapperSaver& saver, float value)
{
    saver.WriteFloat(value);
}
void SaveValue(IFileMapperSaver& saver, int value)
{
    saver.WriteInt(value);
}
void SaveValue(IFileMapperSaver& saver, std::uint32_t value)
{
    saver.WriteUInt(value);
}

void LoadValue(IFileMapperLoader& loader, math::vector2& value)
{
    value = loader.ReadVector2();
}
void LoadValue(IFileMapperLoader& loader, float& value)
{
    value = loader.ReadFloat();
}
void LoadValue(IFileMapperLoader& loader, int& value)
{
    value = loader.ReadInt();
}
void LoadValue(IFileMapperLoader& loader, std::uint32_t& value)
{
    value = loader.ReadUInt();
}

// Writes the number of keys, then the time and value of each one. A float curve with two keys
// becomes the count 2 and four floats. The type of the value selects the overload of SaveValue.
template <class T>
void SaveKeys(IFileMapperSaver& saver, const math::animCurve<T>& curve)
{
    saver.WriteUInt(static_cast<std::uint32_t>(curve.GetKeys().size()));
    for (const auto& key : curve.GetKeys()) {
        saver.WriteFloat(key.t);
        SaveValue(saver, key.value);
    }
}

template <class T>
void LoadKeys(IFileMapperLoader& loader, math::animCurve<T>& curve)
{
    // The argument is the size of one key as SaveKeys writes it, for example 4 + 4 = 8 bytes in a
    // float curve.
    const int count = loader.ReadCount(static_cast<int>(sizeof(float) + sizeof(T)));
    for (int i = 0; i < count; ++i) {
        const float time = loader.ReadFloat();
        T value{};
        LoadValue(loader, value);
        curve.AddKey(time, value);
    }
}

// --- Interpolation for AddShapedKey, where `part` can be below 0 or above 1 ---

template <class T>
T InterpolateAlongShape(T from, T to, float part)
{
    return math::Interpolate(from, to, part);
}
// Packed colours use this overload instead of the template, because each of the four bytes must be
// interpolated on its own. Otherwise, a carry from one channel would change the next.
std::uint32_t InterpolateAlongShape(std::uint32_t from, std::uint32_t to, float part)
{
    std::uint32_t color = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const float a = static_cast<float>(from >> shift & 0xFF) / 255.0f;
        const float b = static_cast<float>(to >> shift & 0xFF) / 255.0f;
        // The clamp is needed because a shape can overshoot. From 0x40 to 0x80 with a part of 4,
        // the channel would be about 1.25, so it becomes 1, which is 255. Without the limit, the
        // excess would spill into the next channel's bits, and a negative number couldn't be
        // converted to unsigned.
        const float channel = std::clamp(a + part * (b - a), 0.0f, 1.0f);
        color |= static_cast<std::uint32_t>(channel * 255.0f) << shift;
    }
    return color;
}

// Returns null if the key should be added without a shape. The first and last keys of a shape only
// mark its ends, so at least three keys are needed. A group is registered when its element ends,
// so the shape must come from a group that was registered earlier, and only the first animation of
// that group's chain is considered.
const AnimRotation* FindShape(IElementLoad& point)
{
    const char* name = Attribute("s", point).AsString();
    if (!name || !*name)
        return nullptr;
    auto* shape = dynamic_cast<AnimRotation*>(AnimationManager::Instance().GetAnimationByName(name));
    return shape && shape->GetCurve().GetKeys().size() >= 3 ? shape : nullptr;
}
} // namespace

AnimationPtr<Animation> CreateAnimationKind(const char* typeName, IElementLoad* element)
{
    // Compares the text, including its case. The null check comes first, because a string_view
    // must not be made from a null pointer.
    for (const Kind& kind : KINDS) {
        if (typeName && kind.name == std::string_view(typeName))
            return kind.create(element);
    }
    return nullptr;
}

// Passes no element, so the new animation has default settings until its data is read from the
// cache.
AnimationPtr<Animation> CreateAnimationKind(std::uint32_t id)
{
    for (const Kind& kind : KINDS) {
        if (kind.id == id)
            return kind.create(nullptr);
    }
    return nullptr;
}

template <class T>
void CurveAnimation<T>::AddShapedKey(float time, T value, IElementLoad& point)
{
    // The first key has no previous key from which a change could start, so its attribute "s" is
    // ignored.
    const AnimRotation* shape = m_curve.IsEmpty() ? nullptr : FindShape(point);
    if (shape) {
        // This is a copy, because AddKey extends the list of keys, which could invalidate a
        // reference to its last entry.
        const auto from = m_curve.GetKeys().back();
        const auto& steps = shape->GetCurve().GetKeys();
        // Leaves out the shape's first and last keys, whose places are taken by the previous key
        // and the new one. Example: the previous key is 10 at time 0.2 and the new one is 20 at
        // 0.6. A shape key of 1.5 at 0.5 then adds a key of 25 at 0.2 + 0.5 * 0.4 = 0.4.
        for (size_t i = 1; i + 1 < steps.size(); ++i)
            m_curve.AddKey(from.t + steps[i].t * (time - from.t),
                           InterpolateAlongShape(from.value, value, steps[i].value));
    }
    m_curve.AddKey(time, value);
}

template <class T>
void CurveAnimation<T>::SaveCurve(IFileMapperSaver& saver)
{
    SaveKeys(saver, m_curve);
}

template <class T>
void CurveAnimation<T>::LoadCurve(IFileMapperLoader& loader)
{
    LoadKeys(loader, m_curve);
}

// The template's functions are defined in this source file, so other files can only link to them
// for the value types listed here. A kind with a new value type needs another line.
template class CurveAnimation<math::vector2>;
template class CurveAnimation<float>;
template class CurveAnimation<int>;
template class CurveAnimation<std::uint32_t>;

// --- Place ---

void AnimPosition::LoadKey(float time, IElementLoad& point)
{
    AddShapedKey(time, point.GetPoint(), point);
}

void AnimPosition::SetValue(math::vector2 value, TransformNode* node)
{
    node->SetPosition(value);
}

// Adds the key as it is. The attribute "s" has no effect for this kind.
void AnimModulatePosition::LoadKey(float time, IElementLoad& point)
{
    m_curve.AddKey(time, point.GetPoint());
}

void AnimModulatePosition::SetValue(math::vector2 value, TransformNode* node)
{
    node->ApplyMoverOffset(value);
}

void AnimRotation::LoadKey(float time, IElementLoad& point)
{
    AddShapedKey(time, Attribute("x", point).AsFloat(), point);
}

void AnimRotation::SetValue(float value, TransformNode* node)
{
    // The tag is a factor in thousandths: with a tag of 500, a value of 90 becomes 45. A tag of 0
    // leaves the value unchanged.
    if (node->HasFlags(TransformNode::ScaledRotation) && node->GetTag() != 0)
        value *= static_cast<float>(node->GetTag()) / 1000.0f;
    node->SetRotation(value);
}

void AnimScale::LoadKey(float time, IElementLoad& point)
{
    math::vector2 scale = point.GetPoint();
    // A y of 0 means that one number applies to both axes: 2 and 0 become 2 and 2. This must
    // happen before AddShapedKey, which interpolates between complete values.
    if (scale.y == 0.0f)
        scale.y = scale.x;
    AddShapedKey(time, scale, point);
}

void AnimScale::SetValue(math::vector2 value, TransformNode* node)
{
    node->SetScale(value);
}

// --- Look ---

void AnimColor::LoadKey(float time, IElementLoad& point)
{
    AddShapedKey(time, ParseColor(Attribute("x", point).AsString()), point);
}

void AnimColor::SetValue(std::uint32_t value, TransformNode* node)
{
    // Unlike AnimAlpha, this kind also changes the node's colour inheritance, each time it applies
    // a value.
    node->SetInheritColor(false, false);
    node->SetColor(value, m_colorPart);
}

void AnimColor::SaveCurve(IFileMapperSaver& saver)
{
    // The keys must come first, because LoadCurve reads them before the colour part.
    CurveAnimation::SaveCurve(saver);
    saver.WriteInt(m_colorPart);
}

void AnimColor::LoadCurve(IFileMapperLoader& loader)
{
    CurveAnimation::LoadCurve(loader);
    m_colorPart = loader.ReadInt();
}

void AnimAlpha::LoadKey(float time, IElementLoad& point)
{
    m_curve.AddKey(time, point.GetHex("x"));
}

void AnimAlpha::SetValue(std::uint32_t value, TransformNode* node)
{
    node->SetColor(value, TransformNode::OnlyAlpha);
}

void IntAnimation::LoadKey(float time, IElementLoad& point)
{
    m_curve.AddKey(time, Attribute("x", point).AsInt());
}

// Ignores the interpolation setting, because a number between two keys would be one that no key
// contains: halfway from 1 to 5, linear interpolation would give 3.
void StepAnimation::ApplyOne(float progress, TransformNode* node)
{
    if (!m_curve.IsEmpty())
        SetValue(m_curve.GetStep(progress), node);
}

void AnimAlphaRef::SetValue(int value, TransformNode* node)
{
    node->SetBlend(Blend::MakeAlphaRef(std::clamp(value, 0, 255)));
}

void AnimShow::SetValue(int value, TransformNode* node)
{
    // Check the node's own flag, not IsVisible. Otherwise, a node below a hidden parent wouldn't be hidden
    // here, and would appear together with the parent.
    const bool visible = node->HasFlags(TransformNode::Visible);
    if (value == 0 && visible)
        node->SetVisible(false);
    // Values are applied again and again during playback. Without the check of `visible`, the
    // frame animations would restart each time.
    if (value != 1 || visible)
        return;

    // SetVisible can lead to the node's destruction. `alive` is then empty, and `node` must not be
    // used any more.
    const ref<TransformNode> alive(node);
    node->SetVisible(true);
    if (!alive)
        return;
    const auto restart = [](Model* model) {
        model->SetSpriteAnimsProgress(0.0f);
        model->SetSpriteAnimsPlaying(true);
    };
    if (auto* model = dynamic_cast<Model*>(node))
        restart(model);
    for (Model* model : node->FindChildren<Model>("*"))
        restart(model);
}

// --- Kinds that store their last value on each node ---

namespace {
struct ParticleState : AnimState {
    ref<ParticleEmitter> emitter;
    int last = -1;
};
// INT_MIN stands for "nothing applied yet", so that a first value of 0 or -1 also counts as a
// change.
struct SortState : AnimState {
    int last = INT_MIN;
};
} // namespace

void AnimParticle::InitTarget(TransformNode* node)
{
    node->CreateAnimState(this, std::make_unique<ParticleState>());
}

void AnimParticle::SetValue(int value, TransformNode* node)
{
    // The cast relies on InitTarget, which stores a state of exactly this type under this
    // animation.
    auto* state = static_cast<ParticleState*>(node->FindAnimState(this));
    if (!state || state->last == value)
        return;
    state->last = value;
    if (value < 0 && state->emitter) {
        state->emitter->Stop();
        state->emitter.Reset();
    }
}

void AnimSort::InitTarget(TransformNode* node)
{
    node->CreateAnimState(this, std::make_unique<SortState>());
}

// Calls SetSort only when the value has changed since the last call for this node. Without a state
// there is nothing to compare with, so the value is set each time.
void AnimSort::SetValue(int value, TransformNode* node)
{
    auto* state = static_cast<SortState*>(node->FindAnimState(this));
    if (state && state->last == value)
        return;
    if (state)
        state->last = value;
    node->SetSort(value, true, true);
}

// --- Morph and special ---

void AnimMorph::SetVertexCount(int count)
{
    // Limit the number, which comes from a document. 65536 vertices are enough for a grid of 255 x 255 cells.
    m_vertices.assign(static_cast<size_t>(std::clamp(count, 0, 65536)), {});
}

void AnimMorph::AddVertexKey(int vertex, float time, math::vector2 position)
{
    if (vertex >= 0 && static_cast<size_t>(vertex) < m_vertices.size())
        m_vertices[static_cast<size_t>(vertex)].AddKey(time, position);
}

// Vertices without keys are skipped, so this animation doesn't move them. FindMorphSprite has to
// be called before the vertices are set.
void AnimMorph::ApplyOne(float progress, TransformNode* node)
{
    node->FindMorphSprite();
    for (size_t i = 0; i < m_vertices.size(); ++i) {
        if (!m_vertices[i].IsEmpty())
            node->SetMorphVertex(static_cast<int>(i), m_vertices[i].GetLinear(progress));
    }
    node->Reserved1();
}

// Vertices without keys are written too, with a count of 0. Otherwise, the later vertices would
// get other indexes when they are loaded.
void AnimMorph::SaveCurve(IFileMapperSaver& saver)
{
    saver.WriteInt(static_cast<int>(m_vertices.size()));
    for (const auto& vertex : m_vertices)
        SaveKeys(saver, vertex);
}

void AnimMorph::LoadCurve(IFileMapperLoader& loader)
{
    // Even a vertex without keys takes four bytes, for its count, so that is the smallest size of
    // an entry.
    m_vertices.resize(static_cast<size_t>(loader.ReadCount(sizeof(std::uint32_t))));
    for (auto& vertex : m_vertices)
        LoadKeys(loader, vertex);
}

void AnimSpecial::LoadKey(float time, IElementLoad& point)
{
    if (m_specialType == 1)
        m_curve.AddKey(time, Attribute("x", point).AsFloat());
}

// Repeats the steps of CurveAnimation::EndLoad, because this class isn't derived from it.
void AnimSpecial::EndLoad(bool frames)
{
    m_curve.Sort();
    if (frames)
        m_curve.Normalize();
}

void AnimSpecial::ApplyOne(float progress, TransformNode* node)
{
    if (m_specialType == 1 && !m_curve.IsEmpty())
        node->Reserved2(m_specialType, m_curve.GetLinear(progress));
}
