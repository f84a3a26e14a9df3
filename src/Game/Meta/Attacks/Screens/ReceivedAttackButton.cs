/*
 * Shows the home screen's attack button and plays the arrival of attacks won in a level. OnEnabled
 * decides whether the counter follows the live count or is held at the count from before the level
 * until ExecuteSequence has played. RefreshVisuals derives the full state, the plate, the label's
 * place and the badge, and is called after each change of m_preLevelAttackCount that should be
 * seen at once. The count's colour and breathing tweens are kept in m_breath, so that a new look
 * can end the old one first.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The home screen's way to an attack. It counts the attacks that the player has, and takes those that a level brought.</summary>
public sealed class ReceivedAttackButton : WellDoneRewardSequence, IEventHandler<BuildingAttackedEvent>, IEventHandler<SessionInitializedEvent>
{
    private const float WarningSize = 58f;

    /// <summary>
    /// The label's place when no count is shown; s_labelAboveCount makes room for the plate below
    /// it.
    /// </summary>
    private static readonly Vector2 s_labelAlone = new(52f, 8f);
    private static readonly Vector2 s_labelAboveCount = new(52f, 34f);
    /// <summary>
    /// Outline and underlay get the same colour, so the edge of the text changes as one.
    /// </summary>
    private static readonly int[] s_outlineProperties = [ShaderProperty.Id("_OutlineColor"), ShaderProperty.Id("_UnderlayColor")];

    /// <summary>
    /// The count's tweens that nobody awaits, which is why KillBreath must be able to reach them.
    /// </summary>
    private readonly List<TweenHandle> m_breath = [];
    /// <summary>
    /// Attacks from the level that haven't been shown yet; ExecuteSequence takes them and sets this
    /// to zero.
    /// </summary>
    private readonly IntVariable m_won = Variable.Get<IntVariable>("Int_Reward_AttackChance");
    private readonly IconAnimationData m_iconAnimationData = EngineHost.Current.Assets.Get<IconAnimationData>("rewards/homecoming");
    private readonly VibrationPreset m_rewardCollectVibrationPreset = EngineHost.Current.Assets.Get<VibrationPreset>("rewards/vibration");

    /// <summary>
    /// Fixed text, so it has to be changed together with AttackManager.FirstLevel.
    /// </summary>
    [Designer]
    private string m_warningText = "Unlocks at Level 6";

    /// <summary>
    /// Lifts the content in meter mode; without a meter the content stays at zero.
    /// </summary>
    [Designer]
    private float m_positionOffset = 16f;

    [Designer]
    private float m_fullTextScaleUpTarget = 1.3f;

    [Designer]
    private float m_fullTextScaleUpDuration = 0.3f;

    [Designer]
    private JTEase m_fullTextScaleUpEase = JTEase.OutBack;

    [Designer]
    private float m_fullTextScaleDownDuration = 0.2f;

    [Designer]
    private JTEase m_fullTextScaleDownEase = JTEase.InBack;

    [Designer]
    private float m_scaleUpColorChangeDuration = 0.2f;

    [Designer]
    private JTEase m_scaleUpColorChangeEase = JTEase.InQuad;

    [Designer]
    private float m_scaleDownColorChangeDuration = 0.2f;

    [Designer]
    private JTEase m_scaleDownColorChangeEase = JTEase.InQuad;

    [Designer]
    private float m_fullTextBreathScale = 1.1f;

    [Designer]
    private float m_fullTextBreathScaleDuration = 0.2f;

    [Designer]
    private JTEase m_fullTextBreathScaleEase = JTEase.Linear;

    [Designer]
    private Color m_fullTextColor = Color.FromHex("#ffe27a");

    [Designer]
    private Color m_breatheOutlineColor = Color.FromHex("#c4202c");

    [Designer]
    private Color m_defaultOutlineColor = Color.FromHex("#123a7e");

    [Designer]
    private float m_iconShakePeriod = 0.1f;

    [Designer]
    private float m_iconShakeDuration = 0.2f;

    private RectTransform m_content = null!;
    private UiText m_label = null!;
    private UiImage m_countPlate = null!;
    private UiText m_countText = null!;
    private CounterText m_counter = null!;
    private RewardCounter m_target = null!;
    private SceneObject m_indicator = null!;
    private Canvas m_fullVfx = null!;
    private Transform m_warningAnchor = null!;
    /// <summary>
    /// The count that the player has been shown so far. It lags behind the real one while won
    /// attacks wait for their animation, so the button doesn't look full too early.
    /// </summary>
    private int m_preLevelAttackCount;
    /// <summary>
    /// Makes a second sequence wait for the first, as both move the same icon.
    /// </summary>
    private bool m_isAnimationPlaying;

    public Button Button => HighlightableButton.Button;

    public HighlightableButton HighlightableButton { get; private set; } = null!;

    public IconAnimator IconAnimator => m_target.Animator;

    private static IntVariable Count => UserInventory.Default.AttackCountVariable;

    private static bool HasMeter => AttackDataManager.AttackProgressModeEnabled;

    /// <summary>
    /// An offset of 1 asks whether the level is reached counting one level more than the player
    /// has.
    /// </summary>
    public static bool IsPassedTutorialLevel(int offset = 0) => UserInventory.Default.MaxReachedLevelValue + offset >= AttackManager.FirstLevel;

    public void OnClick()
    {
        // The button can be pressed before attacks are unlocked, and then answers with a warning
        // instead of an attack.
        if (!IsPassedTutorialLevel())
        {
            DI.Resolve<WarningTextCanvas>().PlayWarningTextAnimation(m_warningAnchor.Position, m_warningText, WarningSize);
            return;
        }

        if (AttackManager.HasInstance())
            AttackManager.TryEnterAttackMode();
        else
            Log.Error("ReceivedAttackButton.OnClick: AttackManager is null");
        RefreshVisuals();
    }

    public override bool CanExecuteSequence() => IsPassedTutorialLevel() && m_won.Value > 0;

    /// <summary>
    /// Ties the counter to the live count again, which OnEnabled may have undone.
    /// </summary>
    public override void OnSequenceSkipped() => m_counter.Attach();

    /// <summary>Attacks that fill the counter, or meet a full one, pay a coin each.</summary>
    public override async Promise ExecuteSequence(LevelRewardType rewardType, Transform? root, IText? rootText, IconAnimationData animData)
    {
        while (m_isAnimationPlaying)
            await Promise.Yield();
        m_isAnimationPlaying = true;
        // The icon is stretched by code below, and its animator would move it at the same time.
        IconAnimator.SetAnimatorEnabled(false);
        // Taken and zeroed with no wait between, so a sequence that was waiting above can't pay
        // out the same attacks again.
        int won = m_won.Value;
        m_won.Value = 0;
        if (IsPassedTutorialLevel())
        {
            await base.ExecuteSequence(rewardType, root, rootText, m_iconAnimationData);
            NorbelVibration.Vibrate(m_rewardCollectVibrationPreset);
            // The sparks are moved to where the reward lands just before they play.
            m_target.Sparks.Transform.Position = m_target.Target.Position;
            m_target.Sparks.Play();
            // Tests the real count, since m_preLevelAttackCount catches up further down.
            if (Count.Value >= Count.Max)
                PlayFullTextFeedbackAnimation().Forget();
            await IconAnimator.PlayStretchAndSquashAnimationAsync(3f, 0.02f, 0.2f);
        }

        IconAnimator.SetAnimatorEnabled(true);
        m_isAnimationPlaying = false;
        m_counter.Attach();
        // From here on the shown count equals the real one, so RefreshVisuals may show the button
        // as full.
        m_preLevelAttackCount = Count.Value;
        RefreshVisuals();
        // Two attacks won with the counter at its maximum go on to a payment of two coins. Below
        // the maximum, or with nothing won, the sequence ends here.
        if (Count.Value < Count.Max || won <= 0)
            return;
        ShakeIcon().Forget();
        await DI.Resolve<MainRewardController>().PlaySingleRewardCollectAnimation(LevelRewardType.Gold, won, Transform, isAllSpawn: false);
    }

    public void RefreshVisuals()
    {
        // In meter mode full means that an attack is possible. Otherwise it goes by the count
        // shown so far, not the real one.
        bool isFull = HasMeter ? AttackManager.CanAttack() : m_preLevelAttackCount >= Count.Max;
        // Runs in either case, so a count that is no longer full loses its colour and size.
        ResetTextBreathAnimation();
        if (isFull)
            PlayTextBreathAnimation();
        SetFullVfxActive(isFull);
        // The count is hidden in meter mode and before the unlocking level.
        m_countPlate.Enabled = m_countText.Enabled = !HasMeter && IsPassedTutorialLevel();
        // Reads what the line above has just set, so the two must keep their order.
        m_label.RectTransform.AnchoredPosition = m_countText.Enabled ? s_labelAboveCount : s_labelAlone;
        m_content.AnchoredPosition = new Vector2(0f, HasMeter ? m_positionOffset : 0f);
        m_indicator.SetActive(IsPassedTutorialLevel() && AttackManager.CanAttack());
    }

    public void PlayTextBreathAnimation()
    {
        // There is no count to animate in meter mode.
        if (HasMeter)
            return;
        // Empties m_breath, because the loop below makes every tween in the list repeat. It also
        // gives the breathing its starting look, white text at scale one.
        ResetTextBreathAnimation();
        Tint(m_fullTextColor, m_breatheOutlineColor, m_fullTextBreathScaleDuration, m_fullTextBreathScaleEase);
        m_breath.Add(m_countText.Transform.JTScale(new Vector3(m_fullTextBreathScale), m_fullTextBreathScaleDuration, m_fullTextBreathScaleEase));
        m_breath.ForEach(tween => tween.SetLoops(TweenLoopType.Yoyo, -1));
    }

    public void ResetTextBreathAnimation()
    {
        KillBreath();
        // Ending a tween leaves the text wherever it had got to, so scale and colours are put back
        // by hand.
        m_countText.Transform.LocalScale = Vector3.One;
        m_countText.Color = Color.White;
        foreach (int property in s_outlineProperties)
            m_countText.Material.Set(property, m_defaultOutlineColor);
    }

    /// <summary>
    /// Swells the count in the full colours, shrinks it back to the default ones and then goes over
    /// to the breathing. With the default values that is 0.3 s up and 0.2 s down.
    /// </summary>
    public async Promise PlayFullTextFeedbackAnimation()
    {
        if (HasMeter)
            return;
        // The old tweens end before new colours are set, or two of them would write to the same
        // text.
        KillBreath();
        Tint(m_fullTextColor, m_breatheOutlineColor, m_scaleUpColorChangeDuration, m_scaleUpColorChangeEase);
        await m_countText.Transform.JTScale(new Vector3(m_fullTextScaleUpTarget), m_fullTextScaleUpDuration, m_fullTextScaleUpEase);
        KillBreath();
        Tint(Color.White, m_defaultOutlineColor, m_scaleDownColorChangeDuration, m_scaleDownColorChangeEase);
        await m_countText.Transform.JTScale(Vector3.One, m_fullTextScaleDownDuration, m_fullTextScaleDownEase);
        PlayTextBreathAnimation();
    }

    public async Promise ShakeIcon()
    {
        await IconAnimator.Icon.JTShakeLocalRotation(new Vector3(0f, 0f, 15f), m_iconShakePeriod, m_iconShakeDuration, JTEase.OutBack, JTEase.OutBack, 1f);
        // Puts the icon upright whatever angle the shake ended at.
        IconAnimator.Icon.LocalRotation = Quaternion.Identity;
    }

    public void SetFullVfxActive(bool isFull) => m_fullVfx.SceneObject.SetActive(isFull);

    /// <summary>
    /// The order has an effect only while the canvas overrides sorting, so both are set together.
    /// </summary>
    public void BringVfxToFront() => (m_fullVfx.OverridesSorting, m_fullVfx.SortingOrder) = (true, CanvasOrder.AboveTutorial);

    public void SendVfxToBack() => m_fullVfx.OverridesSorting = false;

    /// <summary>
    /// The attack has changed the count with no animation to wait for, so the shown count catches
    /// up at once.
    /// </summary>
    public void OnEventReceived(ref BuildingAttackedEvent evt)
    {
        m_preLevelAttackCount = Count.Value;
        RefreshVisuals();
    }

    /// <summary>
    /// Takes the starting count of the session, against which later winnings are shown.
    /// </summary>
    public void OnEventReceived(ref SessionInitializedEvent evt) => m_preLevelAttackCount = Count.Value;

    internal static void Add(Transform parent)
    {
        SoundingButton button = parent.AddButton("Attack", Hue.Blue, HomeLayout.CornerButtonSize);
        UiText label = button.Label!;
        label.RectTransform.SizeDelta = label.RectTransform.SizeDelta with { X = 170f };
        RectTransform content = button.Content!.AddRect("Attacks", Vector2.Zero, Vector2.Zero);
        RectTransform glow = content.AddRect("Full", new Vector2(-98f, 22f), Vector2.Zero);
        // A canvas of its own lets a tutorial lift the glow above itself without the rest of the
        // button.
        Canvas fullVfx = glow.SceneObject.AddComponent<Canvas>(c => c.SortingLayer = GameLayers.MainCanvas);
        glow.AddRays(230f).IsPointerTarget = false;
        UiImage icon = content.AddIcon("ui/attack", 156f, glow.AnchoredPosition);
        UiImage plate = content.AddImage("ui/bar_body", new Vector2(52f, -22f), new Vector2(130f, 48f));
        // The count gets its own copy of the material, because its outline colours are animated
        // and other texts on the shared one would change too.
        UiText count = plate.Transform.AddText("", TextLook.Label.Sized(36f) with { Material = new Material(UiParts.OnBlue) }, width: 110f);
        CounterText counter = CounterText.Add(count, Count);
        // Read once as the button is built: with a maximum of 5, three attacks read "3/5".
        counter.Consumer.Postfix = $"/{Count.Max}";
        // The parent is kept, so that switching the indicator takes the whole badge with it.
        Transform mark = button.Transform.AddBadge("!", Hue.Red, new Vector2(144f, 84f)).Transform.Parent!;
        Transform above = button.Transform.AddRect("Warning", new Vector2(130f, 130f), Vector2.Zero);
        button.SceneObject.AddComponent<ReceivedAttackButton>(b =>
        {
            b.HighlightableButton = HighlightableButton.Add(button);
            b.m_label = label;
            b.m_countPlate = plate;
            b.m_content = content;
            b.m_countText = count;
            b.m_counter = counter;
            b.m_target = RewardCounter.Add(icon);
            b.m_indicator = mark.SceneObject;
            b.m_fullVfx = fullVfx;
            b.m_warningAnchor = above;
            // Ties this sequence to attack rewards, and the next line gives them the icon as the
            // place to land.
            b.RewardTypes = [LevelRewardType.Attack];
            b.RewardTargets.Add(new(LevelRewardType.Attack, b.m_target.Target));
        });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        DI.Bind(this);
        this.Listen<BuildingAttackedEvent>(Priority.Low);
        this.Listen<SessionInitializedEvent>();
        Button.Clicked.Add(OnClick);
        // A first value for OnEnabled and RefreshVisuals until the session event brings the next
        // one.
        m_preLevelAttackCount = Count.Value;
    }

    protected override void OnEnabled()
    {
        // A sequence cut off when the button was disabled may have left this set, and the next one
        // would then wait for it without end.
        m_isAnimationPlaying = false;
        RefreshVisuals();

        // Attacks won before the program was closed have been counted, and no result screen brings them.
        if (m_won.Value < 1 || !WellDoneRewardSequencePlayer.IsResultWaiting)
        {
            OnSequenceSkipped();
            return;
        }

        // Detached first, so that the live count, which already holds the won attacks, doesn't
        // overwrite the older number.
        m_counter.Detach();
        // Kept within the maximum, so that the count can't read higher than its postfix.
        m_counter.Show(Math.Clamp(m_preLevelAttackCount, 0, Count.Max));
    }

    /// <summary>
    /// The breathing loops would otherwise go on while the button is off; OnEnabled starts them
    /// again through RefreshVisuals.
    /// </summary>
    protected override void OnDisabled() => KillBreath();

    /// <summary>
    /// Adds three tweens, one for the text and one for each outline property. Callers clear the
    /// list first, so that no older tween works on the same colours.
    /// </summary>
    private void Tint(Color text, Color outline, float seconds, JTEase ease)
    {
        m_breath.Add(m_countText.JTColor(text, seconds, ease));
        foreach (int property in s_outlineProperties)
            m_breath.Add(m_countText.Material.JTColor(property, outline, seconds, ease));
    }

    /// <summary>
    /// Restores nothing; a caller that needs the plain look uses ResetTextBreathAnimation.
    /// </summary>
    private void KillBreath()
    {
        m_breath.ForEach(tween => tween.Kill());
        m_breath.Clear();
    }
}
