/*
 * Runs the tween extension methods of transforms, UI, text, sprites, cameras, audio and materials
 * against real scene objects and reads the properties back. A headless host is stepped by hand in
 * frames of 0.05 seconds, so a duration translates directly into a number of frames. The tests
 * share one ball, whose state carries over from one tween to the next within a test. The manager
 * is resolved in the constructor, before a test starts its first tween or counts memory handles.
 */
using System.Numerics;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class FrontEndTests : IDisposable
{
    /// <summary>
    /// A tween of 0.2 seconds takes four of these frames, and the first step after its start
    /// already advances it. Changing this value shifts the frame counts in the tests below.
    /// </summary>
    private const double FrameSeconds = 0.05;

    private readonly HeadlessHost m_host = new();
    private readonly Transform m_ball = new SceneObject("ball", isRect: true).Transform;

    /// <summary>What the manager allocates for itself is no leak.</summary>
    public FrontEndTests() => DI.Resolve<TweenManager>();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Every_property_arrives_at_its_target()
    {
        SceneObject owner = m_ball.SceneObject;
        RectTransform rect = owner.RectTransform;
        UiImage image = new SceneObject("image", m_ball, isRect: true).AddComponent<UiImage>();
        CanvasGroup group = owner.AddComponent<CanvasGroup>();
        UiText uiText = new SceneObject("text", m_ball, isRect: true).AddComponent<UiText>();
        WorldText worldText = new SceneObject("text", m_ball).AddComponent<WorldText>();
        SpriteRenderer sprite = new SceneObject("sprite", m_ball).AddComponent<SpriteRenderer>();
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        AudioSource audio = owner.AddComponent<AudioSource>();
        Material material = new(Shaders.Sprite);
        int property = ShaderProperty.Id("_Glow");
        Color teal = new(0.1f, 0.5f, 0.6f, 0.7f);

        // The checks build on each other and must stay in order: the Y tween expects the X of 3
        // left by this line, the alpha tweens keep the teal set before them, and the axis moves
        // keep the other two coordinates.
        Check(() => rect.JTAnchoredPos(new Vector2(3f, 4f), 0.2f), () => rect.AnchoredPosition, new Vector2(3f, 4f));
        Check(() => rect.JTAnchoredPosY(9f, 0.2f), () => rect.AnchoredPosition, new Vector2(3f, 9f));
        Check(() => rect.JTSizeDelta(new Vector2(30f, 40f), 0.2f), () => rect.SizeDelta, new Vector2(30f, 40f));
        Check(() => image.JTColor(teal, 0.2f), () => image.Color, teal);
        Check(() => image.JTAlpha(0.2f, 0.2f), () => image.Color, teal.WithAlpha(0.2f));
        Check(() => image.JTFillAmount(0.3f, 0.2f), () => image.FillAmount, 0.3f);
        Check(() => group.JTAlpha(0.4f, 0.2f), () => group.Alpha, 0.4f);
        Check(() => uiText.JTAlpha(0f, 0.2f), () => uiText.Color, Color.Clear);
        Check(() => worldText.JTAlpha(0f, 0.2f), () => worldText.Color, Color.Clear);
        Check(() => sprite.JTColor(teal, 0.2f), () => sprite.Color, teal);
        Check(() => sprite.JTAlpha(0.2f, 0.2f), () => sprite.Color, teal.WithAlpha(0.2f));
        Check(() => camera.JTOrthoSize(7f, 0.2f), () => camera.OrthographicSize, 7f);
        Check(() => audio.JTVolume(0.25f, 0.2f), () => audio.Volume, 0.25f);
        Check(() => material.JTFloat(property, 5f, 0.2f), () => material.GetFloat(property), 5f);
        Check(() => material.JTColor(property, teal, 0.2f), () => material.GetColor(property), teal);
        Check(() => m_ball.JTMove(new Vector3(1f, 2f, 3f), 0.2f), () => m_ball.Position, new Vector3(1f, 2f, 3f));
        Check(() => m_ball.JTMoveX(7f, 0.2f), () => m_ball.Position, new Vector3(7f, 2f, 3f));
        Check(() => m_ball.JTMoveY(8f, 0.2f), () => m_ball.Position, new Vector3(7f, 8f, 3f));
        Check(() => m_ball.JTLocalMove(Vector3.One, 0.2f), () => m_ball.LocalPosition, Vector3.One);
        Check(() => m_ball.JTScale(new Vector3(2f), 0.2f), () => m_ball.LocalScale, new Vector3(2f));
        Check(() => m_ball.JTRotate(Rotations.FromDegrees(90f), 0.2f), () => m_ball.Rotation, Rotations.FromDegrees(90f));
        // Turning back from 90 degrees to 0 gives the middle of the tween a rotation unlike its
        // target, and the angle checks below a known start.
        Check(() => m_ball.JTLocalRotate(Rotations.FromDegrees(0f), 0.2f), () => m_ball.LocalRotation, Rotations.FromDegrees(0f));
        CheckAngle(() => m_ball.JTEuler(new Vector3(0f, 0f, 50f), 0.2f), 50f);
        CheckAngle(() => m_ball.JTLocalEuler(new Vector3(0f, 0f, 60f), 0.2f), 60f);
        CheckAngle(() => m_ball.JTLocalRotateEuler(new Vector3(0f, 0f, 70f), 0.2f), 70f);
        // The relative turns add to the angle left by the line before: 70 + 5 = 75, then 75 + 5 =
        // 80.
        CheckAngle(() => m_ball.JTEulerBy(new Vector3(0f, 0f, 5f), 0.2f), 75f);
        CheckAngle(() => m_ball.JTLocalEulerBy(new Vector3(0f, 0f, 5f), 0.2f), 80f);

        // Takes delegates so that the property can be read twice: after two frames it must still
        // differ from the target, which catches a setter that jumps there at once, and after five
        // it must equal it exactly. The property must therefore not start at the expected value.
        void Check<T>(Func<TweenHandle> start, Func<T> read, T expected)
        {
            start();
            Step(2);
            Assert.NotEqual(expected, read());
            Step(3);
            Assert.Equal(expected, read());
        }

        void CheckAngle(Func<TweenHandle> start, float expected)
        {
            start();
            Step(5);
            Assert.Equal(expected, m_ball.EulerAngles.Z, 0.01f);
        }
    }

    /// <summary>
    /// Relative tweens must add only the change of each frame to the present value. The two moves
    /// overlap and bring X to 1 + 1 = 2, and the scale is multiplied, 0.5 × 2 = 1, not added to.
    /// </summary>
    [Fact]
    public void Relative_moves_add_up_with_what_others_do()
    {
        m_ball.LocalPosition = default;
        m_ball.LocalScale = new Vector3(0.5f, 0.5f, 1f);
        m_ball.JTMoveBy(Vector3.UnitX, 0.5f, JTEase.OutBack);
        m_ball.JTLocalMoveBy(Vector3.UnitX, 0.3f);
        m_ball.JTScaleBy(new Vector3(2f, 2f, 1f), 0.5f);
        Step(4);
        // Comes at 0.2 seconds, while both moves are running; a tween that wrote positions counted
        // from its own start would wipe out this Y of 2.
        m_ball.LocalPosition += new Vector3(0f, 2f, 0f);
        Step(8);
        Near.Equal(new Vector3(2f, 2f, 0f), m_ball.LocalPosition);
        Near.Equal(Vector3.One, m_ball.LocalScale);
    }

    /// <summary>
    /// The tween lasts ten frames and the target moves on by 0.1 after each. In the tenth step the
    /// target has moved nine times, so the ball lands on 1 + 0.9 = 1.9 and stays there in the
    /// eleventh.
    /// </summary>
    [Fact]
    public void A_pursuer_arrives_where_its_target_is_by_then()
    {
        Transform target = new SceneObject("target").Transform;
        target.Position = Vector3.UnitX;
        m_ball.Position = default;
        m_ball.JTMoveDynamic(target, 0.5f, JTEase.OutBack);
        for (int i = 0; i < 11; i++)
        {
            Step();
            // OutBack overshoots its end value, yet the pursuer must not pass its target.
            Assert.True(m_ball.Position.X <= target.Position.X + 0.001f);
            target.Position += new Vector3(0.1f, 0f, 0f);
        }

        Near.Equal(new Vector3(1.9f, 0f, 0f), m_ball.Position);
    }

    /// <summary>
    /// Two squashes of different lengths overlap on one object. Each must multiply its own change
    /// into the scale, or the product of X and Y would leave 2 × 1 = 2 and the first to end would
    /// disturb the other.
    /// </summary>
    [Fact]
    public void A_squashed_object_keeps_its_area_and_its_scale_afterwards()
    {
        int handles = UnmanagedMemory.GetHandleCount();
        m_ball.LocalScale = new Vector3(2f, 1f, 1f);
        m_ball.JTSquashAndStretch(0.05f, 10f * MathF.PI, 1f);
        m_ball.JTSquashAndStretch(0.05f, 7f * MathF.PI, 0.5f);
        float widest = 0f;
        for (int i = 0; i < 22; i++)
        {
            Step();
            Assert.Equal(2f, m_ball.LocalScale.X * m_ball.LocalScale.Y, 0.01f);
            widest = Math.Max(widest, m_ball.LocalScale.X);
        }

        // Guards against a squash that does nothing: X has to grow by between 2.5 and 10 percent
        // of its 2.
        Assert.InRange(widest, 2.05f, 2.2f);
        Near.Equal(new Vector3(2f, 1f, 1f), m_ball.LocalScale, 0.0001f);
        // The 22 frames run two past the longer squash, so that its end has been processed and its
        // memory handed back.
        Assert.Equal(handles, UnmanagedMemory.GetHandleCount());
    }

    [Fact]
    public void Too_strong_a_squash_stays_finite()
    {
        m_ball.LocalScale = Vector3.One;
        m_ball.JTSquashAndStretch(5f, 31f, 1f);
        List<Vector2> factors = [];
        // This overload hands the value 3 and the factor to a callback instead of scaling an
        // object. The list gets one entry per call, and 20 entries over 22 steps show that calls
        // stop after one second.
        TweenTransformExtensions.JTSquashAndStretch(5f, 31f, 1f, 3, (n, factor) => factors.Add(n * factor));
        for (int i = 0; i < 22; i++)
        {
            Step();
            Assert.InRange(m_ball.LocalScale.Y, 0.1f, 20.001f);
        }

        Assert.Equal(20, factors.Count);
        // Both components are multiplied by 3, so a product of 9 means that the factors themselves
        // multiply to 1, which is the preserved area.
        Assert.All(factors, factor => Assert.Equal(9f, factor.X * factor.Y, 0.001f));
    }

    [Fact]
    public void Fading_to_the_present_alpha_writes_nothing()
    {
        UiImage image = new SceneObject("image", m_ball, isRect: true).AddComponent<UiImage>();
        // Rebuilding first makes IsStale tell only of what the fade does. The new image is
        // expected to have alpha 1 already, so a setter that assigned it again would mark the
        // image.
        image.Rebuild();
        image.JTAlpha(1f, 0.2f);
        Step(5);
        Assert.False(image.IsStale);
    }

    private void Step(int frames = 1) => m_host.Step(frames, FrameSeconds);
}
