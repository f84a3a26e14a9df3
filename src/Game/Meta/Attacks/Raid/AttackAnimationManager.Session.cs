using System.Numerics;
using System.Text.Json;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

public sealed partial class AttackAnimationManager
{
    private const float ItemSize = 240f;

    /// <summary>It makes room for the next one while it fades.</summary>
    private const float SecondsUntilItemHasRisen = 0.6f;

    /// <summary>Out of sight of the player's own area.</summary>
    private static readonly Vector3 s_attackSceneSpawnPoint = new(100f, 0f, 0f);

    private AttackMetaSceneDetails? m_sceneDetails;
    private OpponentData m_currentOpponentData;
    private Dictionary<string, string> m_cityData = [];

    public event Action<bool> OnAttackButtonColorEnabledChanged = static _ => { };

    /// <summary>Whether cards give away what they hide, for testers.</summary>
    public bool IsAttackButtonColorEnabled
    {
        get;
        set
        {
            field = value;
            OnAttackButtonColorEnabledChanged(value);
        }
    }

    /// <summary>Slides the home screen's bars and buttons.</summary>
    public static void SetUIVisibility(bool isVisible)
    {
        EventManager.Global.SendEvent(new TopBarAnimationRequest(isVisible));
        EventManager.Global.SendEvent(new NavBarAnimationRequest(isVisible));
        EventManager.Global.SendEvent(new ButtonLayoutAnimationRequest(isVisible));
        // Rewards that are still coming home would fly over the other town.
        if (DI.TryResolve(out MainRewardController? counters))
            counters!.Enabled = isVisible;
    }

    public string GetActiveOpponentId() => m_currentOpponentData.Id;

    /// <summary>Takes the player to the chosen opponent. Where that town can't be attacked, the opponent is dropped and the player comes home.</summary>
    public async Promise LoadAttackScene()
    {
        GlobalInputBlocker.Instance.SetBlockable(true);
        using InputBlockScope block = new();
        m_currentOpponentData = AttackDataManager.Get().GetSelectedOpponent();
        await AttackLoadingScreen.Instance.ShowAsync(hidePiggy: false);
        UnloadAttackSceneInternal();
        SetUIVisibility(false);
        if (TryBuildTown() is { } rewardSets)
        {
            DI.Resolve<SagaCamera>().SetCustomCameraBounds(m_sceneDetails!, animate: false).Forget();
            await AttackLoadingScreen.Instance.HideAsync();
            if (await AttackUIManager.Get().ShowAsync(m_sceneDetails!, m_currentOpponentData, rewardSets))
                return;
            await AttackUIManager.Get().DisableView();
        }

        if (m_currentOpponentData.Id == AttackDataManager.CertainFailOpponentId)
            AttackDataManager.SetCertainFailOpponentUsed();
        AttackDataManager.Get().RemoveOpponent(m_currentOpponentData.Id);
        IMetaTutorials.Current?.OnAttackCalledOff();
        await UnloadAttackScene();
    }

    /// <summary>Takes the player home, and pays the pot there.</summary>
    public async Promise UnloadAttackScene()
    {
        using (new InputBlockScope())
        {
            await AttackLoadingScreen.Instance.ShowAsync(hidePiggy: true);
            AttackFeedbackManager.Get().DisableAttackMusic();
            EventManager.Global.SendEvent(new SagaCameraResetRequest());
            UnloadAttackSceneInternal();
            m_currentOpponentData = default;
            SetUIVisibility(true);
            await AttackLoadingScreen.Instance.HideAsync();
        }

        EventManager.Global.SendEvent(new AfterAttackAreaUnloadedEvent(AttackManager.Instance.SuccessfulAttacks));
        if (!AttackDataManager.AttackProgressModeEnabled)
            await CollectAttackSessionRewards();
    }

    public void UnloadAttackSceneInternal()
    {
        m_sceneDetails?.SceneObject.Destroy();
        m_sceneDetails = null;
    }

    /// <summary>Each kind leaves the saved pot in the save that grants it, so the program may die at any point.</summary>
    public async Promise CollectAttackSessionRewards()
    {
        AttackDataManager data = AttackDataManager.Get();
        List<Reward> rewards = [.. data.GetCurrentAttackSessionRewards(clone: false).Values];
        if (rewards.Count == 0)
            return;
        EventManager.Global.SendEvent(new AttackSessionCompletedEvent(AttackManager.Instance.SuccessfulAttacks, rewards));
        if (AttackDataManager.AttackProgressModeEnabled)
            await UnloadAttackScene();

        GlobalInputBlocker.Instance.SetBlockable(true);
        using (new InputBlockScope())
        {
            List<Promise> shows = [];
            foreach (Reward reward in rewards)
                await Pay(data, reward, shows);
            await Promise.WhenAll([.. shows]);
        }

        data.OnRewardClaimed();
        AttackManager.Instance.OnAttackSessionRewardsCollected();
        EventManager.Global.SendEvent(new AttackSessionCompleteAnimationCompletedEvent());
    }

    /// <summary>Done when the kind lands, so that the next one can set out.</summary>
    /// <param name="shows">Takes what goes on after that.</param>
    private static async Promise Pay(AttackDataManager data, Reward reward, List<Promise> shows)
    {
        MainRewardController counters = DI.Resolve<MainRewardController>();
        if (reward.Type is not (RewardType.Gold or RewardType.Ticket))
        {
            data.StrikeOff(reward.Type);
            RewardService.Instance.GiveReward(reward.Type, reward.Amount);
            shows.Add(ShowItem(counters.AnimStartRef, reward).Preserve());
            await Promise.Wait(SecondsUntilItemHasRisen);
            return;
        }

        LevelRewardType kind = MainRewardController.GetRewardType(reward.Type);
        await counters.WaitForRewardCollectAnimation(kind);
        data.StrikeOff(reward.Type);
        shows.Add(counters.PlayAnimation(reward, root: null).Preserve());
        GlobalSave.SaveToDisk();
        await Promise.Wait(counters.GetRewardAnimationData(kind).FirstLanding);
    }

    /// <summary>What came from a chest has no counter at home, and rises over the town.</summary>
    private static async Promise ShowItem(Transform place, Reward reward)
    {
        RewardEntry item = RewardEntry.Add(place, ItemSize, TextLook.Title);
        item.SetReward(reward, isAnimation: false);
        item.Transform.LocalScale = Vector3.Zero;
        Kit.Play("rewards/appear");
        await item.PlayMoveAndFadeAnimation(poolObject: null);
        item.SceneObject.Destroy();
    }

    /// <returns>What the town holds; null if it couldn't be built.</returns>
    private List<RewardData>? TryBuildTown()
    {
        try
        {
            string cityName = m_currentOpponentData.CityName;
            if (!SagaSceneHandler.Instance.TryGetSceneReference(cityName, out SceneReference scene))
                throw new KeyNotFoundException($"Scene reference not found for {cityName}");
            SceneObject town = EngineHost.Current.Assets.Get<Template>(scene.Reference!).Instantiate();
            m_sceneDetails = town.GetComponent<AttackMetaSceneDetails>()!;
            town.Transform.Position = s_attackSceneSpawnPoint;
            List<RewardData> rewardSets = DrawTown(m_currentOpponentData);
            foreach (Building building in m_sceneDetails.Buildings)
                building.InitializeForAttack(m_cityData[building.Details.Name]);
            town.SetActive(true);
            return rewardSets;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return null;
        }
    }

    /// <summary>A town that the player has seen before stays as it was; only its rewards are new.</summary>
    private List<RewardData> DrawTown(OpponentData opponent)
    {
        Dictionary<string, string>? known = string.IsNullOrEmpty(opponent.CityData)
            ? null
            : JsonSerializer.Deserialize<Dictionary<string, string>>(opponent.CityData);
        List<RewardData> rewardSets = IMetaTutorials.Current is { } tutorials && tutorials.TryGetTutorialData(opponent.Id, out TutorialTargetData? taught)
            ? [.. taught.Rewards]
            : AttackDataManager.Get().GenerateRewards(opponent.ShieldCount, known is null ? -1 : known.Count - opponent.ShieldCount);
        m_cityData = known ?? AttackDataManager.CreateRandomCityData(opponent.CityName, rewardSets.Count, opponent.ShieldCount);
        return rewardSets;
    }
}
