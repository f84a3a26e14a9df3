using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The pass screen. It opens as the player last saw it and then plays the points earned since.</summary>
public sealed class CityPassView : Component, IEventHandler<CityPassEventEndedEvent>
{
    private const float HeaderHeight = 520f;

    private readonly AddressableSpriteLoader m_bgLoader = new("backgrounds/market_square");

    private Canvas m_canvas = null!;
    private Clock m_clock = null!;
    private UiImage m_bgImage = null!;
    private Button m_closeButton = null!;
    private CityPassProgressBar m_progressBar = null!;
    private CityPassPremiumBank m_premiumBank = null!;
    private CityPassStepProgressAnimator m_progressStepAnimator = null!;
    private bool m_isActive;
    private bool m_isLoadingBg;

    public static event Action? OnClose;

    public List<CityPassRewardStepView> RewardSteps { get; } = [];

    public ScrollView List { get; private set; } = null!;

    public RewardPopupView Bubble { get; private set; } = null!;

    public RectTransform Content => List.Content;

    public RectTransform SeparatorCenter => m_progressStepAnimator.Separator;

    /// <summary>The label of a collected reward starts no higher than this.</summary>
    public RectTransform RewardMaxYPositionIndicator { get; private set; } = null!;

    private static CityPassManager Pass => CityPassManager.Instance;

    public static CityPassView Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Pass screen", CanvasOrder.Bars + 10);
        Transform root = canvas.Transform;
        root.AddFill(Kit.PageBlue);
        RectTransform header = root.AddArea("Header");
        (header.AnchorMin, header.OffsetMin) = (Vector2.UnitY, new Vector2(0f, -HeaderHeight));
        header.SceneObject.AddComponent<RectMask>();
        return canvas.SceneObject.AddComponent<CityPassView>(view =>
        {
            view.m_canvas = canvas;
            view.m_bgImage = header.AddImage("ui/white", Vector2.Zero, new Vector2(1300f, 2300f));
            view.m_bgImage.Sprite = null;
            header.AddRibbon("Town Pass", Hue.Violet, new Vector2(0f, 150f), 700f);
            view.m_clock = Clock.Add(header, new Vector2(0f, 30f));
            view.m_clock.UseUtc = true;
            header.AddText("Rewards", TextLook.Label, new Vector2(-290f, -215f));
            header.AddText("Bonus", TextLook.Label.On(Hue.Violet), new Vector2(290f, -215f));
            header.AddRoundButton("ui/info", place: new Vector2(-475f, 165f)).Clicked.Add(static () => UIStatesDbConstants.CityPassInfoPopup?.Enter());
            view.m_closeButton = header.AddCloseButton(new Vector2(475f, 165f));
            view.m_closeButton.Clicked.Add(view.Hide);
            view.List = root.AddArea("Steps", new Padding(0f, 0f, HeaderHeight, 0f)).AddScrollList(0f, new Padding(0f, 0f, 20f, 60f));
            view.RewardMaxYPositionIndicator = view.List.Viewport.AddArea("Label limit", new Padding(0f, 0f, 80f, 0f)).AddRect("Top", default, default).Pin(Alignment.Top);
            view.m_progressBar = CityPassProgressBar.Add(root.AddRect("Progress", default, default).Pin(Alignment.Top, 0f, -360f));
            view.m_premiumBank = CityPassPremiumBank.Add(view.Content, view.m_progressBar);
            view.m_progressStepAnimator = CityPassStepProgressAnimator.Add(view, view.m_progressBar);
            view.Bubble = RewardPopupView.Add(root, view.List);
        });
    }

    /// <param name="noRefresh">Leaves the rows as they are.</param>
    public void Show(bool noRefresh)
    {
        if (m_isActive)
            return;

        m_isActive = true;
        m_closeButton.IsInteractable = List.IsInteractable = CityPassSavedData.TutorialCompleted;
        if (!CityPassSavedData.TutorialCompleted)
            CityPassSavedData.UIProgress = CityPassSavedData.InGameProgress;
        m_canvas.Enabled = false;
        SceneObject.SetActive(true);
        if (RewardSteps.Count == 0)
            CreateRewardSteps(Pass.ActiveEvent!);
        else if (!noRefresh)
            RefreshRewardSteps();
        m_premiumBank.SetCurrentProgress();
        Pass.ActiveEvent!.GetDates(out _, out DateTime end);
        m_clock.SetEndDate(end);
        LoadBGImageAsync().Forget();
        StartRoutine(ShowRoutine(noRefresh));
    }

    public void Hide()
    {
        OnClose?.Invoke();
        Bubble.Hide(instant: true);
        SceneObject.SetActive(false);
        m_isActive = false;
        CityPassSavedData.UIProgress = CityPassSavedData.InGameProgress;
    }

    /// <summary>Opens the screen with so many new points, to watch them arrive.</summary>
    public void TestShow(int change)
    {
        CityPassSavedData.UIProgress = CityPassSavedData.InGameProgress;
        CityPassSavedData.InGameProgress += change;
        Show(noRefresh: false);
    }

    public CityPassRewardStepView GetRewardStepView(int index) => RewardSteps[index];

    public float GetBottomYPosition() => List.MaxPosition;

    public async Promise PlayPremiumUnlockAnimation()
    {
        Show(noRefresh: true);
        await Promise.Wait(0.6f);
        RewardSteps.ForEach(static row => row.PlayPremiumUnlockAnimationAsync().Forget());
    }

    public void OnEventReceived(ref CityPassEventEndedEvent evt)
    {
        m_bgImage.Sprite = null;
        m_bgLoader.UnloadBgSprite();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        EventManager.Global.AddListener<CityPassEventEndedEvent>(this);
        SceneObject.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        EventManager.Global.RemoveListener<CityPassEventEndedEvent>(this);
        DI.Dispose<CityPassView>();
    }

    private void CreateRewardSteps(CityPassEvent currentEvent)
    {
        foreach ((int index, CityPassStep step) in currentEvent.Steps.Index())
        {
            RewardSteps.Add(CityPassRewardStepView.Add(Content, SeparatorCenter));
            RewardSteps[index].Transform.SiblingIndex = index;
            RewardSteps[index].SetData(index, step);
        }
    }

    private void RefreshRewardSteps() => RewardSteps.ForEach(static row => row.RefreshVisuals(isAnimated: false));

    /// <summary>Without its picture the screen opens all the same.</summary>
    private async Promise LoadBGImageAsync()
    {
        m_isLoadingBg = true;
        try
        {
            m_bgImage.Sprite ??= await m_bgLoader.GetOrLoadBgSpriteAsync();
        }
        finally
        {
            m_isLoadingBg = false;
        }
    }

    private IEnumerator ShowRoutine(bool noRefresh)
    {
        while (m_isLoadingBg)
            yield return null;
        m_canvas.Enabled = true;
        EngineHost.Current.Ui.Layout.Rebuild(Content);
        m_progressBar.SetProgressCurrent();
        m_progressStepAnimator.SetCurrentProgress();
        yield return null;
        m_progressStepAnimator.SetCurrentProgress();
        yield return null;
        if (!CityPassSavedData.TutorialCompleted)
        {
            yield return DI.Resolve<CityPassTutorial>().Play();
        }
        else if (CityPassUtility.IsEventOver())
        {
            Hide();
            Pass.TryEndEvent();
            yield break;
        }
        else
        {
            yield return StartRoutine(ProgressAnimationRoutine());
        }

        if (!noRefresh)
            RefreshRewardSteps();
    }

    private IEnumerator ProgressAnimationRoutine()
    {
        (int shown, int earned) = (CityPassSavedData.UIProgress, CityPassSavedData.InGameProgress);

        // Saved ahead of the show, so that closing it never shows points twice.
        CityPassSavedData.UIProgress = earned;
        if (!Pass.IsLastStepCompleted(shown))
            yield return m_progressStepAnimator.Play(shown, earned);
        if (Pass.IsLastStepCompleted(earned))
            yield return m_premiumBank.Play(shown + m_progressStepAnimator.UsedProgress, earned);
    }
}
