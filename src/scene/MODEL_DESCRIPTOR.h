#pragma once

#include "core/math/PointSet.h"
#include "loading/LOCALE_DESCRIPTOR.h"
#include "scene/ATTRIBUTE_DESCRIPTOR.h"
#include "scene/ModelPositions.h"

#include <optional>

// One picture of a model: a rectangle of a texture, and its position in the model.
struct SPRITE_DESCRIPTOR final : IFileMapperObject {
    // Sprite::Flags. In a frame animation, the number of frames for which this picture is shown.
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

    // The rectangle in the model, and the rectangle in the texture.
    math::rect GetRect() const;
    math::rect GetTextureRect() const;
    bool IsVideo() const { return texture.find(".ogv") != std::string::npos; }

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// A picture that can be bent. It lies on a grid of x by y cells. A MorphControl of the class `className` can
// move the corners of the cells.
struct MORPH_DESCRIPTOR final : IFileMapperObject {
    SPRITE_DESCRIPTOR sprite;
    int x = 0;
    int y = 0;
    std::string className;
    std::string data;

    // True if the grid has at least one cell, and not more cells than can be drawn in a frame.
    bool HasGrid() const { return x >= 1 && y >= 1 && std::int64_t{x} * y < 32768; }

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// A frame animation: pictures that are shown one after another.
struct ANIM_DESCRIPTOR final : IFileMapperObject {
    // Values of the attribute "flag": play only once, return to the first frame at the end, play backwards.
    enum Flags : std::uint32_t { Once = 0x80000, Reset = 0x100000, Reverse = 0x200000 };

    std::vector<SPRITE_DESCRIPTOR> frames;
    // Lists of frame indices. Stored in data caches, but not used.
    std::vector<std::vector<std::uint32_t>> sequences;
    float fps = 16;
    std::uint32_t flags = 0;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// The contents of a model. ModelTable lists the descriptions by name. All nodes that show the same model
// share one description.
class MODEL_DESCRIPTOR final : public LOCALE_DESCRIPTOR
{
public:
    // The name under which the model was registered. Its mask file has the same name.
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
    // Returns the description for the current language, or the one for all languages. Null if there is
    // neither.
    const MODEL_DESCRIPTOR* GetLocalized() const
    {
        return static_cast<const MODEL_DESCRIPTOR*>(LOCALE_DESCRIPTOR::GetLocalized());
    }

    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;
    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
