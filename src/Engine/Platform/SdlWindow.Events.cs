/*
 * Translates SDL's event queue into calls on the host. ReadEvents empties the queue without
 * waiting, and Handle passes each event on as focus, pause, pointer, wheel, key or text input;
 * what has no case is dropped. DesktopPlatform calls it once per frame and repeatedly while the
 * game is paused. Closing the window only sets IsClosed, which nothing resets.
 */
using System.Numerics;
using SDL;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using static SDL.SDL3;

namespace Tallbrook.Engine.Platform;

public sealed unsafe partial class SdlWindow
{
    /// <summary>The player closed the window.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Hands everything that has happened to the window over to the host.</summary>
    public void ReadEvents(EngineHost host)
    {
        // SDL sends text events only while text input is active. Comparing with its own state
        // first means that it is started or stopped only when the host's wish has changed.
        if (host.Input.AcceptsText != SDL_TextInputActive(m_window))
            _ = host.Input.AcceptsText ? SDL_StartTextInput(m_window) : SDL_StopTextInput(m_window);

        SDL_Event input;
        // Returns false as soon as the queue is empty, so this never blocks.
        while (SDL_PollEvent(&input))
            Handle(input, host);
    }

    /// <summary>Sleeps until something happens to the window, or for the given time.</summary>
    public void WaitForEvent(int timeoutMs) => SDL_WaitEventTimeout(null, timeoutMs);

    private void Handle(in SDL_Event input, EngineHost host)
    {
        switch (input.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                // The window stays open here; WaitForFrame sees the flag and returns false.
                IsClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                host.SetFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                LeaveFocus(host);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                // A minimised window loses focus and pauses. Restoring it ends only the pause; the
                // focus returns with its own event.
                LeaveFocus(host);
                host.SetPaused(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                host.SetPaused(false);
                break;

            // SDL reports a pen and the first finger as a mouse too.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                host.Input.MovePointer(ToView(input.motion.x, input.motion.y, host));
                break;
            // Other buttons fail the condition and match no case, so only the left one acts as the
            // pointer.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when input.button.Button == SDLButton.SDL_BUTTON_LEFT:
                host.Input.PressPointer(ToView(input.button.x, input.button.y, host));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when input.button.Button == SDLButton.SDL_BUTTON_LEFT:
                host.Input.ReleasePointer(ToView(input.button.x, input.button.y, host));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                host.Input.TurnWheel(new Vector2(input.wheel.x, input.wheel.y));
                break;
            // The pattern drops keys that translate to None and names the others. SDL repeats this
            // event while a key is held, and the repeats reach PressKey too.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when SdlKeys.Translate(input.key.key) is not Key.None and Key pressed:
                host.Input.PressKey(pressed);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when SdlKeys.Translate(input.key.key) is not Key.None and Key released:
                host.Input.ReleaseKey(released);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when input.text.GetText() is { Length: > 0 } text:
                host.Input.TypeText(text);
                break;
        }
    }

    /// <summary>The release of a button that is held may go to another window.</summary>
    private static void LeaveFocus(EngineHost host)
    {
        // Lets go of the pointer, which might otherwise stay pressed for good.
        host.Input.LosePointer();
        host.SetFocus(false);
    }

    /// <summary>
    /// SDL reports positions in window units, but the view is sized in pixels. With a pixel density
    /// of 2, (100, 50) becomes (200, 100) before the view converts it.
    /// </summary>
    private Vector2 ToView(float x, float y, EngineHost host) =>
        host.View.FromWindow(new Vector2(x, y) * SDL_GetWindowPixelDensity(m_window));
}
