/*
 * Builds the leaderboard page and keeps it in step with the tournament service, which holds all
 * progress; the view itself keeps little more than widgets and one tween. Add creates the layout
 * once and hands its parts to the component. OnCreated then subscribes to new rows and to started
 * or loaded tournaments, which rebuild the entries or reset the clocks. Before each showing,
 * OnBeforeShowInternal reads rank and completion, settles a finished tournament, and only then
 * fills the final view, the step bar and the list size. The order there matters, because settling
 * can erase what the earlier reads need.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The tournament's leaderboard, below the step that the player is filling or, at the end, his result.</summary>
public sealed class WorldTournamentView :
    TournamentView<WorldTournamentView>, IEventHandler<WorldTournamentEventStartedEvent>, IEventHandler<WorldTournamentEventLoadedEvent>
{
    /// <summary>
    /// Given both to the final view and to SetScrollSize, so the list ends where the foot begins.
    /// </summary>
    private const float FootHeight = 325f;

    private StandingsLayout m_layout = null!;
    private WorldTournamentFinalView m_finalView = null!;
    private SceneObject m_progress = null!;
    private ProgressBarBase m_progressBar = null!;
    private UiText m_progressRewardText = null!;
    private CollectIcon m_progressRewardIcon = null!;
    /// <summary>
    /// Kept so that a new showing or a hide can stop a pop-in that is still running.
    /// </summary>
    private TweenHandle m_scaleHandle;

    public bool ResizeScrollParentOnComplete { get; set; } = true;

    /// <summary>
    /// Above 1, the page shrinks into place; below 1, it would grow.
    /// </summary>
    public float ScaleStartValue { get; set; } = 1.05f;

    public TweenData PopIn { get; set; } = new(0.25f, JTEase.OutBack);

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    /// <summary>
    /// Shows the bar only while the tournament isn't over and a step is left to claim. The early
    /// return spares the hidden widgets an update.
    /// </summary>
    public void SetupProgressBar()
    {
        m_progress.SetActive(!Tournament.IsCompleted() && !WorldTournamentUtility.IsProgressAllRewardsClaimed());
        if (!m_progress.ActiveSelf)
            return;
        WorldTournamentRewardStep step = WorldTournamentUtility.GetCurrentStep();
        m_progressBar.Show(Tournament.CurrentStepProgress, step.Required);
        m_progressRewardIcon.SetData(WorldTournamentUtility.ToCollectIconData(step));
        int count = Tournament.CurrentEvent!.ProgressRewards.Length;
        // The index counts collected steps, so 1 is added for display. With 5 steps, index 0 reads
        // 1/5, and index 5, after the last claim, is clamped from 6 to 5/5. Math.Clamp throws if
        // the definition has no steps.
        m_progressRewardText.Text = $"Reward Step: {Math.Clamp(Tournament.CurrentStepIndex + 1, 1, count)}/{count}";
    }

    public void SetScrollSize(bool isCompleted) => m_layout.SetListBottom(isCompleted ? FootHeight : 0f, ResizeScrollParentOnComplete);

    /// <summary>Lifts the pinned row by a quarter of what a home bar covers.</summary>
    public void ApplyVerticalSafeArea()
    {
        GameView view = EngineHost.Current.View;
        // Converts the bottom inset from view units to canvas units. In a view half as wide as the
        // reference, an inset of 40 becomes 80, and the row is lifted by 20.
        float covered = view.SafeArea.Min.Y * Canvas.ReferenceWidth / view.Size.X;
        // A view without width makes the division infinite or NaN, and the row then stays at the
        // bottom.
        m_layout.OwnRow.Pin(Alignment.Bottom, 0f, float.IsFinite(covered) ? covered / 4f : 0f);
    }

    public void OnTournamentUsersGenerated() => CreateEntries().Forget();

    public void OnEventReceived(ref WorldTournamentEventStartedEvent evt) => SetTimer(Timer);

    public void OnEventReceived(ref WorldTournamentEventLoadedEvent evt) => SetTimer(Timer);

    internal static WorldTournamentView Add(Transform parent)
    {
        StandingsLayout layout = new(parent, "World Tournament", Hue.Blue, Kit.PageBlue);
        layout.Picture.Sprite = Kit.GetSprite("tournament/header");
        layout.Picture.Transform.AddRays(560f, new Vector2(0f, -20f), 0.8f);
        layout.Picture.Transform.AddIcon("tournament/cup", 300f, new Vector2(0f, -36f));
        return layout.Canvas.SceneObject.AddComponent<WorldTournamentView>(view =>
        {
            view.m_layout = layout;
            view.TakeParts(layout);
            view.TournamentIcon = Kit.GetSprite("ui/trophy");
            view.EntryRevealDelay = 0.1f;
            // Must precede the countdown line below, since it creates the Timer that is read
            // there.
            view.AddProgress(layout.Plate);
            view.m_finalView = WorldTournamentFinalView.Add(layout, FootHeight);

            // Only one is shown at a time.
            Array.ForEach([view.Timer, .. view.m_finalView.Clocks], view.FollowCountdown);
        });
    }

    /// <summary>
    /// The final view's clocks are renewed along with the given one, so they follow a changed end
    /// date too.
    /// </summary>
    protected override void SetTimer(Clock clock)
    {
        WorldTournamentUtility.SetWorldTournamentClockEndDate(clock);
        m_finalView.PrepareClocks();
    }

    protected override bool CanShow() => WorldTournamentUtility.CanShowTournamentView();

    protected override Promise<string> GetUserNameAsync() => Tournament.GetUserNameAsync();

    protected override Promise<List<TournamentUser>> GetTournamentUsersAsync() => Tournament.GetTournamentUsersAsync();

    protected override Reward[] GetEndRewards(int rank) => WorldTournamentUtility.GetEndRewards(rank);

    protected override void OnInfoClicked() => UIStatesDbConstants.WorldTournamentInfo!.Enter();

    protected override async Promise OnBeforeShowInternal()
    {
        int rank = await WorldTournamentUtility.GetUserRank();
        // Read before ForgetIfSettled, which may delete the saved start time. Without that,
        // IsCompleted gives false, and the page would open as if the tournament were still
        // running.
        bool isCompleted = Tournament.IsCompleted();

        // The last cups may still be on their way, and a claim would leave them uncounted.
        Tournament.ForgetIfSettled();

        // The next tournament waits for the claim.
        ExitButton.SceneObject.SetActive(!isCompleted);
        m_finalView.Setup(isCompleted, WorldTournamentUtility.IsProgressAllRewardsClaimed(), GetEndRewards(rank), rank);
        SetupProgressBar();
        SetScrollSize(isCompleted);
        ApplyVerticalSafeArea();
        // A tween left from an earlier showing would keep writing the scale that is set next.
        m_scaleHandle.Kill();
        m_layout.Body.LocalScale = new Vector3(ScaleStartValue);
        m_scaleHandle = m_layout.Body.JTScale(Vector3.One, PopIn.Duration, PopIn.Ease);
    }

    /// <summary>
    /// A half-finished scale needs no reset here, as the next showing starts again from
    /// ScaleStartValue.
    /// </summary>
    protected override void OnHideInternal() => m_scaleHandle.Kill();

    protected override void OnCreated()
    {
        base.OnCreated();
        OnShowFailed += static () => UIStatesDbConstants.WorldTournamentStart!.Enter();
        Tournament.OnTournamentUsersGenerated += OnTournamentUsersGenerated;
        this.Listen<WorldTournamentEventStartedEvent>();
        this.Listen<WorldTournamentEventLoadedEvent>();
        Hide();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Otherwise the service's event would keep the destroyed view reachable and call it when
        // rows are next made. During quitting, the service is left untouched.
        if (!Service.AppIsQuitting)
            Tournament.OnTournamentUsersGenerated -= OnTournamentUsersGenerated;
    }

    private void AddProgress(RectTransform plate)
    {
        RectTransform root = plate.AddArea("Steps");
        // The texts, icons, bar and Timer all hang below this object, so the one SetActive in
        // SetupProgressBar hides them together.
        m_progress = root.SceneObject;
        WorldTournamentRewardDetails.Add(root);
        m_progressRewardText = root.AddText("", TextLook.Heading.Sized(42f), new Vector2(0f, 38f), 600f);
        m_progressBar = root.AddProgressBar(760f, new Vector2(0f, -30f));
        root.AddIcon("ui/trophy", 124f, new Vector2(-432f, -4f)).IsPointerTarget = false;
        m_progressRewardIcon = CollectIcon.Add(root, 124f, new Vector2(440f, 12f));
        Timer = Clock.Add(root, StandingsLayout.ClockPlace, 240f);
    }
}
