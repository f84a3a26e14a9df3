/*
 * Pushes made-up SDL events into the queue of a real but offscreen window and checks what the
 * engine makes of them. Waiting for a frame turns queued events into input and into focus and
 * pause notices; stepping the host then publishes the input. Tests therefore push first, wait next
 * and step last.
 */
using System.Numerics;
using SDL;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Tests.Platform;

public sealed class DesktopPlatformTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");
    private readonly SdlWindow m_window;
    private readonly EngineHost m_host;

    public DesktopPlatformTests()
    {
        // The hint must be set before the window starts SDL's video part.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        m_window = new SdlWindow("Test", (400, 200));
        m_host = new EngineHost(new DesktopPlatform(m_window, m_folder.FullName, "0.0"));
        // One round up front handles what SDL queued while the window was made, so the tests meet
        // their own events.
        m_host.Platform.WaitForFrame(m_host);
    }

    public void Dispose()
    {
        m_host.Dispose();
        m_window.Dispose();
        m_folder.Delete(recursive: true);
    }

    [Fact]
    public void Clicks_and_keys_in_the_window_reach_the_game()
    {
        Happen(new SDL_Event { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, x = 150, y = 20 } });
        Happen(new SDL_Event { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, button = 1, x = 150, y = 20 } });
        Happen(new SDL_Event { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_F5 } });

        Assert.True(m_host.Platform.WaitForFrame(m_host));
        m_host.Step();
        Assert.True(m_host.Input.PointerWentDown);
        // SDL counts y from the top and the engine from the bottom: 20 in a window 200 high
        // becomes 180. The view's offset is then taken off.
        Assert.Equal(new Vector2(150, 180) - m_host.View.Offset, m_host.Input.PointerPosition);
        // Press and release came in the same round, yet the release waits for a second frame so
        // that neither is missed.
        m_host.Step();
        Assert.True(m_host.Input.PointerWentUp);
        Assert.True(m_host.Input.IsHeld(Key.F5));
    }

    [Fact]
    public void A_press_that_is_held_as_another_window_comes_up_ends_without_a_release()
    {
        Happen(new SDL_Event { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, x = 150, y = 20 } });
        Happen(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        m_host.Platform.WaitForFrame(m_host);
        m_host.Step();
        // The press still gets its frame, although the focus was lost before the first step.
        Assert.True(m_host.Input.PointerIsDown);
        m_host.Step();
        Assert.False(m_host.Input.PointerIsDown || m_host.Input.PointerWentUp);
    }

    [Fact]
    public void A_minimised_game_stands_still_until_it_comes_back()
    {
        List<string> events = [];
        m_host.FocusChanged += isFocused => events.Add($"focus {isFocused}");
        m_host.PauseChanged += isPaused =>
        {
            events.Add($"pause {isPaused}");
            // The wait does not return while the game is minimised, so the event that ends the
            // pause has to be sent from inside it.
            if (isPaused)
                Happen(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } });
        };

        Happen(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } });

        Assert.True(m_host.Platform.WaitForFrame(m_host));
        // All three notices arrive within the single wait above.
        Assert.Equal(["focus False", "pause True", "pause False"], events);
    }

    /// <summary>
    /// SDL copies the event into its queue, so a pointer to the parameter is needed no longer than
    /// the call.
    /// </summary>
    private static unsafe void Happen(SDL_Event happened) => SDL3.SDL_PushEvent(&happened);
}
