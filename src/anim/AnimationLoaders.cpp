// The elements of animation documents: "Splines" (a group), "Spline" (one animation), "Point" (a key) and
// "Vertex2" (the keys of one vertex of a morph).

#include "anim/AnimationKinds.h"
#include "anim/AnimationManager.h"
#include "core/Log.h"
#include "core/StringUtils.h"
#include "loading/AnimationNameData.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"

namespace {
class SplineLoad;

// Collects the animations of a group in the order in which their elements end. Only EndLoad gives
// them their name, links them and registers them.
class SplinesLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        m_loop = Attribute("loop", element).AsBool();
        m_name = Attribute("aniname", element).GetText();
        // Without its own name, the group is named after the AnimationNameData with which the
        // document was loaded or, if there is none, after the document's path.
        if (m_name.empty()) {
            const IDocumentLoad& document = element.GetDocument();
            const auto* given = dynamic_cast<const AnimationNameData*>(document.GetParent());
            m_name = BaseName(given ? given->GetName() : document.GetPath());
        }
        DebugOutput(FormatString("Animation loaded: %s\n", m_name.c_str()));
    }
    void AddChild(ILoadable* child) override;
    void EndLoad(ILoadable*) override;

private:
    // Cuts at the first dot of the file name: "ui/door.open.xml" gives "door". Without a slash,
    // find_last_of returns npos, and adding 1 wraps around to 0, so the whole path is used.
    static std::string BaseName(const std::string& path)
    {
        const std::string file = path.substr(path.find_last_of("/\\") + 1);
        return file.substr(0, file.find('.'));
    }

    bool m_loop = false;
    std::string m_name;
    std::vector<AnimationPtr<Animation>> m_animations;
};

class SplineLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        const std::string type = Attribute("type", element).GetText();
        m_animation = CreateAnimationKind(type.c_str(), &element);
        if (!m_animation) {
            Log("can't create animation:%s in %s", type.empty() ? "unknown" : type.c_str(),
                element.GetPlace().c_str());
            // `m_animation` stays null from here on, so the other functions must check it.
            element.LeaveOut();
            return;
        }
        m_animation->SetSource(element.GetDocument().GetPath());
        m_animation->SetTargetName(Attribute("name", element).GetText());
        const float time = Attribute("time", element).AsFloat();
        // A time of 0 counts as one second.
        m_animation->SetDuration(time != 0.0f ? time : 1.0f);
    }
    void EndLoad(ILoadable* parent) override
    {
        if (!m_animation)
            return;
        // Must come before AddChild, in which the parent takes the animation away from this
        // object.
        m_animation->EndLoad(m_frames);
        if (parent)
            parent->AddChild(this);
    }

    // Adds a key. The attribute "f" contains the key's time as a frame number. Without "f", the attribute "t"
    // contains it as a fraction of the duration.
    void LoadKey(IElementLoad& point)
    {
        if (!m_animation) {
            point.LeaveOut();
            return;
        }
        const int frame = ParseInt(Attribute("f", point).AsString());
        // Frame 0 is a valid time, and only a negative number means that there is no frame. A
        // single key with a frame number makes EndLoad normalize the whole curve, so all keys of
        // an animation should use the same attribute.
        m_frames |= frame >= 0;
        m_animation->LoadKey(frame >= 0 ? static_cast<float>(frame) : Attribute("t", point).AsFloat(), point);
    }
    AnimMorph* GetMorph() const { return dynamic_cast<AnimMorph*>(m_animation.get()); }
    AnimationPtr<Animation> TakeAnimation() { return std::move(m_animation); }

private:
    AnimationPtr<Animation> m_animation;
    bool m_frames = false;
};

// Adds its keys directly to the morph, so it has nothing to hand over at its end. The SplineLoad
// owns the morph, and the pointer is valid because this element ends before its parent does.
class Vertex2Load : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // `m_morph` stays null if the parent isn't a spline or has another kind of animation.
        // LoadKey then leaves out the points.
        if (const auto* spline = dynamic_cast<SplineLoad*>(parent))
            m_morph = spline->GetMorph();
        m_vertex = Attribute("id", element).AsInt();
    }
    void LoadKey(IElementLoad& point)
    {
        if (m_morph)
            m_morph->AddVertexKey(m_vertex, Attribute("t", point).AsFloat(), point.GetPoint());
        else
            point.LeaveOut();
    }

private:
    AnimMorph* m_morph = nullptr;
    int m_vertex = 0;
};

// Passes its element on to the parent at once and keeps nothing. Below any other parent, a point
// has no effect.
class PointLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        if (auto* spline = dynamic_cast<SplineLoad*>(parent))
            spline->LoadKey(element);
        else if (auto* vertex = dynamic_cast<Vertex2Load*>(parent))
            vertex->LoadKey(element);
    }
};

// SplineLoad::EndLoad calls this only while it has an animation, so EndLoad below can use the
// entries without checking for null.
void SplinesLoad::AddChild(ILoadable* child)
{
    if (auto* spline = dynamic_cast<SplineLoad*>(child))
        m_animations.push_back(spline->TakeAnimation());
}

void SplinesLoad::EndLoad(ILoadable*)
{
    std::vector<std::string> targets;
    for (const auto& animation : m_animations) {
        animation->SetName(m_name);
        animation->SetLoop(m_loop);
        const auto known = std::find(targets.begin(), targets.end(), animation->GetTargetName());
        // If the name is new, `known` is the end of the list, which gives the next free index. The
        // targets "arm", "leg", "arm" get 0, 1 and 0.
        animation->SetTargetIndex(static_cast<int>(known - targets.begin()));
        if (known == targets.end())
            targets.push_back(animation->GetTargetName());
    }
    if (m_animations.empty())
        return;
    // Insert from last to first, because each animation is inserted right after the first one.
    for (; m_animations.size() > 1; m_animations.pop_back())
        m_animations.front()->InsertAfter(std::move(m_animations.back()));
    // From A, B and C, the loop makes first A-C and then A-B-C. Registering A is enough, as the
    // chain holds the others. An earlier group with the same name is replaced.
    AnimationManager::Instance().AddAnimation(std::move(m_animations.front()));
}

// Nothing uses these objects by name. Their construction at program start links the element names
// to the classes.
const RegisterElement<SplinesLoad> splines("Splines");
const RegisterElement<SplineLoad> spline("Spline");
const RegisterElement<PointLoad> point("Point");
const RegisterElement<Vertex2Load> vertex2("Vertex2");
} // namespace
