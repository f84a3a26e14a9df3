/*
 * Checks how players are divided into test groups and how the build's parameters are read.
 * MakeTest builds a test with two variants that set the same config key to different values, so
 * the value found tells which variant was applied. The main test lets LocalABService run through a
 * ServiceLoader and listens for the event that reports a new assignment.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class LocalABTests : IDisposable, IEventHandler<LocalABTestAssignedEvent>
{
    private readonly HeadlessHost m_host = new();
    private readonly List<string> m_assigned = [];

    public void Dispose() => m_host.Dispose();

    void IEventHandler<LocalABTestAssignedEvent>.OnEventReceived(ref LocalABTestAssignedEvent evt) => m_assigned.Add($"{evt.TestName} {evt.VariantName}");

    /// <summary>
    /// With weights 1 and 3 the share 0.25 falls exactly on the border (0.25 * 4 = 1) and still
    /// belongs to a. A share of 1 must not run past the last variant, and without any weight the
    /// first one is taken.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 1f, 3f, "a")]
    [InlineData(0.5f, 1f, 3f, "b")]
    [InlineData(1f, 1f, 3f, "b")]
    [InlineData(0.9f, 0f, 0f, "a")]
    public void Groups_are_drawn_by_weight(float share, float weightA, float weightB, string expected) =>
        Assert.Equal(expected, MakeTest("t", weightA, weightB).Draw(share).VariantName);

    [Fact]
    public void A_player_gets_a_group_once_and_its_values_in_every_run()
    {
        // These stand for groups drawn in an earlier run. The weights of known would give a, so
        // finding b proves that the stored group is kept.
        Config.Set("LocalAB_known_Variant", "b");
        Config.Set("LocalAB_edited_Variant", "gone");
        // The service assigns groups while the loader is added, so a listener added later would
        // miss the event.
        Service.EventManager.AddListener(this);
        LocalABTest late = MakeTest("late", 1f, 0f);
        late.MinInstallBuildAndroid = 120;
        new SceneObject("services").AddComponent<ServiceLoader>(l => l.Managers =
        [
            new LocalABService { Tests = [MakeTest("new", 0f, 1f), MakeTest("known", 1f, 0f), MakeTest("edited", 0f, 1f), late, MakeTest("", 1f, 1f)] },
        ]);
        Assert.Equal(["new b"], m_assigned);
        Assert.Equal("b", GlobalSave.ReadString("LocalAB_new_Variant"));
        // The group gone no longer exists, so edited falls back to its first variant. A new draw
        // would have given b. The minimum install build keeps the player out of late.
        Assert.Equal(("b", "b", "a", null), (Get("new"), Get("known"), Get("edited"), Get("late")));
        // Only the name of the group is saved. Its values are set anew in each run, and a test the
        // player is not in leaves no trace.
        Assert.Equal((null, false), (GlobalSave.ReadString("new_value"), Config.Exists("LocalAB_late_Variant")));
        Assert.Equal(["Test edited has no variant named gone", "Test name is empty for test asset "], m_host.TakeErrors().Select(e => e.Message));

        static string? Get(string test) => Config.Get<string>($"{test}_value");
    }

    [Fact]
    public void The_branch_is_one_of_the_build_parameters()
    {
        BuildParameters parameters = new() { Parameters = ["x=1", "branch=main"] };
        Assert.Equal("main", parameters.BranchName);
        // The setter replaces the entry in the list where it stands and leaves the others alone.
        parameters.BranchName = "dev";
        Assert.Equal(["x=1", "branch=dev"], parameters.Parameters);
        // Without the asset in the resources Instance still gives an object, with -1 as build
        // number, and logs an error.
        Assert.Equal("-1", BuildParameters.Instance.BuildNumber);
        Assert.Equal("Cannot find BuildParameters in resources.", Assert.Single(m_host.TakeErrors()).Message);
    }

    private static LocalABTest MakeTest(string name, float weightA, float weightB) => new()
    {
        TestName = name,
        Variants =
        [
            new LocalABVariant { VariantName = "a", Weight = weightA, ConfigSet = [new LocalABConfigVariant { Key = $"{name}_value", Value = "a" }] },
            new LocalABVariant { VariantName = "b", Weight = weightB, ConfigSet = [new LocalABConfigVariant { Key = $"{name}_value", Value = "b" }] },
        ],
    };
}
