#pragma once

#include "minigames/mgBase.h"

#include <cstdint>

// A colouring puzzle. The player dips a brush into pots, and touches regions of a picture with it. With the
// right colour, a region turns into its piece of the finished picture. Any other colour only tints the
// region. Every stroke is saved. On a touch screen, the player doesn't need to drag the brush: they tap a
// pot, and then a region.
//
// If the player can open the puzzle before they have all paints, the derived class must not call
// mgPaint::InitBoard until they have them.
class mgPaint : public mgBase
{
public:
    mgPaint() { SetSnapToCursor(false); }

    // With a mouse, the brush stays at the pointer after it has touched a pot or a region.
    bool OnDrop(TransformNode* node, Model* target) override;
    bool OnZoneClick(Model* zone, int touch) override;
    void SaveState() override;

    // The percentage of regions that have their right colour.
    int GetPercent() const;

    // Shows in a scene how the player has painted a region of the puzzle. `region` is a node of the scene.
    // For example, the node "bg_white_3" stands for the puzzle's region "white_3". Hides `region` if the
    // player hasn't painted it. `scope` is the puzzle's scope in the profile. The scene's panel must list the
    // same colours as the puzzle's panel.
    static void ShowSavedPaint(Model* region, std::string_view scope);

protected:
    void InitBoard() override;
    bool IsDipped() const { return m_brushColor != m_white; }

private:
    // A colour is stored as its index in m_colors. Unpainted regions and a clean brush have the colour
    // m_white. If the panel lists no white, m_white is NO_COLOR.
    static constexpr int NO_COLOR = -1;
    struct Color {
        std::string name;
        std::uint32_t value;
    };
    struct Region {
        Model* node;
        Model* picture;
        int trueColor;
        int color;

        bool IsDone() const { return color == trueColor; }
    };
    struct Pot {
        Model* node;
        int color;
    };

    // --- Opening ---

    void ReadColors();
    int ColorFromName(const Model* node) const;
    static int NumberFromName(const Model* node);
    void AddTarget(Model* node);
    void AddRegions();
    void AddBrushes();
    void RestoreState();
    void ApplyColors();

    // --- Painting ---

    math::vector2 GetTip() const;
    bool IsTipOn(Model* target) const;
    // Touches the target with the brush. False if the target is neither a pot nor a region.
    bool Dab(const Model* target);
    void PickColor(const Pot& pot);
    void PaintRegion(Region& region);
    void UpdatePercent();
    bool IsColor(int color) const { return color >= 0 && color < static_cast<int>(m_colors.size()); }
    std::uint32_t GetColorValue(int color) const;

    std::vector<Color> m_colors;
    int m_white = NO_COLOR;
    std::vector<Region> m_regions;
    std::vector<Pot> m_pots;
    Model* m_brush = nullptr;
    // The part of the brush that shows the paint.
    Model* m_colorBrush = nullptr;
    int m_brushColor = NO_COLOR;
};
