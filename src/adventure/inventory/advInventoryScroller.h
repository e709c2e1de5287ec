#pragma once

#include "ui/controls/MobileScroller.h"

#include <functional>
#include <vector>

class Model;
class PanelControl;

// Scrolls the inventory's strip under a finger, to whole pages, and shows which page that is.
class advInventoryScroller : public MobileScroller
{
public:
    // The strip's rectangle is what is seen of it, wherever its drawer stands. The function is called in
    // every frame at rest.
    advInventoryScroller(Model& strip, std::function<void()> onSettled);
    void SetIndicatorParent(TransformNode* parent);
    void SetPageButtons(PanelControl* previous, PanelControl* next);

    bool Update(float time) override;
    const math::rect& GetViewport() const { return m_viewport; }
    // The strip stays where it is, as far as it still reaches.
    void UpdateScrollBounds(int contentWidth);

    void NextPage() { ShowPage(GetPage() + 1); }
    void PrevPage() { ShowPage(GetPage() - 1); }
    void ShowPage(int page);
    // The touch that is down now is for an item.
    void ForgetTouch();

protected:
    void OnDragMove() override;
    void OnRelease() override;
    void OnSettled() override;

private:
    int GetPage() const;
    // An item that waits above its slot would scroll out of view with that. It goes back without a glide,
    // which would block the swipe.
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
