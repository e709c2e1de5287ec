#include "shell/bonus/krBonusMaterials.h"

#include "app/Application.h"
#include "app/IPlatformApplication.h"
#include "audio/MusicManager.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "loading/file.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/debug/Cheats.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/Controls.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr const char* MENU = "Bonus_Materials";
constexpr const char* MUSIC = "BonusMaterials";
constexpr const char* NO_MUSIC = "silence";
constexpr const char* REPLAYING = "Cutscene_Replay";

using enum krDiary::BonusMode; // each value is a book

std::string GetUnlockKey(const std::string& section)
{
    return "BonusMaterials_" + section;
}

bool IsGameFinished()
{
    return IsSet(GAME_OVER) || GameManager::Current()->IsCheatActive(CHEAT_BONUS);
}

void StartMusic(const std::string& name)
{
    MusicManager::Instance().Play(name, false);
}

// --- Books ---

void SelectPagesScope()
{
    Profile::Instance().SetLocalScope("BonusMaterials_All");
}

void TurnToFirstPage(int book)
{
    krDiary::SetCurrentPage(0, krDiary::BONUS, book);
}

void ShowBook(int book, bool withLastPage = true)
{
    krDiary::SetCurrentMode(book, krDiary::BONUS);
    const int pageCount = krDiary::GetPageCount(krDiary::BONUS, book);
    for (int page = 0; page < pageCount; ++page)
        krDiary::SetPageOpened(krDiary::BONUS, page, book, withLastPage || page < pageCount - 1);
    krDiary::Instance().OpenBonusBook();
}

void ShowFromFirstPage(int book)
{
    TurnToFirstPage(book);
    ShowBook(book);
}

void ShowReplayBook(krBonusMaterials& section, int book, bool returning)
{
    AchievementManager::Instance().ClearNotifications();
    if (returning) {
        DiscardUnfinishedPlay();
        PanelManager::Instance().CloseAllPanels(false);
        section.OpenMenu(false);
    } else {
        TurnToFirstPage(book);
    }
    SelectPagesScope();
    ShowBook(book);
}

void ChangeSlide(const PanelControl& button, const char* attribute)
{
    const ref<PaneObject> slide(button.GetPane());
    if (slide && slide->HasStringAttribute(attribute))
        PanelManager::Instance().AddPanel(slide->GetAttributeString(attribute));
    if (slide)
        slide->Close();
}

// --- Copies ---

void Export(const std::string& sourceFolder, const std::string& file, const char* targetFolder)
{
    constexpr int documents = 1;
    IPlatformApplication* platform = Application::Current()->GetPlatformApplication();
    if (!platform)
        return;
    const std::string ownFolder = platform->SpecialFolder(documents) + Application::Current()->GetAppName();
    const std::string folder = ownFolder + "/" + targetFolder;
    for (const std::string& each : {ownFolder, folder})
        if (!platform->DirectoryExists(each))
            platform->CreateDirectory(each);

    const std::string source = sourceFolder + "/" + file;
    const std::string target = folder + "/" + file;
    if (file::CopyToDisk(source, target)) {
        platform->ShellOpen(folder);
        return;
    }
    Log("krBonusMaterials: can't copy %s to %s, the player gets no copy", source.c_str(), target.c_str());
    Application::Current()->ShowMessageBox("The copy could not be made. The disk may be full, or this folder "
                                           "write-protected:\n" +
                                           folder);
}
} // namespace

// --- The menu ---

bool krBonusMaterials::OpenMenu(bool newPanel)
{
    if (IsMenuOpen())
        return false;
    UpdateUnlockFlags();
    PanelManager& panels = PanelManager::Instance();
    m_menu = newPanel ? panels.NewPanel(MENU) : panels.AddPanel(MENU);
    if (!m_menu)
        return false;
    for (auto* button : m_menu->FindChildren<PanelControlButton>("*")) {
        if (button->GetName() != "Close")
            button->SetEnabled(IsSectionUnlocked(button->GetName()));
        if (CollectionOfItems* figures = krCollectionOfFigures::Find();
            figures && button->GetName() == figures->GetName())
            figures->SetupPanel(button);
    }
    StartMusic(MUSIC);
    return true;
}

bool krBonusMaterials::IsMenuOpen()
{
    return PanelManager::Instance().FindPanel(MENU) != nullptr;
}

void krBonusMaterials::CloseMenu()
{
    if (m_menu)
        m_menu->Close();
    PanelManager::Instance().AddPanel("MainMenu");
}

bool krBonusMaterials::IsSectionUnlocked(const std::string& section)
{
    return IsSet(GetUnlockKey(section));
}

void krBonusMaterials::SetSectionUnlocked(const std::string& section, bool unlocked)
{
    Profile::Instance().SetGlobalInt(GetUnlockKey(section), unlocked);
    Profile::Instance().Save();
}

void krBonusMaterials::UpdateUnlockFlags()
{
    Profile& profile = Profile::Instance();
    for (const char* section : {"Wallpapers", "Figures"})
        if (const CollectionOfItems* collection = GameManager::Current()->FindCollection(section))
            profile.SetGlobalInt(GetUnlockKey(section), collection->CountAddedItems() > 0);
    for (const char* section : {"MakingOf", "DeletedScenes", "Achievements", "CutScenes", "Music",
                                "HiddenObject", "Puzzles", "Kestrune2"})
        profile.SetGlobalInt(GetUnlockKey(section), 1);
    profile.Save();
}

void krBonusMaterials::UnlockAll()
{
    AchievementManager::Instance().UnlockAll();
    for (const char* name : COLLECTIONS)
        if (CollectionOfItems* collection = GameManager::Current()->FindCollection(name))
            collection->AddAllItems();
}

// --- The books ---

void krBonusMaterials::OpenMakingOf()
{
    if (!IsGameFinished())
        SelectPagesScope();
    ShowFromFirstPage(MAKING_OF);
}

void krBonusMaterials::OpenWallpapers()
{
    SelectPagesScope();
    ShowFromFirstPage(WALLPAPERS);
}

void krBonusMaterials::OpenCutScenes()
{
    Profile::Instance().SetSessionInt(REPLAYING, 0);
    SelectPagesScope();
    if (krDiary::GetCurrentPage(krDiary::BONUS, FILMS) < 0)
        TurnToFirstPage(FILMS);
    // The last page shows the films of the bonus chapter. Include it only if the player opens the book from
    // the bonus menu, not from the main menu.
    ShowBook(FILMS, IsMenuOpen());
}

void krBonusMaterials::OpenAlternativeReality()
{
    SelectPagesScope();
    ShowFromFirstPage(ALTERNATIVE_REALITY);
}

void krBonusMaterials::OpenMissingCharacters()
{
    SelectPagesScope();
    ShowFromFirstPage(MISSING_CHARACTERS);
}

void krBonusMaterials::OpenHiddenObjectScenes(bool returning)
{
    ShowReplayBook(*this, SEARCHES, returning);
}

void krBonusMaterials::OpenPuzzles(bool returning)
{
    ShowReplayBook(*this, PUZZLES, returning);
}

void krBonusMaterials::OpenLockedBook()
{
    if (!IsGameFinished()) {
        PanelManager::Instance().AddPanel("ContentLocked");
        return;
    }
    SelectPagesScope();
    ShowFromFirstPage(LOCKED_BOOK);
}

void krBonusMaterials::OpenDeletedScenes()
{
    PanelManager::Instance().AddPanel(IsGameFinished() ? "Deleted_Scenes" : "ContentLocked");
}

// --- Slides ---

void krBonusMaterials::OpenFromScratch()
{
    PanelManager::Instance().AddPanel("MakingOf_FromScratch1");
}

void krBonusMaterials::NextSlide(PanelControl* button)
{
    ChangeSlide(*button, "NextPanel");
}

void krBonusMaterials::PrevSlide(PanelControl* button)
{
    ChangeSlide(*button, "PrevPanel");
}

// --- Films ---

void krBonusMaterials::PlayCutscene(const std::string& movie, const std::string& chapter)
{
    krGameManager& manager = krGameManager::Instance();
    // Don't set REPLAYING if the film can't start now: the next film of the story would then count as a
    // replay.
    if (!manager.AcceptsRequests())
        return;
    Profile::Instance().SetSessionInt(REPLAYING, 1);
    const PaneObject* mainMenu = MainMenu::Find();
    if (mainMenu && mainMenu->FindChild<Model>("button_cut_scenes")) {
        manager.ReplayMovie(movie, chapter, MainMenu::GetReturnTransition(), true, true);
    } else {
        manager.ReplayMovie(movie, chapter, std::nullopt, true, true, false, false);
        StartMusic(NO_MUSIC);
    }
}

void krBonusMaterials::PlayBloodyIntroduction()
{
    PlayCutscene("Main_Bloody_Introduction", "Intro");
}

bool krBonusMaterials::IsReplaying()
{
    return Profile::Instance().GetSessionInt(REPLAYING) > 0;
}

bool krBonusMaterials::FinishReplay()
{
    Profile& profile = Profile::Instance();
    profile.ReleaseLocks();
    if (!IsMenuOpen())
        return false;
    StartMusic(MUSIC);
    profile.SetSessionInt(REPLAYING, 0);
    return true;
}

// --- Music ---

void krBonusMaterials::OpenMusic()
{
    const PaneObject* panel = PanelManager::Instance().AddPanel("Bonus_Music");
    if (!panel)
        return;
    for (auto* button : panel->FindChildren<PanelControlButton>("*"))
        OfferControl(*button, NameContains(*button, "Save_") || NameContains(*button, "Play_") ||
                                  NameContains(*button, "Close"));
    StartMusic(NO_MUSIC);
}

void krBonusMaterials::PlayTrack(TransformNode* entry, bool play)
{
    if (!entry)
        return;
    StartMusic(play ? GetTextAttribute(*entry, "TrackName") : NO_MUSIC);
    const TransformNode* list = entry->GetParent();
    if (!list)
        return;
    const TransformNode* playing = play ? entry : nullptr;
    for (auto* button : list->FindChildren<PanelControlButton>("Play_*"))
        OfferControl(*button, button->GetParent() != playing);
    for (auto* button : list->FindChildren<PanelControlButton>("Stop_*"))
        OfferControl(*button, button->GetParent() == playing);
}

void krBonusMaterials::CloseMusic()
{
    StartMusic(MUSIC);
}

// --- Copies ---

void krBonusMaterials::SaveWallpaper(const std::string& name)
{
    Export("wallpapers", name + ".jpg", "WallPapers");
}

void krBonusMaterials::SaveTrack(TransformNode* entry)
{
    if (entry)
        Export("bonus_music", GetTextAttribute(*entry, "TrackName") + ".mp3", "Music");
}
