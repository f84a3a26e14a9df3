using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

/// <summary>Shows one object in the league's scene and another in the town.</summary>
public sealed class CaptainsLeagueUIStateChanger : Component, IEventHandler<CaptainsLeagueSceneEnterEvent>, IEventHandler<CaptainsLeagueSceneExitEvent>
{
    private SceneObject m_leagueSceneObject = null!;
    private SceneObject m_sagaSceneObject = null!;

    public static CaptainsLeagueUIStateChanger Add(SceneObject host, SceneObject inLeague, SceneObject inTown) =>
        host.AddComponent<CaptainsLeagueUIStateChanger>(changer => (changer.m_leagueSceneObject, changer.m_sagaSceneObject) = (inLeague, inTown));

    public void RefreshVisuals(bool isInLeagueScene)
    {
        m_leagueSceneObject.SetActive(isInLeagueScene);
        m_sagaSceneObject.SetActive(!isInLeagueScene);
    }

    public void OnEventReceived(ref CaptainsLeagueSceneEnterEvent evt) => RefreshVisuals(isInLeagueScene: true);

    public void OnEventReceived(ref CaptainsLeagueSceneExitEvent evt) => RefreshVisuals(isInLeagueScene: false);

    protected override void OnCreated()
    {
        this.Listen<CaptainsLeagueSceneEnterEvent>();
        this.Listen<CaptainsLeagueSceneExitEvent>();
    }

    protected override void OnEnabled() => RefreshVisuals(CaptainsLeagueUtility.IsInLeagueScene);
}
