using System.Runtime.CompilerServices;
using Tallbrook.Framework.Core;
using Tallbrook.Ui.Events;

namespace Tallbrook.Ui;

/// <summary>
/// What a sequence takes from the player while it runs: input, the bars, the view. Held in a <c>using</c>, everything comes
/// back however the sequence ends, in reverse order and only once.
/// </summary>
public sealed class ScreenHold : IDisposable
{
    private readonly Stack<Action> m_undo = new();

    public ScreenHold BlockInput(bool ignoreBlockable = false, [CallerFilePath] string file = "")
    {
        KeepBlockerState().BlockInput(ignoreBlockable, file);
        return this;
    }

    /// <summary>For a step that waits for the player in the middle of a blocked sequence.</summary>
    public ScreenHold UnblockInput()
    {
        KeepBlockerState().UnblockInput();
        return this;
    }

    public ScreenHold SetBlockable(bool isBlockable)
    {
        GlobalInputBlocker blocker = GlobalInputBlocker.Instance;
        bool wasBlockable = blocker.IsBlockable;
        blocker.SetBlockable(isBlockable);
        return OnRelease(() => blocker.SetBlockable(wasBlockable));
    }

    /// <summary>Slides the home screen's bars and buttons out.</summary>
    public ScreenHold HideBars(bool top = true, bool navigation = true, bool buttons = true)
    {
        Show(false);
        return OnRelease(() => Show(true));

        void Show(bool isVisible)
        {
            if (top)
                EventManager.Global.SendEvent(new TopBarAnimationRequest(isVisible));
            if (navigation)
                EventManager.Global.SendEvent(new NavBarAnimationRequest(isVisible));
            if (buttons)
                EventManager.Global.SendEvent(new ButtonLayoutAnimationRequest(isVisible));
        }
    }

    /// <summary>Adds anything else that must be undone.</summary>
    public ScreenHold OnRelease(Action undo)
    {
        m_undo.Push(undo);
        return this;
    }

    /// <summary>A step that fails is logged and keeps no other from running.</summary>
    public void Dispose()
    {
        while (m_undo.TryPop(out Action? undo))
        {
            try
            {
                undo();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }

    private GlobalInputBlocker KeepBlockerState()
    {
        GlobalInputBlocker blocker = GlobalInputBlocker.Instance;
        string file = blocker.BlockerFile;
        OnRelease(blocker.IsBlocked ? () => blocker.BlockInput(ignoreBlockable: true, file) : blocker.UnblockInput);
        return blocker;
    }
}
