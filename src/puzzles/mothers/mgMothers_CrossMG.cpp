#include "minigames/choosing/mgPassword.h"
#include "puzzles/FramedPuzzle.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"

namespace {
constexpr char ROTATION_TIMER[] = "Rotation";
constexpr char RISE_TIMER[] = "Cross";
constexpr float ROTATION_TIME = 0.2f;
constexpr float FALL_TIME = 0.5f;
constexpr float TIME_UNTIL_RISE = 1;
// The digit that stands for a turn backwards in the code of mgPassword.
constexpr int BACKWARDS = 2;

const PuzzleTable TABLE = {
    .finished = {PuzzleFlag::Chapter, "mothers_cross_mg_finished"},
    .lockTime = 3,
    .returnTo = "Temple Doors",
};

// The cross at the temple's doors, which the player turns like a key, forwards and backwards. After each
// correct turn, one more of its skulls sparkles and glows. After a wrong turn, the cross falls down, and the
// player must start again.
class mgMothers_CrossMG : public FramedPuzzle<mgPassword>
{
public:
    mgMothers_CrossMG() : FramedPuzzle(TABLE) {}

    void OnTimer(const std::string& name) override
    {
        if (name == ROTATION_TIMER) {
            EndRotation();
        } else if (name == RISE_TIMER) {
            ShowStanding(true);
            LockInput(FALL_TIME);
        } else {
            FramedPuzzle::OnTimer(name);
        }
    }

    void OnWin() override
    {
        // If the puzzle is skipped, let all skulls glow.
        for (Model* glow : FindNodes("glow*")) {
            if (!glow->IsVisible())
                FadeIn(glow, ROTATION_TIME);
        }
        FramedPuzzle::OnWin();
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        m_crossUp = FindNode("cross_up");
        m_crossDown = FindNode("cross_down");
        Show(m_crossDown.Get(), false);
        ShowNodes("zone_item_*", true, 0.3f);
    }

    void OnDigitRight(int position, int digit) override
    {
        PlaySoundEffect("Cross_Rotat");
        if (!m_crossUp)
            return;
        StartRotation(digit == BACKWARDS);
        if (Model* skull = FindNode("scull" + std::to_string(position + 1)))
            Sparkle(skull);
        FadeIn(FindNode("glow" + std::to_string(position + 1)), ROTATION_TIME);
        SetTimer(ROTATION_TIMER, ROTATION_TIME);
    }

    void OnDigitWrong(int, int) override
    {
        PlaySoundEffect("CrossFail");
        EndRotation();
        ShowStanding(false);
        for (const ref<ParticleEmitter>& emitter : m_emitters) {
            if (emitter)
                emitter->Stop();
        }
        m_emitters.clear();
        ShowNodes("glow*", false, FALL_TIME);
        SetTimer(RISE_TIMER, TIME_UNTIL_RISE);
        LockInput(TIME_UNTIL_RISE);
        ResetInput();
    }

private:
    // Hides the cross, and shows the frames of the rotation instead.
    void StartRotation(bool backwards)
    {
        EndRotation();
        m_rotation = Model::Create(GetGamePanel());
        m_rotation->SetName("cross_rotation");
        m_rotation->SetModelByNameWithLayer("CrossRotation", m_crossUp->GetLayer());
        m_rotation->SetPosition(m_crossUp->GetPositionIn(GetGamePanel()));
        m_rotation->SetSpriteAnimsReverse(backwards);
        m_rotation->SetSpriteAnimsProgress(0);
        StopAndShow(m_crossUp.Get(), false);
    }

    void EndRotation()
    {
        if (!m_rotation)
            return;
        m_rotation->Release();
        m_rotation = nullptr;
        Show(m_crossUp.Get());
    }

    void Sparkle(Model* skull)
    {
        if (ParticleEmitter* emitter =
                ParticleManager::Instance().CreateEmitter(skull, "Diary_event", 0, 0)) {
            emitter->SetMotionNode(skull);
            m_emitters.emplace_back(emitter);
        }
    }

    void ShowStanding(bool standing)
    {
        Fade(m_crossUp.Get(), standing, FALL_TIME);
        Fade(m_crossDown.Get(), !standing, FALL_TIME);
    }

    ref<Model> m_crossUp;
    ref<Model> m_crossDown;
    ref<Model> m_rotation;
    std::vector<ref<ParticleEmitter>> m_emitters;
};

const RegisterLevel<mgMothers_CrossMG> registration("CrossMG", "Mothers");
} // namespace
