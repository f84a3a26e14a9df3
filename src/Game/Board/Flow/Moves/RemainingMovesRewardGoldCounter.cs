using System.Numerics;
using Tallbrook.App.Events;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <summary>Takes the place of the goals while the moves that are left go off, and counts what the level earns.</summary>
public sealed class RemainingMovesRewardGoldCounter :
    BoardSceneComponent<RemainingMovesRewardGoldCounter>,
    IEventHandler<SessionStartRequest>,
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<BoosterTriggeredEvent>
{
    /// <summary>What every won level earns.</summary>
    public const int DefaultReward = 100;

    /// <summary>Flies from a special piece to the counter.</summary>
    [BoardPool(capacity: 16)]
    public static readonly PoolTemplate TicketTemplate = new("reward_ticket", PrefabPool.NeverReturn, static root =>
    {
        root.SceneObject.AddComponent<SortingGroup>(group => (group.SortingLayer, group.SortingOrder) = (SortingUtility.BoardEffect, FlightOrder));
        SpecialPieces.AddSprite("picture", root.Transform, EngineHost.Current.Assets.Get<Sprite>("ui/ticket"), TicketSize);
    });

    /// <summary>Within the layer of effects.</summary>
    private const int FlightOrder = 16;
    private const float TicketSize = 0.8f;

    /// <summary>How long a ticket keeps the board from coming to rest.</summary>
    private const long InstabilityMs = 500;

    private const float AppearSeconds = 0.3f;
    private const float TicketAppearSeconds = 0.2f;
    private const float FlightSeconds = 0.5f;
    private const float ScaleAtArrival = 0.7f;
    private const float MostDetour = 1.5f;
    private const float MostTilt = 25f;
    private const float PulseScale = 1.25f;
    private const float PulseUpSeconds = 0.06f;
    private const float PulseDownSeconds = 0.16f;

    private readonly HashSet<int> m_inGameBoosters = [];
    private bool m_hasLevelEnded;
    private TweenHandle m_pulse;

    /// <summary>Shown in place of <see cref="GoalViewManager.Layout"/>.</summary>
    public SceneObject Content { get; set; } = null!;

    public UiText Text { get; set; } = null!;

    public Transform Icon { get; set; } = null!;

    /// <summary>Plays where a ticket arrives.</summary>
    public ParticleSystemReference Burst { get; set; } = null!;

    public int CounterValue { get; private set; } = DefaultReward;

    private static GoalViewManager Goals => BoardScene.Container.Resolve<GoalViewManager>();

    /// <summary>Begins to count.</summary>
    /// <param name="remaining">The moves for which the board has no room earn their part at once.</param>
    public void OnLevelSuccess(int remaining)
    {
        SetValue(DefaultReward + Math.Max(remaining, 0));
        Goals.Layout.SetActive(false);
        Content.SetActive(true);
        Icon.LocalScale = new Vector3(0.2f);
        Icon.JTScale(Vector3.One, AppearSeconds, JTEase.OutBack);
        m_inGameBoosters.Clear();
    }

    /// <summary>Gives their place back to the goals.</summary>
    public void ResetCounter()
    {
        Content.SetActive(false);
        Goals.Layout.SetActive(true);
        SetValue(DefaultReward);
        m_inGameBoosters.Clear();
        m_hasLevelEnded = false;
    }

    /// <summary>The special piece earns a ticket when it goes off.</summary>
    public void AddInGameBooster(int itemId)
    {
        if (!m_inGameBoosters.Add(itemId))
            EngineLog.Error("Booster already exists in in-game boosters list");
    }

    public void OnEventReceived(ref SessionStartRequest evt) => ResetCounter();

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        ResetCounter();
        if (GameSession.Current is not { } session)
            return;
        session.EventManager.AddListener<LevelSuccessEvent>(this);
        session.EventManager.AddListener<BoosterTriggeredEvent>(this, Priority.High);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        m_hasLevelEnded = true;
        SetValue(GameSession.Current!.GetSystem<RemainingMoveReward>()!.LastGoldReward);
    }

    public void OnEventReceived(ref BoosterTriggeredEvent evt)
    {
        if (m_inGameBoosters.Remove(evt.Item.Id) && !m_hasLevelEnded)
            CollectAsync(GameSession.Current!, evt.Item.Address.Slot).Forget();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        EventManager.Global.AddListener<SessionStartRequest>(this);
        EventManager.Global.AddListener<InitializationCompletedEvent>(this);
    }

    protected override void OnDestroyed()
    {
        EventManager.Global.RemoveListener<SessionStartRequest>(this);
        EventManager.Global.RemoveListener<InitializationCompletedEvent>(this);
    }

    private void SetValue(int value)
    {
        CounterValue = value;
        Text.SetText(value);
    }

    private async Promise CollectAsync(GameSession session, int slot)
    {
        PoolObject ticket = PrefabPool.Rent(TicketTemplate);
        session.StabilityManager.AddInstability(ticket, InstabilityMs);
        Transform flyer = ticket.Transform;
        flyer.Position = session.BoardViewManager.GetSlotWorldPosition(slot);
        flyer.Rotation = Rotations.FromDegrees(GetRandom(MostTilt));
        flyer.LocalScale = Vector3.Zero;
        await flyer.JTScale(Vector3.One, TicketAppearSeconds, JTEase.OutBack);
        if (!session.IsCurrent)
            return;
        flyer.JTScale(new Vector3(ScaleAtArrival), FlightSeconds, JTEase.InQuad);
        SimpleTweenPathData path = PathGenerator.GeneratePathBezierArray(flyer.Position, Icon.Position, GetRandom(MostDetour), -Vector3.UnitZ);
        await flyer.JTPathSimple(path, FlightSeconds, JTEase.InQuad);
        if (!session.IsCurrent)
            return;
        PrefabPool.ReturnInstance(ticket, showErrors: true);
        session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(Burst.Id, Icon.Position);
        SetValue(CounterValue + 1);
        await PulseAsync();
    }

    /// <summary>What is only seen must not shift the random numbers that the board draws.</summary>
    private static float GetRandom(float most) => ((2f * Random.Shared.NextSingle()) - 1f) * most;

    private async Promise PulseAsync()
    {
        m_pulse.Kill();
        TweenHandle up = m_pulse = Content.Transform.JTScale(new Vector3(PulseScale), PulseUpSeconds, JTEase.OutQuad);
        await up;
        if (m_pulse == up)
            m_pulse = Content.Transform.JTScale(Vector3.One, PulseDownSeconds, JTEase.OutQuad);
    }
}
