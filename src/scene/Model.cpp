/*
 * Builds the sprites of a scene node from a shared description, adds a text sprite on demand, and
 * passes position, order, colour and playback on to them. SetModel does the main work: it removes
 * the sprites of the previous description, creates the new ones, and derives the local rectangle
 * and the hit zones. When the node moves, OnTransformChanged updates sprites and zones, but only
 * marks the world rectangle as outdated. The sprite list owns the sprites, while the text and
 * morph pointers refer into it and must be cleared when their sprite goes.
 */
#include "scene/Model.h"

#include "core/Prefetch.h"
#include "loading/BlendType.h"
#include "render/Gfx.h"
#include "scene/ModelTable.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteImage.h"
#include "scene/sprites/SpriteMorph.h"
#include "scene/sprites/SpriteText.h"
#include "scene/sprites/SpriteVideo.h"
#include "text/LocalizedText.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace {
constexpr int NO_LOWEST_SORT = std::numeric_limits<int>::max();
constexpr int NO_HIGHEST_SORT = std::numeric_limits<int>::min();

// The result doesn't own the sprites: its pointers are valid until `sprites` drops them. T needn't
// derive from Sprite, because dynamic_cast can also reach another base class of the same object.
template <class T>
std::vector<T*> CollectSprites(const std::vector<std::unique_ptr<Sprite>>& sprites)
{
    std::vector<T*> found;
    for (const auto& sprite : sprites) {
        if (T* match = dynamic_cast<T*>(sprite.get()))
            found.push_back(match);
    }
    return found;
}

Model* NextModel(const TransformNode& node)
{
    return node.GetNextSibling() ? node.GetNextSibling()->AsModel() : nullptr;
}
} // namespace

// --- Construction ---

Model::Model() = default;

// Defined here, where Sprite is a complete type: the header only declares it, and unique_ptr needs
// the full type to delete it.
Model::~Model() = default;

Model* Model::Create(TransformNode* parent)
{
    auto* model = new Model;
    model->JoinTree(parent);
    return model;
}

bool Model::SetModelByName(const char* name)
{
    // A null name stops here and leaves the current pictures in place.
    return name && SetModel(ModelTable::Instance().FindModelDescriptor(name));
}

bool Model::SetModelWithLayer(std::shared_ptr<const MODEL_DESCRIPTOR> description, int layer)
{
    const bool built = SetModel(std::move(description));
    // This comes after SetModel so that the layer reaches the sprites it has just created. The
    // layer is stored even if the build failed.
    SetLayer(layer, false);
    return built;
}

bool Model::SetModelByNameWithLayer(const char* name, int layer)
{
    const bool built = SetModelByName(name);
    SetLayer(layer, false);
    return built;
}

bool Model::SetModel(std::shared_ptr<const MODEL_DESCRIPTOR> description)
{
    // Read this before the clearing, which may empty the list. Only a model without any sprite, a
    // text included, takes `fadeable` from the description, so a later change of pictures keeps a
    // value from SetFadeable.
    const bool firstBuild = m_sprites.empty();
    ClearDescriptionSprites();
    if (!description)
        return false;

    // An empty rectangle grows to exactly the points added to it. The `{}` left by
    // ClearDescriptionSprites is a point at the origin, and would pull the origin into the result.
    m_localRect.SetEmpty();
    for (const SPRITE_DESCRIPTOR& picture : description->sprites) {
        if (picture.IsVideo())
            AddSprite(std::make_unique<SpriteVideo>(this))->Setup(picture);
        else
            AddSprite(std::make_unique<SpriteImage>(this))->Setup(picture);
    }
    for (const ANIM_DESCRIPTOR& animation : description->animations)
        AddSprite(std::make_unique<SpriteAnim>(this))->SetAnimation(animation);
    for (const MORPH_DESCRIPTOR& morph : description->morphs)
        AddSprite(std::make_unique<SpriteMorph>(this))->SetupMorph(morph);

    // The described rectangle replaces the current one, and the zones below can then only enlarge
    // it.
    if (description->rect) {
        m_localRect = *description->rect;
        if (m_textSprite) {
            m_textSprite->SetLayer(m_layer);
            m_textSprite->SetSort(description->rectSort);
        }
    }
    for (const math::PointSet& zone : description->zones) {
        // The circle branch reads point 1, so a zone needs at least two points.
        if (zone.GetCount() < 2)
            continue;
        m_zones.push_back(zone);
        if (zone.IsCircle()) {
            // Point 0 of a circle is its centre, and the length of point 1 is its radius. For (10,
            // 20) and (3, 4), the radius is 5, and the corners are (5, 15) and (15, 25).
            const float radius = zone.GetPoint(1).Length();
            m_localRect.AddPoint(zone.GetPoint(0) - math::vector2(radius, radius));
            m_localRect.AddPoint(zone.GetPoint(0) + math::vector2(radius, radius));
            continue;
        }
        for (int i = 0; i < zone.GetCount(); ++i)
            m_localRect.AddPoint(zone.GetPoint(i));
    }
    // If there is nothing to see or to hit, make the rectangle a point at the model's origin.
    if (m_localRect.IsEmpty())
        m_localRect = {};

    if (firstBuild)
        m_fadeable = description->fadeable;
    if (description->attributes)
        SetAttributes(CopyAttributes(description->attributes));
    // The pointer is moved last, because the steps above still read the description.
    m_description = std::move(description);
    MarkDirty();
    return true;
}

// Sprites that don't come from a description stay, so m_textSprite isn't reset. m_morphSprite is,
// because its sprite may be among those erased, and FindMorphSprite must then look for a new one.
void Model::ClearDescriptionSprites()
{
    FreeTexts();
    m_zones.clear();
    m_morphSprite = nullptr;
    std::erase_if(m_sprites, [](const auto& sprite) { return sprite->IsDescriptionSprite(); });
    m_localRect = {};
    MarkDirty();
}

Sprite* Model::GetSprite(int index) const
{
    return index >= 0 && index < GetSpriteCount() ? m_sprites[static_cast<std::size_t>(index)].get()
                                                  : nullptr;
}

bool Model::RemoveSprite(Sprite* sprite)
{
    const auto found = std::find_if(m_sprites.begin(), m_sprites.end(),
                                    [&](const auto& own) { return own.get() == sprite; });
    if (found == m_sprites.end())
        return false;
    // Both shortcuts are cleared before `erase` destroys the sprite, or they would point to freed
    // memory.
    if (sprite == m_morphSprite)
        m_morphSprite = nullptr;
    if (sprite == m_textSprite)
        m_textSprite = nullptr;
    m_sprites.erase(found);
    return true;
}

// --- Text ---

SpriteText* Model::GetTextSprite()
{
    if (!m_textSprite) {
        // The sort is computed before the sprite is added, or the new sprite would take part in
        // it. If the highest sort of the model and its children is 10, the text gets 12. With
        // nothing to sort, it gets 0 + 2.
        const int sort = GetSort(false, true) + 2;
        m_textSprite = AddSprite(std::make_unique<SpriteText>(this));
        m_textSprite->SetSort(sort);
        m_textSprite->SetLayer(m_layer);
        m_textSprite->SetFlags(Sprite::Normal | Sprite::Active | Sprite::Pressed | Sprite::Disabled);
    }
    return m_textSprite;
}

SpriteText* Model::SetText(const std::string& text)
{
    // Only the "$" is cut off, so "$ID_PLAY" is looked up as "ID_PLAY". SetTextW then stores the
    // expanded text, and the key isn't kept.
    if (text.starts_with("$ID_"))
        return SetTextW(GetExpandedText(text.substr(1), UnclosedMark::Shown));
    m_wideText.reset();
    m_text = text;
    GetTextSprite()->SetText(m_text->c_str(), 0);
    return m_textSprite;
}

SpriteText* Model::SetTextW(const std::u16string& text)
{
    // Reset only the other member here. RefreshText passes m_wideText itself as `text`, so a reset
    // of m_wideText would destroy the argument before it is assigned. The same holds for m_text in
    // SetText.
    m_text.reset();
    m_wideText = text;
    GetTextSprite()->SetTextW(m_wideText->c_str(), 0);
    return m_textSprite;
}

std::u16string Model::GetText() const
{
    return m_text ? NarrowToWide(*m_text) : m_wideText.value_or(u"");
}

void Model::ClearTexts()
{
    if (m_textSprite)
        m_textSprite->SetTextW(nullptr, 0);
    FreeTexts();
}

void Model::FreeTexts()
{
    m_text.reset();
    m_wideText.reset();
}

void Model::CopyText(const Model& other)
{
    // If the other model has no text, this model keeps its own.
    if (other.m_text)
        SetText(*other.m_text);
    else if (other.m_wideText)
        SetTextW(*other.m_wideText);
}

void Model::RefreshText(bool recursive)
{
    if (m_text)
        SetText(*m_text);
    else if (m_wideText)
        SetTextW(*m_wideText);
    TransformNode::RefreshText(recursive);
}

// --- Position ---

void Model::SetLocalRect(math::vector2 min, math::vector2 max)
{
    m_localRect.Set(min, max);
    MarkDirty();
}

ModelPositions Model::GetPositions() const
{
    return m_description ? m_description->GetPositions() : ModelPositions();
}

const math::rect& Model::GetWorldRect()
{
    // The result is dropped: the call is there to bring m_matrix and m_hasMoved up to date before
    // they are read below.
    GetMatrix();
    if (std::exchange(m_hasMoved, false))
        m_worldRect = m_localRect.Transform(m_matrix);
    return m_worldRect;
}

// Loads the memory of the next siblings into the processor's cache in advance: siblings usually move
// together, and a large scene doesn't fit into the cache. To reach a sprite, the code reads the node, then
// its list of sprites, then the sprite. So this function prefetches the first sprite of the next sibling, the
// sprite list of the second, and the node of the third.
void Model::PrefetchNext() const
{
    const Model* const first = NextModel(*this);
    if (!first)
        return;
    if (!first->m_sprites.empty())
        Prefetch(first->m_sprites.front().get(), sizeof(Sprite));
    const Model* const second = NextModel(*first);
    if (!second)
        return;
    // The pointer may be null for an empty list. That does no harm, since prefetching an invalid
    // address doesn't fault.
    __builtin_prefetch(second->m_sprites.data());
    // Include the first members of Model, which follow those of TransformNode.
    if (const TransformNode* third = second->GetNextSibling())
        Prefetch(third, sizeof(TransformNode) + CACHE_LINE);
}

void Model::OnTransformChanged()
{
    PrefetchNext();
    for (const auto& sprite : m_sprites)
        sprite->Transform(m_matrix);
    m_hasMoved = true;
    for (math::PointSet& zone : m_zones)
        zone.Transform(m_matrix);
}

bool Model::Draw(Gfx& gfx)
{
    for (const auto& sprite : m_sprites)
        gfx.QueueDraw(sprite.get());
    return true;
}

const math::PointSet* Model::GetZone(int index) const
{
    return index >= 0 && index < GetZoneCount() ? &m_zones[static_cast<std::size_t>(index)] : nullptr;
}

float Model::DistanceTo(math::vector2 point)
{
    // On each axis, at most one difference is positive, and inside the rectangle the 0 wins. With
    // x from 10 to 20 and y from 0 to 10, the point (4, 18) gives 6 and 8, so the distance is 10.
    const math::rect& rect = GetWorldRect();
    const float x = std::max({rect.left - point.x, point.x - rect.right, 0.0f});
    const float y = std::max({rect.top - point.y, point.y - rect.bottom, 0.0f});
    return math::vector2(x, y).Length();
}

// --- Order and colour ---

int Model::GetSortExtreme(bool lowest) const
{
    int extreme = lowest ? NO_LOWEST_SORT : NO_HIGHEST_SORT;
    // Without sprites, the sort value of the described rectangle is used, so a model that has just
    // a rectangle still has a place in the order.
    if (m_sprites.empty() && m_description && m_description->rect)
        return m_description->rectSort;
    for (const auto& sprite : m_sprites)
        extreme = lowest ? std::min(extreme, sprite->GetSort()) : std::max(extreme, sprite->GetSort());
    return extreme;
}

int Model::GetSort(bool lowest, bool recursive) const
{
    int extreme = GetSortExtreme(lowest);
    if (recursive) {
        // If a child has nothing to sort, GetSortExtreme returns a value that doesn't change the result.
        for (const Model* model : FindChildren<Model>("*")) {
            const int sort = model->GetSortExtreme(lowest);
            extreme = lowest ? std::min(extreme, sort) : std::max(extreme, sort);
        }
    }
    // The start values become 0, so that SetSort and GetTextSprite can calculate with the result.
    return extreme == NO_LOWEST_SORT || extreme == NO_HIGHEST_SORT ? 0 : extreme;
}

void Model::SetSort(int sort, bool lowest, bool recursive)
{
    // One common difference keeps the order of the sprites among themselves: for a new lowest sort
    // of 10, the sorts 3 and 5 become 10 and 12. The difference of two ints may not fit into an
    // int, hence 64 bits.
    AddSort(std::int64_t{sort} - GetSort(lowest, recursive), recursive);
}

void Model::AddSort(std::int64_t delta, bool recursive)
{
    for (const auto& sprite : m_sprites)
        sprite->AddSort(delta);
    for (TransformNode* child = GetFirstChild(); recursive && child; child = child->GetNextSibling()) {
        if (Model* model = child->AsModel())
            model->AddSort(delta, true);
    }
    MarkDirty();
}

void Model::SetLayer(int layer, bool recursive)
{
    m_layer = layer;
    for (const auto& sprite : m_sprites)
        sprite->SetLayer(layer);
    TransformNode::SetLayer(layer, recursive);
}

void Model::SetBlend(std::uint32_t blend)
{
    for (const auto& sprite : m_sprites) {
        // Set ALPHA_REF only for pictures that already have this blend. It makes a picture appear gradually,
        // and other pictures and texts weren't made for this effect.
        if (!Blend::IsAlphaRef(blend) || Blend::IsAlphaRef(sprite->GetBlend()))
            sprite->SetBlend(blend);
    }
}

void Model::SetColor(std::uint32_t color, int part)
{
    // `taken` marks the bits that come from the new colour. With OnlyAlpha, 0xFF112233 and a new
    // colour of 0x80445566 give 0x80112233, and m_alpha becomes 128 / 255.
    const std::uint32_t taken = part == OnlyColor ? 0x00FFFFFF : part == OnlyAlpha ? 0xFF000000 : 0xFFFFFFFF;
    m_color = (m_color & ~taken) | (color & taken);
    if (part != OnlyColor)
        m_alpha = static_cast<float>(color >> 24) / 255;
    for (TransformNode* child = GetFirstChild(); child; child = child->GetNextSibling()) {
        if (child->IsInheritColor())
            child->SetColor(color, part);
    }
}

void Model::UpdateInheritedColor()
{
    // Start from m_alpha and not from the alpha in m_color, which already contains the parent's:
    // otherwise each call would apply the parent's alpha again. With an opaque parent and an
    // m_alpha of 0.5, the product is 127.5, cut to 127.
    const std::uint32_t parentAlpha = GetParent() ? GetParent()->GetColor() >> 24 : 255;
    const auto alpha = static_cast<std::uint32_t>(static_cast<float>(parentAlpha) / 255 * m_alpha * 255);
    m_color = alpha << 24 | (m_color & 0xFFFFFF);
}

std::uint32_t Model::ModulateColor(std::uint32_t color, bool premultiply) const
{
    const float alpha = static_cast<float>(color >> 24) / 255 * (static_cast<float>(m_color >> 24) / 255);
    std::uint32_t result = static_cast<std::uint32_t>(alpha * 255) << 24;
    for (int shift = 0; shift < 24; shift += 8) {
        const std::uint32_t product = (color >> shift & 0xFF) * (m_color >> shift & 0xFF);
        // The two ways round differently. For white times white at full alpha, the product is
        // 65025: the premultiplied channel is 65025 / 255 = 255, and the other one is 65025 / 256,
        // cut to 254.
        const std::uint32_t channel =
            premultiply ? static_cast<std::uint32_t>(static_cast<float>(product) * alpha / 255)
                        : product >> 8;
        result |= channel << shift;
    }
    return result;
}

std::uint32_t Model::ModulateByAlpha(std::uint32_t color) const
{
    std::uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8)
        result |= ((color >> shift & 0xFF) * (m_color >> 24) / 256) << shift;
    return result;
}

// --- Frame animations, films and morphs ---

std::vector<SpriteAnim*> Model::CollectSpriteAnims() const
{
    return CollectSprites<SpriteAnim>(m_sprites);
}

std::vector<Callback*> Model::CollectCallbackSprites() const
{
    return CollectSprites<Callback>(m_sprites);
}

void Model::SetSpriteAnimsPlaying(bool playing)
{
    for (SpriteAnim* animation : CollectSpriteAnims())
        animation->SetPlaying(playing);
}

void Model::SetSpriteAnimsMode(bool once, bool resetAtEnd)
{
    for (SpriteAnim* animation : CollectSpriteAnims()) {
        animation->SetOnce(once);
        animation->SetResetAtEnd(resetAtEnd);
    }
}

void Model::SetSpriteAnimsReverse(bool reverse)
{
    for (SpriteAnim* animation : CollectSpriteAnims())
        animation->SetReverse(reverse);
}

void Model::SetSpriteAnimsProgress(float progress)
{
    for (SpriteAnim* animation : CollectSpriteAnims())
        animation->SetProgress(progress);
}

void Model::PlaySpriteAnims(float time, bool once)
{
    for (SpriteAnim* animation : CollectSpriteAnims()) {
        animation->SetTime(time);
        animation->SetPlaying(true);
        animation->SetOnce(once);
    }
}

void Model::AddEndCallback(NodeCallback callback)
{
    const std::vector<Callback*> sprites = CollectCallbackSprites();
    // Only the first matching sprite gets the function. If there is none, the function is dropped.
    if (!sprites.empty())
        sprites[0]->AddFunction(std::move(callback));
}

void Model::FindMorphSprite()
{
    if (m_morphSprite)
        return;
    const std::vector<SpriteMorph*> morphs = CollectSprites<SpriteMorph>(m_sprites);
    if (!morphs.empty())
        m_morphSprite = morphs[0];
}

void Model::SetMorphVertex(int index, math::vector2 point)
{
    // Until FindMorphSprite has found a sprite, the call has no effect.
    if (m_morphSprite)
        m_morphSprite->SetVertex(index, point);
}

void Model::Reserved2(int kind, float value)
{
    for (const auto& sprite : m_sprites)
        sprite->Hook(kind, value);
}
