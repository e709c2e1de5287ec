/*
 * Plays a film through a gfxVideo, using two textures that hold neighbouring frames. Setup opens
 * the film, creates the textures and buffers the first frames. After that, Update advances the
 * player and fetches the frames that are due, and Draw blends the two textures by the player's
 * progress. Once the player's Update fails, the player is destroyed but the textures stay, so
 * Update, Draw, Pause and Resume allow for a null player.
 */
#include "scene/sprites/SpriteVideo.h"

#include "audio/MusicManager.h"
#include "core/App.h"
#include "core/Log.h"
#include "core/Performance.h"
#include "core/RunSettings.h"
#include "core/Timer.h"
#include "loading/file.h"
#include "platform/System.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "video/gfxVideo.h"

#include <algorithm>
#include <cmath>

namespace {
// In seconds. If MeasurePerformance returns more than this, the machine is too slow for the large films.
constexpr float SLOW_MACHINE = 0.12f;
constexpr float LONGEST_DRIFT = 0.2f;
// The two buffering times are in milliseconds, SLOW_FRAME is in seconds.
constexpr int LONGEST_BUFFERING = 2000;
constexpr int BUFFERING_STEP = 5;
constexpr float SLOW_FRAME = 0.045f;

int s_videoTextures = 0;
} // namespace

SpriteVideo::SpriteVideo(TransformNode* owner) : Sprite(owner)
{
    m_activationSlot.Connect(SIGNAL_ACTIVATION, this, &SpriteVideo::OnActivation);
}

SpriteVideo::~SpriteVideo()
{
    // The player goes first, because it still has one of the textures as its display texture.
    m_player.reset();
    for (int texture : m_textures)
        ReleaseTexture(texture);
    DelayedLog::Instance().Save();
}

bool SpriteVideo::FileExists(const std::string& path)
{
    return file::Exists(path);
}

void SpriteVideo::Open(const SPRITE_DESCRIPTOR& description)
{
    std::string path = description.texture;
    const float seconds = MeasurePerformance();
    Log("Performance Test: %0.5f", static_cast<double>(seconds));
    if (seconds > SLOW_MACHINE) {
        // The prefix goes before the whole path, including any folders in it.
        const std::string small = GetRunSettings().filePrefix + path;
        if (FileExists(small))
            path = small;
        else
            Log("Low video not found: %s", small.c_str());
    }
    Log("Starting video: %s", path.c_str());
    m_player = std::make_unique<gfxVideo>();
    // Ignore a failure: if the film can't be played, it ends at its first update.
    m_player->Open(path, description.w, description.h, (description.flags & Checked) != 0);
}

void SpriteVideo::Setup(const SPRITE_DESCRIPTOR& description)
{
    Open(description);
    // A film that wasn't opened has no size. The size in the data then replaces it, so that the
    // sprite still gets a rectangle, and no textures are created.
    const bool opened = m_player->GetWidth() > 0 && m_player->GetHeight() > 0;
    const int width = opened ? m_player->GetWidth() : description.w;
    const int height = opened ? m_player->GetHeight() : description.h;

    Gfx& gfx = Gfx::Instance();
    if (opened) {
        for (int& texture : m_textures)
            texture = gfx.CreateTexture(width, height);
        m_quad.texture = m_textures[0];
        gfx.RegisterTextureName(m_textures[0], FormatString("tmpvid_%i", s_videoTextures++));
        const math::vector2 corner(description.tx, description.ty);
        SetTexturePart(m_quad, {corner, corner + math::vector2(width, height)}, description.flipX,
                       description.flipY);
        Log("Start Buffering");
        // The sound is started by the name in the data, even if Open chose the small film.
        Buffer(description.texture);
        Log("End Buffering");
    }

    // The data defines the width of the picture, and the film its proportions.
    const float shownHeight = width > 0 ? std::trunc(static_cast<float>(height) / static_cast<float>(width) *
                                                         static_cast<float>(description.w) +
                                                     0.5f)
                                        : 0;
    const math::vector2 place(description.dx, description.dy);
    // A film of 1280 by 720 with a width of 500 in the data gets the height 281.25, rounded to
    // 281.
    m_rect.Set(place, place + math::vector2(static_cast<float>(description.w), shownHeight));
    if (Model* model = GetModel())
        model->AddToLocalRect(m_rect);
    SetBlend(description.blend);
    SetFlags(description.flags);
    SetColor(description.color);
    SetSort(description.sort);
    SetLayer(GetOwner()->GetLayer());
}

void SpriteVideo::Buffer(const std::string& film)
{
    m_player->SetDisplayTexture(m_textures[0]);
    m_videoClock = m_spriteClock = 0;
    PlayMusic(film);
    if (!App::HasGraphics())
        return;

    // Two frames are needed because Draw blends two. The wait also ends when the player fails, or
    // after 2000 / 5 = 400 sleeps; time spent in the player itself isn't counted. Update(0) lets
    // the player work without advancing the film.
    for (int waited = 0; waited < LONGEST_BUFFERING && m_fetchedFrames < 2 && m_player->Update(0);) {
        if (m_player->IsFrameDue()) {
            FetchFrame();
        } else {
            System::Sleep(BUFFERING_STEP);
            waited += BUFFERING_STEP;
        }
    }
}

void SpriteVideo::FetchFrame()
{
    // Gives the older texture to the player and takes the new frame in return. The former next
    // frame becomes the current one: {a, b} turns into {b, new}.
    const int next = m_player->SwapFrame(m_textures[0]);
    m_textures = {m_textures[1], next};
    m_player->SetDisplayTexture(m_textures[0]);
    ++m_fetchedFrames;
}

void SpriteVideo::Update()
{
    // Both clocks also stop while the film is held, so the time spent waiting doesn't count as
    // drift afterwards.
    if (!m_player || m_held)
        return;
    Timer& timer = Timer::Instance();
    float time = timer.GetDeltaTime();
    const float rawTime = timer.GetUnclampedRawDeltaTime();
    if (rawTime > SLOW_FRAME)
        DelayedLog::Instance().Add("Render time : %.1f; Average: %.1f", static_cast<double>(rawTime) * 1000,
                                   static_cast<double>(time) * 1000);
    m_videoClock += rawTime;
    // Small differences are left alone, to keep the motion smooth. If the film is at 10.0 s, the
    // step is 0.02 s and the real clock shows 10.3 s, the drift of 0.28 s is too large, and the
    // step becomes 0.3 s.
    if (std::abs(m_spriteClock + time - m_videoClock) > LONGEST_DRIFT)
        time = m_videoClock - m_spriteClock;
    m_spriteClock += time;

    if (!m_player->Update(time)) {
        // Without a player, later updates return at once, so the end is reported a single time.
        m_player.reset();
        ReportEnd(*this, GetOwner());
        return;
    }
    // If the game's frames are slow, several frames of the film are due at once. Fetch them all: otherwise,
    // the film would fall behind its sound, and its last frames would never be shown.
    while (m_player->IsFrameDue()) {
        FetchFrame();
        // The step of 0 avoids counting this frame's time twice.
        m_player->Update(0);
    }
}

void SpriteVideo::Transform(const math::matrix3& matrix)
{
    TransformImage(matrix);
}

void SpriteVideo::Draw()
{
    // Until a frame has been fetched, the textures hold no picture of the film.
    if (m_fetchedFrames == 0)
        return;
    const std::uint32_t color = GetDrawColor();
    m_quad.texture = m_textures[0];
    m_quad.SetColor(color);
    DrawQuad(m_quad);

    // Without a player the progress is 1, so the last fetched frame covers the other one.
    const float progress = m_player ? m_player->GetProgress() : 1;
    // The comparison is also false for NaN, which then gives 1 instead of an invalid alpha.
    const float share = progress < 1 ? std::max(progress, 0.0f) : 1;
    // The fade scales the sprite's own alpha: 200 at a progress of 0.25 gives 50.
    const auto alpha = static_cast<std::uint32_t>(share * static_cast<float>(color >> 24));
    m_quad.texture = m_textures[1];
    m_quad.SetColor(alpha << 24 | (color & 0xFFFFFF));
    DrawQuad(m_quad);
}

void SpriteVideo::Pause()
{
    if (m_player)
        m_player->Pause();
}

void SpriteVideo::Resume()
{
    if (m_player)
        m_player->Unpause();
}

void SpriteVideo::OnActivation(SignalArgument active)
{
    if (active.AsInt())
        Resume();
    else
        Pause();
}
