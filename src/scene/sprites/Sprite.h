#pragma once

#include "core/math/rect.h"
#include "render/IDrawable.h"
#include "render/SpriteQuad.h"

#include <string>

class Callback;
class Model;
class TransformNode;
struct SPRITE_DESCRIPTOR;

// Base class of everything that a node shows, usually a textured rectangle in the node's coordinates. Each
// sprite has a position in the drawing order.
class Sprite : public IDrawable
{
public:
    enum Flags : std::uint32_t {
        // The lower the sprite's owner is on the screen, the further in front the sprite is drawn.
        SortByY = 0x10,
        // The states of a button in which the sprite is drawn. If no bit of AnyState is set, the sprite is
        // drawn in all states.
        Normal = 0x100,
        Active = 0x200,
        Pressed = 0x400,
        Disabled = 0x800,
        // The states of a check box. For a film, Checked means that it is played in a loop.
        Checked = 0x1000,
        Unchecked = 0x2000,
        AnyState = 0x3F00,
    };
    // The distance between two layers in the drawing order: the sort key of a sprite is layer *
    // SORT_VALUES_PER_LAYER + sort value.
    static constexpr int SORT_VALUES_PER_LAYER = 2000;

    explicit Sprite(TransformNode* owner) : m_owner(owner) {}
    Sprite(const Sprite&) = delete;
    Sprite& operator=(const Sprite&) = delete;

    // --- Setup from data ---

    virtual void Setup(const SPRITE_DESCRIPTOR&) {}
    // If true, the sprite is removed when its owner gets another model description.
    virtual bool IsDescriptionSprite() const { return true; }

    // --- Order ---

    void SetLayer(int layer);
    void SetSort(int sort);
    void AddSort(std::int64_t delta);
    int GetSort() const { return m_sort; }

    // --- Appearance ---

    void SetColor(std::uint32_t color) { m_color = color; }
    std::uint32_t GetColor() const { return m_color; }
    void SetBlend(std::uint32_t blend) { m_quad.blend = blend; }
    std::uint32_t GetBlend() const { return m_quad.blend; }
    int GetTexture() const { return m_quad.texture == SpriteQuad::MISSING ? -1 : m_quad.texture; }
    // Shows a part of another texture. `pixels` is that part. If `pixels` is null, the sprite keeps its
    // texture coordinates. If the texture is -1, the sprite isn't drawn. Adds a reference to the new texture,
    // but doesn't release the old one: the caller must do that.
    void SetTextureRect(int texture, const math::rect* pixels);
    // Returns the part of the texture that the sprite shows, in pixels. Mirroring makes no difference.
    virtual void GetTextureRect(math::rect& rect) const;
    void SetRect(math::vector2 min, math::vector2 max);
    const math::rect& GetRect() const { return m_rect; }
    const SpriteQuad& GetQuad() const { return m_quad; }
    virtual void SetFrameRate(float /*framesPerSecond*/) {}
    virtual void Hook(int /*kind*/, float /*value*/) {}

    // --- Drawing ---

    // Called when the owner's world matrix has changed.
    virtual void Transform(const math::matrix3& matrix) = 0;

    TransformNode* GetOwner() const { return m_owner; }
    void SetOwner(TransformNode* owner) { m_owner = owner; }
    void SetFlags(std::uint32_t bits) { m_flags |= bits; }
    void ClearFlags(std::uint32_t bits) { m_flags &= ~bits; }
    std::uint32_t GetFlags() const { return m_flags; }
    // A number for other code to use.
    void SetUserData(int data) { m_userData = data; } // nothing calls it
    int GetUserData() const { return m_userData; }    // nothing calls it

    // Loads the texture for a quad. If the file can't be read, returns SpriteQuad::MISSING, so that the quad
    // isn't drawn. With -1, it would be drawn as a white box.
    static int LoadTexture(const std::string& name);

protected:
    // Implements Transform for sprites that show one picture.
    void TransformImage(const math::matrix3& matrix);
    // If the sprite is sorted by its height on the screen, computes its sort key from the matrix.
    void UpdateSortKey(const math::matrix3& matrix);
    void DrawQuad(const SpriteQuad& quad);
    bool IsQuadOnScreen() const;
    Model* GetModel() const;
    // Returns the sprite's colour multiplied by the model's colour.
    std::uint32_t GetDrawColor() const;

    // Sets the part of the texture that a quad shows.
    static void SetTexturePart(SpriteQuad& quad, const math::rect& pixels, bool flipX, bool flipY);
    static void ReleaseTexture(int texture);
    // Reports the end of an animation or film: first calls the callbacks, then emits
    // SIGNAL_ANIMATION_COMPLETE. Do nothing after this call, because it may destroy the model and this
    // sprite.
    static void ReportEnd(Callback& callbacks, TransformNode* owner);

    math::rect m_rect;
    SpriteQuad m_quad;

private:
    int GetStaticKey() const;

    TransformNode* m_owner;
    int m_userData = 0;
    int m_sort = 0;
    int m_layer = 0;
    std::uint32_t m_color = 0xFFFFFFFF;
    std::uint32_t m_flags = 0;
};
