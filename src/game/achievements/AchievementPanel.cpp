/*
 * Fills a panel with a scrolling list of achievements, using controls of the panel as templates.
 * Create attaches the list to the panel, Setup finds the templates, and Refresh puts unlocked
 * achievements first and gives each group a single item. AddItem chooses a template by the length
 * of the description, reuses or clones an item, and fills it with copies of the template's parts.
 * The choice is kept in m_template, which CreateItem, FillItem and ShowProgress read, so it must
 * be set before they run. A click leads back to the achievement through the item's name.
 */
#include "game/achievements/AchievementPanel.h"

#include "game/achievements/AchievementManager.h"
#include "game/achievements/StarRow.h"
#include "input/Mouse.h"
#include "scene/sprites/SpriteText.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

#include <algorithm>
#include <set>

namespace {
// An item's name is this prefix plus the name of its achievement. OnItemClick takes the name apart
// again, and FindItem searches by it.
const std::string ITEM_PREFIX = "achieve_";

constexpr std::uint32_t NO_TINT = 0xFFFFFFFF;
constexpr std::uint32_t LOCKED_TINT = 0xA7EEEEEE;
constexpr std::uint32_t LOCKED_CAPTION = 0xFFCCCCCC;
constexpr std::uint32_t LOCKED_DESCRIPTION = 0xFFA0A0A0;
constexpr std::uint32_t UNLOCKED_DESCRIPTION = 0xFFF8FCC1;

// Protects the alpha of its child nodes. A panel that fades in sets the alpha of all its nodes, but this node
// doesn't pass the new alpha on. The child nodes still fade in, because each node is drawn with its own alpha
// multiplied by that of its parent.
class TintKeeper : public Model
{
public:
    void SetColor(std::uint32_t, int) override {}
};

bool IsListed(const Achievement* achievement)
{
    // Accepts null, because GetEnabledAt returns null for a disabled achievement. The check of the
    // property is needed for members from GetGroup, which doesn't filter them.
    return achievement && achievement->visible && AchievementManager::IsEnabled(achievement->name);
}

// Returns the achievements that are shown as a single item of the list: the listed members of the group of
// `achievement`, sorted by their numbers. If `achievement` has no group, returns only `achievement`.
std::vector<const Achievement*> GetListedMembers(const Achievement& achievement)
{
    // GetGroup returns nothing for an empty group name, so this case needs its own answer.
    if (achievement.group.empty())
        return {&achievement};
    std::vector<const Achievement*> members;
    std::ranges::copy_if(AchievementManager::Instance().GetGroup(achievement.group),
                         std::back_inserter(members), IsListed);
    return members;
}

template <class Control>
void Bind(ref<Control>& control, const PaneObject& panel, const std::string& name)
{
    // Leaves the reference null if the panel lacks the control. Code that uses an optional part of
    // a template has to check for that.
    control = panel.FindChild<Control>(name.c_str());
}

void Tint(TransformNode& node, std::uint32_t color)
{
    node.SetColor(color, TransformNode::ColorAndAlpha);
}

Model* AddModel(TransformNode* item, const PanelControl& place, const std::string& name)
{
    Model* model = Model::Create(item);
    model->SetModelByName(name.c_str());
    model->SetPosition(place.GetPosition());
    return model;
}

Model* AddCopy(TransformNode* item, const PanelControl& original)
{
    return AddModel(item, original, original.GetDescription()->model);
}

void AddText(TransformNode* item, const ref<PanelControlButton>& original, const std::u16string& text,
             std::uint32_t tint)
{
    if (!original)
        return;
    auto* copy = static_cast<PanelControlButton*>(original->Clone());
    copy->AttachTo(item);
    copy->SetPosition(original->GetPosition());
    copy->SetTextW(text);
    // Let clicks on the text reach the item.
    copy->SetEnabled(false);
    Tint(*copy, tint);
}

float GetFraction(const Achievement& achievement)
{
    // Avoids a division by zero. Otherwise, a value of 3 with a target of 4 gives 0.75.
    if (achievement.valueToOpen < 1)
        return 0;
    return static_cast<float>(achievement.GetValue()) / static_cast<float>(achievement.valueToOpen);
}
} // namespace

AchievementPanel* AchievementPanel::Create(PaneObject* panel, bool refresh)
{
    auto* list = new AchievementPanel;
    // OnItemClick gets the list back from here, because it is only given the clicked control.
    panel->SetCustomData(list);
    list->Setup(panel, refresh);
    return list;
}

void AchievementPanel::OnItemClick(PanelControl* control)
{
    // Ignore items that have scrolled out of view. They lie under the panel's frame, and the player can't see
    // them.
    const PaneObject* panel = control->GetPane();
    const auto* list = panel ? dynamic_cast<AchievementPanel*>(panel->GetCustomData()) : nullptr;
    // The view was measured once in Setup, so it stays in place while the items scroll.
    if (list && !list->m_view.Contains(Mouse::Instance().GetRawPosition()))
        return;

    AchievementManager& manager = AchievementManager::Instance();
    const std::string& name = control->GetName();
    const std::size_t prefix = name.find(ITEM_PREFIX);
    // "achieve_Doll" gives "Doll". A control without the prefix, or with the name of an unknown or
    // disabled achievement, is ignored.
    const Achievement* clicked =
        prefix != name.npos ? manager.Find(name.substr(prefix + ITEM_PREFIX.size())) : nullptr;
    if (!clicked)
        return;

    // The item of a group carries the name of the step that is due, which may still be locked. The
    // loop keeps the last unlocked member: if numbers 0 and 1 are unlocked and 2 is due, the
    // window shows number 1. If no member is unlocked, no window opens.
    const Achievement* shown = clicked;
    if (!clicked->IsUnlocked())
        for (const Achievement* member : GetListedMembers(*clicked))
            if (member->IsUnlocked())
                shown = member;
    if (shown->IsUnlocked())
        manager.ShowWindow(shown->name);
}

void AchievementPanel::Setup(PaneObject* panel, bool refresh)
{
    Bind(m_counter, *panel, "Achievement_num");
    Bind(m_list, *panel, "Achievement_list");
    if (m_list) {
        m_view = m_list->GetWorldRect();
        m_items = new TintKeeper;
        m_items->JoinTree(m_list.Get());
    }

    int found = 0;
    for (std::size_t i = 0; i < m_templates.size(); ++i) {
        Template& controls = m_templates[i];
        const std::string number = std::to_string(i + 1);
        Bind(controls.item, *panel, "Template" + number);
        // A template without its button gets none of its other controls either. ChooseTemplate
        // then passes over it, because its description is null.
        if (!controls.item)
            continue;
        ++found;
        Bind(controls.caption, *panel, "Caption" + number);
        Bind(controls.description, *panel, "Description" + number);
        Bind(controls.score, *panel, "Score" + number);
        Bind(controls.scorePlace, *panel, "ScorePlace" + number);
        Bind(controls.icon, *panel, "Icon" + number);
        Bind(controls.progress, *panel, "Progress" + number);
        Bind(controls.postedMark, *panel, "FB_Icon" + number);
        Bind(controls.star, *panel, "Star" + number);
        Bind(controls.fullStar, *panel, "StarFull" + number);
        // The height available for a description. ChooseTemplate compares the height of the actual
        // text with it.
        if (controls.description)
            controls.descriptionHeight = controls.description->GetWorldRect().GetHeight();
    }
    if (found == 0 || !m_list)
        Log("The panel %s lacks the button Template1 or the control Achievement_list: it lists no "
            "achievements",
            panel->GetName().c_str());
    if (found > 0 && refresh)
        Refresh();
}

void AchievementPanel::Refresh()
{
    const AchievementManager& manager = AchievementManager::Instance();
    std::vector<const Achievement*> listed;
    for (int i = 0; i < manager.GetCount(); ++i)
        if (const Achievement* achievement = manager.GetEnabledAt(i); IsListed(achievement))
            listed.push_back(achievement);
    // Both halves keep the order of the data file. The result points to the first locked
    // achievement, so its distance from the start is the number of unlocked ones: 3 of 10 gives
    // "3/10".
    const auto firstLocked =
        std::stable_partition(listed.begin(), listed.end(), std::mem_fn(&Achievement::IsUnlocked));
    if (m_counter)
        m_counter->SetTextW(FormatStringW(u"%d/%d", static_cast<int>(firstLocked - listed.begin()),
                                          static_cast<int>(listed.size())));
    if (!m_items)
        return;

    const float oldHeight = m_contentHeight;
    std::set<std::string> groups;
    // The insertion succeeds only for the first member of a group, so later members add no second
    // item. As unlocked achievements come first, a group with an unlocked member stands among
    // them.
    for (const Achievement* achievement : listed)
        if (achievement->group.empty() || groups.insert(achievement->group).second)
            AddItemFor(*achievement);
    // The height grows only when an item is created. If all items were reused, the scroller and
    // its position stay as they are.
    if (m_contentHeight != oldHeight)
        SetupScroller();
}

// --- Items ---

void AchievementPanel::AddItemFor(const Achievement& achievement)
{
    // Never empty, because Refresh passes only listed achievements, and such an achievement is a
    // member of its own group. The search below relies on this when it steps back from the end.
    const std::vector<const Achievement*> members = GetListedMembers(achievement);
    // Finds the first locked step, but leaves the last member out of the search, so that the last
    // one is the result if all others are unlocked. With 0 and 1 unlocked, the item shows 2,
    // whether 2 is locked or not.
    const auto due =
        std::find_if_not(members.begin(), members.end() - 1, std::mem_fn(&Achievement::IsUnlocked));
    // The item looks unlocked as soon as an earlier step is, even if the step it shows is still
    // locked.
    AddItem(**due, due != members.begin() || (*due)->IsUnlocked(),
            static_cast<int>(AchievementManager::Instance().GetGroup(achievement.group).size()));
}

void AchievementPanel::AddItem(const Achievement& achievement, bool unlockedLook, int groupSize)
{
    const int index = ChooseTemplate(PanelManager::Instance().GetText(achievement.descriptionId));
    m_template = &m_templates[static_cast<std::size_t>(index)];
    TransformNode* item = FindItem(achievement);
    if (!item)
        item = CreateItem();
    if (!item)
        return;

    // A reused item loses its old contents, but keeps its place in the list.
    for (TransformNode* child : item->FindChildren("*", false))
        child->Release();
    // The item of a group takes the name of the step it now shows, so that a click finds the right
    // achievement.
    item->SetName(ITEM_PREFIX + achievement.name);
    Tint(*item, unlockedLook ? NO_TINT : LOCKED_TINT);
    FillItem(item, achievement, unlockedLook, groupSize);
}

int AchievementPanel::ChooseTemplate(const std::u16string& description)
{
    int chosen = 0;
    for (int i = 0; i < std::ssize(m_templates); ++i) {
        const Template& controls = m_templates[static_cast<std::size_t>(i)];
        if (!controls.description)
            continue;
        // Remembered before the text is measured, so the last template with a description is used
        // if the text fits none. With heights of 40 and 60, a text of 50 takes the second
        // template, and so does a text of 80.
        chosen = i;
        math::rect needed;
        // Measures with the template's own control, whose text is replaced each time. AddText
        // therefore sets the text of its copy itself.
        controls.description->SetTextW(description);
        controls.description->GetTextSprite()->GetTextureRect(needed);
        if (needed.GetHeight() <= controls.descriptionHeight)
            break;
    }
    return chosen;
}

TransformNode* AchievementPanel::FindItem(const Achievement& achievement) const
{
    // The item may have been created for an earlier member of the group.
    for (const Achievement* member : GetListedMembers(achievement))
        if (TransformNode* item = m_items->FindDirectChild((ITEM_PREFIX + member->name).c_str()))
            return item;
    return nullptr;
}

TransformNode* AchievementPanel::CreateItem()
{
    // Possible if no template has a description: the choice then falls on the first one, whose
    // button may be absent.
    if (!m_template->item)
        return nullptr;
    auto* item = static_cast<PanelControlButton*>(m_template->item->Clone());
    // Act on the release, because a press can also be the start of a drag.
    item->SetPressAtOnce(false);
    item->AttachTo(m_items.Get());
    // Places the item below all earlier ones. If each is 80 high, the third starts 160 below the
    // top of the view.
    item->SetPosition({m_view.left, m_view.top + m_contentHeight});
    m_contentHeight += item->GetWorldRect().GetHeight();
    return item;
}

void AchievementPanel::FillItem(TransformNode* item, const Achievement& achievement, bool unlockedLook,
                                int groupSize)
{
    const Template& controls = *m_template;
    const std::uint32_t tint = unlockedLook ? NO_TINT : LOCKED_TINT;
    if (controls.scorePlace)
        AddCopy(item, *controls.scorePlace.Get());
    if (controls.icon)
        Tint(*AddModel(item, *controls.icon.Get(), achievement.iconModel), tint);

    // A locked secret achievement shows neither text, but its icon and score still appear.
    if (!achievement.secret || achievement.IsUnlocked()) {
        PanelManager& texts = PanelManager::Instance();
        AddText(item, controls.caption, texts.GetTextExpanded(achievement.captionId),
                unlockedLook ? NO_TINT : LOCKED_CAPTION);
        AddText(item, controls.description, texts.GetText(achievement.descriptionId),
                unlockedLook ? UNLOCKED_DESCRIPTION : LOCKED_DESCRIPTION);
    }
    AddText(item, controls.score, FormatStringW(u"%02d", achievement.score), tint);

    // Tests the achievement itself instead of `unlockedLook`, because the item of a group can look
    // unlocked while the step it shows still has progress to make.
    if (achievement.progress && !achievement.IsUnlocked())
        ShowProgress(item, GetFraction(achievement));
    if (controls.star && controls.fullStar)
        AddStarRow(item, *controls.star.Get(), *controls.fullStar.Get(), achievement, groupSize);
    if (controls.postedMark && achievement.IsPosted())
        PanelControl::Create(item, controls.postedMark->GetDescription())->Setup();
}

void AchievementPanel::ShowProgress(TransformNode* item, float fraction)
{
    if (!item || !m_template || !m_template->progress)
        return;
    AddCopy(item, *m_template->progress.Get())->SetBlend(PanelControlProgress::GetBlendFor(fraction));
}

void AchievementPanel::SetupScroller()
{
    if (!m_list)
        return;
    // Reached only after items were added. The list goes back to the origin, where the new bounds
    // begin.
    m_list->SetWorldPosition({0, 0});
    m_scroller.SetTarget(m_list.Get());
    m_scroller.SetAxes(false, true);
    m_scroller.SetThrowAllowed(false, true);
    m_scroller.SetThrowDuration({0, 1});
    m_scroller.SetHardEdge(false);
    // Content 500 high in a view of 300 gives a vertical bound of 200. Content that fits gives 0,
    // not a negative bound.
    m_scroller.SetBounds({0, 0}, {0.0f, std::max(m_contentHeight - m_view.GetHeight(), 0.0f)});
}
