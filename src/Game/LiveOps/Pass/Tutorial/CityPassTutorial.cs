using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>On the first opening in a cycle, has the player tap both rewards of the first step.</summary>
public sealed class CityPassTutorial : Component
{
    private const int LiftOrder = 5;

    private readonly CityPassTutorialSettings m_settings = EngineHost.Current.Assets.Get<CityPassTutorialSettings>("pass/tutorial");

    private Canvas m_highlightCanvas = null!;
    private CanvasGroup m_highlightCanvasGroup = null!;
    private UiText m_tutorialText = null!;
    private Transform m_arrowParent = null!;

    /// <summary>Draws a reward above the dark layer.</summary>
    private Canvas? m_lift;

    private static CityPassView View => DI.Resolve<CityPassView>();

    private static CityPassRewardStepView FirstStep => View.GetRewardStepView(0);

    private static GlobalInputBlocker Blocker => GlobalInputBlocker.Instance;

    public static CityPassTutorial Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Pass tutorial", CanvasOrder.Tutorial);
        RectTransform layer = canvas.Transform.AddArea("Highlight");

        // The blocker is not always heeded, so the layer catches all taps too, even while it can't be seen.
        layer.AddFill(Kit.Dim);
        return canvas.SceneObject.AddComponent<CityPassTutorial>(tutorial =>
        {
            tutorial.m_highlightCanvas = canvas;
            tutorial.m_highlightCanvasGroup = layer.SceneObject.AddComponent<CanvasGroup>();
            RectTransform frame = layer.AddFrame(new Vector2(PopupKit.Width, 280f), Vector2.Zero).Pin(Alignment.Top, 0f, -1180f);
            frame.AddIcon("ui/otter_face_cheering", 210f, new Vector2(-350f, 16f));
            tutorial.m_tutorialText = frame.AddParagraph("", TextLook.Heading.Sized(46f), new Vector2(100f, 6f), 660f);
            tutorial.m_arrowParent = layer.AddRect("Arrow", Vector2.Zero, Vector2.Zero);
            tutorial.m_arrowParent.AddIcon("ui/pointer_arrow", 150f, new Vector2(0f, 300f)).AddAnimator("beckon");
        });
    }

    public static bool CanPlay() => !CityPassSavedData.TutorialCompleted;

    /// <summary>Keeps all taps from the page from its first picture on. Whoever left it before the lesson begins would take that home with him.</summary>
    public void Cover()
    {
        m_highlightCanvasGroup.Alpha = 0f;
        m_highlightCanvasGroup.SceneObject.SetActive(true);
    }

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

    public async Promise PlayAsync()
    {
        FirstStep.IsInTutorial = true;
        FirstStep.HidePremiumClaimButton();
        Cover();
        Blocker.BlockInput();

        // The lifted reward would take the wheel and drags, and leave the screen with the list.
        View.List.IsInteractable = false;
        await ScrollFromBottomToTop();
        // The program may have ended when it was claimed.
        if (FirstStep.CanBeClaimed(isPremium: false))
        {
            await HighlightFirstRegularReward();
            await WaitForRegularRewardCollection();
        }

        await HighlightFirstPremiumReward();
        await WaitForPremiumRewardCollection();
        CompleteTutorial();

        // The benefits have begun meanwhile, and give the input back themselves.
        if (!DI.Resolve<CityPassPremiumRewardSequencePlayer>().IsShown)
            Blocker.UnblockInput();
    }

    public async Promise ScrollFromBottomToTop()
    {
        View.List.JumpTo(View.GetBottomYPosition());
        await Promise.Wait(m_settings.ScrollStartDelay);
        await View.Content.JTAnchoredPosY(0f, m_settings.ScrollDuration, m_settings.ScrollEase);
    }

    public Promise HighlightFirstRegularReward() => Highlight(isPremium: false, m_settings.Step1InfoText);

    public Promise WaitForRegularRewardCollection() =>
        WaitForTapOn(FirstStep.GetRewardClaimButton(isPremium: false), FirstStep.GetRewardInfoButton(isPremium: false));

    public Promise HighlightFirstPremiumReward() => Highlight(isPremium: true, m_settings.Step2InfoText);

    public Promise WaitForPremiumRewardCollection() => WaitForTapOn(FirstStep.GetRewardInfoButton(isPremium: true));

    public void CompleteTutorial()
    {
        FirstStep.IsInTutorial = false;
        View.List.IsInteractable = true;
        m_highlightCanvasGroup.SceneObject.SetActive(false);
        CityPassSavedData.TutorialCompleted = true;
    }

    protected override void OnCreated()
    {
        m_highlightCanvasGroup.SceneObject.SetActive(false);
        DI.Bind(this);
    }

    protected override void OnDestroyed() => DI.Dispose<CityPassTutorial>();

    private async Promise Highlight(bool isPremium, string text)
    {
        SceneObject reward = FirstStep.GetRewardParent(isPremium);
        (m_arrowParent.Position, m_arrowParent.LocalRotation) = (reward.Transform.Position, Rotations.FromDegrees(isPremium ? 90f : -90f));
        m_tutorialText.Text = text;
        await Fade(1f);

        // Not before, or a tap that no blocker stops would come before anybody listens for it.
        m_lift = reward.AddComponent<Canvas>(canvas =>
            canvas.SortApart(m_highlightCanvas.SortingLayer, m_highlightCanvas.SortingOrder + LiftOrder));
        Blocker.UnblockInput();
    }

    private async Promise WaitForTapOn(params Button[] buttons)
    {
        bool isTapped = false;
        Action onTap = () => isTapped = true;
        Array.ForEach(buttons, button => button.Clicked.Add(onTap));
        await Promise.WaitUntil(() => isTapped);
        Array.ForEach(buttons, button => button.Clicked.Remove(onTap));
        Blocker.BlockInput();
        await Fade(0f);
        m_lift?.DestroyNow();
        m_lift = null;
    }

    private TweenHandle Fade(float alpha) => m_highlightCanvasGroup.JTAlpha(alpha, m_settings.HighlightFadeDuration, m_settings.HighlightFadeEase);
}
