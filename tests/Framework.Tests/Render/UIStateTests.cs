/*
 * Checks how UI states open and close the identities they list, and how the manager stacks states
 * and hands parameters to them. The constructor creates the manager and two states, Shop and Town,
 * that share the identity "bar". Find gives each identity an owner whose show and hide callbacks
 * write "+name" or "-name" into one list. Tests enter, exit, push or pop states, then take that
 * list with TakeEvents and the reported errors from the host.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Render;

public sealed class UIStateTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly List<string> m_events = [];
    private readonly Dictionary<string, UIIdentityOwner> m_owners = [];
    private readonly UIState m_shop;
    private readonly UIState m_town;

    public UIStateTests()
    {
        // The manager comes before the states, since entering a state relies on it.
        new SceneObject("states").AddComponent<UIStateManager>(m => m.UIStatesDb = new UIStates());
        m_shop = MakeState("Shop", "bar", "goods");
        m_town = MakeState("Town", "bar", "houses");
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void What_two_states_of_a_layer_share_stays_as_it_is()
    {
        m_shop.Enter();
        Assert.Equal("+bar +goods", TakeEvents());
        m_town.Enter();
        // Town replaces Shop on their layer. What is new is shown before what is old is hidden,
        // and the bar, listed by both, gets no event.
        Assert.Equal("+houses -goods", TakeEvents());
        Assert.Equal((true, false), (Find("bar").IsOpen(), Find("goods").IsOpen()));

        m_town.Enter();
        Assert.Equal("State Town is already active on layer One", Assert.Single(m_host.TakeErrors()).Message);
        // Town has already replaced Shop, so leaving Shop must not close the bar that Town still
        // shows.
        m_shop.Exit();
        Assert.Equal("", TakeEvents());
        m_town.Exit();
        Assert.Equal("-bar -houses", TakeEvents());

        // Another layer counts on its own.
        m_shop.Enter();
        m_town.Layer = UILayer.Two;
        m_town.Enter();
        m_shop.Exit();
        // Across layers both states stay active. Entering Town adds only the houses, and leaving
        // Shop hides only the goods because Town still holds the bar.
        Assert.Equal("+bar +goods +houses -goods", TakeEvents());
    }

    [Fact]
    public void A_callback_inside_a_change_cannot_change_states()
    {
        // These handlers run in the middle of Shop's own change, where entering or leaving another
        // state is refused with an error and Shop's change still completes. Afterwards Town can be
        // entered as usual.
        m_owners["goods"].OnShow += m_town.Enter;
        m_owners["goods"].OnHide += m_town.Exit;
        m_shop.Enter();
        m_shop.Exit();
        Assert.Equal("+bar +goods -bar -goods", TakeEvents());
        Assert.Equal(
            ["Max depth reached, cannot enter state Town", "Max depth reached, cannot exit state Town"],
            m_host.TakeErrors().Select(e => e.Message));
        m_town.Enter();
        Assert.Equal("+bar +houses", TakeEvents());
    }

    /// <summary>
    /// Town, Shop and Map share a layer, so the bar is closed under Map in all modes. Additive
    /// remembers nothing to bring back, HideLast brings back Shop, and HideAll enters Town and then
    /// Shop again, which is why the houses appear and go.
    /// </summary>
    [Theory]
    [InlineData(PushMode.Additive, "", false)]
    [InlineData(PushMode.HideLast, "+bar +goods", true)]
    [InlineData(PushMode.HideAll, "+bar +houses +goods -houses", true)]
    public void Popping_a_state_brings_back_what_it_had_hidden(PushMode mode, string events, bool isShopBack)
    {
        UIState map = MakeState("Map", "map");
        UIStateManager manager = UIStateManager.Instance;
        manager.PushState(m_town, PushMode.Additive);
        manager.PushState(m_shop, PushMode.Additive);
        manager.PushState(map, mode);
        Assert.Equal((true, false), (Find("map").IsOpen(), Find("bar").IsOpen()));
        // Drops the events of the three pushes, so that only those of popping are compared.
        TakeEvents();
        // Shop lies under Map, so this is refused with an error and must leave the stack as it
        // was.
        manager.PopState(m_shop);
        Assert.Equal("State Shop is not the top state on the stack", Assert.Single(m_host.TakeErrors()).Message);
        manager.PopState(map);
        Assert.Equal($"-map {events}".Trim(), TakeEvents());
        Assert.Equal(isShopBack, Find("goods").IsOpen());
    }

    [Fact]
    public void Parameters_reach_the_next_state_and_end_with_the_one_after()
    {
        // A missing parameter is no error here, unlike with GetParameter, which reports one and
        // returns the default.
        Assert.False(UIStateManager.TryGetParameter("IsForced", out bool isForced));
        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter("IsForced", true);
        // Reads the value while Shop is being entered, the moment at which a state's callbacks
        // need it.
        m_owners["goods"].OnShow += () => isForced = UIStateManager.GetParameter<bool>("IsForced");
        m_shop.Enter();
        Assert.True(isForced);
        m_shop.Exit();
        Assert.False(UIStateManager.GetParameter<bool>("IsForced"));
        Assert.Equal("Parameter IsForced does not exist", Assert.Single(m_host.TakeErrors()).Message);

        // Without a beginning the values belong to no state.
        UIStateManager.SetParameter("IsForced", true);
        m_shop.Enter();
        // The variable was still true from the first entry, so false proves that the callback ran
        // again and found nothing.
        Assert.False(isForced);
        Assert.Single(m_host.TakeErrors());
    }

    [Fact]
    public void An_identity_hidden_while_it_prepares_is_not_shown_afterwards()
    {
        m_owners["goods"].OnBeforeShowPromise = static () => Promise.WaitFrames(2);
        m_shop.Enter();
        m_host.Step();
        // The bar has nothing to prepare and opens at once. The goods wait for two frames and hold
        // up nobody else.
        Assert.Equal("+bar", TakeEvents());
        m_host.Step();
        Assert.Equal("+goods", TakeEvents());

        m_shop.Exit();
        m_shop.Enter();
        m_shop.Exit();
        m_host.Step(3);
        // The second "-goods" has no "+goods" before it: hiding reports at once, and the promise
        // that ends later must not show the goods any more.
        Assert.Equal("-bar -goods +bar -bar -goods", TakeEvents());

        // Neither if it fails in the end.
        SceneObject goods = m_owners["goods"].SceneObject;
        Canvas canvas = goods.AddComponent<Canvas>(c => c.Enabled = false);
        goods.AddComponent<AnimationGroup>(g => g.TargetCanvas = canvas);
        // Fails one frame later, when Shop has already been left. The error is reported once, and
        // the canvas must stay off.
        m_owners["goods"].OnBeforeShowPromise = static async () =>
        {
            await Promise.NextFrame();
            throw new InvalidOperationException();
        };
        m_shop.Enter();
        m_shop.Exit();
        m_host.Step(3);
        Assert.Single(m_host.TakeErrors());
        Assert.False(canvas.Enabled);
    }

    [Fact]
    public void A_failing_callback_and_a_missing_owner_are_reported()
    {
        m_owners["bar"].OnShow += static () => throw new InvalidOperationException();
        m_owners["goods"].DestroyNow();
        m_shop.Identities.Add(null);
        m_shop.Enter();
        // The errors come in the order of the identities, so none of the three cases keeps the
        // next from being handled.
        Assert.Equal(
            ["Error invoking OnShow on bar", "UI identity goods has no owner, cannot set visibility to True", "UI identity is null, add failed"],
            m_host.TakeErrors().Select(e => e.Message));
        // Being open belongs to the identity itself and does not need an owner.
        Assert.True(Find("goods").IsOpen());
    }

    /// <summary>
    /// The spread runs Find at once, so the owners exist as soon as the state is made.
    /// </summary>
    private UIState MakeState(string name, params IEnumerable<string> identities) =>
        new() { Name = name, Identities = [.. identities.Select(Find)] };

    /// <summary>
    /// Makes the identity and its owner on the first call and returns the same identity afterwards,
    /// which is how two states come to share one. The logging handlers are added here, ahead of
    /// those a test adds.
    /// </summary>
    private UIIdentity Find(string name)
    {
        if (!m_owners.TryGetValue(name, out UIIdentityOwner? owner))
        {
            UIIdentity identity = new() { Name = name };
            owner = new SceneObject(name).AddComponent<UIIdentityOwner>(o => o.IdentityAsset = identity);
            owner.OnShow += () => m_events.Add("+" + name);
            owner.OnHide += () => m_events.Add("-" + name);
            m_owners.Add(name, owner);
        }

        return owner.IdentityAsset!;
    }

    /// <summary>
    /// Empties the list as it reads it, so each check sees only what happened since the last one.
    /// </summary>
    private string TakeEvents()
    {
        string events = string.Join(' ', m_events);
        m_events.Clear();
        return events;
    }
}
