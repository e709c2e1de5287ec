#pragma once

#include "core/math/PointSet.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/TransformNode.h"

class Sprite;
class SpriteAnim;
class SpriteMorph;
class SpriteText;

// A node that shows pictures and a text, and knows where it can be hit.
class Model : public TransformNode
{
public:
    // Under the stage's root for null.
    static Model* Create(TransformNode* parent);
    Model();

    // --- Its pictures: from a description, by name or as it is ---

    // False, and no pictures, for an unknown one. The text stays on the screen, but RefreshText and CopyText
    // no longer know it: set the text after the picture.
    virtual bool SetModelByName(const char* name);
    virtual bool SetModel(std::shared_ptr<const MODEL_DESCRIPTOR> description);
    // Nothing calls it.
    bool SetModelWithLayer(std::shared_ptr<const MODEL_DESCRIPTOR> description, int layer);
    bool SetModelByNameWithLayer(const char* name, int layer);
    const MODEL_DESCRIPTOR* GetDescriptor() const { return m_description.get(); }
    void ClearDescriptionSprites();
    // Like SetModel, but without reloading the textures that stay in use.
    bool ReloadTextures(std::shared_ptr<const MODEL_DESCRIPTOR> description);

    int GetSpriteCount() const { return static_cast<int>(m_sprites.size()); }
    // Null for an index outside.
    Sprite* GetSprite(int index) const;
    template <class T>
    T* AddSprite(std::unique_ptr<T> sprite)
    {
        T* added = sprite.get();
        m_sprites.push_back(std::move(sprite));
        return added;
    }
    bool RemoveSprite(Sprite* sprite);

    // --- Its text ---

    // "$ID_NAME" is the localised text of ID_NAME; in it, "$KEY$" stands for another one and "$$" for "$".
    virtual SpriteText* SetText(const std::string& text);
    virtual SpriteText* SetTextW(const std::u16string& text);
    // As the player reads it; empty without one.
    std::u16string GetText() const;
    // Made when it is first asked for, above all pictures.
    SpriteText* GetTextSprite();
    bool HasTextSprite() const { return m_textSprite != nullptr; }
    // The text that the other one shows, if any.
    void CopyText(const Model& other);
    void ClearTexts(); // nothing calls it
    void FreeTexts();
    // Draws the texts of the model and of its children into its first picture, and drops them.
    bool BakeTexts();

    // --- Where it is, and whether a point of the screen hits it ---

    const math::rect& GetLocalRect() const { return m_localRect; }
    void SetLocalRect(math::vector2 min, math::vector2 max);
    void AddToLocalRect(const math::rect& rect) { m_localRect.AddRect(rect); }
    const math::rect& GetWorldRect();
    // By the sensor zones when it has any; else by its rectangle, and by the mask when there is one.
    bool HitTest(math::vector2 point);
    bool HitTestRadius(math::vector2 point, float radius);
    bool Intersects(Model& other);
    int GetZoneCount() const { return static_cast<int>(m_zones.size()); }
    const math::PointSet* GetZone(int index) const; // nothing calls it
    // For hits by the pixel: from "mask/NAME.msk", else from the alpha of the first picture, of the other
    // model when one is given.
    bool LoadMask(Model* other = nullptr);
    // Writes that file; the model is left without a mask.
    bool SaveMask(Model* other = nullptr, const char* path = nullptr);

    // --- Order and colour ---

    void AddSort(std::int64_t delta, bool recursive);
    // INT_MAX, or INT_MIN for the highest, for a model without anything to sort.
    int GetSortExtreme(bool lowest) const;
    bool IsFadeable() const { return m_fadeable; }
    void SetFadeable(bool fadeable) { m_fadeable = fadeable; }
    // What a colour becomes under the model's own.
    std::uint32_t ModulateColor(std::uint32_t color, bool premultiply) const;
    std::uint32_t ModulateByAlpha(std::uint32_t color) const;

    // --- Its frame animations and films ---

    std::vector<SpriteAnim*> CollectSpriteAnims() const;
    std::vector<Callback*> CollectCallbackSprites() const;
    void SetSpriteAnimsPlaying(bool playing);
    void SetSpriteAnimsMode(bool once, bool resetAtEnd);
    void SetSpriteAnimsReverse(bool reverse);
    // From 0 to 1.
    void SetSpriteAnimsProgress(float progress);
    void PlaySpriteAnims(float time, bool once);
    // At the end of the first of them.
    void AddEndCallback(NodeCallback callback);

    // --- TransformNode ---

    void SetColor(std::uint32_t color, int part) override;
    std::uint32_t GetColor() const override { return m_color; }
    void SetBlend(std::uint32_t blend) override;
    ModelPositions GetPositions() const override;
    void SetSort(int sort, bool lowest, bool recursive) override;
    int GetSort(bool lowest, bool recursive) const override;
    void SetLayer(int layer, bool recursive) override;
    int GetLayer() const override { return m_layer; }
    void FindMorphSprite() override;
    void SetMorphVertex(int index, math::vector2 point) override;
    void Reserved2(int kind, float value) override;
    void UpdateInheritedColor() override;
    float DistanceTo(math::vector2 point) override;
    void RefreshText(bool recursive) override;
    bool IsDrawable() const override { return (m_color >> 24) != 0; }
    Model* AsModel() override { return this; }
    bool Draw(Gfx& gfx) override;

protected:
    ~Model() override;
    void OnTransformChanged() override;

    const std::vector<std::unique_ptr<Sprite>>& GetSprites() const { return m_sprites; }

private:
    // Cells of equal size over the local rectangle, row by row; not 0 where it is solid.
    struct HitMask {
        int width = 0;
        int height = 0;
        std::vector<unsigned char> cells;
    };
    void PrefetchNext() const;
    bool HitMaskAt(math::vector2 point, float radius) const;
    bool ReadMask(const std::string& path);
    bool GenerateMask(const Sprite& source);

    std::uint32_t m_color = 0xFFFFFFFF;
    float m_alpha = 1;
    // The node has moved since its world rectangle was worked out: that waits until somebody asks, since few
    // do.
    bool m_hasMoved = false;
    std::vector<std::unique_ptr<Sprite>> m_sprites;
    std::vector<math::PointSet> m_zones;
    SpriteText* m_textSprite = nullptr;
    SpriteMorph* m_morphSprite = nullptr;
    std::shared_ptr<const MODEL_DESCRIPTOR> m_description;
    math::rect m_localRect;
    math::rect m_worldRect;
    std::unique_ptr<HitMask> m_mask;
    int m_layer = 0;
    bool m_fadeable = false;
    // As it was set last, for RefreshText; at most one of them.
    std::optional<std::string> m_text;
    std::optional<std::u16string> m_wideText;
};
