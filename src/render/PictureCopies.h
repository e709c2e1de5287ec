#pragma once

#include "core/math/rect.h"

#include <map>
#include <memory>
#include <string>

class Gfx;
struct DecodedImage;

// The part of the renderer that creates textures from tiles and modified copies of pictures. The functions
// are documented in Gfx.
class PictureCopies
{
public:
    explicit PictureCopies(Gfx& gfx);
    ~PictureCopies();
    PictureCopies(const PictureCopies&) = delete;
    PictureCopies& operator=(const PictureCopies&) = delete;

    int LoadTile(const std::string& file, int column, int row, math::rect& rect);

    int CreateGreyFromRect(int texture, const math::rect& rect, float amount);
    std::string CreateGrey(const std::string& jpegFile, float amount);
    std::string CreateTinted(const std::string& jpegFile, const std::string& overlayFile, math::rect& rect);
    std::string CreateComposite(int lower, int upper, const math::rect& rect);

private:
    // Null if the file can't be read.
    const DecodedImage* GetPicture(const std::string& file);

    Gfx& m_gfx;
    // The picture from which LoadTile last cut a tile, and its file name.
    std::string m_tiledFile;
    std::unique_ptr<DecodedImage> m_tiledPicture;
    // The pictures from which copies were created, by file name.
    std::map<std::string, std::unique_ptr<DecodedImage>> m_pictures;
    // Counters for the names of the copies.
    int m_generatedTextures = 0;
    int m_generatedCuts = 0;
    int m_generatedTints = 0;
};
