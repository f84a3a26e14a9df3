using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <param name="Name">That of the area's <see cref="City"/>.</param>
/// <param name="Reference">Names the area's scene prefab.</param>
public readonly record struct SceneReference(string Name, string? Reference);

/// <summary>Knows the scenes of all areas, and switches that of the current one together with the town.</summary>
public sealed class SagaSceneHandler : SingletonBehaviour<SagaSceneHandler>, ISceneEnabledHandler, ISceneDisabledHandler
{
    private AreaCatalog m_catalog = null!;
    private SceneReference[] m_upgradableScenes = [];
    private string? m_currentMetaSceneRef;

    public bool SagaSceneEnabled { get; private set; }

    /// <summary>True once the first area has been announced.</summary>
    public bool SagaSceneLoaded { get; set; }

    /// <summary>Of the area that was loaded last; previews and opponents' areas are never it.</summary>
    public AttackMetaSceneDetails? LoadedDetails =>
        m_currentMetaSceneRef is null ? null : ScenePrefabManager.GetSceneInstance(m_currentMetaSceneRef)?.GetComponent<AttackMetaSceneDetails>();

    public int GetIndexClamped() => Math.Clamp(AreaSave.CurrentSceneIndex, 0, m_upgradableScenes.Length - 1);

    public SceneReference GetUpgradableSceneReference() => m_upgradableScenes[GetIndexClamped()];

    public bool TryGetSceneReference(int index, out SceneReference reference)
    {
        reference = m_upgradableScenes.ElementAtOrDefault(index);
        return reference != default;
    }

    public bool TryGetSceneReference(string sceneName, out SceneReference reference) =>
        TryGetSceneReference(Array.FindIndex(m_upgradableScenes, scene => scene.Name == sceneName), out reference);

    public bool HasNextUpgradableScene(int indexOffset) => AreaSave.CurrentSceneIndex + indexOffset < m_upgradableScenes.Length - 1;

    /// <summary>The area to begin with, once everything that an earlier run left undone is settled.</summary>
    public int GetSceneIndex() => TryUncollectedCompletionRewards(out int index) ? index : AreaSave.CurrentSceneIndex;

    /// <summary>Pays what an earlier run still owed, and leaves an area that is done with.</summary>
    /// <returns>Whether the saved index points past the last area, which <paramref name="sceneIndex"/> then is.</returns>
    public bool TryUncollectedCompletionRewards(out int sceneIndex)
    {
        sceneIndex = -1;
        PendingRewards.SettleLastRun();
        City city = m_catalog.CurrentCity;
        if (!city.GetProgress().IsCompleted)
            return false;
        if (!city.RewardCollected)
        {
            AreaSave.GrantCompletionRewards(city);

            // The home screen's sequence shows the unlock, but never that after the first area.
            if (city != m_catalog.Cities[0])
                return false;
        }

        if (GetIndexClamped() < AreaSave.CurrentSceneIndex)
        {
            sceneIndex = GetIndexClamped();
            return true;
        }

        AreaSave.MoveTo(m_catalog.NextCity);
        return false;
    }

    /// <summary>Builds the current area and leaves it switched off.</summary>
    public Promise LoadSagaScene(int currentLevel)
    {
        Log.Message($"Loading saga scene for level: {currentLevel}");
        m_currentMetaSceneRef = GetUpgradableSceneReference().Reference!;
        return ScenePrefabManager.LoadAsync(m_currentMetaSceneRef, LoadMode.InstantiateDisabled);
    }

    public async Promise EnableSagaScene()
    {
        if (m_currentMetaSceneRef is null)
            return;
        await ScenePrefabManager.EnableAsync(m_currentMetaSceneRef);
        await Promise.NextFrame();
        SagaSceneEnabled = true;
        EventManager.Global.SendEvent(new SagaScenePrefabEnabledEvent(SagaSceneLoaded));
    }

    public Promise HideSagaScene() => m_currentMetaSceneRef is null ? Promise.Resolved() : ScenePrefabManager.DisableAsync(m_currentMetaSceneRef);

    public Promise UnloadSagaScene() => m_currentMetaSceneRef is null ? Promise.NextFrame() : ScenePrefabManager.UnloadAsync(m_currentMetaSceneRef);

    /// <summary>If another area has become current meanwhile, that one is loaded instead, and left switched off.</summary>
    public async Promise LoadOrShowSagaScene(int currentLevel)
    {
        if (m_currentMetaSceneRef is null)
        {
            // A start in the league has left this for now.
            TryUncollectedCompletionRewards(out _);
            await LoadSagaScene(currentLevel);
        }

        if (GetUpgradableSceneReference().Reference == m_currentMetaSceneRef)
        {
            await EnableSagaScene();
            return;
        }

        await UnloadSagaScene();
        await LoadSagaScene(currentLevel);
    }

    public Promise OnSceneEnabled() => CaptainsLeagueUtility.IsInLeagueScene ? Promise.Resolved() : EnableSagaScene();

    public Promise OnSceneDisabled()
    {
        if (Service.AppIsQuitting)
            return Promise.Resolved();
        SagaSceneEnabled = false;
        if (m_currentMetaSceneRef is not null)
            Log.Message($"Disabling saga scene: {m_currentMetaSceneRef}");
        return HideSagaScene();
    }

    internal static SagaSceneHandler Add(SceneObject host, AreaCatalog catalog) =>
        host.AddComponent<SagaSceneHandler>(h =>
        {
            h.m_catalog = catalog;
            h.m_upgradableScenes = [.. catalog.Cities.Select(AreaScene.Register)];
        });

    protected override void OnCreated() => SetupInstance(persistOnLoad: false);
}
