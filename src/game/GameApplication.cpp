#include "game/GameApplication.h"

#include "Testing/TestManager.h"

// --- The start ---

void GameApplication::InitializeSingletons()
{
    CreateEngineServices();
}

void GameApplication::InitializeProfile() {}

// --- A frame ---

void GameApplication::ForwardKeyUp(char key)
{
    Application::ForwardKeyUp(key);
}

void GameApplication::Poll() {}

void GameApplication::OnDraw(Gfx&) {}

void GameApplication::OnBeginScene() {}

// --- The end ---

bool GameApplication::IsRunOver()
{
    return TestManager::Instance().AreAllTestsFinished();
}

void GameApplication::OnQuit() {}
