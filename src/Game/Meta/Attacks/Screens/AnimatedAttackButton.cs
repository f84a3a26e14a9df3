/*
 * Holds what one card stands for and connects its two faces to the attack. Add builds the parts on
 * an inactive object; switching it on runs OnEnabled, which clears the look, the shield mark and
 * the tutorial flag, so SetShield, SetRewards and SetTutorialActive belong after that. A tap on
 * the front is passed to AttackUIManager, a tap on the target starts the attack animation for
 * Building. A change of multiplier redraws the amount or chest, and a BuildingAttackedEvent
 * disarms the target.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The card on a building of an opponent. Its front shows what the building holds, its back is the target that the player taps.</summary>
public sealed partial class AnimatedAttackButton :
    Component,
    IAttackCard,
    IEventHandler<AttackMultiplierButtonClickedEvent>,
    IEventHandler<BuildingAttackedEvent>
{
    /// <summary>
    /// Raised to leave room for the amount below it. Shields and chests hide the amount, so their
    /// icons sit in the middle and are larger.
    /// </summary>
    private static readonly RewardIconImageSettings s_defaultIconSettings = new(26f, 130f, 130f);
    private static readonly RewardIconImageSettings s_shieldIconSettings = new(0f, 160f, 160f);
    private static readonly RewardIconImageSettings s_chestIconSettings = new(0f, 170f, 170f);

    private UiText m_rewardAmountText = null!;
    private UiImage m_boxBgImage = null!;
    private UiImage m_rewardIconImage = null!;
    private UiImage m_attackButtonVisual = null!;
    private CanvasGroup m_bgCanvasGroup = null!;
    private CanvasGroup m_rewardCanvasGroup = null!;
    private RectTransform m_scaleParent = null!;
    private SceneObject m_front = null!;
    private LocalScaleAnimation m_attackImageAnimation = null!;
    /// <summary>
    /// Amounts are kept without the multiplier, which is applied only for display.
    /// </summary>
    private RewardData m_rewards = new(RewardCategoryType.None, []);
    /// <summary>
    /// Keeps the front from answering a second tap. SetBuilding, SetShield, ResetAllVisuals and a
    /// BuildingAttackedEvent release it.
    /// </summary>
    private bool m_isFrontFaceClicked;
    private bool m_isTutorialActive;

    public Button Button => HighlightableButton.Button;

    public HighlightableButton HighlightableButton { get; private set; } = null!;

    /// <summary>
    /// Null until SetBuilding is called, which must happen before the target can be tapped, as the
    /// attack animation is handed this value.
    /// </summary>
    public Building? Building { get; private set; }

    /// <summary>A tutorial lets every hit succeed.</summary>
    public bool IsShield => IsShieldNoTutorial && !m_isTutorialActive;

    /// <summary>
    /// Whether a shield is drawn here, even while a tutorial ignores it. Colour and multiplier
    /// handling go by this, since they concern the look.
    /// </summary>
    public bool IsShieldNoTutorial { get; private set; }

    private static bool PaysTutorialTickets => DI.Resolve<AttackAnimationManager>().GetActiveOpponentId() == MetaTutorialManager.MultiplierOpponentId;

    /// <summary>
    /// Must agree with GetAssignedRewards: in a tutorial, Money goes with its tickets and Gold with
    /// its gold.
    /// </summary>
    public RewardCategoryType GetRewardCategoryType() =>
        !m_isTutorialActive ? m_rewards.CategoryType : PaysTutorialTickets ? RewardCategoryType.Money : RewardCategoryType.Gold;

    /// <summary>
    /// Amounts come without the multiplier: 50 gold shown as 150 at multiplier 3 is returned as 50.
    /// A shield outside a tutorial gives an empty list. For ordinary rewards this is the card's own
    /// list, so a caller that changes it changes the card.
    /// </summary>
    public List<Reward> GetAssignedRewards()
    {
        if (m_isTutorialActive)
            return [PaysTutorialTickets ? new Reward(RewardType.Ticket, 75) : new Reward(RewardType.Gold, 50)];
        return m_rewards.CategoryType == RewardCategoryType.Chest ? AttackDataManager.Get().GetChestRewards() : m_rewards.Rewards;
    }

    public void SetBuilding(Building building)
    {
        Building = building;
        m_isFrontFaceClicked = false;
    }

    /// <summary>Switching the card on clears it.</summary>
    public void SetTutorialActive(bool isActive) => m_isTutorialActive = isActive;

    public void SetShield()
    {
        (m_rewardIconImage.Sprite, m_boxBgImage.Sprite) = (Kit.GetSprite("ui/shield"), Kit.GetSprite("ui/medallion_blue"));
        IsShieldNoTutorial = true;
        m_isFrontFaceClicked = false;
        m_rewardAmountText.Enabled = false;
        SetIconImageSettings(s_shieldIconSettings);
        m_rewards = new RewardData(RewardCategoryType.None, []);
        // Reads the shield mark, so it has to follow the assignment above.
        UpdateAttackButtonColor(DI.Resolve<AttackAnimationManager>().IsAttackButtonColorEnabled);
    }

    /// <param name="rewards">At least one, unless it is a chest.</param>
    public void SetRewards(List<Reward> rewards, RewardCategoryType categoryType, int multiplier)
    {
        IsShieldNoTutorial = false;
        m_rewards = new RewardData(categoryType, rewards);
        m_boxBgImage.Sprite = Kit.GetSprite("ui/medallion_cream");
        // The colour depends on the shield mark and the category, so both are set first.
        UpdateAttackButtonColor(DI.Resolve<AttackAnimationManager>().IsAttackButtonColorEnabled);
        bool isChest = categoryType == RewardCategoryType.Chest;
        // Also brings the text back after SetShield has hidden it.
        m_rewardAmountText.Enabled = !isChest;
        SetIconImageSettings(isChest ? s_chestIconSettings : s_defaultIconSettings);
        // Only the first reward is pictured. A chest never reaches rewards[0], because its list
        // may be empty.
        m_rewardIconImage.Sprite = isChest ? AttackUIManager.GetChestSprite(multiplier - 1) : AttackUIManager.GetRewardSprite(rewards[0].Type, multiplier);
        if (!isChest)
            m_rewardAmountText.Text = RewardExtensions.GetAmountString(rewards[0].Amount * multiplier, rewards[0].Type);
    }

    public void SetIconImageSettings(RewardIconImageSettings settings)
    {
        RectTransform icon = m_rewardIconImage.RectTransform;
        (icon.AnchoredPosition, icon.SizeDelta) = (icon.AnchoredPosition with { Y = settings.YPosition }, new Vector2(settings.XSize, settings.YSize));
    }

    /// <summary>Turns the target up and lets it be tapped.</summary>
    public void SetupForInstantAttack()
    {
        Rotate(isFront: false, isInstant: true).Forget();
        FadeBgOut(startFromOne: false, isInstant: true).Forget();
        ScaleUpAttackButtonVisual(isInstant: true).Forget();
        SetAttackButtonInteractable(true);
    }

    /// <summary>
    /// Stops the pulse and puts the image in its out state before starting anew, so repeated calls
    /// with true do not pile up loops and a disarmed target is not left half shrunk.
    /// </summary>
    public void SetAttackButtonInteractable(bool interactable)
    {
        Button.IsInteractable = interactable;
        m_attackImageAnimation.CurrentTween.Kill();
        m_attackImageAnimation.SetState(false);
        if (interactable)
            m_attackImageAnimation.AnimateIn();
    }

    /// <summary>Gives shields and chests away, for testers.</summary>
    public void UpdateAttackButtonColor(bool isEnabled) => m_attackButtonVisual.Color =
        !isEnabled ? Color.White
        : IsShieldNoTutorial ? Color.FromHex("#ffeb04")
        : m_rewards.CategoryType == RewardCategoryType.Chest ? Color.FromHex("#ff0000")
        : Color.White;

    public void OnAttackButtonClicked()
    {
        DI.Resolve<AttackAnimationManager>().PlayAttackAnimation(Building!, this).Forget();
        // The animation is not awaited, so the target is disarmed while it plays and a second tap
        // does not start another.
        SetAttackButtonInteractable(false);
    }

    public void OnFrontFaceClicked()
    {
        if (m_isFrontFaceClicked || IMetaTutorials.IsAnyActive)
        {
            Log.Message($"OnFrontClicked: IsClicked:{m_isFrontFaceClicked}, IsTutorialActive:{IMetaTutorials.IsAnyActive}");
            return;
        }

        // Set before the manager is told, so the front is already closed to taps during that call.
        m_isFrontFaceClicked = true;
        HapticPlayer.Click();
        AttackUIManager.Get().OnAttackButtonClicked();
    }

    /// <summary>
    /// Each created card listens for this, not just the tapped one, so the other fronts stop
    /// answering too.
    /// </summary>
    public void OnAttackSequenceStarted() => m_isFrontFaceClicked = true;

    public void OnEventReceived(ref AttackMultiplierButtonClickedEvent evt)
    {
        // A shield has no amount to update, and a card that is switched off needs no animation.
        if (IsShieldNoTutorial || !SceneObject.ActiveSelf)
            return;
        // Starts from the stored base amount, not the one on show: 50 gold going from multiplier 3
        // to 2 changes from 150 to 100.
        if (m_rewards.CategoryType == RewardCategoryType.Chest)
            UpdateChestVisuals(evt.Multiplier, isInstant: false).Forget();
        else if (m_rewards.Rewards is [Reward reward, ..])
            ScaleMultiplierText(reward.Amount * evt.Multiplier, evt.Multiplier, reward.Type).Forget();
    }

    /// <summary>
    /// The event is not compared with Building, so a hit on any building disarms this card.
    /// </summary>
    public void OnEventReceived(ref BuildingAttackedEvent evt)
    {
        m_isFrontFaceClicked = false;
        SetAttackButtonInteractable(false);
    }

    internal static AnimatedAttackButton Add(Transform parent)
    {
        RectTransform root = parent.AddRect("Card", Vector2.Zero, Vector2.Zero);
        // OnCreated and OnEnabled use parts that are assigned only further down, so the object is
        // switched off before the component is added.
        root.SceneObject.SetActive(false);
        AnimatedAttackButton card = root.SceneObject.AddComponent<AnimatedAttackButton>();
        // The root is moved and turned, while this child carries the growing and shrinking of both
        // faces.
        card.m_scaleParent = root.AddRect("Faces", Vector2.Zero, Vector2.Zero);

        RectTransform front = card.m_scaleParent.AddRect("Front", Vector2.Zero, Vector2.Zero);
        card.m_front = front.SceneObject;
        card.m_boxBgImage = front.AddIcon("ui/medallion_cream", 240f);
        // Sits on the medallion alone; the reward is its sibling with a group of its own, so each
        // can fade without the other.
        card.m_bgCanvasGroup = card.m_boxBgImage.SceneObject.AddComponent<CanvasGroup>();
        card.m_front.AddComponent<Button>().Clicked.Add(card.OnFrontFaceClicked);
        RectTransform reward = front.AddRect("Reward", Vector2.Zero, Vector2.Zero);
        card.m_rewardCanvasGroup = reward.SceneObject.AddComponent<CanvasGroup>();
        card.m_rewardIconImage = reward.AddIcon("ui/coin", 130f);
        card.m_rewardAmountText = reward.AddText("", TextLook.Label, new Vector2(0f, -62f), 170f);

        RectTransform back = card.m_scaleParent.AddRect("Target", Vector2.Zero, new Vector2(LargeTarget));
        back.LocalRotation = s_turned;
        card.m_attackButtonVisual = back.AddIcon("attacks/target", SmallTarget);
        card.HighlightableButton = HighlightableButton.Add(back.AsButton());
        card.m_attackImageAnimation = root.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            // The pulse changes the image's scale while Resize changes its size, so the two can
            // run together without overwriting each other.
            a.Target = card.m_attackButtonVisual.Transform;
            a.OutValue = Vector3.One;
            a.SetIn(new Vector3(0.88f), 0.55f, JTEase.InOutQuad);
            a.Loop = true;
            a.StartOnAwake = false;
        });
        return card;
    }

    protected override void OnCreated()
    {
        Button.Clicked.Add(OnAttackButtonClicked);
        this.Listen<AttackMultiplierButtonClickedEvent>();
        this.Listen<BuildingAttackedEvent>();
        DI.Resolve<AttackAnimationManager>().OnAttackButtonColorEnabledChanged += UpdateAttackButtonColor;
        AttackUIManager.Get().OnAttackButtonClickedEvent += OnAttackSequenceStarted;
    }

    /// <summary>
    /// Building and the stored rewards survive this, so a reused card needs both set again for a
    /// new town.
    /// </summary>
    protected override void OnEnabled()
    {
        ResetAllVisuals();
        SetAttackButtonInteractable(false);
        m_isTutorialActive = false;
    }

    /// <summary>
    /// The pulse is not among the stored tweens, so ResetAllVisuals does not stop it.
    /// </summary>
    protected override void OnDisabled() => m_attackImageAnimation.CurrentTween.Kill();

    /// <summary>
    /// The turn changes only the rotation, so the visible face is worked out again each frame.
    /// </summary>
    protected override void OnLateUpdate() => ShowUpperFace();
}

/// <summary>
/// Height and size of the icon within the reward; its horizontal position is left as it is.
/// </summary>
public readonly record struct RewardIconImageSettings(float YPosition, float XSize, float YSize);
