#pragma once

#include "core/math/PointSet.h"
#include "loading/LOCALE_DESCRIPTOR.h"
#include "scene/ATTRIBUTE_DESCRIPTOR.h"
#include "scene/ModelPositions.h"

#include <optional>

// One picture: a rectangle cut from a texture and its place in the model.
struct SPRITE_DESCRIPTOR final : IFileMapperObject {
    // In a frame of a frame animation: for how many frame times the picture lasts.
    std::uint32_t flags = 0;
    std::uint32_t blend = 0;
    int tx = 0;
    int ty = 0;
    int w = 1;
    int h = 1;
    int dx = 0;
    int dy = 0;
    int sort = 0;
    std::string texture;
    std::uint32_t color = 0xFFFFFFFF;
    bool flipX = false;
    bool flipY = false;
    int reserved = -1;

    // Its place in the model, and its part of the texture.
    math::rect GetRect() const;
    math::rect GetTextureRect() const;
    bool IsVideo() const { return texture.find(".ogv") != std::string::npos; }

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// A grid of cells that bends a picture, and the class of what moves it.
struct MORPH_DESCRIPTOR final : IFileMapperObject {
    SPRITE_DESCRIPTOR sprite;
    int x = 0;
    int y = 0;
    std::string className;
    std::string data;

    // At least one cell, and no more than a frame can hold.
    bool HasGrid() const { return x >= 1 && y >= 1 && std::int64_t{x} * y < 32768; }

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// A frame animation.
struct ANIM_DESCRIPTOR final : IFileMapperObject {
    // For "flag": played once; back to the first frame at the end; backwards.
    enum Flags : std::uint32_t { Once = 0x80000, Reset = 0x100000, Reverse = 0x200000 };

    std::vector<SPRITE_DESCRIPTOR> frames;
    // Kept for the data's sake; nothing plays them.
    std::vector<std::vector<std::uint32_t>> sequences;
    float fps = 16;
    std::uint32_t flags = 0;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// What a model is made of. Registered with the renderer by name; open models share it.
class MODEL_DESCRIPTOR final : public LOCALE_DESCRIPTOR
{
public:
    // The name it was registered with, an alias or not; its hit mask is found by it.
    std::string name;
    std::vector<SPRITE_DESCRIPTOR> sprites;
    std::vector<ANIM_DESCRIPTOR> animations;
    std::vector<MORPH_DESCRIPTOR> morphs;
    std::unique_ptr<POINT_DESCRIPTOR> positions;
    std::vector<math::PointSet> zones;
    // The box of the model's text, and the text's sort value.
    std::optional<math::rect> rect;
    int rectSort = 0;
    bool fadeable = false;
    AttributeList attributes;

    ModelPositions GetPositions() const { return ModelPositions(positions.get()); }
    // Of the current language; null when there is none for it.
    const MODEL_DESCRIPTOR* GetLocalized() const
    {
        return static_cast<const MODEL_DESCRIPTOR*>(LOCALE_DESCRIPTOR::GetLocalized());
    }

    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;
    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
