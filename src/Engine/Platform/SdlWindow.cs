using SDL;
using static SDL.SDL3;

namespace Tallbrook.Engine.Platform;

/// <summary>
/// The window with its OpenGL 3.3 context, which is current on the thread that opened it.
/// </summary>
public sealed unsafe class SdlWindow : IDisposable
{
    private const SDL_InitFlags Subsystems = SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_EVENTS;

    private bool m_isOpen;
    private SDL_Window* m_window;
    private SDL_GLContextState* m_context;

    /// <param name="width">In the display's own units: a display with a higher density gives more pixels.</param>
    /// <exception cref="DisplayException">There is no display, or it has no OpenGL 3.3.</exception>
    public SdlWindow(string title, int width, int height)
    {
        // The program ends by the runtime's own signal handlers, which work without a window too.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        if (!SDL_InitSubSystem(Subsystems))
            throw new DisplayException($"There is no display to open a window on ({SDL_GetError()}).");
        m_isOpen = true;
        try
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            m_window = SDL_CreateWindow(title, width, height,
                SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
            m_context = m_window is null ? null : SDL_GL_CreateContext(m_window);
            if (m_context is null)
                throw new DisplayException($"The display has no OpenGL 3.3, which the game draws with ({SDL_GetError()}).");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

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

    /// <summary>Address of an OpenGL function, or 0.</summary>
    public nint GetProcAddress(string name) => SDL_GL_GetProcAddress(name);

    /// <summary>Shows what was drawn since the last call.</summary>
    public void Present() => SDL_GL_SwapWindow(m_window);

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
}
