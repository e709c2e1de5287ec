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

// The renderer: holds the textures and draws a frame of the scene. Everything is placed in virtual units,
// whatever the size of the window.
//
// Textures are positive numbers, -1 for none, which every operation accepts. Whoever gets one holds a
// reference and gives it back with ReleaseTexture. All tables are touched under the loader lock; only the
// main thread draws.
class Gfx : public Singleton<Gfx>
{
public:
    // One that draws, or under "-Without Graphics" one that doesn't.
    static Gfx* CreateService();
    virtual ~Gfx();

    // --- Start; the window comes first ---

    static void SetWindow(Window* window);
    static Window* GetWindowHandle();
    static void SetPointer(IPointer* pointer);
    static void SetScene(IScene* scene);
    // False when nothing can be drawn; GetError then says why.
    virtual bool Initialize(int width, int height, bool windowed, int bitsPerPixel, bool verticalSync,
                            bool depthBuffer) = 0;
    const std::string& GetError() const { return m_error; }

    // A thread that writes pictures says when it begins and ends. No renderer needs to know so far.
    static void BeginThread() {}
    static void EndThread() {}

    // --- A frame ---

    virtual void Render() = 0;
    // Once after it: everything that was drawn and asked for it may move on.
    void RunFrameCallbacks();
    void CancelFrameCallback(IDrawable* drawable);

    // Queues everything that is visible.
    virtual void DrawScene();
    // Where the drawable stands in the queue, 0 when it isn't on the screen.
    int QueueDraw(IDrawable* drawable);
    // Draws what is queued, the lowest keys first.
    virtual void FlushQueue() {}

    // --- Drawing, only from IDrawable::Draw ---

    // The vertices as they will be drawn, for last changes before the next quad; null when nothing is drawn.
    virtual SpriteVertex* DrawQuad(const SpriteQuad& quad) = 0;
    // Darker while the screen is dimmed, all corners in the colour of the first.
    virtual SpriteVertex* DrawQuadFaded(const SpriteQuad& quad) = 0;
    // The drawable's Render is called when its place in the order has come.
    virtual void DrawNode(IDrawable* drawable) = 0;
    // Above everything else.
    virtual void AddLine(math::vector2 from, math::vector2 to, std::uint32_t color) = 0;
    void DrawCross(math::vector2 centre, std::uint32_t color, int size);

    // --- Background and dimming ---

    void SetClearColor(std::uint32_t color) { m_clearColor = color; }
    // The scene behind a dialog darkens and brightens: at once, or over half a second.
    void SetScreenDimmed();
    void SetScreenBright();
    void OnFadeSignal(SignalArgument dim);

    // --- Window and layout ---

    // The size of the picture in virtual units.
    void GetResolution(int& width, int& height) const;
    virtual void SetResolution(int width, int height);
    void GetWindowSize(int& width, int& height) const;
    virtual void SetWindowSize(int width, int height); // nothing calls it
    virtual void GetDesktopSize(int& width, int& height);
    // The part of the virtual plane that the window shows.
    virtual void GetScreenRect(math::rect& rect);
    // Pixels of the window for one virtual unit, and half a pixel up and left in virtual units.
    math::vector2 GetViewScale() const { return m_viewScale; }
    math::vector2 GetPixelOffset() const { return m_pixelOffset; }
    void SetViewScale(math::vector2 scale);
    // What the fonts in use were made larger by.
    float GetFontResolution() const { return m_fontResolution; }
    void SetFontResolution(float factor) { m_fontResolution = factor; }

    bool IsWindowed() const;
    void SetFullScreen(bool full);
    void SetDisplayMode(bool full, bool wide);
    void ToggleFullScreen();
    // Told after each change, so that check boxes show what is.
    static void SetWindowModeCallback(void (*callback)(bool fullScreen));
    // Sets up window, targets, matrices and pointer anew; also wanted when the window's size has changed.
    virtual bool OnLostDevice() = 0;
    virtual void UpdateMatrices() {}
    virtual void ApplyWindowMode() {}
    virtual void ReleaseCursorClip() {}
    void AddDeviceListener(IDeviceListener* listener);
    void RemoveDeviceListener(IDeviceListener* listener);

    bool IsWideScreen() const { return m_wideMode == 2; }
    bool IsNarrowAspect() const { return m_aspect < 0.7f; } // nothing calls it
    // Ignored once SetWideScreenLocked has fixed the layout.
    void SetWideScreen(bool wide);
    void SetWideScreenLocked(bool wide);

    // While the window is inactive.
    void Pause();
    void Resume();
    bool IsPaused() const { return m_paused; }

    // --- Textures ---

    // The texture of a picture file, loaded when it isn't there yet.
    virtual int GetTexture(const std::string& name);
    // -1 when no texture has the name; no file is looked for.
    virtual int FindTexture(const std::string& name) = 0;
    virtual void RegisterTextureName(int texture, const std::string& name) = 0;
    // The references left.
    virtual int ReleaseTexture(int texture) = 0;
    virtual int AddTextureRef(int texture) = 0;
    virtual void ReleaseAllTextures() = 0; // nothing calls it
    // Pictures are padded to powers of two; this is the whole texture. (-1, -1) for none.
    virtual math::vector2 GetTextureSize(int texture) = 0;

    // Exactly this size, all transparent.
    virtual int CreateTexture(int width, int height) = 0;
    virtual int CreateTextureFromFile(const std::string& path); // nothing calls it
    // Padded to powers of two; the last column and row are repeated once, so that edges stay clean.
    virtual int CreateTextureFromPixels(const std::uint32_t* pixels, int width, int height) = 0;
    // A piece of at most 2048 x 1024 pixels of a large picture. The rectangle brings the picture's size and
    // takes the piece's place in it.
    virtual int LoadTextureTile(const std::string& file, int column, int row, math::rect& rect)
    {
        return m_copies.LoadTile(file, column, row, rect);
    }
    // Without making a texture; (-1, -1) for a file that can't be read.
    math::vector2 GetImageSize(const std::string& name);

    // ARGB words in main memory, rows from the top, pitch in bytes; null when there are none. They may be
    // written from any thread until UnlockTexture, which brings them to the screen.
    virtual std::uint32_t* LockTexture(int texture, int& pitch) = 0;
    virtual void UnlockTexture(int texture) = 0;
    // For a renderer that must prepare a new texture's pixels; none does so far. They neither lock nor
    // upload.
    virtual void BeginTextureWrite(int /*texture*/) {}
    virtual void EndTextureWrite(int /*texture*/) {}
    virtual void PrepareTextureUpload(const std::uint32_t* /*pixels*/, int /*width*/, int /*height*/,
                                      int /*bytesPerPixel*/)
    {
    }
    // Brings a part of a picture in main memory to the same place of the texture, at the cost of that part
    // alone. Pixels: the picture's first one. On the main thread.
    virtual void UpdateTexture(int /*texture*/, const PixelBox&, const std::uint32_t* /*pixels*/,
                               int /*rowLength*/)
    {
    }
    // As an uncompressed DDS file.
    virtual bool SaveTexture(int, const std::string&) { return true; }
    int GetBackgroundTexture() const { return -1; } // nothing calls it

    // Copies of a picture, kept under a name of their own: grey and darker, or tinted by an overlay and cut
    // to its box. Empty when a file can't be read.
    int CreateGreyTextureFromRect(int texture, const math::rect& rect, float amount)
    {
        return m_copies.CreateGreyFromRect(texture, rect, amount);
    }
    std::string CreateGreyTexture(const std::string& jpegFile, float amount)
    {
        return m_copies.CreateGrey(jpegFile, amount);
    }
    std::string CreateTintedTexture(const std::string& jpegFile, const std::string& overlayFile,
                                    math::rect& rect)
    {
        return m_copies.CreateTinted(jpegFile, overlayFile, rect);
    }
    // The same rectangle of two textures, the second over the first.
    std::string CreateCompositeTexture(int lower, int upper, const math::rect& rect)
    {
        return m_copies.CreateComposite(lower, upper, rect);
    }

    // The picture that the player sees, rows from the top, until UnlockBackBuffer; null when there is none.
    virtual const std::uint32_t* LockBackBuffer(int& width, int& height, int& pitch) = 0;
    const std::uint32_t* LockBackBufferBits(); // nothing calls it
    virtual void UnlockBackBuffer() = 0;

    // --- Texture groups: what documents announce is loaded before it is shown ---

    void RegisterTexture(const std::string& name, std::uint32_t groups) { m_groups.Register(name, groups); }
    void SetTextureLocale(const std::string& name, const std::string& locale)
    {
        m_groups.SetLocale(name, locale);
    }
    TextureRegistry& GetTextureRegistry() { return m_groups.GetRegistry(); }
    int GetRegisteredTextureCount() const { return m_groups.GetCount(); }
    // For the log, should the picture be missing: the first element that names it.
    void SetTextureUser(const std::string& name, const char* element, const std::string& id,
                        const std::string& place)
    {
        m_groups.SetUser(name, element, id, place);
    }
    void ReportMissingTexture(const std::string& name) const { m_groups.ReportMissing(name); }

    // For the next preload: how far it is (0 to 1), and that it is done.
    void SetPreloadCallbacks(std::function<void(float)> onProgress, std::function<void()> onFinished)
    {
        m_groups.SetCallbacks(std::move(onProgress), std::move(onFinished));
    }
    void SetPreloadProgress(std::function<void(float)> onProgress)
    {
        m_groups.SetProgress(std::move(onProgress));
    }
    // Loads all textures of these groups over the next frames, and gives back those of others.
    void PreloadTextures(std::uint32_t groups) { m_groups.Preload(groups); }
    // Whether a preload still owes its onFinished.
    bool IsPreloading() const { return m_groups.IsPreloading(); }
    // Gives back what only the old groups need; how many textures the new ones add.
    int UnloadTextureGroups(std::uint32_t oldGroups, std::uint32_t newGroups)
    {
        return m_groups.Unload(oldGroups, newGroups);
    }
    // Draws a frame that shows this progress.
    void RenderProgress(float fraction); // nothing calls it

    // --- What will probably be shown soon ---

    // A thread reads these pictures, one after another, while the frames go on; one that is wanted before its
    // turn is read at once. Their textures live at least as long as the result.
    using PicturesAhead = PictureReader::Pictures;
    std::shared_ptr<const PicturesAhead> ReadAhead(std::vector<std::string> pictures)
    {
        return m_reader.ReadAhead(std::move(pictures));
    }

    // --- Render targets and shaders ---

    // Null when there is nothing to draw with.
    virtual std::unique_ptr<RenderTarget> CreateRenderTarget(int width, int height, int flags);
    // The scene is drawn into these before the window, in this order.
    void AddRenderTarget(RenderTarget* target);
    void RemoveRenderTarget(RenderTarget* target);

    IShadersManager* GetShadersManager() const { return m_shaders.get(); }
    // 0.5, 0 and 0.5 leave the picture as it is.
    void SetGamma(float gamma, float contrast, float brightness);
    void GetGamma(float& gamma, float& contrast, float& brightness) const;
    virtual bool HasGammaShader() const { return false; }

    // --- Meshes, drawn from IDrawable::Render ---

    // -1 when it can't be made.
    virtual int CreateMesh(const Mesh3D& mesh) = 0;
    virtual void ReleaseMesh(int mesh) = 0;
    // The vertices, the bytes of one, and where in it the colour stands.
    virtual void* LockMesh(int mesh, int& stride, int& colorOffset) = 0;
    virtual void UnlockMesh(int mesh) = 0;
    virtual void SetTexture(int texture) = 0;
    virtual void DrawMeshSubset(int subset, int mesh) = 0;
    virtual void SetWorldMatrix(const math::matrix4& matrix) = 0;
    virtual void GetWorldMatrix(math::matrix4& matrix) const = 0;      // nothing calls it
    virtual void SetProjectionMatrix(const math::matrix4& matrix) = 0; // nothing calls it
    virtual void GetProjectionMatrix(math::matrix4& matrix) const = 0; // nothing calls it

    // --- Notes of developers, forgotten after every frame ---

    void AddDebugText(const char* format, ...) PRINTF_LIKE(2, 3);
    void AddDebugLine(TransformNode* node, const char* format, ...) PRINTF_LIKE(3, 4); // nothing calls it

protected:
    Gfx();

    // What all renderers share of Initialize.
    bool InitializeLayout(int width, int height, bool windowed);
    static IScene* GetScene();
    static IPointer* GetPointer();

    friend class IDrawable;
    // A drawable dies.
    virtual void Forget(IDrawable* drawable);

    void StepDimLevel();
    void ClearDebugText();

    std::string m_error;
    // Each takes a step after every frame.
    TextureGroups m_groups{*this};
    PictureReader m_reader{*this};

    std::vector<IDrawable*> m_queue;
    std::vector<IDrawable*> m_frameList;
    std::vector<RenderTarget*> m_renderTargets;
    std::vector<IDeviceListener*> m_deviceListeners;
    std::unique_ptr<IShadersManager> m_shaders;

    std::uint32_t m_clearColor = 0xFF000000;
    bool m_windowed = true;
    bool m_windowedSet = false;
    float m_aspect = 0.75f;
    int m_wideMode = 0; // 1 normal, 2 wide
    bool m_wideLocked = false;
    int m_width = 800;
    int m_height = 600;
    int m_windowWidth = 800;
    int m_windowHeight = 600;
    math::vector2 m_viewScale{1.0f, 1.0f};
    math::vector2 m_pixelOffset{-0.5f, -0.5f};
    float m_fontResolution = 1;
    // 255 for the full brightness, 119 for a dimmed screen, and its change in a second.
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

// The letters A to Z alone.
// Nothing calls it.
void LowerCaseName(std::string& name);
