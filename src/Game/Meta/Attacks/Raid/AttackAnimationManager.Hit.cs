/*
 * Plays one hit on an opponent's building, from the tapped card to the opening of the result.
 * PlayAttackAnimation fixes the winnings, sends the attack events and closes in with the camera if
 * asked. It then runs one of two shows: a shield throws the bomb back, or the building is
 * demolished and loot bursts out. Both drop the same bomb and end in ShowResult. The props are
 * made once by AddHitProps and switched on and off for each hit, so that has to come first.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class AttackAnimationManager
{
    private const float HitOrthoSize = 19.602f;
    /// <summary>
    /// Multiplied by the chosen multiplier, unlike the fixed amount below for the meter mode.
    /// </summary>
    private const int ConsolationGold = 15;
    private const int MeterConsolationGold = 50;

    [Designer]
    private float m_bombAnimationStartOffset = 45f;

    [Designer]
    private float m_bombAnimationDuration = 1f;

    [Designer]
    private JTEase m_bombAnimationEase = JTEase.Linear;

    [Designer]
    private float m_demolishExecutionDelay = 0.1f;

    [Designer]
    private float m_demolishDuration = 0.4f;

    [Designer]
    private float m_shieldBaseScale = 0.24f;

    [Designer]
    private float m_bombBaseScale = 0.5f;

    [Designer]
    private float m_rewardVfxBaseScale = 1f;

    /// <summary>
    /// Also the length of the bomb's fall onto a shield, and the base for the timing of the
    /// shield's growth.
    /// </summary>
    [Designer]
    private float m_shieldFeedbackDelay = 1f;

    /// <summary>Includes the bomb's bouncing off.</summary>
    [Designer]
    private float m_shieldAnimationDuration = 1.6f;

    [Designer]
    private float m_attackZoomMoveAmount = 1f;

    [Designer]
    private float m_attackZoomPercentage = 0.9f;

    [Designer]
    private float m_hideVfxDelay = 3.5f;

    private Transform m_bomb = null!;
    private Transform m_shieldParent = null!;
    private ParticleSystem m_coinRewardVfx = null!;
    private ParticleSystem m_moneyRewardVfx = null!;

    /// <summary>Whether the camera closes in on the building that is hit.</summary>
    public bool IsZoomEnabled { get; set; }

    /// <summary>The player has tapped a card: from the throw to the opening of the result.</summary>
    public async Promise PlayAttackAnimation(Building building, AnimatedAttackButton attackButton)
    {
        HapticPlayer.Click();

        // The card is put away long before the bomb lands.
        bool isShield = attackButton.IsShield;
        // Asked for once and passed on from here, because a chest draws anew at every call: the
        // event, the analytics and the result must all name the same rewards. Behind a shield the
        // card's rewards aren't asked for at all.
        RewardData won = isShield ? GetConsolation() : new(attackButton.GetRewardCategoryType(), attackButton.GetAssignedRewards());
        // Marks this special opponent as used as soon as the hit is decided, before any animation.
        if (m_currentOpponentData.Id == AttackDataManager.CertainFailOpponentId)
            AttackDataManager.SetCertainFailOpponentUsed();
        int multiplier = AttackManager.Instance.SelectedMultiplier;
        // Goes out with the loot before the first wait, so listeners learn the outcome without
        // waiting for the show.
        EventManager.Global.SendEvent(new BuildingAttackedEvent(building, attackButton, !isShield, m_currentOpponentData, multiplier)
        {
            CityData = m_cityData,
            Loot = won,
        });
        EventManager.Global.SendEvent(new BuildingAttackedNoReferenceEvent(isShield));
        await AttackUIManager.Get().PlayAttackStartAnimation();

        SagaCamera camera = DI.Resolve<SagaCamera>();
        // Read before the camera moves in. The props are scaled by this size, not by the one the
        // zoom leaves behind.
        float orthoSize = camera.Camera.OrthographicSize;
        if (IsZoomEnabled && m_sceneDetails is { } town)
        {
            AttackFeedbackManager.Get().PlayAttackZoomFeedback();
            await camera.MoveAndZoomCameraRelative(
                building.BombTargetPositionIndicator.Position, m_attackZoomMoveAmount, m_attackZoomPercentage,
                new Vector3(town.HorizontalMin.Position.X, town.VerticalMin.Position.Y, 0f),
                new Vector3(town.HorizontalMax.Position.X, town.VerticalMax.Position.Y, 0f));
        }

        // Waits for the hit but not for the result screen, which opens by itself. The analytics
        // must follow, since a won chest adds its details during the show.
        await (isShield ? PlayFailedAttackAnimation(building, won, orthoSize) : PlaySuccessfulAttackAnimation(building, won, orthoSize));
        AttackAnalyticsManager.Get().SendOutgoingAttackAnalytics();
        // Checked again because the town may have changed during the waits above.
        if (IsZoomEnabled && m_sceneDetails is not null)
            await camera.SetCustomCameraBounds(m_sceneDetails, animate: true);
    }

    private static RewardData GetConsolation()
    {
        // A multiplier of 3 gives 45 gold; with the meter it is 50 whatever the multiplier.
        int gold = AttackDataManager.AttackProgressModeEnabled ? MeterConsolationGold : ConsolationGold * AttackManager.Instance.SelectedMultiplier;
        return new RewardData(RewardCategoryType.Gold, [new Reward(RewardType.Gold, gold)]);
    }

    private static Transform AddProp(Transform parent, string sprite, float scale, int order)
    {
        SceneObject prop = new(sprite, parent, isActive: false);
        // The picture's own size sits on an inner object, so tweens can scale the outer one
        // freely. An outer scale of 0.5 shows the bomb's 5.5 at 2.75.
        SceneObject picture = new("Picture", prop.Transform);
        picture.Transform.LocalScale = new Vector3(scale);
        picture.AddComponent<SpriteRenderer>(r => (r.Sprite, r.SortingOrder) = (Kit.GetSprite(sprite), order));
        return prop.Transform;
    }

    private void AddHitProps()
    {
        // The sorting orders put the bomb over the shield, and the loot over both.
        m_shieldParent = AddProp(Transform, "ui/shield", 22f, Building.EffectOrder + 5);
        m_bomb = AddProp(Transform, "attacks/bomb", 5.5f, Building.EffectOrder + 6);
        m_coinRewardVfx = AddLoot("attacks/coins");
        m_moneyRewardVfx = AddLoot("attacks/tickets");

        ParticleSystem AddLoot(string effect) => ParticleSystem.Add(
            new SceneObject(effect, Transform, isActive: false), EngineHost.Current.Assets.Get<ParticleEffect>(effect), sortingOrder: Building.EffectOrder + 7);
    }

    private async Promise PlayFailedAttackAnimation(Building building, RewardData consolation, float nonZoomOrthoSize)
    {
        Vector3 place = building.ShieldPositionIndicator.Position;
        float scale = GetScale(nonZoomOrthoSize, m_shieldBaseScale, HitOrthoSize);
        (m_shieldParent.Position, m_shieldParent.LocalScale) = (place, Vector3.Zero);
        m_shieldParent.SceneObject.SetActive(true);
        AttackFeedbackManager.Get().PlayShieldFeedback();
        // Not awaited, so it runs during the fall. With a delay of 1 second the shield waits 0.6,
        // grows for 0.3 and stands at 0.9, just before the bomb lands.
        m_shieldParent.JTScale(new Vector3(scale), m_shieldFeedbackDelay * 0.3f, JTEase.OutBack).SetDelay(m_shieldFeedbackDelay * 0.6f);
        // The bomb stops 2 units above the shield's middle.
        await DropBomb(place + (Vector3.UnitY * 2f), m_shieldFeedbackDelay, nonZoomOrthoSize);

        // Sent at the moment of impact; AttackFeedbackManager answers with the shield's effect.
        EventManager.Global.SendEvent(new BuildingDemolishEvent(isSuccess: false));
        // The bomb bounces towards the far side of the screen: to the right from a building on the
        // left, otherwise to the left.
        float side = DI.Resolve<SagaCamera>().IsLeftOfScreen(place) ? 1f : -1f;
        // 1.6 - 1 leaves 0.6 seconds for the bounce. The shield waits 0.42 of them and shrinks for
        // 0.18, so it is gone as the bomb's flight ends.
        float rest = m_shieldAnimationDuration - m_shieldFeedbackDelay;
        m_shieldParent.JTScale(Vector3.Zero, rest * 0.3f, JTEase.InBack).SetDelay(rest * 0.7f);
        await m_bomb.JTMove(place + new Vector3(side * 18f, 12f, 0f), rest, JTEase.OutQuad);
        m_bomb.SceneObject.SetActive(false);
        m_shieldParent.SceneObject.SetActive(false);

        ShowResult(consolation, isFailedAttack: true).Forget();
    }

    private async Promise PlaySuccessfulAttackAnimation(Building building, RewardData won, float nonZoomOrthoSize)
    {
        await DropBomb(building.BombTargetPositionIndicator.Position, m_bombAnimationDuration, nonZoomOrthoSize);
        m_bomb.SceneObject.SetActive(false);
        ParticleSystem blast = building.GetBombHitEffect();
        blast.SceneObject.SetActive(true);
        blast.Play();
        // Left to run on its own: the loot stays for 3.5 seconds, while the result opens about 0.5
        // after the landing.
        PlayRewardCollectAnimation(won.CategoryType, building, nonZoomOrthoSize).Forget();
        // Gives the blast a head start of 0.1 seconds before the building changes.
        await Promise.Wait(m_demolishExecutionDelay);

        EventManager.Global.SendEvent(new BuildingDemolishEvent(isSuccess: true));
        building.Demolish();
        await Promise.Wait(m_demolishDuration);
        blast.SceneObject.SetActive(false);
        // Has to be set here, before PlayAttackAnimation goes on to send the attack's analytics.
        if (won.CategoryType == RewardCategoryType.Chest)
            AttackAnalyticsManager.Get().SetChestDetails(won.Rewards);
        ShowResult(won, isFailedAttack: false).Forget();
    }

    private async Promise DropBomb(Vector3 target, float seconds, float nonZoomOrthoSize)
    {
        // Starts 45 units straight above the target by default and falls the whole way in the
        // given time.
        m_bomb.Position = target + (Vector3.UnitY * m_bombAnimationStartOffset);
        m_bomb.LocalScale = new Vector3(GetScale(nonZoomOrthoSize, m_bombBaseScale, HitOrthoSize));
        m_bomb.SceneObject.SetActive(true);
        // Not awaited: the effect has its own delay of 0.2 seconds, which counts within the fall.
        AttackFeedbackManager.Get().PlayBombFallFeedbackAsync().Forget();
        await m_bomb.JTMove(target, seconds, m_bombAnimationEase);
    }

    private async Promise PlayRewardCollectAnimation(RewardCategoryType categoryType, Building building, float nonZoomOrthoSize)
    {
        // Only tickets have an effect of their own; gold and chests both burst into coins.
        ParticleSystem loot = categoryType == RewardCategoryType.Money ? m_moneyRewardVfx : m_coinRewardVfx;
        loot.Transform.Position = building.DemolishButtonPositionIndicator.Position with { Z = 0f };
        loot.Transform.LocalScale = new Vector3(GetScale(nonZoomOrthoSize, m_rewardVfxBaseScale, HitOrthoSize));
        loot.SceneObject.SetActive(true);
        loot.Play();
        await Promise.Wait(m_hideVfxDelay);
        loot.SceneObject.SetActive(false);
    }

    private async Promise ShowResult(RewardData won, bool isFailedAttack)
    {
        // Both shows start this without waiting, so the attack's promise doesn't hang on the
        // result screen. In the meter mode the session's rewards are collected only after the
        // view's own promise has completed.
        await DI.Resolve<NextOpponentsView>().Show(won.Rewards, won.CategoryType, m_currentOpponentData.Id, isFailedAttack);
        if (AttackDataManager.AttackProgressModeEnabled)
            await CollectAttackSessionRewards();
    }
}
