/*
 * Puts the race's medallion into a column and keeps its badge in step with the standings. The
 * start and the end of a race refresh the medallion, while enabling, starting and a finished
 * collect animation lead to RefreshIndicator, which asks the manager who has moved. A successful
 * attack during a race first flies the reward icon to the medallion and then works out the badge.
 * The number of rivals ahead is kept in Config, so each check has an earlier one to compare with.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The way to a running race. Its badge says that the standings have moved since the player saw them.</summary>
public sealed class AttackRaceButton : Component,
    IEventHandler<AttackRaceEventStartedEvent>, IEventHandler<AttackRaceEventCompletedEvent>, IEventHandler<AfterAttackAreaUnloadedEvent>
{
    private const string HigherProgressionKey = "AttackRace.HigherProgressionUserCount";

    private readonly AttackRaceSettings m_settings = EngineHost.Current.Assets.Get<AttackRaceSettings>("race/settings");

    private EventMedallion m_medallion = null!;
    private Sprite? m_rewardIconSprite;
    private IconAnimator m_iconTarget = null!;
    private Transform m_animStartTarget = null!;

    /// <summary>How many rivals were ahead when the badge was last worked out.</summary>
    public static int HigherProgressionUserCount
    {
        get => Config.Get(HigherProgressionKey, 0);
        set => Config.Set(HigherProgressionKey, value);
    }

    [PublicAPI]
    public bool HasNews => m_medallion.Badge.Length > 0;

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    public static AttackRaceButton Add(Transform column)
    {
        // The two conditions are passed as delegates, so the medallion reads the manager's state
        // when it calls them and not when it is built.
        EventMedallion medallion = EventMedallion.Add(column, "ui/race", MedallionGround.Red, Hue.Red, () => Race.HasActiveEvent(), () => Race.EventEndTime);
        UiImage icon = medallion.Button.Icon!;
        return medallion.SceneObject.AddComponent<AttackRaceButton>(button =>
        {
            button.m_medallion = medallion;
            button.m_rewardIconSprite = icon.Sprite;
            button.m_iconTarget = IconAnimator.Add(icon);
            button.m_animStartTarget = medallion.Transform.AddRect("Start", new Vector2(330f, -60f), Vector2.Zero);
        });
    }

    public void ValidateView() => m_medallion.Refresh();

    public void OnButtonClicked()
    {
        DI.Resolve<AttackRaceView>().Show().Forget();
        m_medallion.Badge = "";
    }

    /// <summary>
    /// Leaves the badge as it is when no race is running. The count of rivals is looked up and
    /// saved only if the finishers give no news: with 1 rival ahead before and 2 now the badge
    /// shows, with equal numbers it stays empty.
    /// </summary>
    public async Promise RefreshIndicator()
    {
        if (!Race.IsRacing())
            return;
        string userName = await Race.GetUserNameAsync();
        // A race that others have won without him doesn't open by itself.
        bool hasNews = await Race.IsEventCompletedByUserAsync(userName) || await Race.GetCompletedUsersCountAsync() >= AttackRaceManager.PaidRanks;
        if (!hasNews && await Race.HasProgressionChangedAsync())
        {
            int before = HigherProgressionUserCount;
            HigherProgressionUserCount = await Race.GetHigherProgressionUserCountAsync(userName);
            hasNews = HigherProgressionUserCount != before;
        }

        m_medallion.Badge = hasNews ? "!" : "";
    }

    public async Promise PlayRewardCollectAnimation()
    {
        await Promise.Wait(m_settings.AnimStartDelay);
        // The button may have stopped during the delay, and then nothing may be rented or moved
        // any more.
        if (!IsRunning)
            return;
        await EventIconCollectAnimation.Rent(m_animStartTarget, m_rewardIconSprite, m_iconTarget, m_settings.RewardVibrationPreset, "rewards/land")
            .PlayAnimationAsync(resetPosition: false);
        // Comes after the awaited flight, so the badge changes only once the icon has landed.
        await RefreshIndicator();
    }

    public void OnEventReceived(ref AttackRaceEventStartedEvent evt) => ValidateView();

    public void OnEventReceived(ref AttackRaceEventCompletedEvent evt) => ValidateView();

    public void OnEventReceived(ref AfterAttackAreaUnloadedEvent evt)
    {
        // An attack without a single success earns no point, so no icon flies.
        if (evt.SuccessCount > 0 && Race.IsRacing())
            PlayRewardCollectAnimation().Forget();
    }

    protected override void OnCreated()
    {
        this.Listen<AttackRaceEventStartedEvent>();
        this.Listen<AttackRaceEventCompletedEvent>();
        this.Listen<AfterAttackAreaUnloadedEvent>();
        m_medallion.Button.Clicked.Add(OnButtonClicked);
    }

    protected override void OnEnabled()
    {
        // When the scene first comes up, the manager is created after the buttons.
        if (AttackRaceManager.HasInstance())
            RefreshIndicator().Forget();
    }

    /// <summary>
    /// Makes up for the refresh that OnEnabled leaves out while there is no manager.
    /// </summary>
    protected override void OnStart() => RefreshIndicator().Forget();
}
