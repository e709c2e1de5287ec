/*
 * Raises a count with each wrong click, lowers it over time, and compares it with a limit from the
 * game properties. Add leaves the comparison to the scene.
 */
#include "adventure/search/WrongClicks.h"

#include "adventure/scene/advAdventure.h"
#include "adventure/search/CrazyCursor.h"
#include "audio/SoundManager.h"
#include "core/RunSettings.h"
#include "game/GameProperties.h"

void WrongClicks::Drain(float time)
{
    if (m_count > 0)
        m_count -= GameProperties::Instance().GetFloat("AdvAllowedClicksPersSecond") * time;
}

void WrongClicks::Add()
{
    PlaySoundEffect("ho_wrong");
    m_count += 1;
    m_scene.CheckWrongClicks();
}

bool WrongClicks::Check()
{
    // The limit itself is still allowed: if it is 5, a count of 5 passes and 5.1 doesn't.
    if (m_count <= static_cast<float>(GameProperties::Instance().GetInt("AdvMaxClicks")))
        return false;
    m_scene.ShowCrazyCursor();
    Reset();
    return true;
}

void WrongClicks::ShowCrazyCursor()
{
    if (GetRunSettings().IsTouchScreen())
        (new CrazyCursorModel(m_scene))->Start("iBrokenGlass", "fadeout");
    else
        (new CrazyCursorAnim(m_scene))->Start("crazy");
}
