using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Shows rank and countdown while a league is on. In the town it leads to the league's scene, and there to its leaderboard.</summary>
public sealed class CaptainsLeagueButton : Component,
    IEventHandler<CaptainsLeagueSceneEnterEvent>, IEventHandler<CaptainsLeagueSceneExitEvent>,
    IEventHandler<CaptainsLeagueProgressionUpdatedEvent>, IEventHandler<CaptainsLeagueEventStartedEvent>
{
    private UiText m_rankText = null!;
    private Clock m_timer = null!;

    public UiImage Icon { get; private set; } = null!;

    public static void OnButtonClick()
    {
        if (!CaptainsLeagueUtility.IsInLeagueScene)
            CaptainsLeagueSceneManager.Instance.EnterLeagueScene(wasEventActive: true);
        else if (DI.TryResolve(out CaptainsLeagueView? view))
            view!.Show().Forget();
    }

    public void OnEventReceived(ref CaptainsLeagueSceneEnterEvent evt) => Refresh();

    public void OnEventReceived(ref CaptainsLeagueSceneExitEvent evt) => Refresh();

    public void OnEventReceived(ref CaptainsLeagueProgressionUpdatedEvent evt) => Refresh();

    public void OnEventReceived(ref CaptainsLeagueEventStartedEvent evt) => Refresh();

    internal static CaptainsLeagueButton Add(Transform column)
    {
        SoundingButton medallion = column.AddMedallion("ui/helm", "teal");
        medallion.Clicked.Add(OnButtonClick);
        return medallion.SceneObject.AddComponent<CaptainsLeagueButton>(button =>
        {
            (button.Icon, button.m_timer) = (medallion.Icon!, Clock.Add(medallion.Transform, new Vector2(0f, -88f), 170f));
            button.m_rankText = medallion.Transform.AddBadge("", Hue.Violet, new Vector2(58f, 58f));
        });
    }

    protected override void OnCreated()
    {
        this.Listen<CaptainsLeagueSceneEnterEvent>();
        this.Listen<CaptainsLeagueSceneExitEvent>();
        this.Listen<CaptainsLeagueProgressionUpdatedEvent>();
        this.Listen<CaptainsLeagueEventStartedEvent>();
    }

    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        SceneObject.SetActive(CaptainsLeagueUtility.IsActive);
        if (CaptainsLeagueUtility.IsActive)
            ShowStandingAsync().Forget();
    }

    private async Promise ShowStandingAsync()
    {
        // The manager is created after the button.
        await Promise.WaitUntil(CaptainsLeagueManager.HasInstance);
        CaptainsLeagueUtility.SetLeagueClockEndDate(m_timer);
        m_rankText.SetText(await CaptainsLeagueManager.Instance.GetUserRank());
    }
}
