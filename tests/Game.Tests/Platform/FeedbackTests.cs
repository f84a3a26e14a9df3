/*
 * Checks when a camera shake starts, which of two shakes wins and that the camera returns to rest,
 * by stepping a SoundingHost and reading the shaker's local position.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

public sealed class FeedbackTests : IDisposable
{
    private readonly SoundingHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Theory]
    [InlineData(1f, 0f, false)]
    [InlineData(0f, 1f, false)]
    [InlineData(1f, 1f, true)]
    public void A_feedback_shakes_only_when_it_says_how_long_and_how_much(float duration, float strength, bool shakes)
    {
        CameraShaker shaker = new SceneObject("shaker").AddComponent<CameraShaker>();
        new Feedback { CameraShakeDurationMultiplier = duration, CameraShakeStrengthMultiplier = strength }.Play();
        m_host.Step(0.05);
        Assert.Equal(shakes, shaker.Transform.LocalPosition != Vector3.Zero);
    }

    [Fact]
    public void A_shake_gives_way_to_a_stronger_one_and_ends_where_it_began()
    {
        CameraShaker shaker = new SceneObject("shaker").AddComponent<CameraShaker>();
        CameraShaker.Shake(2f, 1f);
        m_host.Step(0.1);
        CameraShaker.Shake(10f, 0.5f);
        m_host.Step(0.3);
        Assert.InRange(shaker.Transform.LocalPosition.Length(), 0.0001f, 0.071f);
        // Weaker than the running shake, so ignored. The running one lasts 0.5 s and is over after
        // 0.3 + 0.2 + 0.11 = 0.61 s; this one, begun at 0.3 s, would still be moving.
        CameraShaker.Shake(1f, 0.5f);
        m_host.Step(0.2);
        Assert.NotEqual(Vector3.Zero, shaker.Transform.LocalPosition);
        m_host.Step(0.11);
        Assert.Equal(Vector3.Zero, shaker.Transform.LocalPosition);

        CameraShaker.Shake(1f, 1f);
        m_host.Step(0.1);
        // Disabling must reset the position without a step, and the shake after it must not throw
        // with no enabled shaker.
        shaker.Enabled = false;
        Assert.Equal(Vector3.Zero, shaker.Transform.LocalPosition);
        CameraShaker.Shake(1f, 1f);
    }
}
