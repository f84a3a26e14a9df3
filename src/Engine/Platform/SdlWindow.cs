using SDL;
using Tallbrook.Engine.Loop;
using static SDL.SDL3;

namespace Tallbrook.Engine.Platform;

/// <summary>The window with its OpenGL 3.3 context, which is current on the thread that opened it.</summary>
public sealed unsafe partial class SdlWindow : IDisposable
{
    private const SDL_InitFlags Subsystems = SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_EVENTS;

    /// <summary>The part of the display's height that a window without a given size takes at most.</summary>
    private const float LargestShareOfDisplay = 0.9f;

    private bool m_isOpen;
    private SDL_Window* m_window;
    private SDL_GLContextState* m_context;
    private int m_refreshesPerFrame;

    /// <param name="size">
    /// In the display's own units: a display with a higher density gives more pixels. Without it the window is a
    /// portrait that fits the display.
    /// </param>
    /// <exception cref="DisplayException">There is no display, or it has no OpenGL 3.3.</exception>
    public SdlWindow(string title, (int Width, int Height)? size = null)
    {
        // The program ends by the runtime's own signal handlers, which work without a window too.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        // A click into the window behind another one already counts.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // With it, a short click counts twice when an X11 window manager has looked at it first.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        if (!SDL_InitSubSystem(Subsystems))
            throw new DisplayException($"There is no display to open a window on ({SDL_GetError()}).");
        m_isOpen = true;
        try
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            (int width, int height) = size ?? PortraitThatFits();
            m_window = SDL_CreateWindow(title, width, height,
                SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
            m_context = m_window is null ? null : SDL_GL_CreateContext(m_window);
            // Without a graphics driver, Windows gives a context of OpenGL 1.1 instead of none.
            if (m_context is null || SDL_GL_GetProcAddress("glVertexAttribDivisor"u8) == 0)
                throw new DisplayException($"The display has no OpenGL 3.3, which the game draws with ({SDL_GetError()}).");
            SDL_Surface* icon = SDL_LoadPNG(Path.Combine(EngineHost.ContentFolder, "program", "icon.png"));
            SDL_SetWindowIcon(m_window, icon);
            SDL_DestroySurface(icon);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Shows the message in a window of its own until the player closes it. Does nothing without a display.</summary>
    public static void ShowError(string title, string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);

    /// <summary>Size of the picture in pixels.</summary>
    public (int Width, int Height) PixelSize
    {
        get
        {
            int width;
            int height;
            SDL_GetWindowSizeInPixels(m_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>Pictures a second that the window's display shows, or 0 where it doesn't say.</summary>
    public float RefreshRate => DisplayMode is null ? 0f : DisplayMode->refresh_rate;

    /// <summary>Size of the window's display in pixels.</summary>
    public (int Width, int Height) DisplaySize => DisplayMode is null
        ? PixelSize
        : ((int)(DisplayMode->w * DisplayMode->pixel_density), (int)(DisplayMode->h * DisplayMode->pixel_density));

    /// <summary>How much larger than on a plain desktop display things must be to look the same size.</summary>
    public float DisplayScale => SDL_GetWindowDisplayScale(m_window);

    private SDL_DisplayMode* DisplayMode => SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(m_window));

    /// <summary>Address of an OpenGL function, or 0.</summary>
    public nint GetProcAddress(string name) => SDL_GL_GetProcAddress(name);

    /// <summary>Shows what was drawn since the last call.</summary>
    /// <param name="refreshesPerFrame">
    /// For how many refreshes of the display a picture stays, as far as the display can be waited for.
    /// </param>
    public void Present(int refreshesPerFrame = 1)
    {
        if (m_refreshesPerFrame != refreshesPerFrame)
        {
            m_refreshesPerFrame = refreshesPerFrame;
            if (!SDL_GL_SetSwapInterval(refreshesPerFrame))
                SDL_GL_SetSwapInterval(1);
        }

        SDL_GL_SwapWindow(m_window);
    }

    public void Dispose()
    {
        if (!m_isOpen)
            return;
        m_isOpen = false;
        if (m_context is not null)
            SDL_GL_DestroyContext(m_context);
        if (m_window is not null)
            SDL_DestroyWindow(m_window);
        SDL_QuitSubSystem(Subsystems);
    }

    private static (int Width, int Height) PortraitThatFits()
    {
        SDL_DisplayID display = SDL_GetPrimaryDisplay();
        SDL_Rect usable;
        // Windows counts in pixels, of which a dense display has more; macOS doesn't, and always says 1.
        int height = (int)(1280f * Math.Max(1f, SDL_GetDisplayContentScale(display)));
        if (SDL_GetDisplayUsableBounds(display, &usable))
            height = Math.Min(height, (int)(usable.h * LargestShareOfDisplay));
        return (height * 9 / 16, height);
    }
}
