/*
 * Checks small helpers for scenes: the soft limit at the picture's edge, particle bursts, the
 * random numbers, audio fading, timed actions and assets that data can name. Most tests build a
 * scene object with the component in question, run frames with m_host.Step and read the result.
 * The others call the helper directly.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class SceneUtilityTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    /// <summary>
    /// Each axis is limited on its own. A point outside is brought in to just within the edge, one
    /// near the edge is pushed a little inwards (0.05 becomes 0.068), and one in the middle does
    /// not move.
    /// </summary>
    [Theory]
    [InlineData(-0.3f, 0.5f, 0.01f, 0.5f)]
    [InlineData(0.05f, 0.5f, 0.068f, 0.5f)]
    [InlineData(0.5f, 1.1f, 0.5f, 0.964f)]
    [InlineData(0.4f, 0.6f, 0.4f, 0.6f)]
    public void The_soft_limit_keeps_an_object_in_the_picture(float x, float y, float expectedX, float expectedY)
    {
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        SceneObject node = new("node");
        node.Transform.Position = camera.ViewportToWorld(new Vector3(x, y, 5f));
        node.AddComponent<AnimationViewportSoftLimit>();
        m_host.Step();
        Vector3 point = camera.WorldToViewport(node.Transform.Position);
        Assert.Equal(expectedX, point.X, 0.001f);
        Assert.Equal(expectedY, point.Y, 0.001f);
        // The distance from the camera must survive the way to the viewport and back.
        Assert.Equal(5f, point.Z, 0.001f);
    }

    [Fact]
    public void A_burst_emits_what_the_effect_says_but_no_flood()
    {
        ParticleSystem system = ParticleSystem.Add(new SceneObject("effect"), new ParticleEffect { Bursts = [new ParticleBurst { Count = 2.5f }] });
        system.BurstAt(new Vector3(3f, 0f, 0f));
        // A count of 2.5 gives 3 particles.
        Assert.Equal(3, system.Count);
        // Count covers the particles still alive, so the earlier burst has to go before the next
        // is counted.
        system.Clear();
        system.Effect = new ParticleEffect { Bursts = [new ParticleBurst { Count = 200f }] };
        system.BurstAt(Vector3.Zero);
        // One burst is limited to 128, however many the effect asks for.
        Assert.Equal(128, system.Count);
    }

    [Fact]
    public void What_is_only_for_show_leaves_the_games_random_numbers_alone()
    {
        RandomCache.Seed(1);
        SceneObject node = new("effect");
        ParticleSystem.Add(node, new ParticleEffect { Bursts = [new ParticleBurst { Count = 2f }] }).BurstAt(Vector3.Zero, random: true);
        node.AddComponent<RotateIndefinitely>(r => r.RandomVelocity = true);

        // A new Random with the same seed gives its first number here, so the effect and the
        // rotation have drawn none from the shared sequence.
        Assert.Equal(new Random(1).NextDouble(), RandomCache.NextDouble());
    }

    [Fact]
    public void A_fader_switches_silent_sources_off_and_rests()
    {
        AudioSource source = new SceneObject("music").AddComponent<AudioSource>();
        AudioSourceFader fader = source.SceneObject.AddComponent<AudioSourceFader>(f => f.Source = source);
        fader.Fade(false);
        m_host.Step(60);
        // The fader switches itself off as well once the source is silent, so Fade(true) has to
        // wake both.
        Assert.Equal((false, false, 0f), (source.Enabled, fader.Enabled, source.Volume));
        fader.Fade(true);
        m_host.Step();
        Assert.InRange(source.Volume, 0.3f, 0.4f);
        m_host.Step(60);
        Assert.Equal((true, false, 1f), (source.Enabled, fader.Enabled, source.Volume));
    }

    [Fact]
    public void A_timed_action_makes_up_for_a_long_frame()
    {
        int runs = 0;
        TimedAction action = new(() => runs++, 0.5f, 0.5f);
        action.Update(1.2f);
        // The first run takes 0.5 of the 1.2 seconds and the second another 0.5. The 0.2 left over
        // count towards the next interval, so 0.3 remain.
        Assert.Equal(2, runs);
        Assert.Equal(0.3f, action.Countdown, 0.0001f);
    }

    [Fact]
    public void Data_can_name_buses_containers_and_objects()
    {
        EventManagerSO bus = new();
        int events = 0;
        EventReactor reactor = new SceneObject("reactor").AddComponent<EventReactor>(r =>
        {
            r.EventManager = bus;
            r.Response.Bind(() => events++);
        });
        bus.SendEventExposed();
        // A disabled reactor must not hear the bus, so the second event leaves the count at 1.
        reactor.Enabled = false;
        bus.SendEventExposed();
        Assert.Equal(1, events);

        DependencyContainerSO first = new();
        DependencyContainerSO second = new();
        m_host.Host.Data.Fill(first, """{ "m_name": "town", "m_capacity": 4 }""", "first");
        // The same m_name makes both assets stand for one container: what the first binds the
        // second finds, and disposing the second empties the first.
        m_host.Host.Data.Fill(second, """{ "m_name": "town" }""", "second");
        first.Bind(bus);
        Assert.Same(bus, second.Resolve<EventManagerSO>());
        second.Dispose();
        Assert.False(first.CanResolve<EventManagerSO>());

        DependencyResolutionTokenSO token = new();
        SceneObject node = new("binder");
        DITokenBinder binder = node.AddComponent<DITokenBinder>(b => (b.Token, b.Target) = (token, node));
        // Binds something else under the binder's token. Switching the binder off and on may touch
        // only its own binding, so the bus must still be found.
        DI.Bind(token.Value, bus);
        binder.Enabled = false;
        binder.Enabled = true;
        Assert.True(DI.TryResolve(token.Value, out DataAsset? found));
        Assert.Same(bus, found);
    }
}
