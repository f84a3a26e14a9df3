/*
 * Builds the full-screen result view in code, and holds the fields the rest of the class animates.
 * Add creates an inactive screen, runs Build inside the component's setup and activates the object
 * at the end, while its canvas stays disabled. Build lays out background, ribbon, content and
 * meter, and BuildContent fills the content with the otter, the framed board and the reward slots.
 * Arrange and FitOtter adjust that layout afterwards, and FitOtter reads the position Arrange
 * sets, so Arrange has to come first.
 */
using System.Numerics;
using Tallbrook.Board.WinStreak;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class WellDoneView
{
    private const int SlotCount = 3;
    private const float SlotPitch = 290f;
    private const float IconSize = 150f;
    private const float OtterHeight = 560f;
    /// <summary>
    /// Height of the frame's upper edge within the content; slots, otter and confetti are all
    /// placed relative to it.
    /// </summary>
    private const float FrameTop = 100f;
    private const float FrameHeight = 680f;

    private UIState m_state = null!;
    private UIIdentityOwner m_identityOwner = null!;
    private Canvas m_canvas = null!;
    private CanvasGroup m_canvasGroup = null!;
    private UiImage m_bgImage = null!;
    private UiImage m_tint = null!;
    private RectTransform m_wellDoneVisualParent = null!;
    private RectTransform m_content = null!;
    private RectTransform m_frame = null!;
    private RectTransform m_ribbon = null!;
    private TimelinePlayer m_rootAnimation = null!;
    private Animator m_otterAnimator = null!;
    private RewardSlot[] m_slots = [];
    private WinStreakUIController m_winStreakUIController = null!;
    private SceneObject m_winStreakRoot = null!;
    private SceneObject m_winStreak2xImage = null!;
    private AttackMeterView m_attackMeter = null!;
    private LocalScaleAnimation m_prompt = null!;
    private AnimationBase[] m_animations = [];
    private ParticleSystem[] m_confetti = [];

    /// <summary>It belongs to a scene that stays when the board's is switched off.</summary>
    public static WellDoneView Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Result", CanvasOrder.Of(UILayer.Three), isActive: false);
        // The object is activated below, but with its canvas off, so the finished screen isn't
        // drawn yet.
        canvas.Enabled = false;
        SceneObject root = canvas.SceneObject;
        // Build runs in the setup callback, so the view's fields are filled before the object is
        // activated.
        WellDoneView view = root.AddComponent<WellDoneView>(v => v.Build(canvas));
        // The button sits on the root, so a tap on the screen or the Escape key continues.
        root.AddComponent<Button>(b => b.AnswersEscape = true).Clicked.Add(view.Continue);
        root.SetActive(true);
        return view;
    }

    /// <summary>
    /// Centres a row of slots around x = 0. With count 3 the places are -290, 0 and 290; with 2
    /// they are -145 and 145; a single slot sits at 0. The height is the same for any count: 100 -
    /// 160 = -60.
    /// </summary>
    private static Vector2 GetSlotPlace(int index, int count) => new((index - ((count - 1) / 2f)) * SlotPitch, FrameTop - 160f);

    /// <summary>
    /// The delay applies to the way in alone.
    /// </summary>
    private static LocalScaleAnimation AddPop(Transform part, float delay = 0f) => part.SceneObject.AddComponent<LocalScaleAnimation>(a =>
    {
        a.Target = part;
        a.SetIn(Vector3.One, 0.35f, JTEase.OutBack, delay);
        // UnitZ is (0, 0, 1): the part shrinks to nothing in x and y while its depth scale stays
        // 1.
        a.SetOut(Vector3.UnitZ, 0.25f, JTEase.InBack);
    });

    /// <summary>
    /// Icon and text hang from the body, which the slot's animator drives; the burst and both
    /// badges hang from the root, outside that motion. The badges' anchors lie on the icon, though,
    /// so their paths still follow it. Both kinds of badge are made for every slot.
    /// </summary>
    private static RewardSlot AddSlot(Transform content)
    {
        RectTransform root = content.AddRect("Reward", Vector2.Zero, Vector2.Zero);
        RectTransform body = root.AddRect("Body", Vector2.Zero, Vector2.Zero);
        UiImage icon = body.AddIcon("ui/coin", IconSize, new Vector2(0f, 36f));
        UiText text = body.AddText("", TextLook.Number.Sized(60f), new Vector2(0f, -80f), 240f);
        return new RewardSlot(
            root,
            icon,
            text,
            body.AddAnimator("result/slot"),
            ResultParts.AddParticles(root, "effects/ticket_arrived", new Vector2(0f, 36f)),
            MultiplierRewardView.AddDifficulty(root, icon.RectTransform, text),
            MultiplierRewardView.AddWinStreak(root, icon.RectTransform, text));
    }

    /// <summary>
    /// The order matters: BuildContent needs m_content and m_identityOwner, and sets the m_frame
    /// that the pop animations at the end refer to.
    /// </summary>
    private void Build(Canvas canvas)
    {
        Transform root = canvas.Transform;
        m_canvas = canvas;
        m_canvasGroup = canvas.SceneObject.AddComponent<CanvasGroup>();
        m_state = EngineHost.Current.Assets.Get<UIState>("States/UI_Success_State");
        UIIdentity identity = new UIIdentity { Name = "UI_Result_Identity" }.Original;
        // The state is an asset fetched by name, so the new identity is added to its list instead
        // of replacing what is there.
        m_state.Identities.Add(identity);
        // The owner would take any animation group below it for its own.
        m_identityOwner = new SceneObject("Identity", root).AddComponent<UIIdentityOwner>(o => o.IdentityAsset = identity);
        m_rootAnimation = root.SceneObject.AddComponent<TimelinePlayer>(t => t.Clip = EngineHost.Current.Assets.Get<AnimationClip>("result/intro"));

        m_bgImage = root.AddImage("ui/white", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 2500f));
        m_tint = root.AddFill(Color.FromHex("#2450a4"));
        m_wellDoneVisualParent = root.AddRect("Visual", new Vector2(0f, -57f), Vector2.Zero);
        RectTransform light = m_wellDoneVisualParent.AddRect("Light", new Vector2(0f, 380f), Vector2.Zero);
        light.AddRays(2100f, alpha: 0.4f).Color = Color.FromHex("#8fdcff").WithAlpha(0.55f);
        m_ribbon = m_wellDoneVisualParent.AddRect("Ribbon", new Vector2(0f, 820f), Vector2.Zero);
        m_ribbon.AddRibbon("Well Done!", Hue.Red, width: 880f).Transform.Parent!.SceneObject.Name = "Title";
        m_content = m_wellDoneVisualParent.AddRect("Content", Vector2.Zero, Vector2.Zero);
        BuildContent();
        m_attackMeter = AttackMeterView.Add(m_wellDoneVisualParent, visibleY: -690f);
        TapToContinue prompt = TapToContinue.Add(m_wellDoneVisualParent, "Tap to continue", new Vector2(0f, -870f));
        m_prompt = AddPop(prompt.Transform);
        // The prompt starts to breathe only after it has popped in, since both animations deal
        // with its appearance in turn.
        m_prompt.OnInCompleted.Add(prompt.BreatheAnimator.AnimateIn);
        m_confetti = [.. new[] { -400f, 400f }.Select(x => ResultParts.AddParticles(m_content, "effects/confetti", new Vector2(x, FrameTop)))];
        // The prompt's pop is left out because Fade hides it in either direction, while these are
        // played in or out. The last one targets the board, the frame's parent, so the streak row
        // grows with the frame; its short delay lets light and ribbon start first.
        m_animations = [AddPop(light), AddPop(m_ribbon), AddPop(m_frame.Parent!, delay: 0.05f)];
    }

    private void BuildContent()
    {
        // The otter stands at 100 - 24 = 76, a little below the frame's upper edge, so the frame
        // added later covers his lowest part.
        RectTransform otter = m_content.AddRect("Otter", new Vector2(0f, FrameTop - 24f), Vector2.Zero);
        // Raised by half its height, the picture has its bottom edge at the otter's origin, so
        // scaling him keeps his feet in place.
        otter.AddRect("Body", Vector2.Zero, Vector2.Zero).AddIcon("ui/otter_cheering", OtterHeight, new Vector2(0f, OtterHeight / 2f));
        m_otterAnimator = otter.AddAnimator("result/otter");

        // It grows from behind the rewards, and goes there.
        RectTransform board = m_content.AddRect("Board", GetSlotPlace(0, 1), Vector2.Zero);
        // The board's origin is at -60, so the offset is 100 - (-60) = 160, which brings the
        // frame's upper edge to FrameTop in the content's space.
        m_frame = board.AddFrame(new Vector2(PopupKit.Width, FrameHeight), new Vector2(0f, FrameTop - board.AnchoredPosition.Y));
        // With the pivot on the upper edge, a change of height moves the lower edge and leaves the
        // top where it is.
        m_frame.Pivot = new Vector2(0.5f, 1f);
        RectTransform streak = board.AddRect("Streak", new Vector2(0f, -310f), Vector2.Zero);
        m_winStreakRoot = streak.SceneObject;
        m_winStreakUIController = WinStreakUIController.Add(streak, WinStreakChestContext.Success);
        // Handed over explicitly because the owner sits on a separate object beside the visuals,
        // not on a parent of the streak.
        m_winStreakUIController.IdentityOwner = m_identityOwner;
        m_winStreak2xImage = streak.AddBadge("x2", Hue.Red, new Vector2(385f, 110f)).Transform.Parent!.SceneObject;
        // Added after the board, so the rewards are drawn in front of the frame.
        m_slots = [.. Enumerable.Range(0, SlotCount).Select(_ => AddSlot(m_content))];
    }

    /// <summary>Without the meter there is more room for the otter.</summary>
    private void Arrange(bool hasMeter) => m_content.AnchoredPosition = new Vector2(0f, hasMeter ? 0f : -110f);

    /// <summary>He reaches from the frame to the ribbon.</summary>
    private void FitOtter()
    {
        RectTransform otter = m_otterAnimator.SceneObject.RectTransform;
        // The space from the otter's feet to 170 below the ribbon's centre, measured in the visual
        // parent. With the meter it is 820 - 170 - 0 - 76 = 574, a scale of about 1.03; without it
        // the content lies 110 lower, which gives 684 and about 1.22.
        float room = m_ribbon.AnchoredPosition.Y - 170f - m_content.AnchoredPosition.Y - otter.AnchoredPosition.Y;
        // The cap of 1.35 takes effect once the space exceeds 756 units.
        otter.LocalScale = new Vector3(Math.Min(room / OtterHeight, 1.35f));
    }
}
