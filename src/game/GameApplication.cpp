#include "game/GameApplication.h"

#include "Testing/TestManager.h"
#include "game/profile/Profile.h"
#include "game/scores/OnlineScores.h"

// --- The start ---

void GameApplication::InitializeSingletons()
{
    Profile::Instance();
    CreateEngineServices();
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

void GameApplication::ForwardKeyUp(char key)
{
    Application::ForwardKeyUp(key);
}

void GameApplication::Poll()
{
    if (OnlineScores::IsAlive())
        OnlineScores::Instance().Poll();
}

void GameApplication::OnDraw(Gfx&) {}

void GameApplication::OnBeginScene() {}

// --- The end ---

bool GameApplication::IsRunOver()
{
    return TestManager::Instance().AreAllTestsFinished();
}

void GameApplication::OnQuit()
{
    if (Profile::IsAlive())
        Profile::Instance().Save();
}
