/*
 * Checks how an ActionAsset runs its behaviours and tells its listeners, how endless recursion is
 * stopped, and how an AssetPointerSO finds an object by name. The constructor registers m_action
 * with the host's assets, since TriggerAction looks actions up there by name. Failures are read
 * from the host's log, while a pointer without a fitting value throws.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class ActionTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly ActionAsset m_action = new() { Name = "Actions/cheer" };

    public ActionTests() => m_host.Host.Assets.Add<DataAsset>(m_action);

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void An_action_tells_its_listeners_and_runs_its_behaviours_until_one_fails()
    {
        List<object> heard = [];
        ActionResponse response = new SceneObject("response").AddComponent<ActionResponse>(r => r.ActionAsset = m_action);
        response.Response.Add(heard.Add);
        Step first = new();
        Step last = new();
        // The disabled step would fail but is skipped. The enabled failing one ends the list, so
        // in three triggers "first" runs three times, "last" not once, and three errors are
        // logged.
        m_action.Behaviours = [new Step { Enabled = false, Fails = true }, first, new Step { Fails = true }, last];
        ActionAsset.TriggerAction("cheer", 7);
        ActionAsset.TriggerAction("cheer");
        response.SceneObject.DestroyNow();
        ActionAsset.TriggerAction("cheer");
        // Listeners get the argument, or the action itself when none is given. The third trigger
        // is not heard, as the response was destroyed before it.
        Assert.Equal([7, m_action], heard);
        Assert.Equal((3, 0), (first.Runs, last.Runs));
        Assert.Equal(3, m_host.TakeErrors().Count);

        ActionAsset.TriggerAction("moan");
        Assert.Equal("ActionAsset not found: moan", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void A_circle_of_actions_is_reported_and_ends()
    {
        // The action's own listener executes it again, so the calls nest until the depth check
        // stops them at 11. The overflow is therefore logged first, and the outer calls report
        // their failure after it.
        m_action.OnExecuted.Add(_ => m_action.Execute());
        m_action.Execute();
        List<string> errors = [.. m_host.TakeErrors().Select(e => e.Message)];
        Assert.Equal("Action stack overflow (Action: Actions/cheer, Depth: 11)", errors[0]);
        Assert.Equal("Exception while executing Action (Actions/cheer)", errors[^1]);
    }

    [Fact]
    public void A_pointer_leads_to_the_last_object_bound_to_its_name()
    {
        AssetPointerSO asset = new() { Name = "camera" };
        // A second asset with the same name but no binding of its own: what is bound through the
        // first must be found through this one, so the name is the key.
        AssetPointerSO same = new() { Name = "camera" };
        Assert.Equal("Value is null (camera)", Assert.Throws<InvalidOperationException>(asset.GetValue<Transform>).Message);
        SceneObject target = new("target");
        new SceneObject("binder").AddComponent<RuntimePointerBinder>(binder =>
        {
            binder.PointerAsset = asset;
            binder.ObjectToBind = target.Transform;
            binder.DeactivateAfterBinding = true;
        });
        Assert.Same(target.Transform, same.GetValue<Transform>());
        // Binding switches the target off, yet the pointer still leads to it.
        Assert.False(target.ActiveSelf);
        Assert.StartsWith("Value is not System.String. (", Assert.Throws<InvalidOperationException>(asset.GetValue<string>).Message);
        target.DestroyNow();
        // A destroyed target counts as no value, so the pointer throws instead of handing out a
        // dead object.
        Assert.Throws<InvalidOperationException>(asset.GetValue<Transform>);
    }

    private sealed class Step : ActionBehaviour
    {
        public bool Fails { get; init; }

        public int Runs { get; private set; }

        public override void Execute()
        {
            // Throws before counting, so Runs holds only the executions that succeeded.
            if (Fails)
                throw new InvalidOperationException();
            Runs++;
        }
    }
}
