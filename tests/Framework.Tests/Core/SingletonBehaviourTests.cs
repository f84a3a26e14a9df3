/*
 * Checks which object a SingletonBehaviour hands out as its instance: one created on demand, one
 * that claimed the role through SetupInstance, or one found in the scene. Bell claims the role in
 * OnCreated when Claims is set, and counts its updates to show whether a duplicate ever ran.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class SingletonBehaviourTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_missing_one_is_created_and_stays_until_another_claims_its_place()
    {
        Assert.False(Bell.HasInstance());
        // An inactive Bell is not picked up, so Instance creates its own object in the persistent
        // scene.
        new SceneObject("off", isActive: false).AddComponent<Bell>();
        Bell bell = Bell.Instance;
        Assert.Equal(("Bell_Instance", m_host.Host.World.PersistentScene), (bell.SceneObject.Name, bell.SceneObject.Scene));
        bell.SceneObject.DestroyNow();
        Assert.False(Bell.HasInstance());
        // Destroying the instance does not lead to a new one: the same reference comes back until
        // another Bell claims the role.
        Assert.Same(bell, Bell.Instance);

        SceneObject parent = new("parent");
        Bell claiming = new SceneObject("claiming", parent.Transform).AddComponent<Bell>(b => b.Claims = true);
        Assert.Same(claiming, Bell.Instance);
        // Claiming with persistOnLoad detaches the object from its parent.
        Assert.Null(claiming.Transform.Parent);

        Bell duplicate = new SceneObject("duplicate").AddComponent<Bell>(b => b.Claims = true);
        m_host.Step();
        // The later claimant is destroyed before its first update, while the holder gets the
        // step's single update.
        Assert.Equal((true, 0, 1), (duplicate.IsDestroyed, duplicate.Updates, claiming.Updates));
        Assert.Same(claiming, Bell.Instance);
    }

    [Fact]
    public void The_one_that_claimed_the_role_is_preferred_and_early_access_to_an_authored_one_is_an_error()
    {
        new SceneObject("first").AddComponent<Bell>();
        Bell claiming = new SceneObject("second").AddComponent<Bell>(b => b.Claims = true);
        // The claimant wins although the other Bell was added earlier.
        Assert.Same(claiming, Bell.Instance);
        Assert.NotNull(AuthoredBell.Instance);
        Assert.Contains("asked for before its scene was ready", Assert.Single(m_host.TakeErrors()).Message);
    }

    private sealed class Bell : SingletonBehaviour<Bell>
    {
        public bool Claims { get; set; }

        public int Updates { get; private set; }

        protected override void OnCreated()
        {
            // Claims must be set in the AddComponent callback, which runs before OnCreated;
            // setting it afterwards would have no effect here.
            if (Claims)
                SetupInstance(persistOnLoad: true);
        }

        protected override void OnUpdate() => Updates++;
    }

    private sealed class AuthoredBell : SingletonBehaviour<AuthoredBell>
    {
        [Designer]
        public float Pitch { get; set; }
    }
}
