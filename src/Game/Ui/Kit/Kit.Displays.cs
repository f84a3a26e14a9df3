using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

public static partial class Kit
{
    /// <summary>Adds cream in a wooden frame, which is 25 thick.</summary>
    public static RectTransform AddFrame(this Transform parent, Vector2 size, Vector2 place = default) =>
        parent.AddImage("ui/frame", place, size).RectTransform;

    /// <summary>Adds a hollow in the cream for what belongs together.</summary>
    public static RectTransform AddWell(this Transform parent, Vector2 size, Vector2 place = default) =>
        parent.AddImage("ui/well", place, size).RectTransform;

    /// <summary>Adds a well that is full of turning light.</summary>
    /// <param name="source">Where in the well the light comes from.</param>
    public static RectTransform AddLitWell(this Transform parent, Vector2 size, Vector2 place = default, Vector2 source = default)
    {
        RectTransform well = parent.AddWell(size, place);
        RectTransform light = well.AddArea("Light", new Padding(8f, 8f, 8f, 8f));
        light.SceneObject.AddComponent<RectMask>();
        light.AddRays(size.X * 1.15f, source);
        return well;
    }

    /// <summary>Adds a popup's well with the otter on its left.</summary>
    /// <returns>The lit place beside him.</returns>
    public static Transform AddScene(this Transform body, string otter)
    {
        Vector2 place = new(190f, 10f);
        RectTransform well = body.AddLitWell(new Vector2(PopupKit.InnerWidth, 520f), source: place);
        well.AddIcon(otter, 470f, new Vector2(-205f, -8f));
        return well.AddRect("Subject", place, Vector2.Zero);
    }

    /// <param name="isOwn">The player's own row is green.</param>
    public static UiImage AddListRow(this Transform parent, bool isOwn = false, Vector2 place = default, float width = 1025f) =>
        parent.AddImage(isOwn ? "ui/row_own" : "ui/row", place, new Vector2(width, 150f));

    /// <returns>The title, whose parent is the ribbon.</returns>
    public static UiText AddRibbon(this Transform parent, string title, Hue hue = Hue.Blue, Vector2 place = default, float width = 800f) =>
        parent.AddImage("ui/ribbon_" + NameOf(hue), place, new Vector2(width, 200f))
            .Transform.AddText(title, TextLook.Title.On(hue), new Vector2(0f, 9f), width * 0.73f);

    /// <summary>Adds a small round sign: red for news, blue for a count, green for what can be bought.</summary>
    /// <returns>The text, whose parent is the badge.</returns>
    public static UiText AddBadge(this Transform parent, string text, Hue hue = Hue.Red, Vector2 place = default)
    {
        UiImage badge = parent.AddImage("ui/badge_" + NameOf(hue), place, new Vector2(64f, 60f));
        badge.SceneObject.AddComponent<HorizontalLayoutGroup>(g => (g.Padding, g.Alignment) = (new Padding(15f, 15f, 0f, 2f), Alignment.Center));
        badge.SceneObject.AddComponent<SizeFitter>(f => f.HorizontalFit = SizeFit.PreferredSize);
        return badge.Transform.AddText(text, TextLook.Label.On(hue).Sized(34f));
    }

    /// <summary>Adds an icon with an amount beside it.</summary>
    /// <param name="counter">What it shows, if anything.</param>
    /// <param name="hasPlus">Ends it with a green plus; whoever asks for one makes a button of the pill.</param>
    public static Pill AddPill(
        this Transform parent, string icon, IntVariable? counter = null, Vector2 place = default, float width = 262f, bool hasPlus = false)
    {
        RectTransform rect = parent.AddImage("ui/pill", place, new Vector2(width, 84f)).RectTransform;
        UiImage picture = rect.AddIcon(icon, 97f).Pin(Alignment.Left, 19f, 2f);
        rect.SceneObject.Name = picture.SceneObject.Name + " pill";
        float end = hasPlus ? 60f : 22f;
        UiText text = rect.AddText("", TextLook.Number.Sized(42f), new Vector2((72f - end) / 2f, 3f), width - 72f - end);
        UiImage? plus = hasPlus ? rect.AddImage("ui/badge_green", Vector2.Zero).Pin(Alignment.Right, -26f, 2f) : null;
        plus?.Transform.AddIcon("ui/plus", 32f);
        return new Pill(rect, picture, text, plus, counter is null ? null : CounterText.Add(text, counter));
    }

    /// <summary>Adds a clock with the time that is left.</summary>
    /// <param name="getTimeLeft">Asked in every frame while it shows. Without it the caller writes the text.</param>
    public static Pill AddCountdown(this Transform parent, Func<TimeSpan>? getTimeLeft = null, Vector2 place = default, float width = 180f)
    {
        RectTransform rect = parent.AddImage("ui/pill_small", place, new Vector2(width, 52f)).RectTransform;
        UiImage clock = rect.AddIcon("ui/clock", 56f).Pin(Alignment.Left, 16f, 2f);
        UiText text = rect.AddText("", TextLook.Small, new Vector2(17f, 1f), width - 60f);
        if (getTimeLeft is not null)
            text.SceneObject.AddComponent<CountdownText>(c => (c.Text, c.GetTimeLeft) = (text, getTimeLeft));
        return new Pill(rect, clock, text);
    }

    /// <summary>Adds an icon with its amount below.</summary>
    /// <param name="look">That of a number on cream unless it is given.</param>
    public static Pill AddReward(this Transform parent, string icon, string amount, float size = 150f, Vector2 place = default, TextLook? look = null)
    {
        RectTransform rect = parent.AddRect("Reward", place, new Vector2(size * 1.2f, size * 1.4f));
        UiImage picture = rect.AddIcon(icon, size, new Vector2(0f, size * 0.2f));
        return new Pill(rect, picture, rect.AddText(amount, (look ?? TextLook.Number).Sized(size * 0.37f), new Vector2(0f, -size * 0.5f), size * 1.3f));
    }

    /// <summary>Adds an empty bar.</summary>
    /// <param name="hasText">Whether it says "35/50".</param>
    public static SizeDeltaProgressBar AddProgressBar(this Transform parent, float width, Vector2 place = default, bool hasText = true, float height = 62f)
    {
        const float Rim = 6f;
        RectTransform track = parent.AddImage("ui/bar_body", place, new Vector2(width, height)).RectTransform;
        Vector2 least = new(height - (2f * Rim));
        RectTransform fill = track.AddImage("ui/bar_fill", Vector2.Zero, least).RectTransform.Pin(Alignment.Left, Rim);
        fill.Pivot = new Vector2(0f, 0.5f);
        fill.SceneObject.SetActive(false);
        UiText? text = hasText ? track.AddText("", TextLook.Label.Sized(height * 0.6f), width: width) : null;
        return track.SceneObject.AddComponent<SizeDeltaProgressBar>(b =>
        {
            b.FillRectTransform = fill;
            b.ProgressText = text;
            b.UpdateTextOnProgress = true;
            (b.MinSizeDelta, b.MaxSizeDelta) = (least, least with { X = width - (2f * Rim) });
        });
    }

    /// <param name="effect">As in "effects/confetti".</param>
    public static ParticleImage AddParticles(this Transform parent, string effect, Vector2 place = default, float scale = 1f)
    {
        SceneObject root = parent.AddRect("Particles", place, Vector2.Zero).OutsideLayout().SceneObject;
        return ParticleImage.Add(root, EngineHost.Current.Assets.Get<ParticleEffect>(effect), scale);
    }

    /// <summary>Adds slowly turning light to stand behind something precious.</summary>
    public static UiImage AddRays(this Transform parent, float size, Vector2 place = default, float alpha = 0.7f)
    {
        UiImage rays = parent.AddIcon("ui/rays", size, place).OutsideLayout();
        rays.Color = Color.White.WithAlpha(alpha);
        rays.IsPointerTarget = false;
        rays.SceneObject.AddComponent<Turning>();
        return rays;
    }
}
