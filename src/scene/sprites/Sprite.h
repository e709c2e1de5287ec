#pragma once

#include "core/math/rect.h"
#include "render/IDrawable.h"
#include "render/SpriteQuad.h"

#include <string>

class Callback;
class Model;
class TransformNode;
struct SPRITE_DESCRIPTOR;

// One picture of a node: a textured rectangle in the node's coordinates with its place in the drawing order.
class Sprite : public IDrawable
{
public:
    enum Flags : std::uint32_t {
        // Drawn in the order of the owner's height on the screen.
        SortByY = 0x10,
        // The states of a button in which it is drawn; in all of them without any of these bits.
        Normal = 0x100,
        Active = 0x200,
        Pressed = 0x400,
        Disabled = 0x800,
        // Of a check box.
        Checked = 0x1000,
        Unchecked = 0x2000,
        AnyState = 0x3F00,
    };
    // Sort values count within a layer.
    static constexpr int SORTS_PER_LAYER = 2000;

    explicit Sprite(TransformNode* owner) : m_owner(owner) {}
    Sprite(const Sprite&) = delete;
    Sprite& operator=(const Sprite&) = delete;

    // --- Built from data ---

    virtual void Setup(const SPRITE_DESCRIPTOR&) {}
    // False for what the owner keeps when it is built anew from a description.
    virtual bool IsDescriptionSprite() const { return true; }

    // --- Order ---

    void SetLayer(int layer);
    void SetSort(int sort);
    void AddSort(std::int64_t delta);
    int GetSort() const { return m_sort; }

    // --- Look ---

    void SetColor(std::uint32_t color) { m_color = color; }
    std::uint32_t GetColor() const { return m_color; }
    void SetBlend(std::uint32_t blend) { m_quad.blend = blend; }
    std::uint32_t GetBlend() const { return m_quad.blend; }
    int GetTexture() const { return m_quad.texture == SpriteQuad::MISSING ? -1 : m_quad.texture; }
    // Takes a reference to the texture and gives none back: the caller releases the old one. -1: the sprite
    // isn't drawn. Null: the coordinates stay.
    void SetTextureRect(int texture, const math::rect* pixels);
    // In texture pixels, the same for a mirrored picture.
    virtual void GetTextureRect(math::rect& rect) const;
    void SetRect(math::vector2 min, math::vector2 max);
    const math::rect& GetRect() const { return m_rect; }
    const SpriteQuad& GetQuad() const { return m_quad; }
    virtual void SetFrameRate(float /*framesPerSecond*/) {}
    virtual void Hook(int /*kind*/, float /*value*/) {}

    // --- Drawing ---

    // The owner's world matrix has changed.
    virtual void Transform(const math::matrix3& matrix) = 0;

    TransformNode* GetOwner() const { return m_owner; }
    void SetOwner(TransformNode* owner) { m_owner = owner; }
    void SetFlags(std::uint32_t bits) { m_flags |= bits; }
    void ClearFlags(std::uint32_t bits) { m_flags &= ~bits; }
    std::uint32_t GetFlags() const { return m_flags; }
    // Free for the sprite's users.
    void SetUserData(int data) { m_userData = data; } // nothing calls it
    int GetUserData() const { return m_userData; }    // nothing calls it

    // For a quad: a picture that is named but can't be read stays away, in place of a white box.
    static int LoadTexture(const std::string& name);

protected:
    // What image-like sprites share.
    void TransformImage(const math::matrix3& matrix);
    // Sprites that are sorted by height take it from the matrix.
    void UpdateSortKey(const math::matrix3& matrix);
    void DrawQuad(const SpriteQuad& quad);
    bool IsQuadOnScreen() const;
    Model* GetModel() const;
    // The sprite's colour under the colour of its model.
    std::uint32_t GetDrawColor() const;

    // The part of its texture that a quad shows.
    static void SetTexturePart(SpriteQuad& quad, const math::rect& pixels, bool flipX, bool flipY);
    static void ReleaseTexture(int texture);
    // The end of what plays: its callbacks, then everybody. Any of them may destroy the model and the sprite
    // with it, so nothing may follow this call.
    static void AnnounceEnd(Callback& callbacks, TransformNode* owner);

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
