/*
 * Builds the canvas around the board: a bar at the top that can slide out of view, and an
 * invisible button over the whole canvas that passes taps to the view as cascade speed-ups. Add
 * puts the button in before the bar, which sets their order, and gives the bar's slide to the
 * BoardSlidingUI as its only animation group.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.App;

/// <summary>What stands around the board.</summary>
internal static class BoardHud
{
    private const float SlideSeconds = 0.5f;

    private static readonly Vector2 s_barSize = new(1081f, 228f);

    public static void Add(Camera camera, BoardViewManager view)
    {
        Canvas canvas = UiParts.AddCanvas("Hud", camera);
        canvas.SortingLayer = GameLayers.BoardUi;
        AddSpeedUpTrigger(canvas.Transform, view);
        RectTransform top = AddTopBar(canvas.Transform);
        canvas.SceneObject.AddComponent<BoardSlidingUI>(s => s.AnimationGroups = [AddSlide(top, new Vector2(0f, 400f))]);
    }

    /// <summary>Lies below everything else that can be tapped.</summary>
    private static void AddSpeedUpTrigger(Transform canvas, BoardViewManager view)
    {
        // Starts inactive; the view gets it through OverlaySpeedUpTrigger below.
        SceneObject trigger = new("SpeedUp", canvas, isRect: true, isActive: false);
        // Anchors in opposite corners and a size delta of zero stretch it over the canvas at any
        // screen size.
        trigger.RectTransform.AnchorMin = Vector2.Zero;
        trigger.RectTransform.AnchorMax = Vector2.One;
        trigger.RectTransform.SizeDelta = Vector2.Zero;
        trigger.AddComponent<UiImage>(i => i.Color = Color.Clear);
        trigger.AddComponent<Button>().Clicked.Add(view.AddCascadeSpeedUpTap);
        view.OverlaySpeedUpTrigger = trigger;
    }

    private static RectTransform AddTopBar(Transform canvas)
    {
        // Taller views leave more room above the bar too.
        RectTransform bar = canvas.AddRect("Top", Vector2.Zero, s_barSize);
        // Equal anchors keep the bar's size fixed. The anchor lies 8% of the height below the top
        // edge: 160 units in a canvas 2000 high, 192 in one 2400 high.
        bar.AnchorMin = bar.AnchorMax = new Vector2(0.5f, 0.92f);
        bar.AnchoredPosition = new Vector2(0f, 24f);
        bar.AddShadow(s_barSize, reach: 18f, drop: 10f);
        bar.AddImage("ui/panel", Vector2.Zero, s_barSize);
        return bar;
    }

    /// <param name="way">From the bar's place to where it waits.</param>
    private static AnimationGroup AddSlide(RectTransform bar, Vector2 way)
    {
        AnchoredPositionAnimation slide = bar.SceneObject.AddComponent<AnchoredPositionAnimation>(a =>
        {
            a.Target = bar;
            a.InitialState = true;
            // Read from the bar as it stands, so the bar must have its final place before this
            // call. Here it rests at (0, 24) and waits at (0, 424).
            a.InValue = bar.AnchoredPosition;
            a.OutValue = bar.AnchoredPosition + way;
            a.InDuration = a.OutDuration = SlideSeconds;
            a.InEase = JTEase.OutBack;
        });
        // Has the same initial state as its slide, so both start with the bar in place.
        return bar.SceneObject.AddComponent<AnimationGroup>(g => (g.Animations, g.InitialState) = ([slide], true));
    }
}
