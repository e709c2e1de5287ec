#pragma once

#include "ui/CustomData.h"
#include "ui/PaneObject.h"
#include "ui/controls/MobileScroller.h"
#include "ui/controls/PanelControlButton.h"

#include <array>
#include <string>
#include <vector>

class Achievement;

// Fills a panel with the list of all achievements, the unlocked ones first, and lets it scroll. A group takes
// one item: that of the member whose turn it is.
class AchievementPanel : public CustomData
{
public:
    // For the panel's callback "achievements". The panel owns what is made.
    static AchievementPanel* Create(PaneObject* panel, bool refresh = true);
    // For the items' action "achievements": shows what has been achieved there.
    static void OnItemClick(PanelControl* control);

    virtual void Setup(PaneObject* panel, bool refresh);
    // Items that are there already keep their places.
    virtual void Refresh();

protected:
    // The group's size is 0 for an achievement without one.
    virtual void AddItem(const Achievement& achievement, bool unlockedLook, int groupSize);
    // The index of the first template that has room for the text, else of the last.
    virtual int ChooseTemplate(const std::u16string& description);
    virtual void ShowProgress(TransformNode* item, float fraction);
    virtual void SetupScroller();

private:
    // The controls that an item is copied from; any of them may be missing.
    struct Template {
        ref<PanelControlButton> item, caption, description, score;
        ref<PanelControl> scorePlace, icon, progress, postedMark, star, fullStar;
        float descriptionHeight = 0;
    };

    void AddItemFor(const Achievement& achievement);
    TransformNode* FindItem(const Achievement& achievement) const;
    TransformNode* CreateItem();
    void FillItem(TransformNode* item, const Achievement& achievement, bool unlockedLook, int groupSize);

    ref<PanelControl> m_counter;
    ref<PanelControl> m_list;
    std::array<Template, 3> m_templates;
    // Of the item that is being built.
    const Template* m_template = nullptr;

    // The parent of the items, and the part of the screen in which they are seen.
    ref<TransformNode> m_items;
    math::rect m_view;
    float m_contentHeight = 0;
    MobileScroller m_scroller;
};
