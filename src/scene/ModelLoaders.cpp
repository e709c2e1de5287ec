// Loads the elements of model documents. Most elements inside "Model" pass themselves to their parent. At the
// end of "Model", a description is created for each language that needs one (see GetLocales).

#include "core/Log.h"
#include "core/StringUtils.h"
#include "loading/AnimationNameData.h"
#include "loading/Documents.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/ParseNumber.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/file.h"
#include "render/Gfx.h"
#include "scene/LocaleLoad.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/ModelTable.h"
#include "scene/RectLoad.h"
#include "scene/TextureCheck.h"

#include <algorithm>

// The parent receives a pointer to this loader, not a copy. ModelLoad reads the rectangle through
// it when its own element ends, so the loader must live until then.
void RectLoad::Load(ILoadable* parent, IElementLoad& element)
{
    m_rect = {Attribute("xmin", element).AsFloat(), Attribute("ymin", element).AsFloat(),
              Attribute("xmax", element).AsFloat(), Attribute("ymax", element).AsFloat()};
    m_sort = Attribute("sort", element).AsInt();
    if (parent)
        parent->AddChild(this);
}

namespace {
// While this is true, SpriteLoad looks for the file of each texture it reads. It is off by
// default, and s_reset turns it off again.
bool s_checkTextures = false;
const ResetAfterServices s_reset([] { s_checkTextures = false; });

// Describes one picture. The parent decides its role: a picture of a model, a frame of an
// animation, or the picture of a morph.
class SpriteLoad : public ILoadable, public LocaleLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        ReadLocale(element);
        m_sprite.sort = Attribute("sort", element).AsInt();
        m_sprite.color = element.GetColor();
        m_sprite.blend = static_cast<std::uint32_t>(element.GetBlend());
        const int flags = element.GetFlags();
        // "num" takes precedence over the flags of the element. The test is for the attribute's
        // presence, so an explicit "0" clears all flags and doesn't fall back to `flags`.
        const Attribute number("num", element);
        m_sprite.flags = static_cast<std::uint32_t>(number.AsString() ? number.AsInt() : flags);
        m_sprite.dx = Attribute("dx", element).AsInt();
        m_sprite.dy = Attribute("dy", element).AsInt();
        m_sprite.w = Attribute("w", element).AsInt();
        m_sprite.h = Attribute("h", element).AsInt();
        m_sprite.tx = Attribute("tx", element).AsInt();
        m_sprite.ty = Attribute("ty", element).AsInt();
        m_sprite.texture = Attribute("texture", element).GetText();
        const auto groups = static_cast<std::uint32_t>(Attribute("txt_block", element).AsInt());
        // A sprite may have no texture name, and then there is nothing to register. A missing file
        // is only reported: the sprite is still passed on.
        if (!m_sprite.texture.empty()) {
            Gfx::Instance().RegisterTexture(m_sprite.texture, groups);
            if (s_checkTextures && !file::Exists(m_sprite.texture))
                Log("Can't load texture :%s (in %s)", m_sprite.texture.c_str(), element.GetPlace().c_str());
        }
        m_sprite.flipX = Attribute("flipx", element).AsBool();
        m_sprite.flipY = Attribute("flipy", element).AsBool();
        // Pass the sprite on only when all its fields are set, because AnimationLoad and MorphLoad
        // copy the description at once.
        if (parent)
            parent->AddChild(this);
    }

    const SPRITE_DESCRIPTOR& GetSprite() const { return m_sprite; }

private:
    SPRITE_DESCRIPTOR m_sprite;
};

class FrameLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // One element gives one sequence: "0,2,5" becomes the indices 0, 2 and 5, in this order.
        for (const std::string& piece : Split(Attribute("index", element).GetText(), ','))
            m_indices.push_back(static_cast<std::uint32_t>(ParseInt(piece.c_str())));
        if (parent)
            parent->AddChild(this);
    }

    const std::vector<std::uint32_t>& GetIndices() const { return m_indices; }

private:
    std::vector<std::uint32_t> m_indices;
};

// A point with two uses: "Positions" passes it to the model with its name and sort value, while
// "Senszone" takes just its position.
class VectorLoad : public ILoadable, public LocaleLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        ReadLocale(element);
        m_point.position = element.GetPoint();
        m_point.name = Attribute("id", element).GetText();
        // Remember whether a number was given, since the value alone can't tell a missing sort
        // from 0. Inside "Positions" with a sort of 5, a "Vector" with sort 0 keeps 0, and one
        // without a sort gets 5.
        m_hasSort = ParseNumber(Attribute("sort", element).AsString(), m_point.value);
        if (parent)
            parent->AddChild(this);
    }

    const POINT_DESCRIPTOR::Point& GetPoint() const { return m_point; }
    void SetDefaultSort(int sort)
    {
        if (!m_hasSort)
            m_point.value = sort;
    }

private:
    POINT_DESCRIPTOR::Point m_point;
    bool m_hasSort = false;
};

// The zone registers with the model before it has points. This works because ModelLoad stores the
// pointer and reads the zone when the "Model" element ends, after EndLoad has filled it.
class SenszoneLoad : public ILoadable, public LocaleLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        ReadLocale(element);
        if (parent)
            parent->AddChild(this);
    }
    void AddChild(ILoadable* child) override
    {
        if (const auto* vector = dynamic_cast<VectorLoad*>(child))
            m_points.push_back(vector->GetPoint().position);
    }
    void EndLoad(ILoadable*) override
    {
        // The points are collected first because the set is allocated for its final number of
        // points. MakeClockwise comes last, as it needs all of them.
        m_zone.Allocate(static_cast<int>(m_points.size()));
        for (std::size_t i = 0; i < m_points.size(); ++i)
            m_zone.SetPoint(static_cast<int>(i), m_points[i]);
        m_zone.MakeClockwise();
    }

    const math::PointSet& GetZone() const { return m_zone; }

private:
    std::vector<math::vector2> m_points;
    math::PointSet m_zone;
};

// A morph has no language, so it goes into the description of every language. It may arrive here
// without a usable grid: ModelLoad then warns and leaves it out.
class MorphLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        m_morph.className = Attribute("class", element).GetText();
        m_morph.data = Attribute("data", element).GetText();
        m_morph.x = Attribute("x", element).AsInt();
        m_morph.y = Attribute("y", element).AsInt();
        if (parent)
            parent->AddChild(this);
    }
    void AddChild(ILoadable* child) override
    {
        // There is room for one picture, so a later "Sprite" replaces an earlier one.
        if (const auto* sprite = dynamic_cast<SpriteLoad*>(child))
            m_morph.sprite = sprite->GetSprite();
    }

    const MORPH_DESCRIPTOR& GetMorph() const { return m_morph; }

private:
    MORPH_DESCRIPTOR m_morph;
};

class ModelLoad;

// Loads an "Animation" element. Inside "Model", the element describes a frame animation. Inside "Animations",
// it contains the path of an animation document, which is then loaded.
class AnimationLoad : public ILoadable, public LocaleLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override;
    void AddChild(ILoadable* child) override
    {
        // Sprites become frames and "Frame" elements become sequences, each list in document
        // order. Both are copied, so the child loaders aren't needed afterwards.
        if (const auto* sprite = dynamic_cast<SpriteLoad*>(child))
            m_animation.frames.push_back(sprite->GetSprite());
        else if (const auto* frame = dynamic_cast<FrameLoad*>(child))
            m_animation.sequences.push_back(frame->GetIndices());
    }
    void EndLoad(ILoadable* parent) override
    {
        if (parent)
            parent->AddChild(this);
    }

    const ANIM_DESCRIPTOR& GetAnimation() const { return m_animation; }

private:
    static void LoadDocument(const std::string& path);

    ANIM_DESCRIPTOR m_animation;
};

// Collects pointers to the child loaders and builds nothing until EndLoad, because the set of
// languages is known only after the last child. The child loaders must therefore stay alive until
// the "Model" element ends.
class ModelLoad : public ILoadable, public LocaleLoad
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        ReadLocale(element);
        m_id = Attribute("id", element).GetText();
        m_fadeable = Attribute("fadeable", element).AsBool();
        m_place = element.GetPlace();
        // The empty id also serves as a mark: EndLoad sees it and adds no model.
        if (m_id.empty()) {
            Log("Model without id in %s", m_place.c_str());
            element.LeaveOut();
        }
    }
    void AddChild(ILoadable* child) override;
    void EndLoad(ILoadable*) override;

private:
    // GetLocales returns the languages that need separate descriptions. If the "Model" element itself has a
    // language, returns only ALL: a single description then contains all child elements, and is used in every
    // language.
    static constexpr const char* ALL = "xx";
    std::vector<std::string> GetLocales() const;
    template <class Visitor>
    void VisitLocalized(Visitor visit) const;
    std::unique_ptr<MODEL_DESCRIPTOR> Build(const std::string& locale) const;
    void Warn(const char* what) const { Log("Model %s: %s in %s", m_id.c_str(), what, m_place.c_str()); }

    std::string m_id;
    std::string m_place;
    bool m_fadeable = false;
    std::vector<const SpriteLoad*> m_sprites;
    std::vector<const AnimationLoad*> m_animations;
    std::vector<const MorphLoad*> m_morphs;
    std::vector<const VectorLoad*> m_vectors;
    std::vector<const SenszoneLoad*> m_zones;
    // Null without a "Rect" element. If there are several, the last one counts.
    const RectLoad* m_rect = nullptr;
};

// Passes the "Vector" elements inside "Positions" to the model. A "Vector" without a sort value gets the sort
// value of "Positions".
class PositionsLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // Null if the parent isn't a "Model". AddChild then ignores the points.
        m_model = dynamic_cast<ModelLoad*>(parent);
        m_sort = Attribute("sort", element).AsInt();
    }
    void AddChild(ILoadable* child) override
    {
        auto* vector = dynamic_cast<VectorLoad*>(child);
        if (!vector || !m_model)
            return;
        vector->SetDefaultSort(m_sort);
        m_model->AddChild(vector);
    }

private:
    ModelLoad* m_model = nullptr;
    int m_sort = 0;
};

// The "Reference" elements read so far. Each adds a second name for a model. They are resolved at the end of
// "Models", because the model may follow its reference. Several threads may read documents at the same time,
// so each thread has its own list.
struct PendingReference {
    std::string id;
    std::string ref;
    std::string place;
};
thread_local std::vector<PendingReference> s_references;

class ReferenceLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        s_references.push_back(
            {Attribute("id", element).GetText(), Attribute("ref", element).GetText(), element.GetPlace()});
    }
};

class ModelsLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad&) override {}
    void EndLoad(ILoadable*) override
    {
        // The exchange takes the list and leaves an empty one, so the next "Models" element on
        // this thread doesn't resolve the same references again. An invalid reference is logged,
        // and the loop goes on with the next.
        for (const PendingReference& reference : std::exchange(s_references, {})) {
            if (!ModelTable::Instance().AddModelReference(reference.id, reference.ref))
                Log("invalid ref:%s (Reference %s in %s)", reference.ref.c_str(), reference.id.c_str(),
                    reference.place.c_str());
        }
    }
};

void AnimationLoad::Load(ILoadable* parent, IElementLoad& element)
{
    // The type of the parent tells the two uses apart. A null parent also fails the cast, and so
    // takes the second branch.
    if (dynamic_cast<ModelLoad*>(parent)) {
        ReadLocale(element);
        m_animation.fps = Attribute("fps", element).AsFloat();
        m_animation.flags = static_cast<std::uint32_t>(element.GetFlags());
    } else {
        if (const char* path = Attribute("name", element).AsString())
            LoadDocument(path);
        // The progress advances even if the document wasn't found or the name is missing, so each
        // such element counts once.
        if (element.IsThreaded())
            Documents::AdvanceProgress();
    }
}

void AnimationLoad::LoadDocument(const std::string& path)
{
    // "walk.xml" gives "walk.data". Without ".xml" in the path, `find` returns npos, `substr`
    // keeps the whole path, and ".data" is appended to it.
    const std::string cache = path.substr(0, path.find(".xml")) + ".data";
    constexpr std::uint32_t animations = FourCC("ANMS");
    FileMapperLoadAdd loader;
    // The local loader gets just the mapper for animations, borrowed from the shared
    // FileMapperLoad.
    loader.SetMapper(animations, FileMapperLoad::Instance().FindMapper(animations));
    // The cache file comes first. The XML document is read only if the cache can't be opened.
    if (loader.Open(cache, true))
        return;
    AnimationNameData name(path);
    if (!Documents::Load(path, &name))
        Log("Animation not found:%s", path.c_str());
}

// Sorts the child into the list of its type, which keeps document order. A child of another type
// is ignored. PositionsLoad also calls this, to hand over its points.
void ModelLoad::AddChild(ILoadable* child)
{
    if (const auto* sprite = dynamic_cast<SpriteLoad*>(child))
        m_sprites.push_back(sprite);
    else if (const auto* animation = dynamic_cast<AnimationLoad*>(child))
        m_animations.push_back(animation);
    else if (const auto* morph = dynamic_cast<MorphLoad*>(child))
        m_morphs.push_back(morph);
    else if (const auto* vector = dynamic_cast<VectorLoad*>(child))
        m_vectors.push_back(vector);
    else if (const auto* zone = dynamic_cast<SenszoneLoad*>(child))
        m_zones.push_back(zone);
    else if (const auto* rect = dynamic_cast<RectLoad*>(child))
        m_rect = rect;
}

// Calls `visit` for each child that can have a language, which excludes morphs. Each `for_each`
// receives its own copy of the visitor, so a visitor that gathers results must capture them by
// reference, as in GetLocales.
template <class Visitor>
void ModelLoad::VisitLocalized(Visitor visit) const
{
    std::for_each(m_sprites.begin(), m_sprites.end(), visit);
    std::for_each(m_animations.begin(), m_animations.end(), visit);
    std::for_each(m_vectors.begin(), m_vectors.end(), visit);
    std::for_each(m_zones.begin(), m_zones.end(), visit);
}

std::vector<std::string> ModelLoad::GetLocales() const
{
    if (HasLocale())
        return {ALL};
    std::vector<std::string> locales;
    VisitLocalized([&](const LocaleLoad* child) {
        // Each language is listed once, in the order of its first use: children with "en", "de"
        // and "en" give "en" and "de".
        if (std::find(locales.begin(), locales.end(), child->GetLocale()) == locales.end())
            locales.push_back(child->GetLocale());
    });
    // A model without such children still gets one description, so that its id is known to the
    // table.
    if (locales.empty())
        locales.push_back(GetLocale());
    return locales;
}

// Creates the description for one language out of the children with that language and those with
// none. With sprite A without a language, B in "en" and C in "de", the result for "en" has A and
// B, and for ALL it has all three.
std::unique_ptr<MODEL_DESCRIPTOR> ModelLoad::Build(const std::string& locale) const
{
    const auto belongs = [&](const LocaleLoad* child) {
        return !child->HasLocale() || child->GetLocale() == locale || locale == ALL;
    };
    auto model = std::make_unique<MODEL_DESCRIPTOR>();
    for (const SpriteLoad* sprite : m_sprites) {
        if (belongs(sprite))
            model->sprites.push_back(sprite->GetSprite());
    }
    for (const AnimationLoad* animation : m_animations) {
        if (belongs(animation))
            model->animations.push_back(animation->GetAnimation());
    }
    for (const MorphLoad* morph : m_morphs) {
        // A morph isn't tested with `belongs`, since it has no language.
        if (morph->GetMorph().HasGrid())
            model->morphs.push_back(morph->GetMorph());
    }
    for (const VectorLoad* vector : m_vectors) {
        if (!belongs(vector))
            continue;
        // Created with the first point that belongs here, so `positions` stays null if there is
        // none.
        if (!model->positions)
            model->positions = std::make_unique<POINT_DESCRIPTOR>();
        model->positions->points.push_back(vector->GetPoint());
    }
    for (const SenszoneLoad* zone : m_zones) {
        // The same minimum of two points as in Model::SetModel, which reads point 1 of a circle.
        if (belongs(zone) && zone->GetZone().GetCount() > 1)
            model->zones.push_back(zone->GetZone());
    }
    // Without a "Rect", `rect` stays unset, and Model::SetModel keeps the rectangle it gets from
    // its other steps.
    if (m_rect) {
        model->rect = m_rect->GetRect();
        model->rectSort = m_rect->GetSort();
    }
    model->fadeable = m_fadeable;
    return model;
}

// Works in three steps: it checks the children, tells Gfx which model and language the textures
// belong to, and adds one description per language. The checks are here and not in Build, which
// runs once per language and would repeat each warning.
void ModelLoad::EndLoad(ILoadable*)
{
    if (m_id.empty())
        return;
    for (const MorphLoad* morph : m_morphs) {
        if (!morph->GetMorph().HasGrid())
            Warn("ignored a Morph without a usable grid (\"x\", \"y\")");
    }
    // One warning covers all sprites without a size. They stay in the description.
    if (std::any_of(m_sprites.begin(), m_sprites.end(), [](const SpriteLoad* sprite) {
            return sprite->GetSprite().w <= 0 || sprite->GetSprite().h <= 0;
        }))
        Warn("a Sprite without size (\"w\", \"h\") shows nothing");
    // Here the warnings are given per zone. A zone that isn't convex is reported but kept, while
    // Build drops one with too few points.
    for (const SenszoneLoad* zone : m_zones) {
        if (zone->GetZone().GetCount() < 2)
            Warn("ignored a Senszone with fewer than two points");
        else if (!zone->GetZone().IsConvex())
            Warn("a Senszone that isn't convex takes clicks only in a part of it: divide it into several");
    }

    Gfx& gfx = Gfx::Instance();
    const auto claim = [&](const std::string& texture, const std::string& locale) {
        gfx.SetTextureLocale(texture, locale);
        gfx.SetTextureElement(texture, "Model", m_id, m_place);
    };
    for (const SpriteLoad* sprite : m_sprites)
        claim(sprite->GetSprite().texture, sprite->GetLocale());
    // Morphs have no language to pass on, so they don't go through `claim`.
    for (const MorphLoad* morph : m_morphs)
        gfx.SetTextureElement(morph->GetMorph().sprite.texture, "Model", m_id, m_place);
    for (const AnimationLoad* animation : m_animations) {
        for (const SPRITE_DESCRIPTOR& frame : animation->GetAnimation().frames)
            claim(frame.texture, animation->GetLocale());
    }
    for (const std::string& locale : GetLocales()) {
        // ALL is a mark for this class alone: the table gets an empty language in its place. If an
        // entry is refused, the message is logged and the remaining languages are still added.
        if (!ModelTable::Instance().AddModel(m_id, locale == ALL ? "" : locale.c_str(), Build(locale)))
            Log("model exists:%s (in %s)", m_id.c_str(), m_place.c_str());
    }
}

// Each object ties an element name to the loader class for it. A new element needs a line here as
// well as its class.
const RegisterElement<ModelsLoad> models("Models");
const RegisterElement<ModelLoad> model("Model");
const RegisterElement<SpriteLoad> sprite("Sprite");
const RegisterElement<AnimationLoad> animation("Animation");
const RegisterElement<FrameLoad> frame("Frame");
const RegisterElement<MorphLoad> morph("Morph");
const RegisterElement<PositionsLoad> positions("Positions");
const RegisterElement<VectorLoad> vector("Vector");
const RegisterElement<SenszoneLoad> senszone("Senszone");
const RegisterElement<RectLoad> rect("Rect");
const RegisterElement<ReferenceLoad> reference("Reference");
} // namespace

// Affects the sprites that are read after the call. Those already loaded aren't checked again.
void SetTextureCheck(bool check)
{
    s_checkTextures = check;
}
