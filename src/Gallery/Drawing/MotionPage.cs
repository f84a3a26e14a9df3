/*
 * Shows tween motions side by side: flights on two paths, shakes, a squash, a pursuit and a
 * ticking hand. Build adds the camera before the component, because OnCreated hangs its label
 * canvas on ViewCamera.Main. OnCreated then places the sprites and starts their motions.
 * RepeatAsync keeps the one-shot tweens going for as long as the component exists, while the prey
 * and the hand run without it.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Flights along paths, shakes and squashes, again and again.</summary>
internal sealed class MotionPage : Component
{
    private const float ViewWidth = 10f;
    private const float FlightSeconds = 1.6f;
    private const float RestSeconds = 0.4f;
    private const int PathPoints = 40;

    private static readonly Color s_path = new(1f, 1f, 1f, 0.25f);

    /// <summary>
    /// AddLabel draws on this canvas, so OnCreated must set it before it adds the first label or
    /// path.
    /// </summary>
    private Transform m_canvas = null!;

    [GalleryPage("motion")]
    public static void Build()
    {
        ViewCamera.Add(ViewWidth).Background = UiParts.NightBlue;
        new SceneObject("Motion").AddComponent<MotionPage>();
    }

    protected override void OnCreated()
    {
        m_canvas = UiParts.AddCanvas("Names", ViewCamera.Main).Transform;
        AddSimplePath(6.2f);
        AddSampledPath(2.8f);

        AddLabel("Shake", -3f, -2.9f);
        Transform shaken = PageParts.AddSprite("board/heart_red", new Vector2(-3f, -1.7f), 1.3f);
        RepeatAsync(() => shaken.JTShakeLocalPosition(new Vector3(0.25f, 0.1f, 0f), 0.06f, 1f, JTEase.Linear, JTEase.LoopBackQuad, 0.3f)).Forget();
        AddLabel("Swing", 0f, -2.9f);
        Transform turned = PageParts.AddSprite("board/star_yellow", new Vector2(0f, -1.7f), 1.3f);
        RepeatAsync(() => turned.JTShakeLocalRotation(new Vector3(0f, 0f, 20f), 0.1f, 1f, JTEase.Linear, JTEase.LoopBackQuad, 0.3f)).Forget();
        AddLabel("Squash", 3f, -2.9f);
        Transform squashed = PageParts.AddSprite("board/drop_blue", new Vector2(3f, -1.7f), 1.3f);
        RepeatAsync(() => squashed.JTSquashAndStretch(0.3f, 8f * MathF.PI, 1f)).Forget();

        AddLabel("Pursuit", -2.5f, -7.5f);
        Transform prey = PageParts.AddSprite("board/leaf_green", new Vector2(-4f, -4.3f), 0.9f);
        // Runs between x = -4 and x = -1 without end, one second each way, so the pursuer has a
        // moving target.
        prey.JTMoveX(-1f, 1f, JTEase.InOutSine).SetLoops(TweenLoopType.Yoyo, -1);
        Transform pursuer = PageParts.AddSprite("board/propeller", new Vector2(-2.5f, -6.7f), 0.9f);
        RepeatAsync(() =>
        {
            // The last flight left the pursuer at its prey, so each round first puts it back to
            // its start.
            pursuer.LocalPosition = new Vector3(-2.5f, -6.7f, 0f);
            return pursuer.JTMoveDynamic(prey, 1f, JTEase.InQuad);
        }).Forget();
        AddLabel("Ticking hand", 2.5f, -7.5f);
        PageParts.AddSprite("ui/arrow_up", new Vector2(2.5f, -5.6f), 1.6f).SceneObject
            .AddComponent<RotateIndefinitelyTick>(h => h.Ease = EaseSelector.FromBuiltIn(JTEase.OutBack));
    }

    /// <summary>
    /// Takes a function and not a handle, because each round needs a newly made tween. Existence is
    /// tested once per round, before the tween is made; the rest of a round, tween and pause, runs
    /// without another test.
    /// </summary>
    private async Promise RepeatAsync(Func<TweenHandle> play)
    {
        while (this.Exists())
        {
            await play();
            await Promise.Wait(RestSeconds);
        }
    }

    private void AddSimplePath(float y)
    {
        AddLabel("Bow", 0f, y - 1.9f);
        // One path object serves both the drawn line and all flights of the rocket, unlike the
        // sampled path below, which is made anew for each flight.
        SimpleTweenPathData path = new([new Vector3(-4f, y - 1f, 0f), new Vector3(0f, y + 3f, 0f), new Vector3(4f, y - 1f, 0f)]);
        AddPathLine(path.Evaluate);
        Transform rocket = PageParts.AddSprite("board/rocket_half_up", default, 1f);
        RepeatAsync(() => rocket.JTPathSimpleWithRotation(path, FlightSeconds, JTEase.InOutQuad, 360f, 0f)).Forget();
    }

    private void AddSampledPath(float y)
    {
        AddLabel("Smooth line through four points", 0f, y - 1.9f);
        Vector3[] nodes = [new(-4f, y - 1f, 0f), new(-1.5f, y + 1.2f, 0f), new(1.5f, y - 1f, 0f), new(4f, y + 1f, 0f)];
        TweenPathData NewPath() => TweenPathUtility.GetPathFromPoints(
            nodes[0], nodes[1], nodes[2], nodes[3], 60, TweenPathDurationMode.DistanceBased, SampleDistributionMode.DistanceBased);

        // This path is only for the line. AddPathLine evaluates all its points before it returns,
        // so the path can be disposed right after.
        using (TweenPathData path = NewPath())
            AddPathLine(t => path.Evaluate(t).ToVector3());
        Transform flower = PageParts.AddSprite("board/flower_pink", default, 0.8f);
        // NewPath is called inside the lambda, so each flight gets its own path and none uses the
        // one disposed above.
        RepeatAsync(() => flower.JTLocalPath(NewPath(), FlightSeconds, JTEase.InOutQuad)).Forget();
    }

    /// <summary>
    /// Samples t = 0, 0.025 and so on up to 1: 41 points for 40 segments, both ends included. The
    /// spread runs the query at once, so evaluate is not called later.
    /// </summary>
    private static void AddPathLine(Func<float, Vector3> evaluate) =>
        PageParts.AddLine([.. Enumerable.Range(0, PathPoints + 1).Select(i => evaluate(i / (float)PathPoints))], 0.05f, s_path);

    /// <summary>
    /// Takes world units and scales them to canvas units: the view is 10 units wide, so x = 5
    /// becomes half of ReferenceWidth.
    /// </summary>
    private void AddLabel(string text, float x, float y) =>
        m_canvas.AddText(text, new Vector2(x, y) * Canvas.ReferenceWidth / ViewWidth, 40f, UiParts.OnBlue);
}
