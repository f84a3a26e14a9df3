using Tallbrook.Board.Events;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Decides which of the player's gestures the board takes and makes commands of them.</summary>
public sealed partial class InputManager : GameSystem<InputManager>
{
    private BoardViewManager m_viewManager = null!;

    [Designer]
    public bool ClickEnabled { get; set; }

    [Designer]
    public bool DragEnabled { get; set; }

    /// <summary>Whether a tap on an item that does nothing by itself counts as a move onto its own slot.</summary>
    [Designer]
    public bool TapEnabled { get; set; }

    /// <summary>Whether the board takes gestures only while it rests.</summary>
    [Designer]
    public bool WaitForStabilization { get; set; }

    /// <summary>The distances in cells within which the board's view looks for what the player meant.</summary>
    [Designer]
    public float MinAimAssistRange { get; set; } = 0.5f;

    /// <inheritdoc cref="MinAimAssistRange"/>
    [Designer]
    public float MaxAimAssistRange { get; set; } = 1.75f;

    /// <summary>Whether the pointer is over a slot now.</summary>
    public bool DidClickOnSlot => m_viewManager.DidClickOnSlot;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        sceneContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_slotInputDisables = new int[SlotCount];
        m_slotLinkDisables = new int[SlotCount];
        m_viewManager = sceneContainer.Resolve<BoardViewManager>();
        m_viewManager.SetProcessedInputReceiver(this);
        m_viewManager.SetInputEnabled(InputEnabled);
        if (Play && Records.Count > 0)
            ReplayRecords();
        else
            Records.Clear();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InteractSlotCommand>(this, Priority.Low);
        eventManager.AddListener<InitializeBoardPlayableEvent>(this, Priority.Low);
    }

    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        if (session.StartTrigger is not (GameSessionTriggerType.PlayTest or GameSessionTriggerType.ForceContinue or GameSessionTriggerType.Admin))
            InitializeBlock(true);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_viewManager.SetProcessedInputReceiver(null);
        m_draggedSlot = null;
        m_inputBlockers.Clear();
    }
}
