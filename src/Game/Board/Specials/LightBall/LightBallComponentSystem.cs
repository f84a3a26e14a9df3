using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>Fires light balls. Their items stay on the board until all targets have been reached.</summary>
public sealed partial class LightBallComponentSystem : ComponentInteractionSystem<LightBall>, IEventHandler<BombDamageEvent>
{
    /// <summary>The seconds that a ball waits longer when a blast has set it off.</summary>
    private const float DelayAfterDamage = 0.25f;

    private const BoardFlags CellFlags = BoardFlags.DisableLink | BoardFlags.DisableReceiveLinkDamage;

    /// <summary>The chains that balls are firing at.</summary>
    private readonly HashSet<int> m_activeChains = [];
    private BombDamageDealer m_bombDamageDealer = null!;
    private ForceFieldManager m_forceFieldManager = null!;
    private MatchPropellerComponentManager m_propellers = null!;
    private int m_inputBlockCounter;
    private bool m_isPinging;

    /// <summary>The seconds from one shot to the next.</summary>
    [Designer(Min = 0)]
    private float m_laserInterval = 0.25f;

    /// <summary>They rise as long as balls fire; the last one goes on.</summary>
    [Designer]
    private List<AudioClip> m_pingClips = [];

    [Designer(Min = 0.01)]
    private float m_pingFeedbackInterval = 0.2f;

    [Designer(Min = 0)]
    private float m_pingFeedbackVolume = 0.5f;

    /// <summary>The seconds before the first of the pieces fires that a ball has made.</summary>
    [Designer(Min = 0)]
    private float m_cellTriggerDelay = 0.1f;

    protected override bool UseMoveOnInteraction => true;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        boardContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_bombDamageDealer = boardContainer.Resolve<BombDamageDealer>();
        m_forceFieldManager = boardContainer.Resolve<ForceFieldManager>();
        m_propellers = boardContainer.Resolve<MatchPropellerComponentManager>();
        m_activeChains.Clear();
        m_inputBlockCounter = 0;
    }

    /// <summary>How much the ball would hit now: about a third of what is wanted within its reach.</summary>
    public float GetPotentialHitScore(Item item) =>
        PropellerSolver.GetPotentialHitScore<LightBallData>(Session, item, static _ => RangeParameters.Square_0_12)
            * Math.Min(BoardManager.GetMatchAreaRatio_UpdateFirst(), 1f) / 3f;

    /// <summary>The ball isn't destroyed, it fires.</summary>
    public void OnEventReceived(ref BombDamageEvent evt)
    {
        evt.IsConsumed = true;
        evt.IgnoreKill = true;
        if (!CheckUsable(evt.TargetItem))
            return;
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.TargetItem, BoosterTriggerType.Damage));
        HandleInteractionAsync(evt.TargetItem, targetChain: null, DelayAfterDamage, fromIndex: -1).Forget();
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<LightBall> evt)
    {
        base.OnComponentAlive(ref evt);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
    }

    protected override void OnInteraction(ref InteractItemCommand evt)
    {
        evt.IsConsumed = true;
        if (!CheckUsable(evt.Item))
            return;
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.Item, BoosterTriggerType.Input));
        HandleInteractionAsync(evt.Item, evt.IntValue, additionalDelay: 0f, evt.FromIndex).Forget();
        evt.IsUsed = true;
    }

    /// <summary>Whether the ball may fire, which it does only once.</summary>
    private bool CheckUsable(Item item)
    {
        if (!item.IsValid || item.Flags.ContainsAny(BoardFlags.DisableInput)
            || !ItemManager.TryGetComponent(item, out ComponentAccess<LightBallData> data) || data.Value.IsUsed)
        {
            return false;
        }

        data.Value.IsUsed = true;
        return true;
    }

    /// <summary>Keeps the player off the board and items in their columns, as long as any ball is at work.</summary>
    private void BlockInput()
    {
        if (m_inputBlockCounter++ == 0)
            InputManager.BlockInput(this);
        for (int slot = 0; slot < SlotCount; slot++)
            BoardManager.AddFlags(slot, BoardFlags.DisableCrossFall);
    }

    private void UnblockInput()
    {
        if (--m_inputBlockCounter == 0)
            InputManager.UnblockInput(this);
        for (int slot = 0; slot < SlotCount; slot++)
            BoardManager.RemoveFlags(slot, BoardFlags.DisableCrossFall);
    }

    private async Promise BeginPingAsync()
    {
        if (m_isPinging || m_pingClips.Count == 0)
            return;
        m_isPinging = true;
        for (int i = 0; m_activeChains.Count > 0; i++)
        {
            SfxPlayer.Instance.PlaySfx(m_pingClips[Math.Min(i, m_pingClips.Count - 1)], m_pingFeedbackVolume);
            if (!await Session.WaitAsync(m_pingFeedbackInterval))
                return;
        }

        m_isPinging = false;
    }
}
