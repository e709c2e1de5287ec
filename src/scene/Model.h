#pragma once

#include "core/math/PointSet.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/TransformNode.h"

class Sprite;
class SpriteAnim;
class SpriteMorph;
class SpriteText;

// A node that shows pictures and a text, and tests whether a point hits it.
class Model : public TransformNode
{
public:
    // A null parent means the root of the scene tree.
    static Model* Create(TransformNode* parent);
    Model();

    // --- Pictures ---

    // Replaces the pictures. For an unknown model, removes them and returns false. Set the text after this
    // call: an earlier text stays on the screen, but GetText, RefreshText and CopyText ignore it.
    virtual bool SetModelByName(const char* name);
    virtual bool SetModel(std::shared_ptr<const MODEL_DESCRIPTOR> description);
    // Nothing calls SetModelWithLayer.
    bool SetModelWithLayer(std::shared_ptr<const MODEL_DESCRIPTOR> description, int layer);
    bool SetModelByNameWithLayer(const char* name, int layer);
    const MODEL_DESCRIPTOR* GetDescriptor() const { return m_description.get(); }
    void ClearDescriptionSprites();
    // Replaces the pictures and frame animations with those of the description. Returns false and changes
    // nothing if the description is null, or if it has more or fewer sprites than this model. A description
    // with a very large picture is accepted with any number of sprites.
    bool ReloadTextures(std::shared_ptr<const MODEL_DESCRIPTOR> description);

    int GetSpriteCount() const { return static_cast<int>(m_sprites.size()); }
    // Null for an invalid index.
    Sprite* GetSprite(int index) const;
    template <class T>
    T* AddSprite(std::unique_ptr<T> sprite)
    {
        T* added = sprite.get();
        m_sprites.push_back(std::move(sprite));
        return added;
    }
    bool RemoveSprite(Sprite* sprite);

    // --- Text ---

    // In SetText, "$ID_NAME" shows the localised text of ID_NAME. In that text, "$KEY$" is replaced by the
    // text of KEY, and "$$" by "$".
    virtual SpriteText* SetText(const std::string& text);
    virtual SpriteText* SetTextW(const std::u16string& text);
    // Returns the current text. Empty if there is none. A text that was set as "$ID_NAME" is returned in the
    // player's language.
    std::u16string GetText() const;
    // Returns the text sprite. The first call creates it, in front of all pictures.
    SpriteText* GetTextSprite();
    bool HasTextSprite() const { return m_textSprite != nullptr; }
    // Shows the text of the other model, if it has one.
    void CopyText(const Model& other);
    void ClearTexts(); // nothing calls it
    void FreeTexts();
    // Draws the texts of the model and its children into the model's first picture. Then removes the model's
    // text and all its children. False if there is no picture.
    bool BakeTexts();

    // --- Position and hit tests ---

    const math::rect& GetLocalRect() const { return m_localRect; }
    void SetLocalRect(math::vector2 min, math::vector2 max);
    void AddToLocalRect(const math::rect& rect) { m_localRect.AddRect(rect); }
    const math::rect& GetWorldRect();
    // True if a point on the screen hits the model. If the model has zones, only the zones are tested.
    // Otherwise, its rectangle is tested, and its mask if there is one.
    bool HitTest(math::vector2 point);
    bool HitTestRadius(math::vector2 point, float radius);
    bool Intersects(Model& other);
    int GetZoneCount() const { return static_cast<int>(m_zones.size()); }
    const math::PointSet* GetZone(int index) const; // nothing calls it
    // Loads the mask, which limits hits to the visible pixels of the picture. If there is no valid file
    // "mask/NAME.msk", creates the mask from the alpha of a picture: the first picture of `other` or, if
    // `other` is null, of this model.
    bool LoadMask(Model* other = nullptr);
    // Loads the mask as LoadMask does, and writes it to `path`, or to "mask/NAME.msk" if `path` is null.
    // Afterwards, the model has no mask.
    bool SaveMask(Model* other = nullptr, const char* path = nullptr);

    // --- Order and colour ---

    void AddSort(std::int64_t delta, bool recursive);
    // Returns the lowest or highest sort value. If the model has nothing to sort, returns INT_MAX for the
    // lowest, and INT_MIN for the highest.
    int GetSortExtreme(bool lowest) const;
    bool IsFadeable() const { return m_fadeable; }
    void SetFadeable(bool fadeable) { m_fadeable = fadeable; }
    // ModulateColor multiplies a colour by the model's own colour, and ModulateByAlpha only by its alpha.
    std::uint32_t ModulateColor(std::uint32_t color, bool premultiply) const;
    std::uint32_t ModulateByAlpha(std::uint32_t color) const;

    // --- Frame animations and films ---

    std::vector<SpriteAnim*> CollectSpriteAnims() const;
    std::vector<Callback*> CollectCallbackSprites() const;
    void SetSpriteAnimsPlaying(bool playing);
    void SetSpriteAnimsMode(bool once, bool resetAtEnd);
    void SetSpriteAnimsReverse(bool reverse);
    // From 0 to 1.
    void SetSpriteAnimsProgress(float progress);
    void PlaySpriteAnims(float time, bool once);
    // Calls the function when the model's first frame animation ends. A looping animation never ends. If the
    // model contains a film, the function is only called if the film can't be played.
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
    // A grid of cells of equal size over the local rectangle, stored row by row. Cells that aren't 0 are
    // solid.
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
    // True if the node has moved since m_worldRect was computed. Only GetWorldRect computes it again, because
    // most nodes never need it.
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
    // The last text that was set, for RefreshText. At most one of these has a value.
    std::optional<std::string> m_text;
    std::optional<std::u16string> m_wideText;
};
