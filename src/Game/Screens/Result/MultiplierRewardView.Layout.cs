/*
 * Builds the two flying multiplier badges of a reward, one for hard levels and one for a win
 * streak. Both start from AddBadge, which makes a canvas of its own with a medallion and text, and
 * add an animation whose path runs along anchors on the icon to the reward's count. Finish then
 * puts the view on the same object as the animation and fills in what both have in common.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class MultiplierRewardView
{
    /// <summary>Adds the red badge of hard levels, which pops up at the icon's corner.</summary>
    public static MultiplierRewardView AddDifficulty(Transform parent, Transform icon, UiText count, bool isInLevel = true)
    {
        (RectTransform badge, UiText text) = AddBadge(parent, Hue.Red);
        // The path starts at the icon's upper right, swings out to the right and slightly below
        // its centre, and ends at the count.
        LevelDifficultyMultiplierAnimation animation = badge.SceneObject.AddComponent<LevelDifficultyMultiplierAnimation>(a =>
        {
            a.Start = AddAnchor(icon, 78f, 66f);
            a.MiddlePoints = [AddAnchor(icon, 190f, -30f)];
            a.Target = count.Transform;
        });
        return Finish(animation, icon, count, view =>
        {
            view.MultiplierText = text;
            view.IsInLevel = isInLevel;
        });
    }

    /// <summary>Adds the badge of a full streak, which comes up from the chests below. Its multiplier is set before each play.</summary>
    public static MultiplierRewardView AddWinStreak(Transform parent, Transform icon, UiText count)
    {
        // The path starts 330 units below the icon, rises past its right side to above it, and
        // comes down on the count.
        WinStreakMultiplierAnimation animation = AddBadge(parent, Hue.Violet).Root.SceneObject.AddComponent<WinStreakMultiplierAnimation>(a =>
        {
            a.Start = AddAnchor(icon, 60f, -330f);
            a.CurveStart = AddAnchor(icon, 150f, -60f);
            a.MiddlePoints = [AddAnchor(icon, 170f, 220f), AddAnchor(icon, 0f, 160f)];
            a.Target = count.Transform;
            a.MoveDuration = 0.7f;
        });
        // Without a setup step MultiplierText stays null, so the view never rewrites this badge's
        // "x2", whatever multiplier is set.
        return Finish(animation, icon, count, null);
    }

    /// <summary>
    /// A zero-sized child of the icon, so the path's points move along with it.
    /// </summary>
    private static Transform AddAnchor(Transform icon, float x, float y) => icon.AddRect("Anchor", new Vector2(x, y), Vector2.Zero);

    private static (RectTransform Root, UiText Text) AddBadge(Transform parent, Hue hue)
    {
        RectTransform root = parent.AddRect("Multiplier", Vector2.Zero, Vector2.Zero).OutsideLayout();
        // It flies over parts of the screen that are drawn after its reward.
        root.SceneObject.Layer = parent.SceneObject.Layer;
        // Ten above the screen's own order, which also puts it over the effects from ResultParts,
        // drawn at one above.
        root.SceneObject.AddComponent<Canvas>(c => c.SortApart(GameLayers.MainCanvas, CanvasOrder.Of(UILayer.Three) + 10));
        UiImage face = root.AddIcon(hue == Hue.Red ? "ui/medallion_red" : "ui/medallion_violet", 112f);
        // The text is a starting value; the view replaces it on enabling if it holds the text and
        // finds a multiplier.
        return (root, face.Transform.AddText("x2", TextLook.Label.On(hue), new Vector2(0f, 6f)));
    }

    /// <summary>
    /// The optional setup runs last, so it can override the values set here.
    /// </summary>
    private static MultiplierRewardView Finish(MultiplierViewAnimationBase animation, Transform icon, UiText count, Action<MultiplierRewardView>? setUp) =>
        animation.SceneObject.AddComponent<MultiplierRewardView>(view =>
        {
            view.Animation = animation;
            view.IconTransform = icon;
            view.TargetText = count;
            // Strength and frequency replace the view's defaults of 1.2 and 1 for the icon's
            // squash; its duration keeps the default.
            view.Strength = 0.25f;
            view.Frequency = 4f * MathF.PI;
            view.TrailParticle = animation.Transform.AddParticles("rewards/trail");
            view.ReachedTargetParticle = animation.Transform.AddParticles("rewards/burst");
            view.VibrationPreset = EngineHost.Current.Assets.Get<VibrationPreset>("rewards/vibration");
            setUp?.Invoke(view);
        });
}
