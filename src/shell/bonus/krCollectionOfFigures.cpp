#include "shell/bonus/krCollectionOfFigures.h"

#include "audio/SoundManager.h"
#include "game/CheatNames.h"
#include "game/GameManager.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "shell/menus/Controls.h"

#include <algorithm>

namespace {
constexpr const char* MODEL_PREFIX = "figurine_";
constexpr const char* CAPTION_PREFIX = "ID_Figure_";
constexpr const char* INFO_PREFIX = "ID_Info_";
constexpr std::string_view ITEM_PREFIX = "Item_";
constexpr const char* FIRST_SHOWN = "ShownFirstNotificationFigures";
constexpr const char* GO_ON_SHOWING = "Checkbox_ShowNotification";

// Turns the pages of the text in the panel's node "Text": forward by `step` pages, or back if `step` is
// negative. Shows the buttons for the previous and the next page if there are such pages.
void TurnPage(const PaneObject* panel, int step)
{
    auto* text = panel ? panel->FindChild<Model>("Text") : nullptr;
    if (!text)
        return;
    const int last = std::max(text->GetAttributeInt("NumPages"), 0);
    const int page = std::clamp(std::max(text->GetAttributeInt("CurrentPage"), 0) + step, 0, last);
    text->SetAttributeInt("CurrentPage", page);
    text->RefreshText(false);
    SetChildVisible(*panel, "Btn_Prev", page > 0);
    SetChildVisible(*panel, "Btn_Next", page < last);
}
} // namespace

krCollectionOfFigures::krCollectionOfFigures()
{
    SetModelPrefix(MODEL_PREFIX);
    SetCaptionPrefix(CAPTION_PREFIX);
    SetInfoPrefix(INFO_PREFIX);
}

krCollectionOfFigures* krCollectionOfFigures::Find()
{
    return dynamic_cast<krCollectionOfFigures*>(GameManager::Current()->FindCollection(NAME));
}

// --- A figurine is found ---

void krCollectionOfFigures::OnItemAdded(const std::string& item)
{
    PlaySoundEffect("Figurine_Find");
    const bool isNotifying = m_notification && !m_notification->IsClosing();
    if (AreNotificationsOn() && !isNotifying && !GameManager::Current()->IsCheatActive(CHEAT_AUTO_PLAY))
        ShowNotification(item);
    CountAchievements();
}

bool krCollectionOfFigures::AreNotificationsOn()
{
    return !IsSet(NOTIFICATIONS_OFF);
}

void krCollectionOfFigures::ShowNotification(const std::string& item)
{
    const bool first = !IsSet(FIRST_SHOWN);
    m_notification =
        PanelManager::Instance().AddPanel((first ? "Notification1_" : "Notification2_") + GetName());
    FillNotification(item);
}

void krCollectionOfFigures::FillNotification(const std::string& item)
{
    const PaneObject* panel = m_notification.Get();
    if (!panel)
        return;
    if (TransformNode* place = panel->FindChild("Item"))
        Model::Create(place)->SetModelByName((MODEL_PREFIX + item).c_str());
    SetChildText(*panel, "Caption", "$" + (CAPTION_PREFIX + item));
    SetChildChecked(*panel, GO_ON_SHOWING, true);
    // The first notification explains figurines in general. Later ones describe the figurine that was found.
    if (panel->GetName() == "Notification2_Figures")
        SetChildText(*panel, "text", "$" + (INFO_PREFIX + item));
}

void krCollectionOfFigures::CountAchievements()
{
    for (const char* name : {"OneCollectible", "HalfTheCollectibles", "AllCollectibles"})
        AchievementManager::Instance().AddProgress(name, 1, true);
}

void krCollectionOfFigures::OnNotificationDestroyed(PaneObject* panel)
{
    Profile& profile = Profile::Instance();
    const auto* box = panel->FindChild<PanelControlCheckBox>(GO_ON_SHOWING);
    if (panel->GetName() == "Notification1_Figures")
        profile.SetGlobalInt(FIRST_SHOWN, 1);
    else if (panel->GetName() == "Notification2_Figures" && box)
        profile.SetGlobalInt(NOTIFICATIONS_OFF, box->IsChecked() ? 0 : 1);
    else
        return;
    profile.Save();
}

// --- The cabinet, and the story of each figurine ---

void krCollectionOfFigures::OnButton(PanelControl* control)
{
    krCollectionOfFigures* figures = Find();
    if (!figures)
        return;
    const std::string& name = control->GetName();
    if (name == "TestFigures") {
        figures->AddItem("Mailman");
        figures->AddItem("YoungHeather");
    } else if (name == "Btn_Collection_Figures" || name == "Figures") {
        figures->ShowPanel(false);
    } else if (const std::size_t prefix = name.find(ITEM_PREFIX); prefix != name.npos) {
        figures->ShowItemInfo(name.substr(prefix + ITEM_PREFIX.size()));
    } else if (name == "Btn_Prev" || name == "Btn_Next") {
        TurnPage(control->GetPane(), name == "Btn_Next" ? 1 : -1);
    }
}

void krCollectionOfFigures::OnItemInfoFilled(PaneObject* panel)
{
    TurnPage(panel, 0);
    panel->PlayAnimation("figures_main_figures_info_to_scene_anim4132771386", 2.041f);
}
