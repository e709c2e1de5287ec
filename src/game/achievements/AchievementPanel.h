#pragma once

#include "ui/CustomData.h"
#include "ui/PaneObject.h"
#include "ui/controls/MobileScroller.h"
#include "ui/controls/PanelControlButton.h"

#include <array>
#include <string>
#include <vector>

class Achievement;

// Fills a panel with a scrolling list of the achievements, the unlocked ones first. A group has only one
// item. It shows the group's first locked achievement, or the last one if all are unlocked.
class AchievementPanel : public CustomData
{
public:
    // Creates the list in a panel, which then owns the list. Called by the panel's callback "achievements".
    static AchievementPanel* Create(PaneObject* panel, bool refresh = true);
    // Opens the window of the clicked item's achievement. If that achievement is locked, opens the window of
    // the last unlocked one in its group. Called by the items' action "achievements".
    static void OnItemClick(PanelControl* control);

    virtual void Setup(PaneObject* panel, bool refresh);
    // Updates the list. Existing items keep their positions.
    virtual void Refresh();

protected:
    // `groupSize` is 0 for an achievement without a group.
    virtual void AddItem(const Achievement& achievement, bool unlockedLook, int groupSize);
    // Returns the index of the first template with room for the text, or of the last template.
    virtual int ChooseTemplate(const std::u16string& description);
    virtual void ShowProgress(TransformNode* item, float fraction);
    virtual void SetupScroller();

private:
    // The controls that are copied for each item. Any of them may be missing.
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
    // The template of the item that is being built.
    const Template* m_template = nullptr;

    // The parent of the items, and the part of the screen in which they are visible.
    ref<TransformNode> m_items;
    math::rect m_view;
    float m_contentHeight = 0;
    MobileScroller m_scroller;
};
