#include "game/GameApplication.h"

#include "Testing/TestManager.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/profile/Profile.h"
#include "game/scores/OnlineScores.h"

namespace {
const std::string* GetCurrentChapter()
{
    const GameLevel* level = GameManager::CurrentLevel();
    return level ? &level->GetChapter() : nullptr;
}
} // namespace

// --- The start ---

void GameApplication::InitializeSingletons()
{
    Profile::Instance().SetChapterSource(GetCurrentChapter);
    // Create the manager before the engine's services, so that SingletonRegistry destroys it after them. The
    // levels need it until the last panel is destroyed.
    CreateGameManager().release();
    SingletonRegistry::Add([] { delete GameManager::Current(); });
    CreateEngineServices();
}

std::unique_ptr<GameManager> GameApplication::CreateGameManager()
{
    return std::make_unique<GameManager>();
}

void GameApplication::InitializeProfile()
{
    Profile& profile = Profile::Instance();
    profile.SetCommonFactory([] { return std::make_unique<ProfileCommon>(); });
    profile.SetUniqueFactory([] { return std::make_unique<ProfileUnique>(); });
    profile.Initialize(GetAppName(), "Profiles");
    if (!profile.Load())
        profile.CreateDefaultProfile();
}

// --- A frame ---

bool GameApplication::Update()
{
    // Delete ended levels only after the outermost update. Updates can be nested: a test that runs during an
    // update can play recorded input, and each recorded frame has an update of its own.
    ++m_updateDepth;
    const bool goesOn = Application::Update();
    if (--m_updateDepth == 0 && GameManager::Current())
        GameManager::Current()->DeleteEndedLevels();
    return goesOn;
}

void GameApplication::OnActivate(bool active)
{
    Application::OnActivate(active);
    // Save: a player who switches to another program may shut down the computer, which also ends the game.
    if (GameManager* manager = GameManager::Current(); manager && !active)
        manager->SaveSoon();
}

void GameApplication::ForwardKeyUp(char key)
{
    Application::ForwardKeyUp(key);
    if (GameManager* manager = GameManager::Current())
        manager->OnChar(key);
}

void GameApplication::Poll()
{
    if (OnlineScores::IsAlive())
        OnlineScores::Instance().Poll();
}

bool GameApplication::IsTouchMeantForZone(const TransformNode& button, math::vector2 point)
{
    GameLevel* level = GameManager::CurrentLevel();
    return level && level->IsTouchMeantForZone(button, point);
}

void GameApplication::OnDraw(Gfx& gfx)
{
    if (GameManager* manager = GameManager::Current())
        manager->OnDraw(gfx);
}

void GameApplication::OnBeginScene()
{
    if (GameManager* manager = GameManager::Current())
        manager->OnBeginScene();
}

// --- The end ---

bool GameApplication::IsRunOver()
{
    return TestManager::Instance().AreAllTestsFinished();
}

void GameApplication::OnQuit()
{
    if (GameManager* manager = GameManager::Current())
        manager->CloseAllLevels();
}
