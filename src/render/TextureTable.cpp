#include "render/TextureTable.h"

#include "core/Log.h"
#include "platform/GraphicsDevice.h"
#include "render/images/ImageDecoders.h"

#include <algorithm>
#include <utility>

namespace {
// A film or a painted picture is locked again within this time, and then needs no reading back.
constexpr int FRAMES_TO_KEEP_COPIES = 60;

// Such a texture holds a picture of half the screen at least.
constexpr std::size_t LARGE_PIXELS = 1024 * 1024;
constexpr std::size_t SPARE_TEXTURES = 6;

std::size_t Count(int width, int height)
{
    return static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
}

// The padded picture in main memory, for threads that don't reach the device.
std::unique_ptr<std::uint32_t[]> Pad(const std::uint32_t* pixels, int width, int height, int paddedWidth,
                                     int paddedHeight)
{
    auto padded = std::make_unique<std::uint32_t[]>(Count(paddedWidth, paddedHeight));
    for (int y = 0; y < std::min(height + 1, paddedHeight); ++y) {
        const std::uint32_t* source = pixels + Count(width, std::min(y, height - 1));
        std::uint32_t* row = padded.get() + Count(paddedWidth, y);
        std::copy_n(source, width, row);
        if (width < paddedWidth)
            row[width] = source[width - 1];
    }
    return padded;
}
} // namespace

TextureTable::~TextureTable()
{
    for (const auto& [number, texture] : m_textures)
        m_device.DeleteTexture(texture.device);
    for (const auto* textures : {&m_freed, &m_spare})
        for (const DeviceTexture& texture : *textures)
            m_device.DeleteTexture(texture.name);
}

TextureTable::Texture* TextureTable::Get(int texture)
{
    const auto found = m_textures.find(texture);
    return found == m_textures.end() ? nullptr : &found->second;
}

const TextureTable::Texture* TextureTable::Get(int texture) const
{
    return const_cast<TextureTable*>(this)->Get(texture);
}

int TextureTable::Add(Texture texture)
{
    const int number = ++m_lastTexture;
    if (texture.copy)
        m_copied.push_back(number);
    m_textures.emplace(number, std::move(texture));
    return number;
}

// --- Making ---

// With any pixels: whoever makes one fills it.
unsigned TextureTable::MakeDeviceTexture(int width, int height)
{
    const auto spare = std::ranges::find_if(m_spare, [&](const DeviceTexture& texture) {
        return texture.width == width && texture.height == height;
    });
    if (spare == m_spare.end())
        return m_device.CreateTexture(width, height);
    const unsigned name = spare->name;
    m_spare.erase(spare);
    return name;
}

// What was freed may still have been drawn in the last frame, so it is no spare one before the next.
void TextureTable::SortOutFreed()
{
    for (const DeviceTexture& texture : std::exchange(m_freed, {})) {
        if (Count(texture.width, texture.height) >= LARGE_PIXELS)
            m_spare.push_back(texture);
        else
            m_device.DeleteTexture(texture.name);
    }
    while (m_spare.size() > SPARE_TEXTURES) {
        m_device.DeleteTexture(m_spare.front().name);
        m_spare.erase(m_spare.begin());
    }
}

void TextureTable::MakeSpares()
{
    // What a picture of the whole screen takes.
    constexpr int width = 2048;
    constexpr int height = 1024;
    while (m_spare.size() < SPARE_TEXTURES) {
        const unsigned texture = m_device.CreateTexture(width, height);
        if (!texture)
            return;
        m_spare.push_back({texture, width, height});
    }
}

void TextureTable::GiveSparesBack()
{
    for (const DeviceTexture& texture : std::exchange(m_spare, {}))
        m_device.DeleteTexture(texture.name);
}

int TextureTable::Create(int width, int height)
{
    if (width <= 0 || height <= 0)
        return -1;
    // Whoever makes an empty texture writes into it next.
    Texture texture;
    texture.width = width;
    texture.height = height;
    if (IsDrawingThread()) {
        texture.device = MakeDeviceTexture(width, height);
        if (!texture.device)
            return -1;
    }
    texture.copy = std::make_unique<std::uint32_t[]>(Count(width, height));
    texture.changed = true;
    return Add(std::move(texture));
}

int TextureTable::CreatePadded(const std::uint32_t* pixels, int width, int height)
{
    if (width <= 0 || height <= 0)
        return -1;
    Texture texture;
    texture.width = NextPowerOfTwo(width);
    texture.height = NextPowerOfTwo(height);
    if (!IsDrawingThread()) {
        texture.copy = Pad(pixels, width, height, texture.width, texture.height);
        texture.changed = true;
        return Add(std::move(texture));
    }

    texture.device = MakeDeviceTexture(texture.width, texture.height);
    if (!texture.device)
        return -1;
    const bool wider = width < texture.width;
    const bool higher = height < texture.height;
    if (wider)
        m_device.ClearTexture(texture.device, width, 0, texture.width - width, texture.height);
    if (higher)
        m_device.ClearTexture(texture.device, 0, height, width, texture.height - height);
    m_device.WriteTexture(texture.device, 0, 0, width, height, pixels, width);
    const std::uint32_t* lastRow = pixels + Count(width, height - 1);
    if (wider)
        m_device.WriteTexture(texture.device, width, 0, 1, height, pixels + width - 1, width);
    if (higher)
        m_device.WriteTexture(texture.device, 0, height, width, 1, lastRow, width);
    if (wider && higher)
        m_device.WriteTexture(texture.device, width, height, 1, 1, lastRow + width - 1, 1);
    return Add(std::move(texture));
}

int TextureTable::Adopt(unsigned deviceTexture, int width, int height)
{
    Texture texture;
    texture.device = deviceTexture;
    texture.width = width;
    texture.height = height;
    texture.isTarget = true;
    return Add(std::move(texture));
}

// --- References ---

int TextureTable::AddReference(int texture)
{
    Texture* record = Get(texture);
    return record ? ++record->references : 0;
}

int TextureTable::Release(int texture)
{
    Texture* record = Get(texture);
    if (!record) {
        if (texture != -1 && texture != 0)
            Log("Invalid texture operation");
        return 0;
    }
    if (--record->references > 0)
        return record->references;
    Free(texture, *record);
    m_textures.erase(texture);
    return 0;
}

void TextureTable::Free(int texture, Texture& record)
{
    const auto isOfTexture = [texture](const auto& entry) { return entry.second == texture; };
    std::erase_if(m_names, isOfTexture);
    std::erase_if(m_hashes, isOfTexture);
    if (record.copy)
        std::erase(m_copied, texture);
    if (record.device)
        m_freed.push_back({record.device, record.width, record.height});
}

void TextureTable::ReleaseNamed()
{
    while (!m_names.empty())
        Release(m_names.begin()->second);
}

// --- Names ---

int TextureTable::Find(const std::string& name) const
{
    const auto found = m_names.find(name);
    return found == m_names.end() ? -1 : found->second;
}

void TextureTable::SetName(int texture, const std::string& name)
{
    if (Get(texture))
        m_names[name] = texture;
}

int TextureTable::FindHash(std::uint32_t hash) const
{
    const auto found = m_hashes.find(hash);
    return found == m_hashes.end() ? -1 : found->second;
}

void TextureTable::SetHash(int texture, std::uint32_t hash)
{
    if (Get(texture))
        m_hashes[hash] = texture;
}

// --- Pixels ---

math::vector2 TextureTable::GetSize(int texture) const
{
    const Texture* record = Get(texture);
    return record ? math::vector2(record->width, record->height) : math::vector2(-1, -1);
}

std::uint32_t* TextureTable::Lock(int texture, int& pitch)
{
    Texture* record = Get(texture);
    if (!record)
        return nullptr;
    if (!record->copy) {
        if (!IsDrawingThread()) {
            Log("TextureTable::Lock: texture %i can only be read on the main thread", texture);
            return nullptr;
        }
        record->copy = std::make_unique_for_overwrite<std::uint32_t[]>(Count(record->width, record->height));
        m_device.ReadTexture(record->device, record->copy.get());
        m_copied.push_back(texture);
    }
    ++record->locks;
    pitch = record->width * 4;
    return record->copy.get();
}

void TextureTable::Unlock(int texture)
{
    Texture* record = Get(texture);
    if (!record || record->locks == 0)
        return;
    --record->locks;
    record->changed = true;
    record->framesUnused = 0;
}

void TextureTable::Update(int texture, const PixelBox& box, const std::uint32_t* pixels, int rowLength)
{
    Texture* record = Get(texture);
    if (!record || box.left < 0 || box.top < 0 || box.width <= 0 || box.height <= 0 ||
        box.width > record->width - box.left || box.height > record->height - box.top)
        return;
    const std::uint32_t* first = pixels + Count(rowLength, box.top) + box.left;
    for (int y = 0; record->copy && y < box.height; ++y)
        std::copy_n(first + Count(rowLength, y), box.width,
                    record->copy.get() + Count(record->width, box.top + y) + box.left);
    if (record->device)
        m_device.WriteTexture(record->device, box.left, box.top, box.width, box.height, first, rowLength);
}

void TextureTable::Upload()
{
    SortOutFreed();
    for (const int texture : m_copied) {
        Texture& record = m_textures.at(texture);
        if (!record.device)
            record.device = MakeDeviceTexture(record.width, record.height);
        if (record.changed && record.device)
            m_device.WriteTexture(record.device, 0, 0, record.width, record.height, record.copy.get(),
                                  record.width);
        record.changed = false;
    }
}

void TextureTable::EndFrame()
{
    std::erase_if(m_copied, [this](int texture) {
        Texture& record = m_textures.at(texture);
        // What is drawn into a target doesn't reach its copy.
        const int framesToKeep = record.isTarget ? 0 : FRAMES_TO_KEEP_COPIES;
        if (record.changed || record.locks > 0 || record.framesUnused++ < framesToKeep)
            return false;
        record.copy.reset();
        return true;
    });
}

unsigned TextureTable::GetDeviceTexture(int texture) const
{
    const Texture* record = Get(texture);
    return record ? record->device : 0;
}
