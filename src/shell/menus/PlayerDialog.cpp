#include "shell/menus/PlayerDialog.h"

#include "game/ValueNames.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "shell/effects/krPanelAnimation.h"
#include "shell/krCommon.h"
#include "shell/menus/Controls.h"
#include "shell/menus/DifficultyDialog.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/krGameManager.h"
#include "text/EscapeTags.h"
#include "ui/controls/PanelControlEditBox.h"

namespace {
constexpr int MOST_PLAYERS = 7;
// The number of the program's start in which this player was last replaced by another one.
constexpr char REPLACED_IN_START[] = "Replaced_In_Start";

PanelControl* FindInRow(const PaneObject& list, const char* name, int row)
{
    return list.FindChild<PanelControl>((name + std::to_string(row)).c_str());
}

void ShowList(const PaneObject* list, bool goToCurrent)
{
    Profile::Instance().RefreshList(goToCurrent);
    RefreshPlayerDialog(list);
}

void SetUpList(const PaneObject& list)
{
    Profile& profile = Profile::Instance();
    profile.SetListColours(0xFFFFFFFF, 0xFFA6A3A3);
    profile.BindListControls(list.FindChild<PanelControl>("Next"), list.FindChild<PanelControl>("Prev"),
                             MOST_PLAYERS);
    for (int row = 0; row < MOST_PLAYERS; ++row)
        profile.BindNameSlot(row, FindInRow(list, "Name", row));
    ShowList(&list, true);
}

// Calls `change`, which may replace the loaded player by another one.
void ChangePlayer(const std::function<void()>& change)
{
    Profile& profile = Profile::Instance();
    const int start = static_cast<int>(krCommon::Current()->GetLaunchCount());
    const int previous = profile.GetCurrentPlayerId();
    SetValue(REPLACED_IN_START, start);
    change();
    // If the program has been started again since this player was replaced, somebody has quit it. So this
    // player has left the game, too.
    if (IsSet(GAME_STARTED) && profile.GetGlobalInt(REPLACED_IN_START) != start)
        SetValue(GAME_QUIT);
    if (profile.GetCurrentPlayerId() == previous)
        return;
    // The notifications and the last scene belong to the previous player.
    AchievementManager::Instance().ClearNotifications();
    krGameManager::Instance().ClearLastScene();
}

// Loads the player who is marked in the list. A click on a name only marks it. Returns false if there are no
// players.
bool LoadMarkedPlayer()
{
    Profile& profile = Profile::Instance();
    if (profile.GetProfileCount() == 0)
        return false;
    ChangePlayer([&] { profile.LoadCurrentProfile(); });
    UpdateMainMenu();
    return true;
}

// Removes spaces at both ends, which on-screen keyboards add by themselves. With such spaces, two different
// names could look the same in the list.
std::u16string WithoutBlanksAround(std::u16string name)
{
    name.erase(name.find_last_not_of(u' ') + 1);
    return name.erase(0, name.find_first_not_of(u' '));
}

void AcceptName(PanelControl& button, const PaneObject& dialog)
{
    Profile& profile = Profile::Instance();
    const auto* box = dialog.FindChild<PanelControlEditBox>("TextProf");
    const std::u16string name = WithoutBlanksAround(box ? box->GetText() : u"");
    const bool isNew = dialog.GetAttributeInt("NewPlayer") > 0 || !profile.GetCurrentName();
    // The current player's own name doesn't count as taken: the player may keep it, or change only upper and
    // lower case.
    if (name.empty() || profile.ProfileExists(name, isNew ? -1 : profile.GetCurrentIndex())) {
        PanelManager::Instance().AddPanel(name.empty() ? "PromptEnterName" : "ProfileExist");
        return;
    }
    if (isNew)
        ChangePlayer([&] { profile.CreateProfile(name); });
    else if (name != *profile.GetCurrentName())
        profile.RenameProfile(name);
    profile.SetGlobalInt(PLAYER_HAS_NAME, 1);
    DifficultyDialog::OnButton(&button);
    UpdateMainMenu();
    MainMenu::Start();
}
} // namespace

void RefreshPlayerDialog(const PaneObject* list)
{
    if (!list)
        return;
    const Profile& profile = Profile::Instance();
    if (auto* add = list->FindChild<PanelControl>("New"))
        add->SetEnabled(profile.GetProfileCount() < MOST_PLAYERS);
    for (int row = 0; row < MOST_PLAYERS; ++row) {
        const PanelControl* name = FindInRow(*list, "Name", row);
        PanelControl* remove = FindInRow(*list, "DeleteQuestion", row);
        if (name && remove)
            OfferControl(*remove, name->IsEnabled() && name->GetTag() == profile.GetCurrentIndex());
    }
}

namespace PlayerDialog {
PaneObject* OpenNameEntry(bool newPlayer)
{
    PaneObject* dialog = PanelManager::Instance().AddPanel("GameMode");
    if (!dialog)
        return nullptr;
    krPanelAnimation::Attach(dialog, 1);
    dialog->SetAttributeInt("NewPlayer", newPlayer);
    // Suggest a name, for players who can't or don't want to type. The first letter that is typed replaces
    // it.
    const Profile& profile = Profile::Instance();
    const std::u16string* given = newPlayer ? nullptr : profile.GetCurrentName();
    if (auto* box = dialog->FindChild<PanelControlEditBox>("TextProf"))
        box->SetTextSelected(given ? *given : profile.GetDefaultName());
    return dialog;
}

void OnCreate(PaneObject* panel)
{
    const std::string& name = panel->GetName();
    if (name.starts_with("Del") || name == "Profile_Delete") {
        ShowCurrentName(*panel, "TextProf");
    } else if (name.starts_with("Sel")) {
        SetUpList(*panel);
    } else if (name.starts_with("New")) {
        if (PaneObject* question = PanelManager::Instance().FindPanel("DelProfile"))
            question->SetName("DeletedProfile");
    }
}

void OnButton(PanelControl* control)
{
    const ref<PaneObject> panel(control->GetPane());
    if (!panel)
        return;
    Profile& profile = Profile::Instance();
    const std::string& name = control->GetName();
    if (name.starts_with("Name")) {
        profile.SelectSlot(control);
        ShowList(panel.Get(), true);
    } else if (name.starts_with("Ok") || name.starts_with("Close")) {
        if (LoadMarkedPlayer())
            return;
        profile.CreateDefaultProfile();
        MainMenu::Start();
    } else if (name.starts_with("Next") || name.starts_with("Prev")) {
        name.starts_with("Next") ? profile.NextPage() : profile.PrevPage();
        ShowList(panel.Get(), false);
    } else if (name.starts_with("New")) {
        // Load the marked player, who continues to play if the dialog for the new name is cancelled.
        LoadMarkedPlayer();
        OpenNameEntry(true);
        if (panel)
            panel->Close();
    } else if (name.starts_with("DeleteQuestion")) {
        PanelManager::Instance().AddPanel("Profile_Delete");
    } else if (name.starts_with("DeleteOK")) {
        ChangePlayer([&] { profile.DeleteCurrentProfile(); });
        ShowList(PanelManager::Instance().FindPanel("SelProfile"), true);
        UpdateMainMenu();
    } else if (name.starts_with("btn_ok")) {
        AcceptName(*control, *panel.Get());
    }
}

void ShowCurrentName(const PaneObject& panel, const char* label)
{
    const std::u16string* name = Profile::Instance().GetCurrentName();
    if (auto* text = panel.FindChild<Model>(label))
        text->SetTextW(name ? EscapeTags(*name) : u"");
}
} // namespace PlayerDialog
