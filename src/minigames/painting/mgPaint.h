#pragma once

#include "minigames/mgBase.h"

#include <cstdint>

// Colouring: the brush is dipped into pots and touches regions. The right colour turns a region into its
// piece of the finished picture; another one only tints it. Every stroke is saved. A finger needn't drag the
// brush: it taps a pot, and then the place.
//
// A puzzle that begins without its paints leaves InitBoard out, and calls it when they have come.
class mgPaint : public mgBase
{
public:
    mgPaint() { SetSnapToCursor(false); }

    // With a mouse the brush stays in the hand after it has touched a pot or a region.
    bool OnDrop(TransformNode* node, Model* target) override;
    bool OnZoneClick(Model* zone, int touch) override;
    void SaveState() override;

    // The regions that have their right colour.
    int GetPercent() const;

    // Where the picture is seen outside its board too, "bg_white_3" shows the paint that "white_3" was left
    // with there, and nothing while that is bare. Its panel names the same colours.
    static void ShowAsLeft(Model* region, std::string_view scope);

protected:
    void InitBoard() override;
    bool IsDipped() const { return m_brushColor != m_white; }

private:
    // Colours are known by their index; this one is that of bare paper where the panel names none.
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
    // False when it is neither a pot nor a region.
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
