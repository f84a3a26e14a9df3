using Tallbrook.Board.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Decides which of the player's gestures the board takes and makes commands of them.</summary>
public sealed partial class InputManager : GameSystem<InputManager>
{
    /// <summary>The distances in cells within which the board's view looks for what the player meant.</summary>
    [Designer]
    public float MinAimAssistRange { get; set; } = 0.5f;

    /// <inheritdoc cref="MinAimAssistRange"/>
    [Designer]
    public float MaxAimAssistRange { get; set; } = 1.75f;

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
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardPlayableEvent>(this, Priority.Low);
    }

    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        if (session.StartTrigger is not (GameSessionTriggerType.PlayTest or GameSessionTriggerType.ForceContinue or GameSessionTriggerType.Admin))
            BlockInput(this);
    }

    public bool DidClickOnSlot => throw new NotImplementedException();

    /// <summary>Whether the board would take input at the slot now.</summary>
    public bool CanEvaluateInput(int slot) => throw new NotImplementedException();

    /// <summary>Acts as if the player had tapped the slot.</summary>
    public void SendSlotInteractionCommand(int slot) => throw new NotImplementedException();

    public void ClearDraggedSlot() => throw new NotImplementedException();

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_inputBlockers.Clear();
    }
}
