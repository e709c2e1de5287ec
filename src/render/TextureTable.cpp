#include "render/TextureTable.h"

#include "core/Log.h"
#include "platform/GraphicsDevice.h"
#include "render/images/ImageDecoders.h"

#include <algorithm>

namespace {
// The number of frames for which an unlocked texture keeps its copy in main memory. Films lock their textures
// again within this time, so the pixels needn't be read back from the device.
constexpr int FRAMES_TO_KEEP_COPIES = 60;

std::size_t Count(int width, int height)
{
    return static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
}

// Returns the padded picture in main memory, for threads that can't use the device.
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
    for (const unsigned texture : m_freed)
        m_device.DeleteTexture(texture);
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

// --- Creation ---

int TextureTable::Create(int width, int height)
{
    if (width <= 0 || height <= 0)
        return -1;
    // Also create the copy in main memory, because the caller usually writes to the new texture at once.
    Texture texture;
    texture.width = texture.storedWidth = width;
    texture.height = texture.storedHeight = height;
    if (IsDrawingThread()) {
        texture.device = m_device.CreateTexture(width, height);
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
    // Besides the picture, store a copy of its last column and row, and one transparent column and row.
    // Without the copy, the picture's border would fade when the device smooths it.
    texture.storedWidth = std::min(width + 2, texture.width);
    texture.storedHeight = std::min(height + 2, texture.height);
    if (!IsDrawingThread()) {
        texture.copy = Pad(pixels, width, height, texture.width, texture.height);
        texture.changed = true;
        return Add(std::move(texture));
    }

    texture.device = m_device.CreateTexture(texture.storedWidth, texture.storedHeight);
    if (!texture.device)
        return -1;
    const bool wider = width < texture.width;
    const bool higher = height < texture.height;
    if (wider)
        m_device.ClearTexture(texture.device, width, 0, texture.storedWidth - width, texture.storedHeight);
    if (higher)
        m_device.ClearTexture(texture.device, 0, height, width, texture.storedHeight - height);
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
    texture.width = texture.storedWidth = width;
    texture.height = texture.storedHeight = height;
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
        m_freed.push_back(record.device);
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
        record->copy = std::make_unique<std::uint32_t[]>(Count(record->width, record->height));
        m_device.ReadTexture(record->device, record->copy.get(), record->width);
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
        box.width > record->storedWidth - box.left || box.height > record->storedHeight - box.top)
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
    for (const unsigned texture : m_freed)
        m_device.DeleteTexture(texture);
    m_freed.clear();

    for (const int texture : m_copied) {
        Texture& record = m_textures.at(texture);
        if (!record.device)
            record.device = m_device.CreateTexture(record.storedWidth, record.storedHeight);
        // Skip locked copies, because another thread may be writing to them. They are uploaded after they
        // have been unlocked.
        if (!record.changed || record.locks > 0 || !record.device)
            continue;
        m_device.WriteTexture(record.device, 0, 0, record.storedWidth, record.storedHeight, record.copy.get(),
                              record.width);
        record.changed = false;
    }
}

void TextureTable::EndFrame()
{
    std::erase_if(m_copied, [this](int texture) {
        Texture& record = m_textures.at(texture);
        // Drawing into a render target doesn't update its copy, so don't keep the copy.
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

math::vector2 TextureTable::GetCoordinateScale(int texture) const
{
    const Texture* record = Get(texture);
    if (!record)
        return {1.0f, 1.0f};
    return {static_cast<float>(record->width) / static_cast<float>(record->storedWidth),
            static_cast<float>(record->height) / static_cast<float>(record->storedHeight)};
}

void TextureTable::StoreWholeTexture(int texture)
{
    Texture* record = Get(texture);
    if (!record || (record->storedWidth == record->width && record->storedHeight == record->height))
        return;
    int pitch = 0;
    if (!Lock(texture, pitch))
        return;
    m_device.DeleteTexture(record->device);
    record->device = 0;
    record->storedWidth = record->width;
    record->storedHeight = record->height;
    Unlock(texture);
    Upload();
}
