/*
 * Plays glints over the entrance to a search. Start only arms a delay. Update then fades the node
 * in, repeats one flip-book a random number of times, and moves on to the next after a pause, so
 * nothing appears unless it is called with the elapsed time. Stop ends the wait as well as the
 * display.
 */
#include "adventure/scene/advHOHighLightSprite.h"

#include "adventure/scene/ActionGuide.h"
#include "adventure/scene/HOStage.h"
#include "adventure/scene/RandomChoice.h"
#include "game/GameProperties.h"
#include "game/level/CountDown.h"
#include "scene/sprites/SpriteAnim.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

namespace {
template <class Number>
Number OrDefault(Number property, Number fallback)
{
    return property == -1 ? fallback : property;
}
} // namespace

advHOHighLightSprite::advHOHighLightSprite(Model& node, std::string chapter)
    : m_chapter(std::move(chapter)), m_node(&node)
{
    node.SetVisible(false);
    for (Model* sparkle : node.FindChildren<PanelControl>("highlight_over_*"))
        m_sparkles.emplace_back(sparkle);
    if (const char* location = node.GetAttributeString("HOname"))
        m_location = location;

    const GameProperties& properties = GameProperties::Instance();
    m_fewestPlays = OrDefault(properties.GetInt("HOHighLight_MinShowCases"), 2);
    m_mostPlays = OrDefault(properties.GetInt("HOHighLight_MaxShowCases"), 5);
    m_pause = OrDefault(properties.GetFloat("HOHighLight_PauseBetweenAnims"), 1.0f);
    m_delay = OrDefault(properties.GetFloat("HOHighLight_Delay"), 1.0f);
    // Needed if only one of the two properties is set: a minimum of 7 with the default maximum of
    // 5 gives the range 5 to 7.
    if (m_mostPlays < m_fewestPlays)
        std::swap(m_mostPlays, m_fewestPlays);
}

bool advHOHighLightSprite::IsActive(bool start)
{
    const bool open = GetHOStage(m_location, m_chapter) > 0;
    if (open && start)
        Start();
    return open;
}

void advHOHighLightSprite::Refresh()
{
    if (IsActive(false) && AreGlintsEnabled())
        Start();
    else
        Stop(true);
}

void advHOHighLightSprite::Start()
{
    if (!std::exchange(m_active, true))
        m_delayLeft = m_delay;
}

void advHOHighLightSprite::Stop(bool fade)
{
    if (!std::exchange(m_active, false))
        return;
    // A delay that is still running means that the node hasn't been shown yet, so there is nothing
    // to fade.
    const bool shown = std::exchange(m_delayLeft, -1.0f) < 0;
    if (!shown || !m_node)
        return;
    if (fade)
        m_node->PlayAnimationThen("fadeout", [](TransformNode* faded) { faded->SetVisible(false); });
    else
        m_node->SetVisible(false);
}

void advHOHighLightSprite::Update(float time)
{
    if (CountDown(m_delayLeft, time) && m_node) {
        m_node->SetVisible(true);
        m_node->PlayAnimation("fadein");
        // Drops a pause left from before the last Stop, which would otherwise switch to the next
        // sparkle too early.
        m_pauseLeft = -1;
        ShowSparkle(0);
    }
    if (CountDown(m_pauseLeft, time))
        ShowSparkle(m_current + 1);
    if (const SpriteAnim* flipBook = m_playsLeft > 0 ? GetFlipBook() : nullptr;
        flipBook && !flipBook->IsPlaying()) {
        // With m_playsLeft at 3, the end of the first play leaves 2 and starts the next one. The
        // end of the third leaves 0 and starts the pause.
        if (--m_playsLeft > 0)
            PlaySparkle();
        else
            m_pauseLeft = m_pause;
    }
}

void advHOHighLightSprite::ShowSparkle(std::size_t index)
{
    if (m_sparkles.empty())
        return;
    m_current = index % m_sparkles.size();
    // At least one play is needed: with 0, Update wouldn't start the pause, and the sparkles would
    // stop.
    m_playsLeft = std::max(MakeRandom().NextInt(m_fewestPlays, m_mostPlays), 1);
    for (std::size_t i = 0; i < m_sparkles.size(); ++i) {
        if (m_sparkles[i])
            m_sparkles[i]->SetVisible(i == m_current);
    }
    PlaySparkle();
}

void advHOHighLightSprite::PlaySparkle()
{
    if (SpriteAnim* flipBook = GetFlipBook()) {
        flipBook->SetResetAtEnd(true);
        flipBook->SetPlaying(true);
    }
}

SpriteAnim* advHOHighLightSprite::GetFlipBook() const
{
    // Needs a non-empty list. Update gets here only while m_playsLeft is above 0, and ShowSparkle
    // sets it after its check for an empty list.
    const ref<Model>& sparkle = m_sparkles[m_current];
    return sparkle ? dynamic_cast<SpriteAnim*>(sparkle->GetSprite(0)) : nullptr;
}
