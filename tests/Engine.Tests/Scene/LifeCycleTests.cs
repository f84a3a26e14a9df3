/*
 * Checks the order in which components are created, enabled, started, updated, disabled and
 * destroyed, also when a hook itself changes the scene. Probe components write their label and the
 * name of the hook to a shared static list, and then run an action that the test may have given
 * them. Tests change the scene or step the host, and compare the list with the expected calls.
 * Routines are tested in the same way with a list of numbers.
 */
using System.Collections;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Scene;

public sealed class LifeCycleTests : IDisposable
{
    /// <summary>
    /// The list is static so that probes reach it without knowing the test. The constructor empties
    /// it, since xUnit makes a new instance for each test.
    /// </summary>
    private static readonly List<string> s_calls = [];
    private readonly HeadlessHost m_host = new();

    public LifeCycleTests() => s_calls.Clear();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Hooks_run_in_order_and_by_execution_order()
    {
        // In an inactive object no hook runs yet, so the components can be added and labelled
        // first.
        SceneObject root = new("root", isActive: false);
        root.AddComponent<Probe>(p => p.Label = "a");
        root.AddComponent<EarlyProbe>(p => p.Label = "early");
        m_host.Step();
        Assert.Empty(s_calls);

        root.SetActive(true);
        // The early probe was added second but comes first by its execution order. One component
        // is created and enabled before the next one is created.
        Assert.Equal(["early created", "early enabled", "a created", "a enabled"], TakeCalls());
        m_host.Step();
        // A phase runs through all components before the next phase begins.
        Assert.Equal(["early start", "a start", "early update", "a update", "early late", "a late"], TakeCalls());
        root.SetActive(false);
        root.SetActive(true);
        m_host.Step();
        // Disabling goes in reverse order. Switching on again repeats neither the creation nor the
        // start.
        Assert.Equal(
            ["a disabled", "early disabled", "early enabled", "a enabled", "early update", "a update", "early late", "a late"],
            TakeCalls());
        root.Destroy();
        // Destroy only marks the object: it lives through one more frame, with its updates, and
        // ends after them.
        Assert.True(root.Exists());
        m_host.Step();
        Assert.Equal(
            ["early update", "a update", "early late", "a late", "a disabled", "early disabled", "early destroyed", "a destroyed"],
            TakeCalls());
        Assert.False(root.Exists());
        Assert.Empty(m_host.Host.World.ActiveScene.Roots);
    }

    [Fact]
    public void A_component_that_switches_its_object_off_while_enabled_ends_the_activation_there()
    {
        SceneObject root = new("root", isActive: false);
        root.AddComponent<Probe>(p => (p.Label, p.OnEnabledDo) = ("first", () => root.SetActive(false)));
        new SceneObject("child", root.Transform).AddComponent<Probe>(p => p.Label = "child");

        root.SetActive(true);

        // The first component switches the root off in its own hook, so the child below it is not
        // even created.
        Assert.Equal(["first created", "first enabled", "first disabled"], TakeCalls());
    }

    [Fact]
    public void An_object_that_is_switched_on_again_while_it_goes_off_has_all_its_components()
    {
        SceneObject root = new("root");
        // The root comes on again in the middle of going off. Components that were already
        // disabled must be enabled again, and those not yet reached must not be disabled
        // afterwards.
        root.AddComponent<Probe>(p => (p.Label, p.OnDisabledDo) = ("first", () => root.SetActive(true)));
        root.AddComponent<Probe>(p => p.Label = "second");
        root.SetActive(false);
        Assert.All(root.Components, c => Assert.True(c.IsRunning));
    }

    [Fact]
    public void A_component_switched_off_and_on_by_the_starts_of_others_starts_in_the_next_frame()
    {
        SceneObject root = new("root");
        // The lambda below captures the variable, not its value, so it is enough that the variable
        // is set before the first step runs the starts.
        Probe switched = null!;
        root.AddComponent<Probe>(p => p.OnStartDo = () => switched.Enabled = false);
        switched = root.AddComponent<Probe>(p => p.Label = "switched");
        root.AddComponent<Probe>(p => p.OnStartDo = () => switched.Enabled = true);
        m_host.Step();
        // The first start switches the component off before its turn, and the third switches it on
        // too late for this frame.
        Assert.DoesNotContain("switched start", s_calls);
        m_host.Step();
        Assert.Contains("switched update", s_calls);
    }

    [Fact]
    public void Whatever_is_destroyed_inside_a_destroyed_hook_ends_once()
    {
        SceneObject root = new("root");
        SceneObject[] children = [.. Enumerable.Range(0, 3).Select(i => new SceneObject($"{i}", root.Transform))];
        foreach (SceneObject child in children)
            child.AddComponent<Probe>(p => p.Label = child.Name);
        // This child carries two probes, so four ends are expected from three children.
        children[2].AddComponent<Probe>(p => (p.Label, p.OnDestroyedDo) = ("last", () =>
        {
            // The hook destroys a sibling, its own object and the root whose destruction is
            // already under way; none of them may end twice or loop.
            children[1].DestroyNow();
            children[2].DestroyNow();
            root.DestroyNow();
        }));
        s_calls.Clear();
        root.DestroyNow();
        // The names are sorted, because the test asks how often each one ends and not in which
        // order.
        Assert.Equal(["0 destroyed", "1 destroyed", "2 destroyed", "last destroyed"], TakeCalls().Where(c => c.EndsWith("destroyed")).Order());
        Assert.All(children, c => Assert.False(c.Exists()));
        Assert.Empty(m_host.Host.World.ActiveScene.Roots);
    }

    [Fact]
    public void A_failing_hook_is_logged_and_the_others_run()
    {
        SceneObject root = new("root");
        root.AddComponent<Probe>(p => (p.Label, p.OnEnabledDo) = ("bad", () => throw new FormatException("broken")));
        root.AddComponent<Probe>(p => p.Label = "good");
        m_host.Step();
        Assert.Contains("good update", s_calls);
        // The exception from the hook goes to the log and does not stop the frame.
        Assert.Equal("broken", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void A_routine_runs_its_first_step_at_once_and_ends_with_its_object()
    {
        SceneObject root = new("root");
        Probe owner = root.AddComponent<Probe>();
        List<int> steps = [];
        IEnumerator Inner()
        {
            steps.Add(1);
            yield return null;
            steps.Add(2);
        }

        IEnumerator Outer()
        {
            yield return Inner();
            while (true)
            {
                steps.Add(3);
                yield return null;
            }
        }

        owner.StartRoutine(Outer());
        // The nested routine has run up to its first yield before any frame passes.
        Assert.Equal([1], steps);
        // Switching off the component alone does not stop its routine, so 2 and 3 still follow.
        owner.Enabled = false;
        m_host.Step(2);
        Assert.Equal([1, 2, 3], steps);
        // Switching off the object ends the routine, and switching it on again does not bring it
        // back.
        root.SetActive(false);
        root.SetActive(true);
        m_host.Step(3);
        Assert.Equal([1, 2, 3], steps);
    }

    private static List<string> TakeCalls()
    {
        // The calls are copied before the list is emptied, as the caller compares them afterwards.
        List<string> calls = [.. s_calls];
        s_calls.Clear();
        return calls;
    }

    private class Probe : Component
    {
        public string Label { get; set; } = "";

        public Action? OnEnabledDo { get; set; }

        public Action? OnStartDo { get; set; }

        public Action? OnDisabledDo { get; set; }

        public Action? OnDestroyedDo { get; set; }

        protected override void OnCreated() => s_calls.Add($"{Label} created");

        protected override void OnEnabled()
        {
            // The call is noted before the action runs, so whatever the action sets off appears
            // after it in the list.
            s_calls.Add($"{Label} enabled");
            OnEnabledDo?.Invoke();
        }

        protected override void OnStart()
        {
            s_calls.Add($"{Label} start");
            OnStartDo?.Invoke();
        }

        protected override void OnUpdate() => s_calls.Add($"{Label} update");

        protected override void OnLateUpdate() => s_calls.Add($"{Label} late");

        protected override void OnDisabled()
        {
            s_calls.Add($"{Label} disabled");
            OnDisabledDo?.Invoke();
        }

        protected override void OnDestroyed()
        {
            s_calls.Add($"{Label} destroyed");
            OnDestroyedDo?.Invoke();
        }
    }

    /// <summary>
    /// Lower numbers run first, so this probe comes before a plain one, which has no order of its
    /// own.
    /// </summary>
    [ExecutionOrder(-10)]
    private sealed class EarlyProbe : Probe;
}
