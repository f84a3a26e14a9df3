using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>
/// Says where slots lie and turns the pointer into gestures on them. A slot is one unit wide and its centre lies at its column
/// and row.
/// </summary>
public sealed partial class BoardViewManager : BoardSceneComponent<BoardViewManager>, ISlotInputProcessor
{
    private IProcessedSlotInputReceiver? m_inputReceiver;
    private bool m_isReceivingInput;

    /// <summary>What takes the taps while a cascade runs.</summary>
    public SceneObject? OverlaySpeedUpTrigger { get; set; }

    public bool DidClickOnSlot =>
        ScreenPositionToSlot(Input.PointerPosition, out int slot) && GameSession.Current?.BoardManager.GetSlotEnabled(slot) == true;

    /// <summary>Takes all input instead of the board while it is set.</summary>
    public IProcessedSlotInputReceiver? OverrideInputReceiver
    {
        get;
        set
        {
            field = value;
            ResetState();
        }
    }

    /// <summary>Hears of clicks before the others, and of nothing else.</summary>
    public IProcessedSlotInputReceiver? DebugInputReceiver { get; set; }

    private IProcessedSlotInputReceiver? InputReceiver => OverrideInputReceiver ?? m_inputReceiver;

    public void PrepareForSession(GameSession session)
    {
        Width = session.Level.Width;
        Height = session.Level.Height;
        m_pointerSteps.Clear();
        // The last level's slots may lie beyond this board.
        ResetState();
        m_isReceivingInput = true;
    }

    public void SetProcessedInputReceiver(IProcessedSlotInputReceiver? receiver) => m_inputReceiver = receiver;

    /// <summary>Switching it off ends a press or a drag: nobody would see the release.</summary>
    public void SetInputEnabled(bool enabled)
    {
        m_isReceivingInput = enabled;
        if (!enabled)
            LosePress();
    }

    /// <summary>Shows what takes the taps while a cascade runs.</summary>
    public void SetOverlaySpeedUpTrigger(bool enabled) => OverlaySpeedUpTrigger?.SetActive(enabled);

    /// <summary>To be called when the player taps what <see cref="SetOverlaySpeedUpTrigger"/> shows.</summary>
    public void AddCascadeSpeedUpTap() => GameSession.Current?.EventManager.SendEvent(new TapDuringCascadeEvent());

    protected override void OnCreated()
    {
        m_camera = CameraTag.Get("Board", search: false)?.Camera
            ?? throw new InvalidOperationException("The board's scene has no camera with the id \"Board\".");
        base.OnCreated();
        BoardScene.Container.Bind(m_camera);
    }

    protected override void OnEnabled() => SetOverlaySpeedUpTrigger(false);

    protected override void OnUpdate()
    {
        if (m_isReceivingInput)
            FollowPointer();
    }
}
