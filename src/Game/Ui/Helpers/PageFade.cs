using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Lets a full page come in over what it covers, and leave the same way.</summary>
public static class PageFade
{
    private const float Seconds = 0.18f;

    /// <summary>For a page that has just been switched on.</summary>
    public static void FadeIn(this Canvas page)
    {
        CanvasGroupAlphaAnimation fade = Prepare(page, answers: true);
        fade.SetState(false);
        fade.AnimateIn();
    }

    /// <summary>Done when nothing is left to see, and the page can be switched off. It takes no clicks meanwhile.</summary>
    public static async Promise FadeOut(this Canvas page)
    {
        CanvasGroupAlphaAnimation fade = Prepare(page, answers: false);
        fade.AnimateOut();
        await fade.CurrentTween;
    }

    /// <summary>What lies behind the page is drawn until it has come in.</summary>
    private static CanvasGroupAlphaAnimation Prepare(Canvas page, bool answers)
    {
        CanvasGroupAlphaAnimation fade = page.SceneObject.GetComponent<CanvasGroupAlphaAnimation>() ?? Add(page);
        page.IsOpaque = false;
        fade.Target.IsInteractable = answers;
        return fade;
    }

    private static CanvasGroupAlphaAnimation Add(Canvas page)
    {
        CanvasGroup group = page.SceneObject.AddComponent<CanvasGroup>();
        CanvasGroupAlphaAnimation fade = page.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            a.Target = group;
            a.SetIn(1f, Seconds, JTEase.OutQuad);
            a.SetOut(0f, Seconds, JTEase.InQuad);
        });
        fade.OnInCompleted.Add(() => page.IsOpaque = true);
        return fade;
    }
}
