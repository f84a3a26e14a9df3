using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

public static partial class Kit
{
    public const float PageHeaderHeight = 420f;

    /// <summary>Covers the view with the light that rewards and explanations stand in. Like a fill, it catches the pointer.</summary>
    public static UiImage AddStage(this Transform parent, float alpha = 1f)
    {
        UiImage stage = parent.AddImage("stage/light", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 2500f)).OutsideLayout();
        stage.Color = Color.White.WithAlpha(alpha);
        return stage;
    }

    /// <summary>Hangs a strip of sky with a title at the top of a page of the home screen.</summary>
    public static void AddPageHeader(this Transform page, string title, string icon)
    {
        Transform header = page.AddImage("leaderboard/header", default, new Vector2(Canvas.ReferenceWidth, PageHeaderHeight))
            .Pin(Alignment.Top, 0f, -PageHeaderHeight / 2f).Transform;
        header.AddIcon(icon, 200f, new Vector2(0f, -100f));
        header.AddRibbon(title, place: new Vector2(0f, 95f));
    }

    /// <summary>Adds a framed picture with a headline and a sentence, for a page that has nothing else to show.</summary>
    /// <returns>The picture, whose parent is the frame, and the headline.</returns>
    public static (Transform Picture, UiText Headline) AddNotice(this Transform parent, string picture, string headline, string text)
    {
        RectTransform frame = parent.AddFrame(new Vector2(PopupKit.Width, 0f)).LineUp(20f, new Padding(0f, 0f, 64f, 84f));
        Transform image = frame.AddImage(picture, Vector2.Zero).Transform;
        UiText title = frame.AddText(headline, TextLook.Heading.Sized(64f), width: PopupKit.InnerWidth);
        frame.AddParagraph(text);
        return (image, title);
    }

    /// <summary>Begins an explanation with its title. Its page lets the pointer through to the surface.</summary>
    public static (Button Surface, RectTransform Page) AddInfoPage(this Transform parent, string title, Hue hue = Hue.Blue)
    {
        Button surface = parent.AddFill(Color.Clear).SceneObject.AddComponent<Button>(b => b.IsAimedAt = true);
        RectTransform page = parent.AddRect("Page", Vector2.Zero, Vector2.Zero);
        page.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        page.AddRibbon(title, hue, new Vector2(0f, 760f), 880f);
        return (surface, page);
    }

    /// <summary>Adds the prompt below the steps of an explanation. It comes with the last of them, and only then does the surface take a tap.</summary>
    public static (AnimationGroup Reveal, TapToContinue Prompt) AddInfoPrompt(this Transform page, Button surface, AnimationBase[] steps)
    {
        TapToContinue prompt = TapToContinue.Add(page, "Tap to continue", new Vector2(0f, -790f));
        AnimationBase[] parts = [.. steps, prompt.Transform.AddPop(steps[^1].GetInDelay())];
        AnimationGroup reveal = page.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = parts);
        surface.IsInteractable = false;
        reveal.OnInCompleted.Add(() => surface.IsInteractable = true);
        reveal.OnOutCompleted.Add(() => surface.IsInteractable = false);
        return (reveal, prompt);
    }

    /// <summary>Adds one of the three steps of an explanation; an arrow leads to it from the one before.</summary>
    /// <returns>What lets it appear in its turn.</returns>
    public static LocalScaleAnimation AddInfoStep(this Transform page, string icon, string text, int index)
    {
        RectTransform card = page.AddFrame(new Vector2(PopupKit.Width, 330f), new Vector2(0f, 440f - (index * 390f)));
        card.AddLitWell(new Vector2(250f, 226f), new Vector2(-322f, 8f)).AddIcon(icon, 190f);
        card.AddParagraph(text, TextLook.Heading, new Vector2(138f, 8f), 590f).Alignment = Alignment.Left;
        if (index > 0)
            card.AddIcon("ui/pointer_arrow", 124f, new Vector2(0f, 198f));
        return card.AddPop(index * 0.2f);
    }

    /// <summary>Lets a part grow to its size as it comes, and shrink to nothing as it goes.</summary>
    public static LocalScaleAnimation AddPop(this Transform part, float delay = 0f) => part.SceneObject.AddComponent<LocalScaleAnimation>(a =>
    {
        a.Target = part;
        a.SetIn(Vector3.One, 0.3f, JTEase.OutBack, delay);
        a.SetOut(Vector3.Zero, 0.15f);
    });
}
