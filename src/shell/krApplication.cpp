#include "shell/krApplication.h"

#include "Testing/TestManager.h"
#include "anim/AnimationManager.h"
#include "app/IPlatformApplication.h"
#include "audio/SoundManager.h"
#include "core/InputRecord.h"
#include "core/Timer.h"
#include "game/Cursors.h"
#include "game/GameProperties.h"
#include "game/ValueNames.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "loading/file.h"
#include "render/Gfx.h"
#include "render/images/gFilter.h"
#include "scene/NodePixels.h"
#include "scene/Stage.h"
#include "shell/UiCallbackTable.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/debug/Cheats.h"
#include "shell/krCommon.h"
#include "shell/krUnique.h"
#include "shell/menus/Controls.h"
#include "shell/menus/MainMenu.h"
#include "shell/menus/krWalkthrough.h"
#include "shell/story/krGameManager.h"
#include "ui/controls/PanelControlSliderHor.h"

#include <algorithm>
#include <filesystem>
#include <map>

namespace {
// The names and ids of the events that animations can send.
constexpr AnimationManager::Event ANIMATION_EVENTS[] = {{"null", 0}, {"event1", 1}, {nullptr, 0}};

// Restores the saved picture settings. On the first start, there are none, so saves the current settings,
// with a neutral `brightness`.
void RestoreDisplay(krCommon& common)
{
    Gfx& gfx = Gfx::Instance();
    float gamma, contrast, brightness;
    if (common.GetLaunchCount() == 0) {
        gfx.GetGamma(gamma, contrast, brightness);
        common.SetDisplay(gamma, contrast, 0.5f);
    }
    common.GetDisplay(gamma, contrast, brightness);
    gfx.SetGamma(gamma, contrast, brightness);
}

void AddCheats(GameManager& manager)
{
    struct Cheat {
        const char* name;
        const char* keys;
        bool active = false;
    };
    constexpr Cheat cheats[] = {
        {CHEAT_KEYS, "QXJ", true},   {CHEAT_WHOLE_MAP, "WUV"},   {CHEAT_DEBUG_PANEL, "KQ"},
        {CHEAT_DEBUG, "YHR"},        {CHEAT_ADD_ITEMS, "ZEK"},   {CHEAT_AUTO_PLAY, "VOYL"},
        {CHEAT_SOUND_LIST, "PRIMT"}, {CHEAT_FRAMES, "\t"},       {CHEAT_BONUS, "KEVLA"},
        {CHEAT_ALL_FACTS, "MIRGO"},  {CHEAT_ALL_CLUES, "TANDU"}, {CHEAT_LIST_ALL, "RUXBEL"},
        {CHEAT_SELECT_TEST, "OMF"},
    };
    for (const Cheat& cheat : cheats)
        manager.AddCheat(cheat.name, cheat.keys, cheat.active, true);
}
} // namespace

krApplication::krApplication()
{
    m_screenWidth = 1280;
    m_screenHeight = 720;
    m_verticalSync = true;
    SetWindowed(false);
}

// --- The start ---

void krApplication::InitializeSingletons()
{
    GameApplication::InitializeSingletons();
    AnimationManager::Instance().SetEventTable(ANIMATION_EVENTS);
    // The switch "-Without Graphics" also counts as a test, which passes as soon as the game starts without
    // graphics.
    if (!App::HasGraphics())
        TestManager::Instance().FinishTest("-Without", "Graphics");
}

std::unique_ptr<GameManager> krApplication::CreateGameManager()
{
    return std::make_unique<krGameManager>();
}

void krApplication::InitializeProfile()
{
    Profile& profile = Profile::Instance();
    profile.SetCommonFactory(CreateCommon);
    profile.SetUniqueFactory(CreateUnique);
    profile.Initialize("somedata", "not used");
    SetProfileVersion(6);
    if (!profile.Load())
        profile.CreateDefaultProfile();
    krCommon& common = *krCommon::Current();
    RestoreDisplay(common);
    common.IncrementLaunchCount();
}

bool krApplication::OnInitialize()
{
    if (!Application::OnInitialize()) {
        SetError("Can't init app");
        return false;
    }
    SetFilePrefix("low_");
    Stage::Instance().HideCursor();
    RegisterCallbacks();

    GameManager& manager = krGameManager::Instance();
    if (file::Exists("quorlin cheats.rtf"))
        AddCheats(manager);
    GameProperties::Instance().LoadFile("data/GameProperties.xml");
    AchievementManager::Instance().Load();
    for (const char* collection : krBonusMaterials::COLLECTIONS)
        manager.AddCollection(collection);
    krWalkthrough::Instance().Load("walkthrough/walkthrough.txt");
    return true;
}

void krApplication::OnLoadingFinished()
{
    OpenVitalPanel("Main_Loading_zoom");
}

void krApplication::ShowMainMenu()
{
    Stage::Instance().ShowCursor();
    Stage::Instance().SetCursorImage("cursor", 0);
    OpenVitalPanel("MainMenu");
}

void krApplication::ConfigureManagers()
{
    SignalManager::Instance().Grow(2);
    AnimationManager::Instance().SetEventTable(ANIMATION_EVENTS);
}

// --- Signals ---

void krApplication::RegisterCallbacks()
{
    UiCallbackTable::Register();
    m_sliderCommittedSlot.Connect(SIGNAL_SLIDER_COMMITTED, this, &krApplication::OnSliderMoved);
    m_sliderMovedSlot.Connect(SIGNAL_SLIDER_MOVED, this, &krApplication::OnSliderMoved);
    m_buttonEnteredSlot.Connect(SIGNAL_BUTTON_ENTERED, this, &krApplication::OnButtonEntered);
    m_pauseSlot.Connect(SIGNAL_PAUSE, this, &krApplication::OnPauseChanged);
}

void krApplication::OnSliderMoved(SignalArgument slider)
{
    const auto* moved = slider.As<PanelControlSliderHor>();
    if (!moved || !NameContains(*moved, "brightness"))
        return;
    float gamma, contrast, brightness;
    Gfx::Instance().GetGamma(gamma, contrast, brightness);
    Gfx::Instance().SetGamma(moved->GetValue(), contrast, brightness);
    krCommon::Current()->SetDisplay(moved->GetValue(), contrast, brightness);
}

void krApplication::OnButtonEntered(SignalArgument button)
{
    const auto* entered = button.As<PanelControl>();
    const PaneObject* panel = entered && entered->GetName() == "Close" ? entered->GetPane() : nullptr;
    if (panel && panel->GetName() == "Bonus_Materials")
        PlaySoundEffect("bonus_sel_1");
}

void krApplication::OnPauseChanged(SignalArgument paused)
{
    if (GameManager* manager = GameManager::Current())
        manager->PauseScene(paused.AsInt() != 0);
}

// --- Files of the players ---

void krApplication::OnProfileError(int kind)
{
    if (kind == PROFILE_ERROR_SAVE) {
        std::error_code error;
        ShowMessageBox(
            "The game could not be saved. The disk may be full, or this folder write-protected:\n" +
            std::filesystem::absolute(GetAppDataPath(), error).string() +
            "\n\nYou can go on playing, and it will try again. Until it can, leaving the game loses "
            "your progress.");
        return;
    }
    if (kind != PROFILE_ERROR_PLAYER && kind != PROFILE_ERROR_COMMON)
        return;
    m_profileErrorPending = true;
    if (MainMenu::Find())
        ShowProfileCorrupted();
}

void krApplication::ShowProfileCorrupted()
{
    m_profileErrorPending = false;
    PanelManager::Instance().AddPanel("Notification_ProfileCorrupted");
}

// --- Layout ---

void krApplication::GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                                int& viewHeight)
{
    Application::GetViewport(screen, width, height, viewWidth, viewHeight);
    viewWidth = width;
    viewHeight = height;
}

void krApplication::ChooseWideMode(float heightByWidth)
{
    constexpr float widestNormal = 0.609076f;
    Gfx& gfx = Gfx::Instance();
    gfx.SetWideScreen(gfx.IsWindowed() || heightByWidth < widestNormal);
}

float krApplication::GetTextScale()
{
    Gfx& gfx = Gfx::Instance();
    if (gfx.IsWindowed())
        return 1;
    int width = 0;
    int height = 0;
    gfx.GetDesktopSize(width, height);
    // Without graphics, there is no desktop that the text has to fit.
    if (width <= 0 || height <= 0)
        return 1;
    const float desktop = static_cast<float>(width) / static_cast<float>(height);
    gfx.GetResolution(width, height);
    const float game = static_cast<float>(width) / static_cast<float>(height);
    return std::min(desktop / game, 1.0f);
}

bool krApplication::OnDeviceCheck()
{
    // Set the system cursor again, in case the switch to or from full screen has reset it.
    if (Stage::Instance().IsSystemCursor())
        krGameManager::Instance().ShowCursor(CURSOR_PLAIN);
    return Application::OnDeviceCheck();
}

// --- A frame, and the end ---

float krApplication::GetDeltaTime()
{
    Timer& timer = Timer::Instance();
    // Without graphics, nobody watches, so each frame can cover more time. Films then advance by one second a
    // frame, and animations by 0.1 seconds, which is Timer's limit. Recorded input sets its own times.
    if (TestManager::Instance().HasTest("-Without", "Graphics") && !InputRecord::IsPlaying()) {
        timer.SetDeltaTime(1);
        timer.SetRawDeltaTime(1);
    }
    return timer.GetDeltaTime();
}

void krApplication::OnKeyUp(char key)
{
    constexpr char f1 = 0x70;
    if (!krGameManager::Instance().IsCheatActive(CHEAT_KEYS))
        return;
    if (key == 'U')
        MainMenu::OfferBonusChapter();
    else if (key == f1)
        PanelManager::Instance().NewPanel("DebugPanel");
}

void krApplication::OnQuit()
{
    if (!Profile::IsAlive() || !GameManager::Current())
        return;
    DiscardUnfinishedPlay();
    Profile& profile = Profile::Instance();
    // If the list of players is open, the next start continues with the player who is marked there. So this
    // player also counts as having left the game.
    if (PanelManager::Instance().FindPanel("SelProfile"))
        profile.LoadCurrentProfile();
    if (IsSet(GAME_STARTED))
        profile.SetGlobalInt(GAME_QUIT, 1);
    if (!profile.Save())
        profile.SaveCommon();
}

// --- Functions for other files ---

namespace {
// Maps the resource numbers of the loaded cursors to the ids that the window has given them.
struct Cursors : Singleton<Cursors> {
    std::map<int, int> numbers;
};
} // namespace

int LoadCursorCached(int resource)
{
    const auto [cursor, isNew] = Cursors::Instance().numbers.try_emplace(resource);
    if (isNew)
        cursor->second = Application::Current()->GetPlatformApplication()->LoadCursor(resource);
    return cursor->second;
}

void BlurNodeTexture(Model* node)
{
    BlurNode(gFilter(3), node);
}
