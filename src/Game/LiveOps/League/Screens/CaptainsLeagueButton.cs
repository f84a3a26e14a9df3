/*
 * Puts the league's medallion in a column of the home screen and keeps its badge at the player's
 * rank. Scene changes, progress and a new league all lead to Refresh, which redraws the medallion
 * and, if that reports true, has the rank fetched anew. The medallion also asks for the rank when
 * it follows the rivals. A press is answered according to the scene that is shown.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Shows rank and countdown while a league is on. In the town it leads to the league's scene, and there to its leaderboard.</summary>
public sealed class CaptainsLeagueButton : Component,
    IEventHandler<CaptainsLeagueSceneEnterEvent>, IEventHandler<CaptainsLeagueSceneExitEvent>,
    IEventHandler<CaptainsLeagueProgressionUpdatedEvent>, IEventHandler<CaptainsLeagueEventStartedEvent>
{
    private EventMedallion m_medallion = null!;

    public UiImage Icon { get; private set; } = null!;

    public static void OnButtonClick()
    {
        // Only a league already on can be entered here, so the loading screen shows its wheel and
        // waits for no press.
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
        // State and end time are passed as functions, so they are read when the medallion asks and
        // not now, when the manager may not exist yet.
        EventMedallion medallion = EventMedallion.Add(
            column, "ui/helm", MedallionGround.Teal, Hue.Violet,
            static () => CaptainsLeagueUtility.IsActive, static () => CaptainsLeagueManager.Instance.EventEndTime);
        medallion.Button.Clicked.Add(OnButtonClick);
        return medallion.SceneObject.AddComponent<CaptainsLeagueButton>(button =>
        {
            button.m_medallion = medallion;
            // CaptainsLeagueManager.Add reads Icon straight after this call, as the target for the
            // flying points.
            button.Icon = medallion.Button.Icon!;
        });
    }

    protected override void OnCreated()
    {
        m_medallion.FollowRivals(() => ShowRankAsync().Forget());
        this.Listen<CaptainsLeagueSceneEnterEvent>();
        this.Listen<CaptainsLeagueSceneExitEvent>();
        this.Listen<CaptainsLeagueProgressionUpdatedEvent>();
        this.Listen<CaptainsLeagueEventStartedEvent>();
    }

    protected override void OnEnabled() => ShowRankAsync().Forget();

    private void Refresh()
    {
        // When the medallion reports false, the badge keeps its old text.
        if (m_medallion.Refresh())
            ShowRankAsync().Forget();
    }

    private async Promise ShowRankAsync()
    {
        // The manager is created after the button.
        await Promise.WaitUntil(CaptainsLeagueManager.HasInstance);
        // The rank is put in as a plain number: third place shows "3".
        m_medallion.Badge = $"{await CaptainsLeagueManager.Instance.GetUserRank()}";
    }
}
