/*
 * Plays a list of pictures as an animation. Time is turned into a frame index by FrameAt, and
 * SetFrame copies the picture for that index into the sprite's quad. A picture may last for
 * several frames, so indices count units of frame time, not pictures. Update advances the time and
 * reports the end of an animation that is played once. Changes of the frame or the matrix only set
 * m_dirty, and IsOnScreen computes the corners later, so it must be called before Draw.
 */
#include "scene/sprites/SpriteAnim.h"

#include "core/Timer.h"
#include "render/Gfx.h"
#include "scene/Model.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

SpriteAnim::~SpriteAnim()
{
    ReleasePictures();
}

void SpriteAnim::ReleasePictures()
{
    for (const Picture& picture : m_pictures)
        ReleaseTexture(picture.quad.texture);
    m_pictures.clear();
}

void SpriteAnim::SetAnimation(const ANIM_DESCRIPTOR& animation)
{
    ReleasePictures();
    m_pictures.resize(animation.frames.size());
    std::int64_t end = 0;
    for (std::size_t i = 0; i < m_pictures.size(); ++i) {
        SetPicture(m_pictures[i], animation.frames[i]);
        // Here, `flags` of a frame is its duration in units of frame time, and 0 counts as 1.
        // Durations 1, 3 and 2 give the ends 1, 4 and 6.
        end = std::min<std::int64_t>(end + std::max(animation.frames[i].flags, 1u),
                                     std::numeric_limits<int>::max());
        m_pictures[i].end = static_cast<int>(end);
    }
    SetLook(animation, animation.flags);
    // These settings are only ever switched on here: a new animation without the flag doesn't
    // clear them.
    m_once = m_once || (animation.flags & ANIM_DESCRIPTOR::Once);
    m_resetAtEnd = m_resetAtEnd || (animation.flags & ANIM_DESCRIPTOR::Reset);
    m_reverse = m_reverse || (animation.flags & ANIM_DESCRIPTOR::Reverse);

    // Makes SetFrame load the new picture even if the index is the same as before.
    m_frame = -1;
    SetTime(m_time);
}

void SpriteAnim::AllocFrames(int count)
{
    ReleasePictures();
    m_pictures.resize(static_cast<std::size_t>(std::max(count, 0)));
    for (std::size_t i = 0; i < m_pictures.size(); ++i)
        m_pictures[i].end = static_cast<int>(i) + 1;
}

void SpriteAnim::SetAnimationFrames(const ANIM_DESCRIPTOR& animation)
{
    // The durations from AllocFrames stay as they are. Surplus frames or pictures are ignored.
    const std::size_t count = std::min(m_pictures.size(), animation.frames.size());
    for (std::size_t i = 0; i < count; ++i)
        SetPicture(m_pictures[i], animation.frames[i]);
    if (count > 0)
        SetLook(animation, animation.frames[0].flags);
}

void SpriteAnim::SetLook(const ANIM_DESCRIPTOR& animation, std::uint32_t flags)
{
    SetFlags(flags);
    SetFrameRate(animation.fps);
    if (!animation.frames.empty()) {
        const SPRITE_DESCRIPTOR& first = animation.frames[0];
        SetColor(first.color);
        SetBlend(first.blend);
        SetSort(first.sort);
    }
    if (GetOwner())
        SetLayer(GetOwner()->GetLayer());
}

void SpriteAnim::SetPicture(Picture& picture, const SPRITE_DESCRIPTOR& description)
{
    const int old = picture.quad.texture;
    // Get the new texture before releasing the old one: if both are the same, it stays in use and
    // needn't be loaded again.
    picture.quad.texture = LoadTexture(description.texture);
    ReleaseTexture(old);
    SetTexturePart(picture.quad, description.GetTextureRect(), description.flipX, description.flipY);
    picture.rect = description.GetRect();
    picture.color = description.color;
    if (Model* model = GetModel())
        model->AddToLocalRect(picture.rect);
}

void SpriteAnim::SetFrameRate(float framesPerSecond)
{
    m_frameTime = framesPerSecond > 0 ? 1 / framesPerSecond : 0.0f;
}

int SpriteAnim::FrameAt(float time) const
{
    const int count = GetFrameCount();
    // Infinite or NaN if the animation has no frame rate (m_frameTime is 0) or an extreme one.
    const float passed = time / m_frameTime;
    // With a frame time of 0.1 and 6 frames, a time of 0.75 gives 7 % 6 = 1, or 4 in reverse. The
    // upper limit keeps the conversion to int in range, and infinity and NaN give 0.
    const int frame = passed > 0 && passed < 1e9f && count > 0 ? static_cast<int>(passed) % count : 0;
    return m_reverse && time >= 0 ? count - 1 - frame : frame;
}

void SpriteAnim::SetTime(float seconds)
{
    m_time = seconds;
    SetFrame(FrameAt(seconds));
}

void SpriteAnim::SetProgress(float progress)
{
    SetTime(std::clamp(progress, 0.0f, 1.0f) * GetLength());
    // Show the last frame: at the full length, FrameAt returns the first frame again.
    if (progress >= 1)
        SetFrame(GetLastFrame());
}

void SpriteAnim::SetFrame(int index)
{
    if (index == m_frame)
        return;
    m_frame = index;
    m_dirty = true;
    // An invalid index is remembered, but the last picture stays visible.
    if (index < 0 || index >= GetFrameCount())
        return;

    // Finds the first picture that ends after the index. With the ends 1, 4 and 6, index 3 gives
    // the second picture and index 4 the third.
    const auto picture = std::upper_bound(m_pictures.begin(), m_pictures.end(), index,
                                          [](int frame, const Picture& p) { return frame < p.end; });
    // The blend mode belongs to the whole sprite, so keep it when the quad is replaced.
    const std::uint32_t blend = GetBlend();
    m_quad = picture->quad;
    m_quad.blend = blend;
    m_rect = picture->rect;
    SetColor(picture->color);
}

void SpriteAnim::Update()
{
    if (m_held)
        return;
    const float length = GetLength();
    if (length > 0 && (m_playing || !m_once)) {
        // Reached one update after the time has passed the end, so the last frame is shown before
        // the end is reported.
        if (m_once && m_time >= length) {
            if (m_resetAtEnd)
                SetTime(0);
            m_playing = false;
            m_endPending = true;
        } else if (m_playing) {
            m_time += Timer::Instance().GetPausableDeltaTime();
            // Keep the time small. Over hours, it would become too large to store fractions of a second.
            if (!m_once && m_time >= length)
                m_time = std::fmod(m_time, length);
            // An animation that is played once must not start again: keep the last frame until the end is
            // reported.
            const int frame = m_once && m_time >= length ? GetLastFrame() : FrameAt(m_time);
            // If played once, the frame only moves in the direction of play: in reverse, 3 may
            // follow 4, but 5 may not.
            if (!m_once || (m_reverse ? frame < m_frame : frame > m_frame))
                SetFrame(frame);
        }
    }
    // The flag is cleared before the report, so that the end is reported once. This must stay the
    // last step, because the callbacks may destroy this sprite.
    if (std::exchange(m_endPending, false))
        ReportEnd(*this, GetOwner());
}

void SpriteAnim::Transform(const math::matrix3& matrix)
{
    UpdateSortKey(matrix);
    m_matrix = matrix;
    m_dirty = true;
}

bool SpriteAnim::IsOnScreen()
{
    if (m_dirty) {
        m_quad.Transform(m_rect, m_matrix);
        m_dirty = false;
    }
    return IsQuadOnScreen();
}

void SpriteAnim::Draw()
{
    m_quad.SetColor(GetDrawColor());
    DrawQuad(m_quad);
}

math::vector2 SpriteAnim::GetPathPoint() const
{
    const Model* model = GetModel();
    const ModelPositions points = model ? model->GetPositions() : ModelPositions();
    const int segments = points.Count() - 1;
    const float length = GetLength();
    if (segments < 1 || !(length > 0) || m_time >= length)
        return points.Count() > 0 ? points.GetAt(segments).Transform(m_matrix) : math::vector2();

    // The number of segments passed, with a fraction. For 5 points, a length of 2 and a time of
    // 0.75, it is 1.5: halfway from point 1 to point 2, or from point 3 to point 2 in reverse.
    const float way = std::max(m_time, 0.0f) / length * static_cast<float>(segments);
    // Rounding could make `way` equal to the number of segments, and then `to` would be outside
    // the list.
    const int passed = std::min(static_cast<int>(way), segments - 1);
    const int from = m_reverse ? segments - passed : passed;
    const int to = m_reverse ? from - 1 : from + 1;
    const math::vector2 start = points.GetAt(from).Transform(m_matrix);
    return start + (way - static_cast<float>(passed)) * (points.GetAt(to).Transform(m_matrix) - start);
}
