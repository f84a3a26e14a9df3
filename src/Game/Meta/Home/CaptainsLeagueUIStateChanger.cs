/*
 * Swaps two scene objects so that the league and the town each show their own. Add hands over both
 * objects and the level condition. After that, entering or leaving the league's scene, or enabling
 * the component, leads to RefreshVisuals, which sets both objects anew from its argument.
 */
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
    private bool m_needsLevel;

    /// <param name="needsLevel">Whether the town's object shows only while there is a level left to win.</param>
    public static CaptainsLeagueUIStateChanger Add(SceneObject host, SceneObject inLeague, SceneObject inTown, bool needsLevel = false) =>
        host.AddComponent<CaptainsLeagueUIStateChanger>(changer =>
        {
            changer.m_leagueSceneObject = inLeague;
            changer.m_sagaSceneObject = inTown;
            changer.m_needsLevel = needsLevel;
        });

    public void RefreshVisuals(bool isInLeagueScene)
    {
        m_leagueSceneObject.SetActive(isInLeagueScene);
        // In the town, with needsLevel set and no next level, both objects end up off. The level
        // database is asked only when its answer counts.
        m_sagaSceneObject.SetActive(!isInLeagueScene && (!m_needsLevel || RuntimeLevelDatabase.Instance.NextLevelExists()));
    }

    public void OnEventReceived(ref CaptainsLeagueSceneEnterEvent evt) => RefreshVisuals(isInLeagueScene: true);

    public void OnEventReceived(ref CaptainsLeagueSceneExitEvent evt) => RefreshVisuals(isInLeagueScene: false);

    protected override void OnCreated()
    {
        this.Listen<CaptainsLeagueSceneEnterEvent>();
        this.Listen<CaptainsLeagueSceneExitEvent>();
    }

    /// <summary>
    /// Reads the current state instead of waiting for an event, since the player may already be in
    /// the league's scene.
    /// </summary>
    protected override void OnEnabled() => RefreshVisuals(CaptainsLeagueUtility.IsInLeagueScene);
}
