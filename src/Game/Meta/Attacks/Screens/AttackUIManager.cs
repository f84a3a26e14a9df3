/*
 * Runs the overlay of an attack from the deal of the cards to the stamp. ShowAsync fills the
 * header, slides it in, deals the cards and then begins the attack itself. BuildingAttackedEvent
 * puts the cards away for reuse, and a click on the multiplier pops up a label for a moment. Cards
 * move between the list in play and the stack of spares, while m_labelShowing tells overlapping
 * label animations which of them is the latest. OnCreated binds the instance, so Get depends on it
 * having run.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Lies over an opponent's town: whose it is, what it holds, and a card on each building that can be hit.</summary>
public sealed partial class AttackUIManager : Component,
    IEventHandler<BuildingAttackedEvent>, IEventHandler<AttackMultiplierButtonClickedEvent>, IEventHandler<AttackSessionCompleteAnimationCompletedEvent>
{
    private const int MaxMultiplier = 5;
    private const float LabelSeconds = 2f;

    /// <summary>The cards' alpha until they listen.</summary>
    private const float WaitingAlpha = 0.4f;

    private const float WakeSeconds = 0.1f;
    private const float StampShrinkSeconds = 0.2f;

    /// <summary>
    /// The cards in play. DealCards also uses their number to tell when the shields are all dealt.
    /// </summary>
    private readonly List<AnimatedAttackButton> m_animatedAttackButtons = [];
    /// <summary>
    /// Inactive cards from earlier attacks, taken before new ones are made.
    /// </summary>
    private readonly Stack<AnimatedAttackButton> m_spareCards = [];
    /// <summary>
    /// All buildings of the town in shuffled order, also those that get no card; the analytics
    /// receive them.
    /// </summary>
    private readonly List<Building> m_allBuildings = [];

    [Designer]
    private float m_delayBetweenButtonShow = 0.075f;

    [Designer]
    private float m_attackAnimationStartDelay = 0.5f;

    [Designer]
    private float m_bottomOverlayFadeOutDelay = 1.5f;

    [Designer]
    private float m_stampAnimationStartDelay = 0.4f;

    [Designer]
    private float m_stampAnimationStartScale = 3f;

    [Designer]
    private float m_stampAnimationDuration = 0.4f;

    [Designer]
    private JTEase m_stampAnimationEase = JTEase.OutBack;

    /// <summary>
    /// Loaded as the component is constructed, so the engine host must be there by then.
    /// </summary>
    [Designer]
    private Feedback m_stampFeedback = EngineHost.Current.Assets.Get<Feedback>("feedbacks/town_stamp");

    [Designer]
    private float m_stampFeedbackDelay = 0.25f;

    [Designer]
    private float m_stampAnimationEndDelay = 0.6f;

    [Designer]
    private float m_multiplierScaleDuration = 0.1f;

    [Designer]
    private JTEase m_multiplierScaleEase = JTEase.Linear;

    private TweenHandle m_allWinsTween;
    /// <summary>
    /// Goes up whenever a label is shown or hidden. A waiting PopMultiplierLabel that finds another
    /// number gives up.
    /// </summary>
    private int m_labelShowing;

    /// <summary>Raised as the attack begins.</summary>
    public event Action OnAttackButtonClickedEvent = static () => { };

    [PublicAPI]
    public IReadOnlyList<AnimatedAttackButton> Cards => m_animatedAttackButtons;

    public static AttackUIManager Get() => DI.Resolve<AttackUIManager>();

    /// <summary>
    /// Multipliers start at 1 and sprites at 0. Gold at 2 gives the medium pile, and at 5 the clamp
    /// gives the large one. Types other than gold get the ticket.
    /// </summary>
    public static Sprite GetRewardSprite(RewardType rewardType, int multiplier) =>
        Pick(rewardType == RewardType.Gold ? s_goldSprites : s_ticketSprites, multiplier - 1);

    /// <summary>
    /// Takes an index from zero, not a multiplier.
    /// </summary>
    public static Sprite GetChestSprite(int index) => Pick(s_chestSprites, index);

    /// <summary>Deals the cards and begins the attack.</summary>
    /// <param name="rewardSets">Loses those that find a building.</param>
    /// <returns>False if no building can be hit; then nothing begins.</returns>
    public async Promise<bool> ShowAsync(AttackMetaSceneDetails sceneDetails, OpponentData opponentData, List<RewardData> rewardSets)
    {
        // Comes first, because it can change the multiplier by which ShowRewardKinds picks its
        // sprites.
        m_attackMultiplierButton.ResetSelection();
        // Has to read the sets before DealCards removes those that it hands out.
        ShowRewardKinds([.. rewardSets.Select(set => set.CategoryType).Distinct().Order(new RewardCategoryTypeComparer())]);
        // Two shields give two full icons and one empty one.
        for (int i = 0; i < m_shieldImages.Length; i++)
            m_shieldImages[i].Sprite = Kit.GetSprite(i < opponentData.ShieldCount ? "ui/shield" : "ui/shield_off");
        ShowMultiplierButton();
        (m_userNameText.Text, m_userPPText.Text) = ($"{opponentData.UserName}'s City", OpponentViewSimple.GetInitial(opponentData.UserName));
        SceneObject.SetActive(true);
        m_userNameAnimation.AnimateIn();
        m_bottomOverlayAnimation.AnimateIn();
        await m_userNameAnimation.CurrentTween;

        // The block of the input is anybody's to end, and a hit among cards that still come in would call the attack off.
        m_cards.IsInteractable = false;
        // Seen but dimmed, the cards show that they can't be pressed yet.
        m_cards.Alpha = WaitingAlpha;
        await DealCards(sceneDetails.Buildings, opponentData, rewardSets);
        // The view stays switched on here with its header in place; DisableView is what takes it
        // away.
        if (m_animatedAttackButtons.Count == 0)
            return false;
        IMetaTutorials? tutorial = IMetaTutorials.IsAnyActive ? IMetaTutorials.Current : null;
        // A tutorial that blocks the button may go on at once. Otherwise it is held here, and the
        // branch below lets it go on when the foot has slid in.
        tutorial?.CanSequenceContinue = tutorial.BlockButtonAttackButton;
        if (tutorial is not { BlockButtonAttackButton: true } && !AttackDataManager.AttackProgressModeEnabled)
        {
            await ShowAttackButton();
            tutorial?.CanSequenceContinue = true;
        }

        m_cards.IsInteractable = true;
        // Not awaited, so the attack begins while the cards still brighten.
        m_cards.JTAlpha(1f, WakeSeconds);
        OnAttackButtonClicked();
        return true;
    }

    /// <summary>
    /// ShowAsync calls this itself once the cards can be pressed. Listeners of the C# event hear of
    /// the attack before those of AttackStartedEvent.
    /// </summary>
    public void OnAttackButtonClicked()
    {
        AttackFeedbackManager.Get().FadeOutMusic();
        OnAttackButtonClickedEvent();
        AttackDataManager data = AttackDataManager.Get();
        EventManager.Global.SendEvent(new AttackStartedEvent(AttackManager.Instance.SelectedMultiplier, data.IsRevengeAvailable(), data.IsRevengeSelected()));
        // Passes the lists themselves, which PutCardsAway empties later; whoever needs them longer
        // must copy them.
        AttackAnalyticsManager.Get().SetOutgoingAttackRewardGroups(m_allBuildings, m_animatedAttackButtons);
    }

    /// <summary>The otter throws the bomb; done as it leaves the view.</summary>
    public async Promise PlayAttackStartAnimation()
    {
        // The three effects run side by side, and the caller waits for the fixed delay, not for
        // their tweens. A change to the throw's timing therefore calls for a look at that delay.
        PlayThrow().Forget();
        FadeBottomOverlay().Forget();
        AttackFeedbackManager.Get().PlayPiggyBombThrowFeedbackAsync().Forget();
        await Promise.Wait(m_attackAnimationStartDelay);
    }

    /// <summary>
    /// Without the name it just switches the view on and leaves the animations where they were.
    /// </summary>
    public async Promise EnableView(bool showUsername)
    {
        SceneObject.SetActive(true);
        if (!showUsername)
            return;
        m_attackButtonAnimation.AnimateOut();
        m_userNameAnimation.AnimateIn();
        await m_userNameAnimation.CurrentTween;
    }

    public async Promise DisableView()
    {
        m_attackButtonAnimation.AnimateOut();
        m_userNameAnimation.AnimateOut();
        // Shrinks in 0.2 s, within the header's slide of 0.25 s, so waiting for the header is
        // enough before all is switched off.
        m_stampImage.Transform.JTScale(Vector3.Zero, StampShrinkSeconds, JTEase.InBack);
        await m_userNameAnimation.CurrentTween;
        SceneObject.SetActive(false);
        m_stampImage.SceneObject.SetActive(false);
    }

    /// <summary>
    /// With the default values this takes 0.4 + 0.4 + 0.6 = 1.4 s.
    /// </summary>
    public async Promise PlayStampAnimation(bool isSuccess)
    {
        await Promise.Wait(m_stampAnimationStartDelay);
        m_stampImage.Sprite = Kit.GetSprite(isSuccess ? "attacks/stamp_hit" : "ui/shield");
        // Set before the stamp is switched on, since DisableView left it at scale zero.
        m_stampImage.Transform.LocalScale = new Vector3(m_stampAnimationStartScale);
        m_stampImage.SceneObject.SetActive(true);
        // Started along with the tween, and its delay of 0.25 s falls inside the tween's 0.4 s.
        AttackFeedbackManager.DelayedFeedback(m_stampFeedback, m_stampFeedbackDelay).Forget();
        await m_stampImage.Transform.JTScale(Vector3.One, m_stampAnimationDuration, m_stampAnimationEase);
        await Promise.Wait(m_stampAnimationEndDelay);
    }

    public void ShowMultiplierButton() => m_attackMultiplierButton.SceneObject.SetActive(true);

    [PublicAPI]
    public void HideMultiplierButton() => m_attackMultiplierButton.SceneObject.SetActive(false);

    public async Promise ShowAttackButton()
    {
        m_attackButtonAnimation.AnimateIn();
        await m_attackButtonAnimation.CurrentTween;
    }

    public void BringOpponentInfoViewToFront() => m_opponentInfoViewCanvas.OverridesSorting = true;

    public void SendOpponentInfoViewToBack() => m_opponentInfoViewCanvas.OverridesSorting = false;

    public void OnEventReceived(ref BuildingAttackedEvent evt) => PutCardsAway().Forget();

    /// <summary>
    /// An async method can't take a ref parameter, so the multiplier is read here and passed on.
    /// </summary>
    public void OnEventReceived(ref AttackMultiplierButtonClickedEvent evt) => PopMultiplierLabel(evt.Multiplier).Forget();

    public void OnEventReceived(ref AttackSessionCompleteAnimationCompletedEvent evt)
    {
        HideMultiplierLabel();
        // Matches the multiplier button, which goes back to its first step on the same event.
        SetMultiplierLabel(1);
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<BuildingAttackedEvent>();
        this.Listen<AttackMultiplierButtonClickedEvent>();
        this.Listen<AttackSessionCompleteAnimationCompletedEvent>();
        SceneObject.SetActive(false);
    }

    /// <summary>
    /// With three sprites, index 4 becomes 2 and -1 becomes 0. The array must not be empty, or
    /// Clamp would get a maximum below its minimum and throw.
    /// </summary>
    private static Sprite Pick(string[] sprites, int index) => Kit.GetSprite(sprites[Math.Clamp(index, 0, sprites.Length - 1)]);

    /// <summary>In a random order of buildings: first the shields, then the rewards, and shields again for any that are left.</summary>
    private async Promise DealCards(Building[] buildings, OpponentData opponent, List<RewardData> rewardSets)
    {
        m_allBuildings.Clear();
        // OrderBy computes each key once, so random keys give a proper shuffle.
        m_allBuildings.AddRange(buildings.OrderBy(_ => RandomCache.NextDouble()));
        // For this opponent any building above level zero gets a card, whether or not it can be
        // demolished.
        bool isCertainFail = opponent.Id == AttackDataManager.CertainFailOpponentId;
        TweenHandle lastShown = default;
        // FindAll returns a new list, so clearing m_allBuildings during the waits below doesn't
        // disturb the loop.
        foreach (Building building in m_allBuildings.FindAll(building => isCertainFail ? building.Level > 0 : building.DemolishActivity.CanExecute()))
        {
            AnimatedAttackButton card = m_spareCards.Count > 0 ? m_spareCards.Pop() : AnimatedAttackButton.Add(m_contentRoot);
            card.SceneObject.SetActive(true);
            card.SetPosition(AttackScreens.Over(building.DemolishButtonPositionIndicator));
            card.SetBuilding(building);
            card.SetTutorialActive(IMetaTutorials.IsAnyActive);
            lastShown = card.Show();
            // The count doesn't include this card yet. With two shields, two reward sets and five
            // buildings, cards 1 and 2 are shields, 3 and 4 rewards, and 5 a shield again.
            if (m_animatedAttackButtons.Count >= opponent.ShieldCount && rewardSets is [RewardData set, ..])
            {
                rewardSets.RemoveAt(0);
                card.SetRewards(set.Rewards, set.CategoryType, multiplier: 1);
            }
            else
            {
                card.SetShield();
            }

            card.SetupForInstantAttack();
            m_animatedAttackButtons.Add(card);
            await Promise.Wait(m_delayBetweenButtonShow);
        }

        // The cards start one after another, so the wait is for the last one started.
        await lastShown;
    }

    private async Promise PutCardsAway()
    {
        // The hit is paid for, and must pay out by the same multiplier.
        m_attackMultiplierButton.Button.IsInteractable = m_cards.IsInteractable = false;
        // Stops a label that is still waiting to grow from appearing over the leaving cards.
        m_labelShowing++;
        m_animatedAttackButtons.ForEach(card => card.ScaleOutSelf(0f));
        m_attackButtonAnimation.AnimateOut();
        m_userNameAnimation.AnimateOut();
        // Both slides are already running, so the two waits together last as long as the longer
        // one.
        await m_attackButtonAnimation.CurrentTween;
        await m_userNameAnimation.CurrentTween;
        HideMultiplierLabel();
        foreach (AnimatedAttackButton card in m_animatedAttackButtons)
        {
            // Switched off after the slides, and pushed before the list is cleared, or the cards
            // would be lost for reuse.
            card.SceneObject.SetActive(false);
            m_spareCards.Push(card);
        }

        m_animatedAttackButtons.Clear();
        m_allBuildings.Clear();
    }

    private async Promise FadeBottomOverlay()
    {
        await Promise.Wait(m_bottomOverlayFadeOutDelay);
        m_bottomOverlayAnimation.AnimateOut();
    }

    /// <summary>
    /// Shrinks the label, changes its text while it can't be seen, lets it grow and hides it after
    /// LabelSeconds. If x3 is clicked while x2 still shrinks, the number has moved on and the x2
    /// call returns without touching the text.
    /// </summary>
    private async Promise PopMultiplierLabel(int multiplier)
    {
        int showing = ++m_labelShowing;
        await ScaleMultiplierLabel(0f);
        if (showing != m_labelShowing)
            return;
        SetMultiplierLabel(multiplier);
        await ScaleMultiplierLabel(1f);
        await Promise.Wait(LabelSeconds);
        if (showing == m_labelShowing)
            HideMultiplierLabel();
    }

    private void HideMultiplierLabel()
    {
        // Ends the claim of a label still waiting, so that it neither grows again nor hides a
        // later one.
        m_labelShowing++;
        ScaleMultiplierLabel(0f);
    }

    private TweenHandle ScaleMultiplierLabel(float scale)
    {
        // Two tweens on the same scale would pull against each other, so the running one ends
        // first.
        m_allWinsTween.Kill();
        return m_allWinsTween = m_allWinsContainer.JTScale(new Vector3(scale), m_multiplierScaleDuration, m_multiplierScaleEase);
    }

    private void SetMultiplierLabel(int multiplier)
    {
        // 3 reads "X3" in its own colour; MaxMultiplier reads "MAX", in white as it has no entry
        // in the colour table.
        m_allWinsText.Text = multiplier == MaxMultiplier ? "MAX" : $"X{multiplier}";
        m_allWinsText.Color = s_allWinsTextColors.GetValueOrDefault(multiplier, Color.White);
    }
}
