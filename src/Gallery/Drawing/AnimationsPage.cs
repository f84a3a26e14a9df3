/*
 * Shows nine animations in a grid of three columns and plays them together, in and out by turns.
 * OnCreated makes the canvas, then calls Add once for each kind; Add places a star with its name
 * and stores the animation in m_animations. The finished list goes into one AnimationGroup, which
 * PlayAsync drives until the group no longer exists.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>A group with an animation of each kind that goes in and out by turns.</summary>
internal sealed class AnimationsPage : Component
{
    private const int Columns = 3;
    private const float RestSeconds = 0.7f;

    private static readonly Vector2 s_pitch = new(350f, 480f);

    private readonly List<AnimationBase> m_animations = [];
    private Transform m_canvas = null!;

    [GalleryPage("animations")]
    public static void Build()
    {
        ViewCamera.Add(10f).Background = UiParts.NightBlue;
        new SceneObject("Animations").AddComponent<AnimationsPage>();
    }

    protected override void OnCreated()
    {
        // Add puts its places on this canvas, so it has to exist before the first call.
        m_canvas = UiParts.AddCanvas("Animations", ViewCamera.Main).Transform;
        Add<AnchoredPositionAnimation, RectTransform, Vector2>("Position", i => i.RectTransform, new Vector2(0f, -80f), new Vector2(0f, 80f));
        Add<SizeDeltaAnimation, RectTransform, Vector2>("Size", i => i.RectTransform, new Vector2(60f, 180f), new Vector2(260f, 180f));
        Add<LocalScaleAnimation, Transform, Vector3>("Scale", i => i.Transform, Vector3.Zero, Vector3.One);
        // Turns from 0 to 360 degrees, so the star looks the same at both ends and only the way
        // between them shows.
        Add<LocalEulerAnglesAnimation, Transform, Vector3>("Angles", i => i.Transform, default, new Vector3(0f, 0f, 360f));
        Add<LocalRotationAnimation, Transform, Quaternion>("Rotation", i => i.Transform, Quaternion.Identity, Rotations.FromDegrees(-140f));
        Add<GraphicColorAnimation, UiGraphic, Color>("Colour", i => i, Color.FromHex("#5a6a9a"), Color.White);
        Add<GraphicAlphaAnimation, UiGraphic, float>("Alpha", i => i, 0.1f, 1f);
        // The star gets its CanvasGroup here, when Add asks for the target.
        Add<CanvasGroupAlphaAnimation, CanvasGroup, float>("Group", i => i.SceneObject.AddComponent<CanvasGroup>(), 0.1f, 1f);
        Add<FillAmountAnimation, UiImage, float>("Fill", i => i, 0f, 1f);
        // The group gets a copy of the list, so this has to follow the last Add.
        PlayAsync(SceneObject.AddComponent<AnimationGroup>(g => g.Animations = [.. m_animations])).Forget();
    }

    private static async Promise PlayAsync(AnimationGroup group)
    {
        // Checked once per cycle, before AnimateIn. Each direction is awaited and followed by a
        // rest before the other begins.
        while (group.Exists())
        {
            group.AnimateIn();
            await group.WaitAsync();
            await Promise.Wait(RestSeconds);
            group.AnimateOut();
            await group.WaitAsync();
            await Promise.Wait(RestSeconds);
        }
    }

    /// <summary>
    /// The out value comes before the in value. The name is a sibling of the star and not its
    /// child, so moving, scaling or fading the star leaves the name as it is.
    /// </summary>
    private void Add<TAnimation, TTarget, TValue>(string name, Func<UiImage, TTarget> getTarget, TValue outValue, TValue inValue)
        where TAnimation : AnimationBase<TTarget, TValue>, new()
        where TTarget : Component
        where TValue : struct
    {
        int index = m_animations.Count;
        // The number of animations so far picks the cell, so the order of the calls is the order
        // on the page. Index 0 gives (-1, 1), the upper left; index 4 gives (0, 0), the middle;
        // index 8 gives (1, -1), the lower right.
        Vector2 cell = new((index % Columns) - 1f, 1f - (index / Columns));
        RectTransform place = m_canvas.AddRect(name, cell * s_pitch, Vector2.Zero);
        UiImage image = place.AddImage("board/star_yellow", Vector2.Zero, new Vector2(200f));
        image.Kind = ImageKind.FilledRadially;
        place.AddText(name, new Vector2(0f, -200f), 44f, UiParts.OnBlue);
        m_animations.Add(image.SceneObject.AddComponent<TAnimation>(a =>
        {
            a.Target = getTarget(image);
            a.SetIn(inValue, 0.6f, JTEase.OutBack);
            a.SetOut(outValue, 0.4f, JTEase.InQuad);
        }));
    }
}
