/*
 * Lays a dark image over the board, fades it in and out, and blocks the session's input meanwhile.
 * EnableOverlay and DisableOverlay form a pair guarded by IsOn, so a repeated call does nothing.
 * Clear also exits the quit popups; OnUpdate calls it once the play is over, and OnDisabled when
 * the component goes off.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Dims the board and keeps the player from moving on it.</summary>
public sealed class BoardOverlayView : Component
{
    private const int SortingOrder = 8;
    private const float FadeSeconds = 0.25f;

    [Designer]
    private float m_onAlpha = 0.75f;

    [Designer]
    private JTEase m_overlayInEase = JTEase.OutQuint;

    [Designer]
    private JTEase m_overlayOutEase = JTEase.InQuint;

    private Canvas m_overlayCanvas = null!;
    private TweenHandle m_overlayTweenHandle;
    /// <summary>
    /// The session whose input was blocked. It is kept because another may be current when the
    /// overlay goes off, and the block must be lifted where it was set.
    /// </summary>
    private GameSession? m_blockedSession;

    /// <summary>Whether the player who looks at it can no longer change how the level ends.</summary>
    public static bool IsTooLate => GameSession.Current is { CompletionManager.IsPlayOver: true };

    public UiImage Graphic { get; private set; } = null!;

    public bool IsOn { get; private set; }

    public static BoardOverlayView Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Overlay", SortingOrder);
        canvas.Enabled = false;
        UiImage graphic = canvas.Transform.AddFill(Kit.Dim.WithAlpha(0f));
        return canvas.SceneObject.AddComponent<BoardOverlayView>(v =>
        {
            v.m_overlayCanvas = canvas;
            v.Graphic = graphic;
        });
    }

    public void EnableOverlay()
    {
        if (IsOn)
            return;
        IsOn = true;
        // A fade-out that is still running would go on changing the alpha, and at its end switch
        // off the canvas that is turned on here.
        m_overlayTweenHandle.Kill();
        m_overlayTweenHandle = Graphic.JTAlpha(m_onAlpha, FadeSeconds, m_overlayInEase);
        // The image catches the pointer from the start of the fade, not only when it is dark.
        Enabled = m_overlayCanvas.Enabled = Graphic.IsPointerTarget = true;
        m_blockedSession = GameSession.Current;
        m_blockedSession?.InputManager.BlockInput(this);
    }

    /// <summary>The board takes the pointer again at once.</summary>
    public void DisableOverlay()
    {
        if (!IsOn)
            return;
        IsOn = Graphic.IsPointerTarget = false;
        m_overlayTweenHandle.Kill();
        // Canvas and component stay enabled until the fade has ended, or it couldn't be seen. The
        // view is passed as an argument, so the static lambda captures nothing.
        m_overlayTweenHandle = Graphic.JTAlpha(0f, FadeSeconds, m_overlayOutEase)
            .OnCompleted(this, static view => view.Enabled = view.m_overlayCanvas.Enabled = false);
        // Lifts the block only in a session that is still the current one; if there was none, or
        // it has been replaced, nothing is unblocked.
        if (m_blockedSession is { IsCurrent: true })
            m_blockedSession.InputManager.UnblockInput(this);
        m_blockedSession = null;
    }

    /// <summary>Switches it off with the questions that stand on it.</summary>
    public void Clear()
    {
        // All four are exited without asking which of them is open. A new quit popup has to be
        // added here too, or it would stay on a board that is no longer dimmed.
        UIStatesDbConstants.Quit!.Exit();
        UIStatesDbConstants.WinStreakQuitPopup!.Exit();
        UIStatesDbConstants.ZivavavQuit!.Exit();
        UIStatesDbConstants.ZivavavAndWinStreakQuit!.Exit();
        DisableOverlay();
    }

    /// <summary>A last match may still fall while the player thinks about leaving.</summary>
    protected override void OnUpdate()
    {
        if (IsOn && IsTooLate)
            Clear();
    }

    protected override void OnDisabled()
    {
        // While the engine shuts down, the UI states and the tween are left alone.
        if (!EngineHost.Current.IsQuitting)
            Clear();
    }
}
