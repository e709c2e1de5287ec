#pragma once

#include "ui/controls/MobileScroller.h"

#include <functional>
#include <vector>

class Model;
class PanelControl;

// Scrolls the inventory's strip by whole pages, and shows which page is visible.
class advInventoryScroller : public MobileScroller
{
public:
    // The visible area is the rectangle of `strip` at the time of this call. Later, the area only moves up
    // and down with the drawer. `onSettled` is called in every frame while the strip is at rest.
    advInventoryScroller(Model& strip, std::function<void()> onSettled);
    void SetIndicatorParent(TransformNode* parent);
    void SetPageButtons(PanelControl* previous, PanelControl* next);

    bool Update(float time) override;
    const math::rect& GetViewport() const { return m_viewport; }
    // Adapts the number of pages to the width of the content. Keeps the strip's position, unless it is now
    // beyond the last page.
    void UpdateScrollBounds(int contentWidth);

    void NextPage() { ShowPage(GetPage() + 1); }
    void PrevPage() { ShowPage(GetPage() - 1); }
    void ShowPage(int page);
    // Ends the drag of the strip, which then moves to the nearest page. Called when the player takes an item
    // with the same touch.
    void StopScrolling();

protected:
    void OnDragMove() override;
    void OnRelease() override;
    void OnSettled() override;

private:
    int GetPage() const;
    // Puts a picked-up item back into its slot, without an animation. The item waits above this slot, and
    // would otherwise scroll out of view.
    static void PutItemBack();
    void BuildPageIndicators(int count);
    void UpdatePageIndicators();
    void UpdatePageButtons();

    ref<Model> m_strip;
    math::rect m_viewport;
    std::function<void()> m_onSettled;
    ref<TransformNode> m_indicatorParent;
    std::vector<ref<Model>> m_indicators;
    int m_indicatedPage = -1;
    ref<PanelControl> m_prevButton;
    ref<PanelControl> m_nextButton;
};
