using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Render;

/// <summary>
/// How screens and popups open and close. A callback that runs inside such a call can't open or close another state; it
/// has to wait, for example for the end of an animation.
/// </summary>
public static class UIStateExtensions
{
    private static bool s_isChanging;

    /// <summary>Shows the state on its layer in place of the one there. A failure is logged.</summary>
    public static void Enter(this UIState state)
    {
        if (s_isChanging)
        {
            EngineLog.Exception(new InvalidOperationException($"Max depth reached, cannot enter state {state.Name}"));
            return;
        }

        s_isChanging = true;
        try
        {
            UIStateManager.Instance.AddState(state, state.Layer);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
        finally
        {
            s_isChanging = false;
        }
    }

    /// <summary>Hides the state if it is the active one of its layer.</summary>
    public static void Exit(this UIState state)
    {
        if (s_isChanging)
        {
            EngineLog.Exception(new InvalidOperationException($"Max depth reached, cannot exit state {state.Name}"));
            return;
        }

        s_isChanging = true;
        try
        {
            UIStateManager.Instance.RemoveState(state, state.Layer);
        }
        finally
        {
            s_isChanging = false;
        }
    }

    /// <inheritdoc cref="UIStateManager.IsIdentityOpen"/>
    public static bool IsOpen(this UIIdentity? identity) => UIStateManager.Instance.IsIdentityOpen(identity);
}
