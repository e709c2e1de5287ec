/*
 * Converts model descriptions to and from the binary records of the data cache, and moves contents
 * between descriptions. A model's record nests those of its sprites, animations and morphs, and
 * lists are stored as a count followed by the items. The fields carry no labels, so each Load must
 * read exactly what its Save wrote, in the same order; one field too many or too few shifts
 * everything after it. The variants for other languages follow at the end of the record.
 */
#include "scene/MODEL_DESCRIPTOR.h"

#include "loading/cache/CacheText.h"

namespace {
// The smallest size of each kind of record in the data cache, in bytes. ReadCount uses it to reject a count
// for which the cache is too short.
constexpr int SPRITE_SIZE = 56;
// The 56 bytes of the sprite, plus 16 for x, y and the two texts.
constexpr int MORPH_SIZE = 72;
// Two counts, fps and flags, with both lists empty.
constexpr int ANIM_SIZE = 16;
// Three vectors of 8 bytes and a float of 4. Change these sizes together with the Save methods: a
// value that is too large would reject good records.
constexpr int ZONE_POINT_SIZE = 28;

template <class T>
void WriteAll(IFileMapperSaver& saver, std::vector<T>& list)
{
    saver.WriteUInt(static_cast<std::uint32_t>(list.size()));
    for (T& item : list)
        item.Save(saver);
}

// The count must be checked before the resize, or a damaged one could request a huge amount of
// memory.
template <class T>
void ReadAll(IFileMapperLoader& loader, IFileMapper& owner, std::vector<T>& list, int smallestRecord)
{
    list.resize(static_cast<std::size_t>(loader.ReadCount(smallestRecord)));
    for (T& item : list)
        item.Load(loader, owner);
}
} // namespace

// The far corner is position plus size: dx 10, dy 20, w 30, h 40 give (10, 20) to (40, 60).
math::rect SPRITE_DESCRIPTOR::GetRect() const
{
    const math::vector2 corner(dx, dy);
    return {corner, corner + math::vector2(w, h)};
}

// Uses the same w and h as GetRect, so a picture has the same size in the texture as in the model.
// The flips aren't applied here.
math::rect SPRITE_DESCRIPTOR::GetTextureRect() const
{
    const math::vector2 corner(tx, ty);
    return {corner, corner + math::vector2(w, h)};
}

void SPRITE_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(flags);
    saver.WriteUInt(blend);
    for (int value : {tx, ty, w, h, dx, dy, sort})
        saver.WriteInt(value);
    WriteText(saver, texture);
    saver.WriteUInt(color);
    saver.WriteBool(flipX);
    saver.WriteBool(flipY);
    saver.WriteInt(reserved);
}

void SPRITE_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper&)
{
    flags = loader.ReadUInt();
    blend = loader.ReadUInt();
    for (int* value : {&tx, &ty, &w, &h, &dx, &dy, &sort})
        *value = loader.ReadInt();
    texture = ReadText(loader);
    color = loader.ReadUInt();
    flipX = loader.ReadBool();
    flipY = loader.ReadBool();
    reserved = loader.ReadInt();
}

void MORPH_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    sprite.Save(saver);
    saver.WriteInt(x);
    saver.WriteInt(y);
    WriteText(saver, className);
    WriteText(saver, data);
}

void MORPH_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    sprite.Load(loader, owner);
    x = loader.ReadInt();
    y = loader.ReadInt();
    className = ReadText(loader);
    data = ReadText(loader);
}

void ANIM_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    WriteAll(saver, frames);
    // Nested lists have nested counts: {{5, 6}, {7}} is written as 2, 2, 5, 6, 1, 7.
    saver.WriteUInt(static_cast<std::uint32_t>(sequences.size()));
    for (const std::vector<std::uint32_t>& sequence : sequences) {
        saver.WriteUInt(static_cast<std::uint32_t>(sequence.size()));
        for (std::uint32_t frame : sequence)
            saver.WriteUInt(frame);
    }
    saver.WriteFloat(fps);
    saver.WriteUInt(flags);
}

void ANIM_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    ReadAll(loader, owner, frames, SPRITE_SIZE);
    // An empty sequence still takes 4 bytes for its own count, which makes 4 the smallest record.
    // In the loop below, 4 is the size of one frame index.
    sequences.resize(static_cast<std::size_t>(loader.ReadCount(4)));
    for (std::vector<std::uint32_t>& sequence : sequences) {
        sequence.resize(static_cast<std::size_t>(loader.ReadCount(4)));
        for (std::uint32_t& frame : sequence)
            frame = loader.ReadUInt();
    }
    fps = loader.ReadFloat();
    flags = loader.ReadUInt();
}

// Moves the contents out of `other`, but leaves the locale and the chain of variants of both
// objects alone. This lets Gfx::AddModel fill a variant that already has its locale. If `other` is
// of another class, nothing changes.
bool MODEL_DESCRIPTOR::TakeFrom(LOCALE_DESCRIPTOR& other)
{
    auto* model = dynamic_cast<MODEL_DESCRIPTOR*>(&other);
    if (!model)
        return false;
    name = std::move(model->name);
    sprites = std::move(model->sprites);
    animations = std::move(model->animations);
    morphs = std::move(model->morphs);
    positions = std::move(model->positions);
    zones = std::move(model->zones);
    rect = model->rect;
    rectSort = model->rectSort;
    fadeable = model->fadeable;
    attributes = std::move(model->attributes);
    return true;
}

// Must return this class: GetLocalized and Gfx::LoadModel cast variants to MODEL_DESCRIPTOR
// without a check.
std::unique_ptr<LOCALE_DESCRIPTOR> MODEL_DESCRIPTOR::CreateNew() const
{
    return std::make_unique<MODEL_DESCRIPTOR>();
}

void MODEL_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    SaveLocale(saver);
    WriteAll(saver, sprites);
    WriteAll(saver, animations);
    WriteAll(saver, morphs);
    // This number tells Load whether the optional part follows. The rectangle below works the same
    // way.
    saver.WriteInt(positions ? 1 : 0);
    if (positions)
        positions->Save(saver);
    saver.WriteUInt(static_cast<std::uint32_t>(zones.size()));
    for (const math::PointSet& zone : zones) {
        saver.WriteUInt(static_cast<std::uint32_t>(zone.GetCount()));
        for (int i = 0; i < zone.GetCount(); ++i) {
            saver.WriteVector2(zone.GetPoint(i));
            // Write zeros in place of the values that are only computed when the zone is placed in a scene.
            saver.WriteVector2({});
            saver.WriteVector2({});
            saver.WriteFloat(0);
        }
    }
    saver.WriteInt(rect ? 1 : 0);
    if (rect) {
        saver.WriteVector2(rect->GetMin());
        saver.WriteVector2(rect->GetMax());
    }
    saver.WriteInt(rectSort);
    saver.WriteBool(fadeable);
    // Write no attributes: references in this chunk can only point to models.
    saver.WriteUInt(saver.WriteObjectRef(nullptr));
    SaveVariants(saver);
}

void MODEL_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    // The reference to the next variant is read at the start but used only at the end, because the
    // variants are stored after this model's own contents.
    const std::uint32_t next = LoadLocale(loader);
    ReadAll(loader, owner, sprites, SPRITE_SIZE);
    ReadAll(loader, owner, animations, ANIM_SIZE);
    ReadAll(loader, owner, morphs, MORPH_SIZE);
    // If the part is absent, the member keeps its value, so Load expects a newly created object.
    if (loader.ReadInt()) {
        positions = std::make_unique<POINT_DESCRIPTOR>();
        positions->Load(loader, owner);
    }
    zones.resize(static_cast<std::size_t>(loader.ReadCount(4)));
    for (math::PointSet& zone : zones) {
        const int count = loader.ReadCount(ZONE_POINT_SIZE);
        zone.Allocate(count);
        for (int i = 0; i < count; ++i) {
            zone.SetPoint(i, loader.ReadVector2());
            // Skip the 20 bytes of zeros that Save writes after each point. Without these reads,
            // the next point would start in the wrong place.
            loader.ReadVector2();
            loader.ReadVector2();
            loader.ReadFloat();
        }
    }
    if (loader.ReadInt()) {
        // Read the first corner in a statement of its own: C++ doesn't fix the order in which
        // function arguments are evaluated, so two reads in one call could swap the corners.
        const math::vector2 min = loader.ReadVector2();
        rect = math::rect(min, loader.ReadVector2());
    }
    rectSort = loader.ReadInt();
    fadeable = loader.ReadBool();
    // Skip the empty attribute reference, to stay in step with Save.
    loader.ReadUInt();
    LoadVariants(loader, owner, next);
}
