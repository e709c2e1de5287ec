// Loads the elements of particle documents: "Particles", "Particle" (an effect), and the elements inside it.

#include "core/App.h"
#include "core/Log.h"
#include "loading/Documents.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "render/Gfx.h"
#include "scene/particles/ParticleManager.h"

namespace {
// The effect name that was read most recently. A "Particle" without a name uses it. So one document can
// contain the name, and load another document with the settings. Each thread has its own variable, because
// several documents may be loaded at once.
thread_local std::string currentName;

// The outer element needs no work of its own, because each effect is added by its own
// ParticleLoad.
class ParticlesLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad&) override {}
};

// Collects the settings of one effect. Load reads the attributes of the element itself, the
// elements inside it then write to the same settings through GetSettings, and EndLoad hands the
// result to ParticleManager.
class ParticleLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        // Must come before the check for "filename": the document loaded there may contain a
        // "Particle" without a name, which then gets this one.
        if (const char* name = Attribute("name", element).AsString())
            currentName = name;
        if (const char* document = Attribute("filename", element).AsString()) {
            Documents::Load(document);
            // m_isEffect stays false, so EndLoad adds nothing for an element that only refers to
            // another document.
            return;
        }
        m_isEffect = true;
        // A negative limit becomes 0. Without std::max, the cast would turn -1 into 4294967295.
        m_settings.limit = static_cast<std::uint32_t>(std::max(Attribute("limit", element).AsInt(), 0));
        m_settings.intensity = Attribute("intensity", element).AsFloat();
        m_settings.blend = element.GetBlend();
        m_settings.texture = Attribute("texture", element).GetText();
        Gfx::Instance().SetTextureElement(m_settings.texture, "Particle",
                                          Attribute("name", element).GetText(), element.GetPlace());
        // Load the texture now and keep it, because the effect may start at any moment.
        Gfx::Instance().GetTexture(m_settings.texture);
        m_settings.sort = Attribute("sort", element).AsInt();
        m_settings.num = Attribute("num", element).AsInt();
        m_settings.fps = Attribute("fps", element).AsFloat();
        m_settings.rand = Attribute("rand", element).AsInt();
        m_settings.loop = Attribute("loop", element).AsBool();
    }
    void EndLoad(ILoadable*) override
    {
        // Adding the effect has to wait until here, because the elements inside "Particle" have
        // changed the settings since Load.
        if (m_isEffect)
            ParticleManager::Instance().AddDescription(currentName, m_settings);
    }
    PARTICLE_DESCRIPTOR_PD& GetSettings() { return m_settings; }

private:
    PARTICLE_DESCRIPTOR_PD m_settings;
    bool m_isEffect = false;
};

// Loads an element inside "Particle" into the settings.
template <void (*Read)(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)>
class PartLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // An element whose parent isn't a "Particle" is ignored: the cast then gives null, as it
        // does for a null parent.
        if (auto* particle = dynamic_cast<ParticleLoad*>(parent))
            Read(particle->GetSettings(), element);
    }
};

void ReadBegin(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.beginTime = Attribute("time", element).AsFloat();
    settings.beginColor = element.GetColor();
    settings.beginSize = Attribute("size", element).AsFloat();
}

void ReadMiddle(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.middleTime = Attribute("time", element).AsFloat();
    settings.middleColor = element.GetColor();
    settings.middleSize = Attribute("size", element).AsFloat();
}

void ReadEnd(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.endTime = Attribute("time", element).AsFloat();
    settings.endColor = element.GetColor();
    settings.endSize = Attribute("size", element).AsFloat();
}

// The last colour has no time or size of its own in the settings, so only the colour is read.
void ReadLast(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.lastColor = element.GetColor();
}

void ReadLifetime(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.lifetime = Attribute("val", element).AsFloat();
    settings.lifetimeDelta = Attribute("delta", element).AsFloat();
}

// Replaces the bits of one group of modes and keeps the others. For example, mode 258 (256 + 2)
// with mask 15 and a new value of 3 becomes 256 + 3 = 259. This relies on GetParticleMode
// returning only bits inside the mask.
void SetMode(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element, int mask)
{
    settings.mode = (settings.mode & ~mask) | element.GetParticleMode(mask);
}

void ReadVelocity(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.velocity = element.GetPoint();
    settings.velocityDelta = Attribute("delta", element).AsFloat();
    settings.minAngle = Attribute("mina", element).AsFloat();
    settings.maxAngle = Attribute("maxa", element).AsFloat();
    settings.friction = Attribute("friction", element).AsFloat();
    // Touches only the lowest four bits, so "velocity" and "attractor" can come in either order
    // without erasing each other's modes.
    SetMode(settings, element, PARTICLE_VELOCITY_MASK);
}

void ReadGravity(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.gravity = element.GetPoint();
}

void ReadSpring(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.spring = Attribute("val", element).AsFloat();
}

void ReadDeviation(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.timeScale = Attribute("time_scale", element).AsFloat();
    settings.timeFrequency = Attribute("time_freq", element).AsFloat();
    settings.timeOffset = Attribute("time_offset", element).AsFloat();
    settings.velocityScale = Attribute("vel_scale", element).AsFloat();
    settings.velocityFrequency = Attribute("vel_freq", element).AsFloat();
    settings.velocityOffset = Attribute("vel_offset", element).AsFloat();
}

void ReadAttractor(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    settings.attractor = element.GetPoint();
    settings.influence = Attribute("influence", element).AsFloat();
    // One "attractor" element sets two separate groups: how the force changes with the distance,
    // and the direction of the force.
    SetMode(settings, element, PARTICLE_INFLUENCE_MASK);
    SetMode(settings, element, PARTICLE_FORCE_MASK);
}

// Reads the points where particles can start: all pixels of the picture that aren't black.
void ReadZonePoints(PARTICLE_DESCRIPTOR_PD& settings, const std::string& picture)
{
    Gfx& gfx = Gfx::Instance();
    // An empty name means that no picture is wanted. The function then returns without a log
    // entry, and the existing start points stay.
    const int texture = picture.empty() ? -1 : gfx.GetTexture(picture);
    // Without graphics, textures have no pixels.
    if (texture == -1 || !App::HasGraphics())
        return;
    const math::vector2 size = gfx.GetImageSize(picture);
    int pitch = 0;
    const std::uint32_t* pixels = gfx.LockTexture(texture, pitch);
    if (pixels && size.x > 0.0f && size.y > 0.0f) {
        const math::vector2 most = gfx.GetTextureSize(texture);
        // Takes the smaller of the picture's size and the texture's, so that the loops below don't
        // read beyond the texture. A picture 100 pixels wide in a texture of 128 is read up to
        // column 99.
        const auto width = static_cast<int>(std::min(size.x, most.x));
        const auto height = static_cast<int>(std::min(size.y, most.y));
        settings.zoneWidth = static_cast<std::uint32_t>(width);
        settings.zoneHeight = static_cast<std::uint32_t>(height);
        // Removes the default point at the centre, which would otherwise remain a start point even
        // if the picture is black there.
        settings.zonePoints.clear();
        // Converts a pixel's index to the units of ZonePoint, measured from the centre of the
        // picture. The 0.5 selects the middle of the pixel. With 4 pixels, index 0 gives (0.5 - 2)
        // / 4 * 16384 = -6144, and index 3 gives 6144. Results stay between -8192 and 8192, which
        // fits in 16 bits.
        const auto place = [](int pixel, int count) {
            return static_cast<std::int16_t>(
                (static_cast<float>(pixel) + 0.5f - static_cast<float>(count) / 2.0f) /
                static_cast<float>(count) * 16384.0f);
        };
        for (int y = 0; y < height; ++y) {
            // The pitch is the length of a row in bytes, and the pointer counts pixels of 4 bytes.
            // With a pitch of 512, row 2 starts 1024 / 4 = 256 pixels in. The pitch can be larger
            // than the width, so the width can't replace it.
            const std::uint32_t* row = pixels + static_cast<std::ptrdiff_t>(y) * pitch / 4;
            for (int x = 0; x < width; ++x) {
                // The mask drops the top byte, so alpha plays no part: 0xFF000000 counts as black,
                // but 0x00000001 gives a start point.
                if ((row[x] & 0xFFFFFF) != 0)
                    settings.zonePoints.push_back({place(x, width), place(y, height)});
            }
        }
        // A completely black picture gives one point at the centre, so the list isn't left empty.
        if (settings.zonePoints.empty())
            settings.zonePoints.resize(1);
        gfx.UnlockTexture(texture);
    } else {
        Log("can't lock texture:%s\n", picture.c_str());
    }
    // Gives back the texture obtained above. The points are now in the settings, so the picture
    // isn't needed any more, unlike the effect's own texture.
    gfx.ReleaseTexture(texture);
}

void ReadZone(PARTICLE_DESCRIPTOR_PD& settings, IElementLoad& element)
{
    const float width = Attribute("sizex", element).AsFloat();
    const float height = Attribute("sizey", element).AsFloat();
    // Each side is handled separately, and 0 is replaced with the default of 10: a sizex of 50
    // with a sizey of 0 gives a zone of 50 by 10.
    settings.zoneSize = {width != 0.0f ? width : 10.0f, height != 0.0f ? height : 10.0f};
    ReadZonePoints(settings, Attribute("texture", element).GetText());
}

// Creating these objects ties each element name to its loader. Nothing else in the code below
// refers to them.
const RegisterElement<ParticlesLoad> particles("Particles");
const RegisterElement<ParticleLoad> particle("Particle");
// The function is a template argument, so each PartLoad is a class of its own. A new element
// inside "Particle" needs only a Read function and a line here.
const RegisterElement<PartLoad<ReadBegin>> begin("begin");
const RegisterElement<PartLoad<ReadMiddle>> middle("middle");
const RegisterElement<PartLoad<ReadEnd>> end("end");
const RegisterElement<PartLoad<ReadLast>> last("last");
const RegisterElement<PartLoad<ReadLifetime>> lifetime("lifetime");
const RegisterElement<PartLoad<ReadVelocity>> velocity("velocity");
const RegisterElement<PartLoad<ReadGravity>> gravity("gravity");
const RegisterElement<PartLoad<ReadSpring>> spring("spring");
const RegisterElement<PartLoad<ReadDeviation>> deviation("deviation");
const RegisterElement<PartLoad<ReadAttractor>> attractor("attractor");
const RegisterElement<PartLoad<ReadZone>> zone("zone");
} // namespace
