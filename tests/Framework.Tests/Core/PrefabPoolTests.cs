/*
 * Checks how pooled scene objects are rented, returned and cleared away. AddPool puts a pool for a
 * shared template into the host's world, PrefabPool.Rent finds it by that template, and Release or
 * a recall gives instances back. Time passes only through m_host.Step, which runs the given number
 * of frames. Errors in pooling are mostly logged rather than thrown, so tests read them from the
 * host.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class PrefabPoolTests : IDisposable
{
    /// <summary>
    /// Shared by the tests, while pools end with their host. The callback builds the instance: the
    /// renderer and the animator sit on a child, the mesh renderer on the object itself, so lookups
    /// must go through the references and not the object alone.
    /// </summary>
    private static readonly PoolTemplate s_row = new("row", PrefabPool.NeverReturn, static o =>
    {
        SceneObject body = new("body", o.Transform);
        o.CustomReference = body.AddComponent<SpriteRenderer>();
        o.CustomReferences = [body, body.AddComponent<Animator>(), o.SceneObject.AddComponent<MeshRenderer>()];
    });

    private static readonly PoolTemplate s_puff = new("puff", 5000, static _ => { });

    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void An_instance_that_is_marked_as_destroyed_is_not_rented()
    {
        PrefabPool pool = AddPool(s_row, minCapacity: 1);
        PoolObject marked = pool.Rent();
        pool.Return(marked);
        // Marked while it lies free in the pool, so the next Rent comes upon it and has to pass
        // over it.
        marked.MarkDestroyed();

        Assert.NotSame(marked, pool.Rent());
        Assert.StartsWith("Pool object was destroyed, cannot rent from pool.", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void The_last_instance_returned_is_the_next_rented()
    {
        PrefabPool pool = AddPool(s_row, minCapacity: 2);
        Assert.Equal([false, false], pool.Transform.Children.Select(c => c.SceneObject.ActiveSelf));

        PoolObject first = PrefabPool.Rent(s_row);
        PoolObject second = PrefabPool.Rent(s_row);
        PoolObject third = PrefabPool.Rent(s_row);
        // The pool was filled with two, so the third rent had to make a new instance.
        Assert.Equal(3, pool.Transform.Children.Count);
        Assert.True(third.SceneObject.ActiveInHierarchy);
        Assert.Same(first.GetReference<Animator>(), first.SelfAnimator);

        int returns = 0;
        second.Returned.Add(() => returns++);
        second.Transform.SetParent(null);
        second.Transform.LocalPosition = Vector3.One;
        second.Transform.LocalRotation = Rotations.FromEulerDegrees(new Vector3(0f, 0f, 30f));
        second.Release(0f);
        // It is already back after Release, so this second return must neither raise Returned
        // again nor put it into the pool twice, which the last rent below would reveal.
        PrefabPool.ReturnInstance(second, showErrors: true);
        // Returning restores the parent and switches the object off but leaves its position alone.
        // The rotation is reset by the time it is rented again.
        Assert.Equal((1, pool.Transform, Vector3.One, false), (returns, second.Transform.Parent, second.Transform.LocalPosition, second.SceneObject.ActiveSelf));
        Assert.Same(second, PrefabPool.Rent(s_row));
        Assert.Equal(Quaternion.Identity, second.Transform.LocalRotation);
        Assert.NotSame(second, PrefabPool.Rent(s_row));
    }

    [Fact]
    public void References_are_found_by_type()
    {
        AddPool(s_row);
        PoolObject row = PrefabPool.Rent(s_row);
        List<Renderer> renderers = [];
        foreach (Renderer renderer in row.GetReferences<Renderer>())
            renderers.Add(renderer);
        // The search accepts derived types, gives CustomReference before the entries of
        // CustomReferences, and skips the object and the animator among them.
        Assert.Equal([row.GetReference<SpriteRenderer>()!, row.GetReference<MeshRenderer>()!], renderers);
        Assert.False(row.TryGetReference(out Camera? _));
    }

    [Fact]
    public void Instances_go_back_when_their_time_is_over_unless_they_were_rented_anew()
    {
        AddPool(s_row);
        AddPool(s_puff);
        PoolObject row = PrefabPool.Rent(s_row);
        PoolObject puff = PrefabPool.Rent(s_puff);
        // At 60 frames a second the 5000 ms are 300 frames. The first rental is cut short after
        // 180.
        m_host.Step(180);
        puff.Release(0f);
        Assert.Same(puff, PrefabPool.Rent(s_puff));
        m_host.Step(180);
        // 360 frames after the first rental but only 180 after the second: the timer of the first
        // must not return the new one.
        Assert.True(puff.SceneObject.ActiveSelf);
        // Now 305 frames have passed since the second rental, so puff is back, while row never
        // returns by itself.
        m_host.Step(125);
        Assert.Equal((false, true), (puff.SceneObject.ActiveSelf, row.SceneObject.ActiveSelf));
    }

    [Fact]
    public void A_template_without_pool_gets_one()
    {
        Assert.Throws<ArgumentException>(() => PrefabPool.Rent(null));
        Assert.Throws<InvalidOperationException>(() => PrefabPool.GetPool(s_row));
        // Unlike GetPool, Rent makes the missing pool, with a capacity of 10, and logs that it had
        // to.
        PoolObject row = PrefabPool.Rent(s_row);
        Assert.Equal("Pool for template row (PoolTemplate) does not exist. Creating one for testing in Editor.", Assert.Single(m_host.TakeErrors()).Message);
        Assert.Equal(("RuntimePool_row", 10), (PrefabPool.GetPool(s_row).PoolName, PrefabPool.GetPool(s_row).MaxCapacity));
        row.Transform.SetParent(null);
        row.Transform.LocalScale = new Vector3(3f);
        // Puts the instance back under its pool with its scale restored, without returning it.
        row.ResetParent();
        Assert.Equal((PrefabPool.GetPool(s_row).Transform, Vector3.One), (row.Transform.Parent, row.Transform.LocalScale));
    }

    [Fact]
    public void The_pool_goes_on_when_other_code_destroys_an_instance()
    {
        PrefabPool pool = AddPool(s_row, minCapacity: 2);
        pool.Transform.Children[1].SceneObject.DestroyNow();
        Assert.Equal("Pool object is destroyed while application is running, this is not allowed. (row)", Assert.Single(m_host.TakeErrors()).Message);
        // The destroyed instance is next in line, so Rent must drop it and go on to the one that
        // is left.
        Assert.Same(pool.Transform.Children[0].SceneObject, PrefabPool.Rent(s_row).SceneObject);
        Assert.Equal("Pooled object is invalid: row (PoolObject), null=False. Filtering pooled objects: 1 (Pool_row | 1/1)", Assert.Single(m_host.TakeErrors()).Message);

        // Made directly from the template, so it belongs to no pool. Trying to return it destroys
        // it instead.
        PoolObject loose = s_row.Instantiate().GetComponent<PoolObject>()!;
        PrefabPool.TryReturnInstance(loose);
        m_host.Step();
        Assert.True(loose.IsDestroyed);
        Assert.StartsWith("Template is null for instance", Assert.Single(m_host.TakeErrors()).Message);
    }

    /// <summary>
    /// With 11 of 12 in use only the free one can go, and 11 stay, over the limit of 10. With 3 in
    /// use, 2 of the 9 free ones go. With 9 there is nothing to give up.
    /// </summary>
    [Theory]
    [InlineData(12, 11, true)]
    [InlineData(12, 3, false)]
    [InlineData(9, 9, false)]
    public void Only_free_instances_are_given_up_beyond_the_capacity(int count, int rented, bool isTooFull)
    {
        PrefabPool pool = AddPool(s_row, maxCapacity: 10);
        PoolObject[] rows = [.. Enumerable.Range(0, count).Select(_ => PrefabPool.Rent(s_row))];
        foreach (PoolObject row in rows.Skip(rented))
            row.Release(0f);
        pool.Truncate();
        m_host.Step();
        Assert.Equal(Math.Max(rented, Math.Min(count, 10)), pool.Transform.Children.Count);
        Assert.DoesNotContain(rows.Take(rented), r => r.IsDestroyed);
        Assert.Equal(isTooFull, m_host.TakeErrors().Any(e => e.Message.Contains("would result in truncating items in use")));
    }

    [Fact]
    public void A_scene_that_is_switched_off_gets_everything_back()
    {
        SceneObject town = new("town");
        PrefabPool pool = AddPool(s_row, parent: town.Transform);
        PoolObject[] rows = [.. Enumerable.Range(0, 4).Select(_ => PrefabPool.Rent(s_row))];
        // Moved out of the town, so they are no longer reached through the pool's children and
        // must be recalled from the list of what is rented.
        foreach (PoolObject row in rows)
            row.Transform.SetParent(null);
        // One failing listener must stop neither the return of its own instance nor that of the
        // others.
        rows[0].Returned.Add(() => throw new InvalidOperationException("no way back"));
        pool.OnSceneWillDisable().Forget();
        Assert.Equal("no way back", Assert.Single(m_host.TakeErrors()).Message);
        Assert.All(rows, r => Assert.Equal((pool.Transform, false), (r.Transform.Parent, r.SceneObject.ActiveSelf)));
        // The last returned is rented first, so the reversed order shows that the recall went
        // through them in the order of renting.
        Assert.Equal(rows.Reverse(), rows.Select(_ => PrefabPool.Rent(s_row)));
        // Otherwise the listener would throw again during the next recall.
        rows[0].Returned.RemoveAllListeners();
        pool.RecallAllInstances();

        PoolObject late = PrefabPool.Rent(s_row);
        PoolObject again = PrefabPool.Rent(s_row);
        late.Transform.SetParent(null);
        again.Transform.SetParent(null);
        late.Release(0f);
        again.Release(0f);
        // Takes again back out, so that one of the two is free and the other in use when the town
        // goes off.
        Assert.Same(again, PrefabPool.Rent(s_row));
        town.SetActive(false);
        m_host.Step();
        Assert.Null(late.Transform.Parent);
        m_host.Step(2);
        // Only the free instance ends up under the pool. The rented one stays where its user put
        // it.
        Assert.Equal((pool.Transform, null), (late.Transform.Parent, again.Transform.Parent));
    }

    [Fact]
    public void A_scene_on_top_brings_its_own_pool_and_takes_it_along()
    {
        PrefabPool below = AddPool(s_row);
        // The pool is added while the scene loads and so belongs to it. It hides the pool below
        // until the scene is unloaded.
        GameScene scene = m_host.Host.World.LoadScene("top", SceneLoadMode.Additive, _ => AddPool(s_row, minCapacity: 3));
        Assert.NotSame(below, PrefabPool.GetPool(s_row));
        m_host.Host.World.UnloadScene(scene);
        Assert.Same(below, PrefabPool.GetPool(s_row));
    }

    [Fact]
    public void Data_name_templates_and_learn_at_load_if_instances_would_leave_them()
    {
        m_host.Host.Assets.Add(s_row);
        m_host.Host.Assets.Add(s_puff);
        Assert.Same(s_row, m_host.Host.Assets.Get<Template>("row"));
        Shelf shelf = new() { Name = "shelf" };
        m_host.Host.Data.Fill(shelf, """{ "Content": "row" }""", "shelf");
        Assert.Same(s_row, shelf.Content);
        m_host.Host.Data.Fill(shelf, """{ "Content": "puff" }""", "shelf");
        // Single also proves that the first fill, with a template that never returns, logged
        // nothing.
        LogEntry error = Assert.Single(m_host.TakeErrors());
        Assert.Equal("shelf (Shelf) keeps instances of puff (PoolTemplate), but they go back to their pool after 5000 ms.", error.Message);
    }

    [Fact]
    public void Renting_and_returning_allocate_nothing()
    {
        AddPool(s_row);
        SceneObject screen = new("screen");
        // A first run makes the instance and lets one-time costs pass, so that only the steady
        // state is measured.
        Run();
        Assert.Equal(0, Allocation.Of(Run));

        void Run()
        {
            for (int i = 0; i < 200; i++)
            {
                PoolObject row = PrefabPool.Rent(s_row);
                row.Transform.SetParent(screen.Transform, keepWorldPlace: false);
                m_host.Step();
                row.Release(0f);
            }
        }
    }

    /// <summary>
    /// The maximum does not limit renting: more can be in use, and Truncate cuts back free
    /// instances only.
    /// </summary>
    private static PrefabPool AddPool(PoolTemplate template, int minCapacity = 0, int maxCapacity = 10, Transform? parent = null) =>
        PrefabPool.Add(parent, template, minCapacity, maxCapacity);

    private sealed class Shelf : DataAsset
    {
        [Designer]
        public PoolTemplate Content { get; set; } = null!;

        /// <summary>
        /// Runs after each fill, so a template with a return time is reported when the data loads
        /// and not when an instance disappears.
        /// </summary>
        protected override void OnLoaded() => Content.CheckStaysWith(this);
    }
}
