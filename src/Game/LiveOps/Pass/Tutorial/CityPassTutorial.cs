using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>On the first opening in a cycle, has the player tap both rewards of the first step.</summary>
public sealed class CityPassTutorial : Component
{
    private const float FadeSeconds = 0.1f;

    private Canvas m_highlightCanvas = null!;
    private CanvasGroup m_highlight = null!;
    private UiText m_tutorialText = null!;
    private Transform m_arrow = null!;

    public static CityPassTutorial Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Pass tutorial", CanvasOrder.Tutorial);
        RectTransform layer = canvas.Transform.AddArea("Highlight");
        layer.AddFill(Kit.Dim);
        return canvas.SceneObject.AddComponent<CityPassTutorial>(tutorial =>
        {
            (tutorial.m_highlightCanvas, tutorial.m_highlight) = (canvas, layer.SceneObject.AddComponent<CanvasGroup>());
            tutorial.m_tutorialText = layer.AddFrame(new Vector2(PopupKit.Width, 240f), new Vector2(0f, -250f)).AddParagraph("", TextLook.Heading);
            tutorial.m_arrow = layer.AddIcon("ui/arrow_up", 150f).Transform;
        });
    }

    public static bool CanPlay() => !CityPassSavedData.TutorialCompleted;

    public Routine Play()
    {
        PlayAsync().Forget();
        return StartRoutine(WaitForEnd());

        static IEnumerator WaitForEnd()
        {
            while (CanPlay())
                yield return null;
        }
    }

    protected override void OnCreated()
    {
        m_highlight.SceneObject.SetActive(false);
        DI.Bind(this);
    }

    protected override void OnDestroyed() => DI.Dispose<CityPassTutorial>();

    /// <summary>The dark layer catches all taps, even while it can't be seen.</summary>
    private async Promise PlayAsync()
    {
        CityPassView view = DI.Resolve<CityPassView>();
        CityPassRewardStepView row = view.GetRewardStepView(0);
        row.IsInTutorial = true;
        m_highlight.Alpha = 0f;
        m_highlight.SceneObject.SetActive(true);
        view.List.JumpTo(view.GetBottomYPosition());
        await Promise.Wait(1f);
        await view.Content.JTAnchoredPosY(0f, 1.5f, JTEase.InOutSine).ToPromise();
        await WaitForTapOn(row.Regular, "Here is your first reward!");
        await Promise.Wait(0.7f);
        await WaitForTapOn(row.Premium, "Every step has a bonus reward too. Tap to unlock them all!");
        row.IsInTutorial = false;
        m_highlight.SceneObject.SetActive(false);
        CityPassSavedData.TutorialCompleted = true;
    }

    private async Promise WaitForTapOn(CityPassRewardColumn column, string text)
    {
        bool isTapped = false;
        Action onTap = () => isTapped = true;
        column.InfoButton.Clicked.Add(onTap);
        column.ClaimButton.Clicked.Add(onTap);
        Canvas lift = column.InfoButton.SceneObject.AddComponent<Canvas>(canvas =>
            (canvas.OverridesSorting, canvas.SortingLayer, canvas.SortingOrder) = (true, m_highlightCanvas.SortingLayer, m_highlightCanvas.SortingOrder + 5));
        m_arrow.Position = column.InfoButton.Transform.ToWorldPoint(new Vector3(0f, -200f, 0f));
        m_tutorialText.Text = text;
        await m_highlight.JTAlpha(1f, FadeSeconds, JTEase.Linear).ToPromise();
        await Promise.WaitUntil(() => isTapped);
        column.InfoButton.Clicked.Remove(onTap);
        column.ClaimButton.Clicked.Remove(onTap);
        await m_highlight.JTAlpha(0f, FadeSeconds, JTEase.Linear).ToPromise();
        lift.DestroyNow();
    }
}
