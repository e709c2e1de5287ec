/*
 * Decodes pictures in a background thread, one file at a time, so that a frame needn't wait for
 * them. ReadAhead queues a request, and Step works through the queue in order, creating textures
 * outside the thread. The queue holds only weak pointers, so a request is dropped once its caller
 * lets go of it.
 */
#include "render/PictureReader.h"

#include "core/Thread.h"
#include "render/Gfx.h"
#include "render/PictureFile.h"

#include <chrono>
#include <utility>

struct PictureReader::Pictures {
    ~Pictures()
    {
        // The last owner may let go of the request after the renderer is gone.
        for (const int texture : textures)
            if (Gfx::IsAlive())
                Gfx::Instance().ReleaseTexture(texture);
    }

    std::vector<std::string> names;
    // The textures of the pictures read so far, in the order of the names. -1 for a file that can't be read.
    std::vector<int> textures;
};

PictureReader::PictureReader(Gfx& gfx) : m_gfx(gfx) {}

PictureReader::~PictureReader() = default;

std::shared_ptr<const PictureReader::Pictures> PictureReader::ReadAhead(std::vector<std::string> names)
{
    std::erase_if(m_waiting, [](const auto& pictures) { return pictures.expired(); });
    const auto pictures = std::make_shared<Pictures>();
    pictures->names = std::move(names);
    m_waiting.push_back(pictures);
    return pictures;
}

void PictureReader::Step()
{
    // Only polls, so a slow file doesn't hold up the frame.
    if (m_picture.valid() && m_picture.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        return;
    while (!m_waiting.empty()) {
        const std::shared_ptr<Pictures> pictures = m_waiting.front().lock();
        if (!pictures || pictures->textures.size() == pictures->names.size()) {
            m_waiting.erase(m_waiting.begin());
            continue;
        }
        // The number of finished textures is also the index of the next name.
        const std::string& name = pictures->names[pictures->textures.size()];
        if (const int found = m_gfx.FindTexture(name); found != -1) {
            pictures->textures.push_back(found);
            continue;
        }
        if (m_picture.valid() && m_name == name) {
            pictures->textures.push_back(m_gfx.GetTexture(name));
            continue;
        }
        // The name is copied, because the request can disappear while the thread reads.
        std::packaged_task<std::unique_ptr<DecodedImage>()> read([name] {
            auto image = std::make_unique<DecodedImage>();
            return ReadPicture(name, *image) ? std::move(image) : nullptr;
        });
        m_name = name;
        m_picture = read.get_future();
        // Assigning to a jthread joins the previous thread, which has already delivered its
        // picture.
        m_thread = StartThread(std::move(read));
        // No thread could be started: try again in the next frame.
        if (!m_thread.joinable())
            m_picture = {};
        return;
    }
    // No request needs the picture from the thread any more.
    m_picture = {};
}

bool PictureReader::LoadPicture(const std::string& name, DecodedImage& image)
{
    if (!m_picture.valid() || m_name != name)
        return ReadPicture(name, image);
    // Waits if necessary. It also empties the future, so a picture can be taken only once.
    const std::unique_ptr<DecodedImage> read = m_picture.get();
    if (read)
        image = std::move(*read);
    return read != nullptr;
}
