#pragma once

#include "core/Log.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/Timer.h"
#include "core/math/matrix4.h"
#include "core/math/rect.h"
#include "render/IDrawable.h"
#include "render/PictureCopies.h"
#include "render/PictureReader.h"
#include "render/PixelBox.h"
#include "render/SpriteQuad.h"
#include "render/TextureGroups.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

class IPointer;
class IScene;
class IShadersManager;
class RenderTarget;
class TransformNode;
class Window;
struct Mesh3D;

// The renderer: stores the textures, and draws the frames. Positions on the screen are in virtual units,
// which don't depend on the size of the window.
//
// Textures are identified by positive numbers. -1 means no texture, and every function accepts it. If a
// function returns a texture, the caller owns a reference to it, and must release it with ReleaseTexture.
// Only the main thread can draw. Other threads can create textures while they hold the loader lock.
class Gfx : public Singleton<Gfx>
{
public:
    // Creates a GfxDevice, or a Gfx_fake if the program runs with "-Without Graphics".
    static Gfx* CreateService();
    virtual ~Gfx();

    // --- Start; call SetWindow before Initialize ---

    static void SetWindow(Window* window);
    static Window* GetWindowHandle();
    static void SetPointer(IPointer* pointer);
    static void SetScene(IScene* scene);
    // False if the graphics device can't be created. GetError then returns the reason.
    virtual bool Initialize(int width, int height, bool windowed, int bitsPerPixel, bool verticalSync,
                            bool depthBuffer) = 0;
    const std::string& GetError() const { return m_error; }

    // Call these at the start and end of a thread that writes to textures. They do nothing yet.
    static void BeginThread() {}
    static void EndThread() {}

    // --- A frame ---

    virtual void Render() = 0;
    // Calls Update on each drawable whose NeedsUpdate returned true in QueueDraw. Call this after Render.
    void RunFrameCallbacks();
    void CancelFrameCallback(IDrawable* drawable);

    // Queues all visible drawables, but doesn't draw them yet.
    virtual void DrawScene();
    // Queues the drawable if it is on the screen. Returns its index in the queue. 0 can also mean that it
    // wasn't queued.
    int QueueDraw(IDrawable* drawable);
    // Draws the queued drawables, those with the lowest sort keys first.
    virtual void FlushQueue() {}

    // --- Drawing, only from IDrawable::Draw ---

    // Adds the quad to the frame. Returns its four vertices, which IDrawable::Draw can still change. Null if
    // the quad isn't drawn.
    virtual SpriteVertex* DrawQuad(const SpriteQuad& quad) = 0;
    // Like DrawQuad, but all corners get the colour of the first corner, darkened while the screen is dimmed.
    // Used for fadeable models.
    virtual SpriteVertex* DrawQuadFaded(const SpriteQuad& quad) = 0;
    // Calls the drawable's Render later, at its place in the drawing order.
    virtual void DrawNode(IDrawable* drawable) = 0;
    // Draws the line on top of everything else, in this frame only. Can also be called outside Draw.
    virtual void AddLine(math::vector2 from, math::vector2 to, std::uint32_t color) = 0;
    void DrawCross(math::vector2 centre, std::uint32_t color, int size);

    // --- Background and dimming ---

    void SetClearColor(std::uint32_t color) { m_clearColor = color; }
    // Dimming the screen darkens all fadeable models. SetScreenDimmed and SetScreenBright work at once.
    // OnFadeSignal takes about half a second: it dims the screen, or brightens it if `dim` is 0.
    void SetScreenDimmed();
    void SetScreenBright();
    void OnFadeSignal(SignalArgument dim);

    // --- Window and layout ---

    // The size of the virtual screen, in virtual units.
    void GetResolution(int& width, int& height) const;
    virtual void SetResolution(int width, int height);
    void GetWindowSize(int& width, int& height) const;
    virtual void SetWindowSize(int width, int height); // nothing calls it
    virtual void GetDesktopSize(int& width, int& height);
    // Returns the area that the window shows, in virtual units. Nothing calls it.
    virtual void GetScreenRect(math::rect& rect);
    // The view scale is the number of window pixels per virtual unit. The pixel offset is half a pixel up and
    // to the left, in virtual units. Sprites add it to the positions of their vertices.
    math::vector2 GetViewScale() const { return m_viewScale; }
    math::vector2 GetPixelOffset() const { return m_pixelOffset; }
    void SetViewScale(math::vector2 scale);
    // The number of pixels per virtual unit for which the loaded fonts were made.
    float GetFontResolution() const { return m_fontResolution; }
    void SetFontResolution(float factor) { m_fontResolution = factor; }

    bool IsWindowed() const;
    void SetFullScreen(bool full);
    void SetDisplayMode(bool full, bool wide);
    void ToggleFullScreen();
    // Sets a function that is called after each switch between window and full screen, to update the check
    // boxes for this setting.
    static void SetWindowModeCallback(void (*callback)(bool fullScreen));
    // Adapts the window, the main render target, the matrices and the pointer to the current window mode.
    // Also call it after the size of the window has changed.
    virtual bool OnLostDevice() = 0;
    virtual void UpdateMatrices() {}
    virtual void ApplyWindowMode() {}
    virtual void ReleaseCursorClip() {}
    void AddDeviceListener(IDeviceListener* listener);
    void RemoveDeviceListener(IDeviceListener* listener);

    bool IsWideScreen() const { return m_wideMode == 2; }
    bool IsNarrowAspect() const { return m_aspect < 0.7f; } // nothing calls it
    // Selects the wide or the normal layout. After SetWideScreenLocked, SetWideScreen has no effect.
    void SetWideScreen(bool wide);
    void SetWideScreenLocked(bool wide);

    // Called when the window loses and regains the focus.
    void Pause();
    void Resume();
    bool IsPaused() const { return m_paused; }

    // --- Textures ---

    // Returns the texture of a picture file. Loads the file if necessary.
    virtual int GetTexture(const std::string& name);
    // -1 if no texture has this name. Doesn't load files.
    virtual int FindTexture(const std::string& name) = 0;
    virtual void RegisterTextureName(int texture, const std::string& name) = 0;
    // Returns the number of references left.
    virtual int ReleaseTexture(int texture) = 0;
    virtual int AddTextureRef(int texture) = 0;
    virtual void ReleaseAllTextures() = 0; // nothing calls it
    // Returns the size of the whole texture. It can be larger than the picture, which is padded to powers of
    // two. (-1, -1) for no texture.
    virtual math::vector2 GetTextureSize(int texture) = 0;

    // Creates a transparent texture of exactly this size.
    virtual int CreateTexture(int width, int height) = 0;
    virtual int CreateTextureFromFile(const std::string& path); // nothing calls it
    // Creates a texture from ARGB words, and pads it to powers of two. Repeats the picture's last column and
    // row once: otherwise, its border would blend with the transparent padding.
    virtual int CreateTextureFromPixels(const std::uint32_t* pixels, int width, int height) = 0;
    // Returns the texture of one tile of a large picture. A tile has at most 2048 x 1024 pixels. Pass the
    // size of the whole picture in `rect`. The function replaces it with the tile's position in the picture.
    virtual int LoadTextureTile(const std::string& file, int column, int row, math::rect& rect)
    {
        return m_copies.LoadTile(file, column, row, rect);
    }
    // Reads the size from the file, without creating a texture. (-1, -1) if the file can't be read.
    math::vector2 GetImageSize(const std::string& name);

    // Returns the texture's pixels in main memory, as ARGB words in rows from the top. Null if the pixels
    // aren't available. `pitch` receives the length of a row in bytes. Any thread may change the pixels until
    // UnlockTexture, which makes the changes visible.
    virtual std::uint32_t* LockTexture(int texture, int& pitch) = 0;
    virtual void UnlockTexture(int texture) = 0;
    // Empty hooks, for a renderer that must prepare the pixels of a new texture. To write the pixels, use
    // LockTexture.
    virtual void BeginTextureWrite(int /*texture*/) {}
    virtual void EndTextureWrite(int /*texture*/) {}
    virtual void PrepareTextureUpload(const std::uint32_t* /*pixels*/, int /*width*/, int /*height*/,
                                      int /*bytesPerPixel*/)
    {
    }
    // Copies a part of a picture in main memory to the same place in the texture, and uploads only this part.
    // `pixels` points to the first pixel of the whole picture. Main thread only.
    virtual void UpdateTexture(int /*texture*/, const PixelBox&, const std::uint32_t* /*pixels*/,
                               int /*rowLength*/)
    {
    }
    // Writes an uncompressed DDS file.
    virtual bool SaveTexture(int, const std::string&) { return true; }
    int GetBackgroundTexture() const { return -1; } // nothing calls it

    // Creates a grey copy of a part of the texture, with the brightness multiplied by `amount`.
    int CreateGreyTextureFromRect(int texture, const math::rect& rect, float amount)
    {
        return m_copies.CreateGreyFromRect(texture, rect, amount);
    }
    // Creates a grey copy of a whole picture, with the brightness multiplied by `amount` (0 to 1). Returns
    // the generated name of the copy. Empty if the file can't be read.
    std::string CreateGreyTexture(const std::string& jpegFile, float amount)
    {
        return m_copies.CreateGrey(jpegFile, amount);
    }
    // Creates a copy of a picture that the overlay lightens or darkens. The copy has the overlay's
    // transparency, and is cut to the visible part of the overlay. `rect` receives the position of this part.
    // Returns the generated name of the copy. Empty if it can't be created.
    std::string CreateTintedTexture(const std::string& jpegFile, const std::string& overlayFile,
                                    math::rect& rect)
    {
        return m_copies.CreateTinted(jpegFile, overlayFile, rect);
    }
    // Creates a texture from the same rectangle of two textures, with `upper` drawn over `lower`. Returns the
    // generated name.
    std::string CreateCompositeTexture(int lower, int upper, const math::rect& rect)
    {
        return m_copies.CreateComposite(lower, upper, rect);
    }

    // Returns the pixels of the frame that the player sees, in rows from the top. Null if the renderer can't
    // draw. The pixels are valid until UnlockBackBuffer.
    virtual const std::uint32_t* LockBackBuffer(int& width, int& height, int& pitch) = 0;
    const std::uint32_t* LockBackBufferBits(); // nothing calls it
    virtual void UnlockBackBuffer() = 0;

    // --- Texture groups: textures that are loaded before they are shown ---

    void RegisterTexture(const std::string& name, std::uint32_t groups) { m_groups.Register(name, groups); }
    void SetTextureLocale(const std::string& name, const std::string& locale)
    {
        m_groups.SetLocale(name, locale);
    }
    TextureRegistry& GetTextureRegistry() { return m_groups.GetRegistry(); }
    int GetRegisteredTextureCount() const { return m_groups.GetCount(); }
    // Records which element of a document uses the texture. If the texture's file is missing, the log message
    // names the element that was recorded first.
    void SetTextureElement(const std::string& name, const char* element, const std::string& id,
                           const std::string& place)
    {
        m_groups.SetElement(name, element, id, place);
    }
    void ReportMissingTexture(const std::string& name) const { m_groups.ReportMissing(name); }

    // Sets the callbacks of the next preload. `onProgress` receives its progress, from 0 to 1.
    void SetPreloadCallbacks(std::function<void(float)> onProgress, std::function<void()> onFinished)
    {
        m_groups.SetCallbacks(std::move(onProgress), std::move(onFinished));
    }
    void SetPreloadProgress(std::function<void(float)> onProgress)
    {
        m_groups.SetProgress(std::move(onProgress));
    }
    // Loads the textures of these groups over the next frames, except textures for other languages. Releases
    // preloaded textures of other groups.
    void PreloadTextures(std::uint32_t groups) { m_groups.Preload(groups); }
    // True from SetPreloadCallbacks until onFinished is called.
    bool IsPreloading() const { return m_groups.IsPreloading(); }
    // Releases the preloaded textures of the old groups, except those that also belong to the new groups.
    // Returns the number of textures that belong to the new groups, but not to the old ones.
    int UnloadTextureGroups(std::uint32_t oldGroups, std::uint32_t newGroups)
    {
        return m_groups.Unload(oldGroups, newGroups);
    }
    // Stops the preload, passes `fraction` to its onProgress, and draws a frame.
    void RenderProgress(float fraction); // nothing calls it

    // --- Pictures that will probably be shown soon ---

    // Reads these pictures in a thread, one after another, while the game continues. If a picture is needed
    // earlier, GetTexture loads it without waiting for the others. The textures are kept at least as long as
    // the returned object.
    using PicturesAhead = PictureReader::Pictures;
    std::shared_ptr<const PicturesAhead> ReadAhead(std::vector<std::string> pictures)
    {
        return m_reader.ReadAhead(std::move(pictures));
    }

    // --- Render targets and shaders ---

    // Null without a graphics device, or for an empty size. If the device has no memory for the target,
    // nothing is drawn into it.
    virtual std::unique_ptr<RenderTarget> CreateRenderTarget(int width, int height, int flags);
    // Adds a render target. In every frame, the renderer draws the scene tree into these targets, in the
    // order in which they were added, and then into the window. It draws nothing while the window is
    // minimised.
    void AddRenderTarget(RenderTarget* target);
    void RemoveRenderTarget(RenderTarget* target);

    IShadersManager* GetShadersManager() const { return m_shaders.get(); }
    // 0.5, 0 and 0.5 leave the picture unchanged.
    void SetGamma(float gamma, float contrast, float brightness);
    void GetGamma(float& gamma, float& contrast, float& brightness) const;
    virtual bool HasGammaShader() const { return false; }

    // --- Meshes, drawn from IDrawable::Render ---

    // -1 if the mesh can't be created.
    virtual int CreateMesh(const Mesh3D& mesh) = 0;
    virtual void ReleaseMesh(int mesh) = 0;
    // Returns the vertices. `stride` receives the size of a vertex, and `colorOffset` the offset of its
    // colour, in bytes.
    virtual void* LockMesh(int mesh, int& stride, int& colorOffset) = 0;
    virtual void UnlockMesh(int mesh) = 0;
    virtual void SetTexture(int texture) = 0;
    virtual void DrawMeshSubset(int subset, int mesh) = 0;
    virtual void SetWorldMatrix(const math::matrix4& matrix) = 0;
    virtual void GetWorldMatrix(math::matrix4& matrix) const = 0;      // nothing calls it
    virtual void SetProjectionMatrix(const math::matrix4& matrix) = 0; // nothing calls it
    virtual void GetProjectionMatrix(math::matrix4& matrix) const = 0; // nothing calls it

    // --- Debug text, cleared after every frame ---

    void AddDebugText(const char* format, ...) PRINTF_LIKE(2, 3);
    void AddDebugLine(TransformNode* node, const char* format, ...) PRINTF_LIKE(3, 4); // nothing calls it

protected:
    Gfx();

    // The part of Initialize that all renderers share.
    bool InitializeLayout(int width, int height, bool windowed);
    static IScene* GetScene();
    static IPointer* GetPointer();

    friend class IDrawable;
    // Removes the drawable from all lists. Called by the drawable's destructor.
    virtual void RemoveDrawable(IDrawable* drawable);

    void StepDimLevel();
    void ClearDebugText();

    std::string m_error;
    // GfxDevice calls the Step functions of m_groups and m_reader after each frame.
    TextureGroups m_groups{*this};
    PictureReader m_reader{*this};

    std::vector<IDrawable*> m_queue;
    std::vector<IDrawable*> m_updateList;
    std::vector<RenderTarget*> m_renderTargets;
    std::vector<IDeviceListener*> m_deviceListeners;
    std::unique_ptr<IShadersManager> m_shaders;

    std::uint32_t m_clearColor = 0xFF000000;
    bool m_windowed = true;
    bool m_windowedSet = false;
    float m_aspect = 0.75f;
    int m_wideMode = 0; // 0 not chosen yet, 1 normal, 2 wide
    bool m_wideLocked = false;
    int m_width = 800;
    int m_height = 600;
    int m_windowWidth = 800;
    int m_windowHeight = 600;
    math::vector2 m_viewScale{1.0f, 1.0f};
    math::vector2 m_pixelOffset{-0.5f, -0.5f};
    float m_fontResolution = 1;
    // The brightness of fadeable models: 255, or 119 while the screen is dimmed. During a fade, m_dimSpeed is
    // added to it each second.
    float m_dimLevel = 255;
    int m_dimSpeed = 0;
    bool m_paused = false;

    float m_gamma = 0.5f;
    float m_contrast = 0;
    float m_brightness = 0.5f;

private:
    SignalSlot m_fadeSlot;
    PictureCopies m_copies{*this};
    std::string m_debugText; // nothing reads it
    std::vector<std::pair<std::string, TransformNode*>> m_debugLines;
};

// Converts the letters A to Z to lower case, and leaves all other characters as they are.
//
// Nothing calls it.
void LowerCaseName(std::string& name);
