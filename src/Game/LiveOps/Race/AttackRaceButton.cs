using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The way to a running race. Its badge says that the standings have moved since the player saw them.</summary>
public sealed class AttackRaceButton : Component,
    IEventHandler<AttackRaceEventStartedEvent>, IEventHandler<AttackRaceEventCompletedEvent>, IEventHandler<AfterAttackAreaUnloadedEvent>
{
    private const string HigherProgressionKey = "AttackRace.HigherProgressionUserCount";

    private readonly AttackRaceSettings m_settings = EngineHost.Current.Assets.Get<AttackRaceSettings>("race/settings");

    private Button m_button = null!;
    private Clock m_clock = null!;
    private SceneObject m_indicator = null!;
    private Sprite? m_rewardIconSprite;
    private IconAnimator m_iconTarget = null!;
    private Transform m_animStartTarget = null!;

    /// <summary>How many rivals were ahead when the badge was last worked out.</summary>
    public static int HigherProgressionUserCount
    {
        get => Config.Get(HigherProgressionKey, 0);
        set => Config.Set(HigherProgressionKey, value);
    }

    public bool HasNews => m_indicator.ActiveSelf;

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    public static AttackRaceButton Add(Transform column)
    {
        SoundingButton medallion = column.AddMedallion("ui/race", "red");
        Transform at = medallion.Transform;
        return medallion.SceneObject.AddComponent<AttackRaceButton>(button =>
        {
            (button.m_button, button.m_rewardIconSprite, button.m_iconTarget) = (medallion, medallion.Icon!.Sprite, IconAnimator.Add(medallion.Icon));
            button.m_clock = Clock.Add(at, new Vector2(0f, -88f), 170f);
            button.m_indicator = at.AddBadge("!", Hue.Red, new Vector2(58f, 58f)).Transform.Parent!.SceneObject;
            button.m_indicator.SetActive(false);
            button.m_animStartTarget = at.AddRect("Start", new Vector2(330f, -60f), Vector2.Zero);
        });
    }

    public void ValidateView()
    {
        if (Race.HasActiveEvent())
            m_clock.SetEndDate(Race.EventEndTime);
        SceneObject.SetActive(Race.HasActiveEvent());
    }

    public void OnButtonClicked()
    {
        DI.Resolve<AttackRaceView>().Show().Forget();
        m_indicator.SetActive(false);
    }

    public async Promise RefreshIndicator()
    {
        if (!Race.IsRacing())
            return;
        string userName = await Race.GetUserNameAsync();
        bool hasNews = await Race.IsEventCompletedByUserAsync(userName);
        if (!hasNews && await Race.HasProgressionChangedAsync())
        {
            int before = HigherProgressionUserCount;
            HigherProgressionUserCount = await Race.GetHigherProgressionUserCountAsync(userName);
            hasNews = HigherProgressionUserCount != before;
        }

        m_indicator.SetActive(hasNews);
    }

    public async Promise PlayRewardCollectAnimation()
    {
        await Promise.Wait(m_settings.AnimStartDelay);
        if (!IsRunning)
            return;
        PoolObject rented = EventIconCollectAnimation.Template.RentBelow(m_animStartTarget);
        EventIconCollectAnimation icon = (EventIconCollectAnimation)rented.CustomReference!;
        icon.SetPoolObject(rented);
        icon.SetIcon(m_rewardIconSprite);
        icon.SetTarget(m_iconTarget, isLeft: false);
        icon.SetPlayVfx(true);
        icon.SetOnIconScaleAnimationPlayed(() =>
        {
            NorbelVibration.Vibrate(m_settings.RewardVibrationPreset);
            Kit.Play("rewards/land");
        });
        await icon.PlayAnimationAsync(resetPosition: false);
        await RefreshIndicator();
    }

    public void OnEventReceived(ref AttackRaceEventStartedEvent evt) => ValidateView();

    public void OnEventReceived(ref AttackRaceEventCompletedEvent evt) => SceneObject.SetActive(false);

    public void OnEventReceived(ref AfterAttackAreaUnloadedEvent evt)
    {
        if (evt.SuccessCount > 0 && Race.IsRacing())
            PlayRewardCollectAnimation().Forget();
    }

    protected override void OnCreated()
    {
        this.Listen<AttackRaceEventStartedEvent>();
        this.Listen<AttackRaceEventCompletedEvent>();
        this.Listen<AfterAttackAreaUnloadedEvent>();
        m_button.Clicked.Add(OnButtonClicked);
    }

    protected override void OnEnabled()
    {
        // When the scene first comes up, the manager is created after the buttons.
        if (AttackRaceManager.HasInstance())
            Refresh();
    }

    protected override void OnStart() => Refresh();

    private void Refresh()
    {
        ValidateView();
        RefreshIndicator().Forget();
    }
}
