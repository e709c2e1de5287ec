#pragma once

#include "app/Application.h"

#include <memory>

class GameManager;

// Base class of an adventure game's application. Connects the services of src/game/ to the engine's start,
// frames, keys and exit.
class GameApplication : public Application
{
public:
    void InitializeSingletons() override;
    virtual std::unique_ptr<GameManager> CreateGameManager();
    void InitializeProfile() override;

    bool Update() override;
    void OnActivate(bool active) override;
    void ForwardKeyUp(char key) override;
    void Poll() override;
    bool IsTouchMeantForZone(const TransformNode& button, math::vector2 point) override;
    void OnDraw(Gfx& gfx) override;
    void OnBeginScene() override;

    bool IsRunOver() override;
    void OnQuit() override;

private:
    int m_updateDepth = 0;
};
