/*
 * Counts up the reward of a won level while special pieces go off and send tickets or coins to the
 * counter. OnLevelSuccess starts from the base reward and shows the counter in place of the goals;
 * AddInGameBooster then registers the pieces that may earn. Until the level has ended, a
 * BoosterTriggeredEvent for a registered piece starts a flight, whose landing adds one and makes
 * the counter swell. LevelSuccessEvent sets the value to what RemainingMoveReward reports, and
 * ResetCounter brings back the goals for the next session.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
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
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Flow;

/// <summary>Takes the place of the goals while the moves that are left go off, and counts what the level earns.</summary>
public sealed class RemainingMovesRewardGoldCounter :
    BoardSceneComponent<RemainingMovesRewardGoldCounter>,
    IEventHandler<SessionStartRequest>,
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<BoosterTriggeredEvent>
{
    public const int DefaultTicketReward = 100;
    public const int DefaultGoldReward = 30;

    /// <summary>Flies from a special piece to the counter.</summary>
    [BoardPool(capacity: 16)]
    public static readonly PoolTemplate TicketTemplate = new("reward_ticket", PrefabPool.NeverReturn, static root =>
    {
        root.SceneObject.AddComponent<SortingGroup>(BoardOrder.Ticket.ApplyTo);
        SpecialPieces.AddSprite("picture", root.Transform, EngineHost.Current.Assets.Get<Sprite>("ui/ticket"), TicketSize);
    });

    private const float TicketSize = 0.8f;

    /// <summary>The seconds for which a ticket keeps the board from coming to rest.</summary>
    [Designer(Min = 0)]
    private float m_duration = 0.5f;

    /// <summary>The seconds in which the icon pops in.</summary>
    [Designer(Min = 0)]
    private float m_textChangeDuration = 0.3f;

    [Designer]
    private JTEase m_textChangeEaseData = JTEase.InBack;

    /// <summary>How much the counter swells when a ticket arrives.</summary>
    [Designer]
    private float m_scaleUpAmount = 1.25f;

    [Designer(Min = 0)]
    private float m_scaleUpDuration = 0.06f;

    [Designer(Min = 0)]
    private float m_scaleDownDuration = 0.16f;

    [Designer]
    private EaseSelector m_scaleUpEase = EaseSelector.FromBuiltIn(JTEase.OutQuad);

    [Designer]
    private EaseSelector m_scaleDownEase = EaseSelector.FromBuiltIn(JTEase.OutQuad);

    [Designer]
    private LevelRewardAnimationData m_rewardAnimationData = EngineHost.Current.Assets.Get<LevelRewardAnimationData>("rewards/flight_moves_left");

    [Designer]
    private Sprite m_ticketSprite = EngineHost.Current.Assets.Get<Sprite>("ui/ticket");

    [Designer]
    private Sprite m_goldSprite = EngineHost.Current.Assets.Get<Sprite>("ui/coin");

    /// <summary>
    /// Ids of pieces that have yet to go off. An id leaves the set at its first trigger, so a
    /// registered piece earns at most one ticket, and pieces that were not registered earn none.
    /// </summary>
    private readonly HashSet<int> m_inGameBoosters = [];
    private bool m_hasLevelEnded;
    private TweenHandle m_pulse;

    /// <summary>What every won level earns: gold in the league, tickets before it.</summary>
    public static int DefaultReward => CaptainsLeagueUtility.IsActive ? DefaultGoldReward : DefaultTicketReward;

    /// <summary>Shown in place of <see cref="GoalViewManager.Layout"/>.</summary>
    public SceneObject Content { get; set; } = null!;

    public UiText Text { get; set; } = null!;

    public UiImage IconImage { get; set; } = null!;

    public Transform Icon => IconImage.Transform;

    /// <summary>Plays where a ticket arrives.</summary>
    public ParticleSystemReference Burst { get; set; } = null!;

    public int CounterValue { get; private set; } = DefaultTicketReward;

    private static GoalViewManager Goals => BoardScene.Container.Resolve<GoalViewManager>();

    /// <summary>
    /// Asks the same question as DefaultReward, so that picture and amount belong to the same
    /// currency.
    /// </summary>
    private Sprite Currency => CaptainsLeagueUtility.IsActive ? m_goldSprite : m_ticketSprite;

    /// <summary>Begins to count.</summary>
    /// <param name="remaining">The moves for which the board has no room earn their part at once.</param>
    public void OnLevelSuccess(int remaining)
    {
        // RemainingMoveReward passes moves minus free slots, which can be negative. With 5 moves
        // and 3 slots it is 2, so tickets begin at 102 and the three placed pieces bring 105; with
        // 40 slots it is -35 and counts as 0.
        SetValue(DefaultReward + Math.Max(remaining, 0));
        IconImage.Sprite = Currency;
        Goals.Layout.SetActive(false);
        Content.SetActive(true);
        Icon.LocalScale = new Vector3(0.2f);
        Icon.JTScale(Vector3.One, m_textChangeDuration, m_textChangeEaseData);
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
        // A duplicate is only logged: the set holds the id once, so it still earns one ticket.
        if (!m_inGameBoosters.Add(itemId))
            EngineLog.Error("Booster already exists in in-game boosters list");
    }

    public void AddCounterValue(int value) => SetValue(CounterValue + value);

    public void UpdateCounterText() => Text.SetText(CounterValue);

    /// <summary>Sends a ticket from the slot, unless the level's reward is settled already.</summary>
    public void PlayCollectAnimation(int slot)
    {
        if (!m_hasLevelEnded && GameSession.Current is { } session)
            StartCollectAnimationAtV2(session.BoardViewManager.GetSlotWorldPosition(slot)).Forget();
    }

    /// <summary>Lets a ticket appear near the place and fly into the counter.</summary>
    public async Promise StartCollectAnimationAtV2(Vector3 startPos)
    {
        GameSession session = GameSession.Current!;
        LevelRewardAnimationData data = m_rewardAnimationData;
        PoolObject ticket = PrefabPool.Rent(TicketTemplate);
        // Half a second by default, handed over as 500 ms. The hold is timed from the launch, not
        // from the landing.
        session.StabilityManager.AddInstability(ticket, (long)MathF.Round(m_duration * 1000f));
        // The template's picture is a ticket, and a pooled instance may still show the currency of
        // an earlier flight.
        ticket.SceneObject.GetComponentInChildren<SpriteMeshRenderer>()!.Sprite = Currency;
        ticket.SceneObject.GetComponent<SortingGroup>()!.SortingOrder = data.BaseSortingOrder;

        Transform flyer = ticket.Transform;
        (float sin, float cos) = MathF.SinCos(GetRandom(0f, MathF.Tau));
        // The square root spreads the tickets evenly over a disc of radius 1 around the start: a
        // draw of 0.25 gives a distance of 0.5, so a quarter of them fall within half the radius,
        // which holds a quarter of the area. Without it they would crowd at the centre.
        flyer.Position = startPos + (MathF.Sqrt(GetRandom(0f, 1f)) * new Vector3(cos, sin, 0f));
        flyer.Rotation = Rotations.FromDegrees(data.RandomizeRotation ? GetRandom(-data.SpawnRotationRange, data.SpawnRotationRange) : 0f);
        flyer.LocalScale = Vector3.Zero;
        // Growing, pausing and flying follow one another. A wait gives false once the session has
        // ended, and the counter is then left alone.
        if (!await session.WaitAsync(flyer.JTScale(new Vector3(data.ScaleTarget), data.ScaleUpDuration, data.ScaleUpEase)))
            return;
        if (!await session.WaitAsync(data.MoveStartDelay))
            return;

        if (!await session.WaitAsync(Fly(flyer, data)))
            return;

        data.CollectVfx?.Play();
        // Nothing below may touch the ticket, since the pool can hand it to another flight; the
        // burst therefore uses the icon's position.
        PrefabPool.ReturnInstance(ticket, showErrors: true);
        session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(Burst.Id, Icon.Position);
        AddCounterValue(1);
        await PulseAsync();
    }

    /// <summary>For trying the flight out: sends tickets from about that share of the slots.</summary>
    [PublicAPI]
    public void Test(float ratio)
    {
        for (int slot = 0; slot < GameSession.Current?.Level.SlotCount; slot++)
        {
            if (GetRandom(0f, 1f) < ratio)
                PlayCollectAnimation(slot);
        }
    }

    public void OnEventReceived(ref SessionStartRequest evt) => ResetCounter();

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        ResetCounter();
        if (GameSession.Current is not { } session)
            return;
        // These two events come from the session's own manager, so each new session needs its own
        // subscription.
        session.EventManager.AddListener<LevelSuccessEvent>(this);
        session.EventManager.AddListener<BoosterTriggeredEvent>(this, Priority.High);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        m_hasLevelEnded = true;
        // After a watched celebration this is CounterValue itself and changes nothing. After a
        // skip it is the full sum, such as 100 + 5 moves + 2 special pieces = 107, however many
        // tickets had arrived.
        SetValue(GameSession.Current!.GetSystem<RemainingMoveReward>()!.LastGoldReward);
    }

    public void OnEventReceived(ref BoosterTriggeredEvent evt)
    {
        if (m_inGameBoosters.Remove(evt.Item.Id))
            PlayCollectAnimation(evt.Item.Address.Slot);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<SessionStartRequest>();
        this.Listen<InitializationCompletedEvent>();
    }

    protected override void OnDisabled()
    {
        // Not when the whole scene goes.
        if (Content.Exists() && Goals.Layout.Exists())
            ResetCounter();
    }

    /// <summary>What is only seen must not shift the random numbers that the board draws.</summary>
    private static float GetRandom(float min, float max) => float.Lerp(min, max, Chance.Shared.NextSingle());

    /// <summary>
    /// Turning, shrinking and moving are started together, but only the move is returned, so the
    /// ticket counts as arrived when its path ends, whatever the other tweens are doing.
    /// </summary>
    private TweenHandle Fly(Transform flyer, LevelRewardAnimationData data)
    {
        if (data.LookAtTarget)
        {
            Vector3 way = Icon.Position - flyer.Position;
            // The angle is measured from the X axis: a way straight up gives 90 degrees, to which
            // a random tilt is added.
            float angle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) + GetRandom(-data.RotationRange, data.RotationRange);
            flyer.JTRotate(Rotations.FromDegrees(angle), data.RotationDuration, data.RotationEase).SetDelay(data.RotationDelay);
        }

        flyer.JTScale(new Vector3(data.ScaleDownTarget), data.ScaleDownDuration, data.ScaleDownEase);
        float detour = GetRandom(data.PathCurveStrengthMin, data.PathCurveStrengthMax);
        SimpleTweenPathData path = PathGenerator.GeneratePathBezierArray(flyer.Position, Icon.Position, detour, -Vector3.UnitZ);
        return flyer.JTPathSimple(path, data.MoveDuration, data.MoveEase);
    }

    /// <summary>
    /// Later changes of the value all pass through here, so the text can't fall behind it.
    /// </summary>
    private void SetValue(int value)
    {
        CounterValue = value;
        UpdateCounterText();
    }

    private async Promise PulseAsync()
    {
        m_pulse.Kill();
        TweenHandle up = m_pulse = Content.Transform.JTScale(new Vector3(m_scaleUpAmount), m_scaleUpDuration, m_scaleUpEase);
        await up;
        // If another ticket landed during the growth, m_pulse holds its tween and that call does
        // the shrinking. Starting it here too would set two tweens on the same scale.
        if (m_pulse == up)
            m_pulse = Content.Transform.JTScale(Vector3.One, m_scaleDownDuration, m_scaleDownEase);
    }
}
