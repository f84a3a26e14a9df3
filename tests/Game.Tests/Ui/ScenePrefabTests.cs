/*
 * Tests the order in which ScenePrefabManager loads, enables and unloads scenes, and its recovery
 * from a failed load. The constructor registers templates A and B as the group "Both", each with a
 * Handler that writes its callbacks into one shared list. Requests are started without waiting for
 * them, and the host's steps then carry them forward, so the list shows how the manager put them
 * in order.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Ui;

public sealed class ScenePrefabTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly List<string> m_calls = [];

    public ScenePrefabTests()
    {
        PlayerLoopUtility.Initialize();
        foreach (string name in new[] { "A", "B" })
        {
            // Both handlers write to the same list, which makes the order between the two scenes
            // visible and not just the order within one.
            m_host.Host.Assets.Add(ScenePrefab.CreateTemplate(name, root => root.AddComponent<Handler>(h => h.Calls = m_calls)));
            ScenePrefabManager.AddToSceneGroup("Both", name);
        }
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Members_come_up_one_after_the_other_and_a_later_request_waits_for_its_turn()
    {
        ScenePrefabManager.EnableGroupAsync("Both").Forget();
        // Requested before a single frame has run, so the unloading must wait until A has been
        // enabled.
        ScenePrefabManager.UnloadAsync("A").Forget();
        // Each member's three callbacks on the way up wait 2 frames each, which makes 12 for both,
        // so 20 steps leave room for the rest.
        m_host.Step(20);
        Assert.Equal(["A loaded, off", "A will enable, off", "A enabled, on", "A will unload, on"], m_calls.Where(call => call[0] == 'A'));
        Assert.True(m_calls.IndexOf("A enabled, on") < m_calls.IndexOf("B loaded, off"));
        Assert.Equal((ScenePrefabState.NotLoaded, ScenePrefabState.Enabled), (ScenePrefabManager.GetState("A"), ScenePrefabManager.GetState("B")));
        // One unloaded member is enough for the group not to count as instantiated, although B is
        // still enabled.
        Assert.False(ScenePrefabManager.IsGroupInstantiated("Both"));
    }

    [Fact]
    public void A_scene_that_failed_to_load_can_be_loaded_later()
    {
        // No template has this name yet, so the load fails.
        ScenePrefabManager.EnableAsync("Late").Forget();
        m_host.Step(5);
        // The state must fall back to NotLoaded, so that the second request starts afresh.
        Assert.Equal(ScenePrefabState.NotLoaded, ScenePrefabManager.GetState("Late"));
        Assert.NotEmpty(m_host.TakeErrors());

        m_host.Host.Assets.Add(ScenePrefab.CreateTemplate("Late", static _ => { }));
        ScenePrefabManager.EnableAsync("Late").Forget();
        m_host.Step(5);
        Assert.True(ScenePrefabManager.GetSceneInstance("Late")!.ActiveSelf);
    }

    private sealed class Handler : Component, ISceneLoadedHandler, ISceneWillEnableHandler, ISceneEnabledHandler, ISceneWillUnloadHandler
    {
        public List<string> Calls { get; set; } = [];

        public Promise OnSceneLoaded() => Note("loaded");

        public Promise OnSceneWillEnable() => Note("will enable");

        public Promise OnSceneEnabled() => Note("enabled");

        public Promise OnSceneWillUnload() => Note("will unload");

        private Promise Note(string call)
        {
            // The entry is written before the wait, so "on" or "off" is the scene's state at the
            // moment of the callback.
            Calls.Add($"{SceneObject.Name} {call}, {(SceneObject.ActiveSelf ? "on" : "off")}");
            // The wait shows whether the manager holds the next step back until the promise is
            // done.
            return Promise.WaitFrames(2);
        }
    }
}
